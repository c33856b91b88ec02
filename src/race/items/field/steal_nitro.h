#pragma once

#include "race/items/field/field_hazard.h"

namespace race {

/// A field that moves with its owner, and drains each car that enters it.
class StealNitroController : public FieldHazard {
public:
    DESCRIBED(StealNitroController);

    StealNitroController() : FieldHazard(MultiplayerInteractType::StealNitro, nullptr) {}

private:
    void Begin() override;
    void Tick(float dt) override;
    void LateInFrame() override { Follow(); }
    void Follow() const;

    Weak<Transform> _effectUpdatePos;  ///< Is kept at the owner's rocket holder.
    float _expandDuration = 0.25f;     ///< Until it is armed.
};

/// Gives the car some nitro, and keeps a field around it for a while.
class StealNitroSpawner : public Interruptible<Attachment> {
public:
    DESCRIBED(StealNitroSpawner);

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void Interrupt() override;

    Weak<StealNitroController> _controller;  ///< The template, unless the item's level has its own.
    float _timeActive = 3;                   ///< Without the car's tuning.
    Weak<StealNitroController> _stealNitroController;
    float _timer = 0;
};

/// Moves nitro from its car's tank to its master's, in its first frame.
class StealNitroAttachment : public SkillAttachment, public IDisableSpeedAttachment {
public:
    DESCRIBED(StealNitroAttachment);

private:
    void EachFrame() override;
    void StealNitro();
    void ActiveEffect();

    // Without the master's tuning.
    float _nitroAmountSteal = 0;
    Weak<SceneObject> _stealnitroLeak;
};

}  // namespace race
