#pragma once

#include <vector>

#include "engine/math/vector.h"
#include "race/items/weapons/rocket_target.h"
#include "race/vehicle/attachments/attachment.h"

namespace engine {
class BoxCollider;
}  // namespace engine

namespace race {

class RocketBrain;

/// A part that turns between two poses, in Euler angles.
struct TransformLerp {
    DESCRIBED(TransformLerp);

    Weak<Transform> trans;
    Vector3 originalRotation;
    Vector3 targetRotation;
};

/// The joints of a launcher's arm.
class RocketArmView : public Component {
public:
    DESCRIBED(RocketArmView);

    void SpreadWingAction(float duration) const;
    void CloseWingAction(float duration) const;

    std::vector<TransformLerp> ArmParts;
};

/// Unfolds an arm on the side of its target, launches one rocket from it and folds it again. A car has one launch at a
/// time, and a second meanwhile is lost.
class RocketSpawner : public Attachment, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(RocketSpawner);

    float TimeScalingUp = 0.5f;
    float TimeScalingDown = 0.5f;

protected:
    virtual Routine Launch(RocketTarget target);
    /// Still inactive.
    Weak<RocketBrain> SpawnRocket(Weak<RocketBrain> rocketTemplate, const RocketTarget& rocketTarget) const;
    static void FireRocket(Weak<RocketBrain> rocket, Weak<Transform> launchPoint);

    Weak<RocketBrain> _rocket;

private:
    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override;
    RocketTarget FindRocketTargetInternal() const;
    void UnfoldArm(int index) const;
    void FoldArm(int index) const;

    float _maxDistance = 300;
    float _maxAngle = 45;
    float _offsetYToCarTrans = 0.45f;
    Weak<BoxCollider> _box;
    float _halfSizeRatio = 1;                        ///< How far out of the box's middle the arms sit.
    std::vector<Weak<Transform>> _arms;              ///< Left and right; inactive.
    std::vector<Weak<Transform>> _rocketSpawnTrans;  ///< One for each.
};

/// The item's spawner. It has no arms: over three frames it launches its level's rocket from the model on the car.
class RocketSpawnerExtend : public RocketSpawner {
public:
    DESCRIBED(RocketSpawnerExtend);

private:
    Routine Launch(RocketTarget target) override;
    void LateInFrame() override {}
};

}  // namespace race
