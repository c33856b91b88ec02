#pragma once

#include "race/loop/game_core.h"
#include "race/vehicle/attachments/attachment.h"

namespace engine {
class Material;
}  // namespace engine

namespace race {

/// Waits a moment, moves its car ahead along the track, and waits as long again.
class BlinkAction : public SkillAttachment, public ICore, public IPositiveAttachment {
public:
    DESCRIBED(BlinkAction);

    void TickUpdate(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { GameCore::Remove(this); }
    void Teleport();

    Weak<Attachment> _ghost;  ///< Lets the car land where another is.
    // Unless the item's level has its own.
    float _distance = 80;
    float _timeDelay = 0.3f;
    Weak<Material> _defaultShieldMaterial;

    Weak<Material> _currentMaterial;
    bool _hasBlinked = false;
    float _timer = 0;
};

}  // namespace race
