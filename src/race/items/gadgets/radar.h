#pragma once

#include <vector>

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"

namespace race {

class RadarConfig : public Component {
public:
    DESCRIBED(RadarConfig);

    float _timeUseSkill = 5;  ///< The radar's time without tuning.
};

/// A radar's jam of a car.
class RadarSilentAttachment : public Running<SkillAttachment>, public ILockingAttachment {
public:
    DESCRIBED(RadarSilentAttachment);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;

    Weak<SceneObject> _effect;
    Weak<SceneObject> _radarBeam;
    HeldEffect _effectObj;
    HeldEffect _beamObj;
    float _currentTimeSilent = 0;
};

/// Jams the cars that are nearest when it starts, but none that runs a radar of its own. A second one takes over from
/// the first.
class RadarDefendAttachment : public Interruptible<UniqueAttachment>, public IMultiplayerInteractable {
public:
    DESCRIBED(RadarDefendAttachment);

    std::string_view Code() const override { return "RadarSpawmer"; }
    void MultiplayerInteract(Weak<BaseCarController> car) override;

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void Interrupt() override;
    void Start();
    void RadarActive(int targetCount);
    void ClearRadarSilentAttachment() const;

    Weak<RadarSilentAttachment> _radarSilentAttachment;
    Weak<RadarConfig> _config;
    int maxAffectedCars = 3;  ///< Without tuning.

    HeldEffect _radarObj;
    std::vector<Weak<SkillAttachment>> _listRadarSilentAttachment;
    float _currentTimeActive = 0;
    float _timer = 0;
};

}  // namespace race
