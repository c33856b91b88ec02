#pragma once

#include "race/items/running_attachment.h"

namespace race {

class CarShieldEffect;

/// Stops the first hostile effect that reaches the car, and breaks with it. A second shield adds its time.
class ShieldAttachment : public Running<SkillAttachment>, public IPositiveAttachment {
public:
    DESCRIBED(ShieldAttachment);

    /// Seconds left.
    float Timer() const { return _timer; }

private:
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void HandleAddAttachment(Weak<Attachment> attachment) override;
    void ShowBubble();

    float _duration = 10;  ///< Without tuning.
    Weak<CarShieldEffect> _effect;
    float _tunedDuration = 0;
    float _timer = 0;
};

}  // namespace race
