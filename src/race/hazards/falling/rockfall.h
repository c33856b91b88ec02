#pragma once

#include <vector>

#include "race/hazards/falling/rocks.h"
#include "race/hazards/lap_watch.h"

namespace race {

/// Holds rocks, and can blow them outwards.
class RockSet : public Component {
public:
    DESCRIBED(RockSet);

protected:
    void Blast(Vector3 centre, float force) const;

    std::vector<Weak<RockColliderController>> _colliderControllers;
    std::vector<Weak<RockObstacleController>> _colliderObstacleControllers;

private:
    float explosionRadius = 8;
};

/// The zone of a rockfall: each car that enters it from the first lap on blasts the rocks. When the last car has passed
/// on the last lap, it switches its parent off.
class RockColliderEvent : public RockSet {
public:
    DESCRIBED(RockColliderEvent);

    void SetData(Vector3 targetPos, float range, int lapActive, int lapDisable, float explosionForce);
    void WhenTriggerEntered(Weak<Collider> other) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { _laps->Stop(); }
    void HideObstacle() { GetObject()->Parent()->SetActive(false); }

    Weak<SceneObject> noticeBoard;
    Weak<Transform> _targetTrans;  ///< The centre of the blast.
    int _lapActive = 0;
    int _lapDisable = 0;
    float _explosionForce = 7000;
    Shared<LapWatch> _laps = New<LapWatch>();
};

/// Sets a rockfall's zone up.
class TriggerRock : public RockSet {
public:
    DESCRIBED(TriggerRock);

    /// Blasts its own rocks, for an event to call.
    void ApplyExplosionForce() { Blast(_targetPoint->Position(), ExplosionForce); }

private:
    void WhenCreated() override;

    Weak<Transform> _targetPoint;  ///< Where the rolling rocks gather, within `_radius`.
    float _radius = 8;
    int _lapActive = 0;
    int _lapDisable = 0;
    Weak<RockColliderEvent> _rockColliderEvent;
    float ExplosionForce = 7000;
};

}  // namespace race
