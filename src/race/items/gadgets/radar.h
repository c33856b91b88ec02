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

/// A radar's lock on a car: no nitro can start, and the player's button is locked.
class RadarSilentAttachment : public Running<SkillAttachment> {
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

/// Silences the cars that are nearest when it starts, but none that runs a radar of its own.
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
