#pragma once

#include <vector>

#include "race/items/running_attachment.h"
#include "race/vehicle/nitro/adaptive_speed_up.h"

namespace engine {
class ParticleSystem;
class SphereCollider;
}  // namespace engine

namespace race {

class SilentAttachment;
class SlowAttachmentExtend;

/// The sports car's skill: a field around it that speeds it up. Each other car that enters loses its nitro, and is
/// slowed and silenced unless it has a shield to lose instead.
class ThunderBoltAttachment : public Interruptible<UniqueAttachment>,
                              public IInteractable,
                              public IMultiplayerInteractable,
                              public IFullThrottleAttachment {
public:
    DESCRIBED(ThunderBoltAttachment);

    std::string_view Code() const override { return "ThunderBolt"; }
    void Interact(Weak<BaseCarController> car) override;
    void MultiplayerInteract(Weak<BaseCarController> car) override;

private:
    void WhenCreated() override;
    void Begin() override;
    void Tick(float dt) override;
    void LateInFrame() override;
    void End() override;
    void Interrupt() override { _timer = _timeUseSkill; }
    void SetLive(bool live);
    void SetStrength(float share) const;

    // The tuning replaces those of these that it sets.
    float _slowSpeedPercent = 25;
    float _timeSpeedChange = 2.5f;
    float _timeUseSkill = 3;
    float _impactRange = 10;
    float _speedUpPercent = 0;

    float _disableEffectDuration = 0.5f;  ///< It fades for so long before its end.
    Weak<SilentAttachment> _silentAttachment;
    Weak<SlowAttachmentExtend> _slowAttachment;
    Weak<SphereCollider> _collider;
    Weak<ParticleSystem> _boltEffect;
    Weak<ParticleSystem> _scaleEffect;  ///< A ring of radius 1, which is scaled to the range.

    AdaptiveSpeedUp _speedUp{"ThunderBoltAddMaxSpeed"};
    std::vector<Weak<BaseCarController>> _controllers;  ///< Those that it has hit.
    float _mainModuleStartSizeY = 1;
    float _emissionModuleRateOverTime = 5;
    float _strengthLeft = 1;  ///< Each car's resistance also weakens the hits after its own.
    float _timer = 0;
    bool _activated = false;
};

}  // namespace race
