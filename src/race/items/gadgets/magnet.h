#pragma once

#include <vector>

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace engine {
class LineRenderer;
}  // namespace engine

namespace race {

class MagnetConfig : public Component {
public:
    DESCRIBED(MagnetConfig);

    /// The magnet's time without tuning.
    float Duration = 3;
};

/// The hold of a magnet on another car: cuts its speed once, and keeps it from accelerating.
class MagnetAttachment : public Running<SkillAttachment> {
public:
    DESCRIBED(MagnetAttachment);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    /// Of overlapping magnets, each takes only what it adds to the strongest so far.
    void CutSpeed(float share);

    // Without the master's tuning.
    float _duration = 3;
    float _slowSpeed = 0.5f;

    FloatModifier _slow{"Magnet", FloatStatModify::Override, 0, StatModifyLevel::High};
    HeldEffect _effectObj;
    float _timer = 0;
};

/// Speeds its car up, and holds whichever car is one place ahead of it; the leader's holds the second. A second one
/// takes over from the first.
class MagnetSpawnerAttachment : public Interruptible<UniqueAttachment>, public IMultiplayerInteractable {
public:
    DESCRIBED(MagnetSpawnerAttachment);

    std::string_view Code() const override { return "MagnetSpawmer"; }
    void MultiplayerInteract(Weak<BaseCarController> car) override;

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void Begin() override;
    void Tick(float dt) override;
    void LateInFrame() override;
    void End() override;
    void Interrupt() override;
    void StartClock();
    void SetShown(bool shown);
    void CheckDistance();
    void ReleaseTarget();

    Weak<MagnetConfig> _config;
    Weak<MagnetAttachment> _magnetAttachment;
    Weak<LineRenderer> _magnet;
    Weak<LineRenderer> _rock;

    AdaptiveSpeedUp _speedUp{"MagnetAddMaxSpeed"};
    HeldEffect _effectObj;
    List<Weak<BaseCarController>> _listCar;
    std::vector<Weak<BaseCarController>> _listCarInteracted;
    Weak<BaseCarController> _currentTarget;
    float _duration = 0;
    float _timer = 0;
};

}  // namespace race
