#pragma once

#include "race/items/item_effects.h"
#include "race/items/running_attachment.h"

namespace race {

/// Stops the first hostile effect that reaches the car, and breaks with it. A second shield adds its time.
class ShieldAttachment : public Running<SkillAttachment>, public IPositiveAttachment {
public:
    DESCRIBED(ShieldAttachment);

    /// The size of the car for which the bubble is made.
    static constexpr Vector3 DefaultMeshSize{1.82f, 1.16f, 4.56f};

    /// Seconds left.
    float Timer() const { return _timer; }

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;
    void ShowBubble();

    float _duration = 10;  ///< Without tuning.
    HeldEffect _effect;
    float _tunedDuration = 0;
    float _timer = 0;
};

}  // namespace race
