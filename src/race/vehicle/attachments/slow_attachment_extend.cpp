/*
 * Brakes a car by overriding its acceleration with a constant worked out once, when the effect
 * starts. The game loop then counts the time down and detaches it.
 */
#include "race/vehicle/attachments/slow_attachment_extend.h"

#include "engine/core/describe.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(SlowAttachmentExtend, FIELD(_override));

void SlowAttachmentExtend::AttachInstance(Weak<BaseCarController> target, float slowPercent, float duration) {
    constexpr float FallbackDuration = 0.25f;
    if (duration == 0) Log::Warning("Duration is zero");

    const auto instance = GetInstance<SlowAttachmentExtend>();
    instance->_slowPercent = slowPercent;
    // `WhenEnabled` divides by the duration, so zero must not get through.
    instance->_duration = duration == 0 ? FallbackDuration : duration;
    instance->Attach(target);
}

void SlowAttachmentExtend::Process(float dt) {
    _timer -= dt;
    if (_timer <= 0) Detach();
}

// The running slow-down goes on unchanged.
void SlowAttachmentExtend::Combine(Weak<UniqueAttachment>) {
    Log::Warning("Can't add another override-accel attachment");
}

void SlowAttachmentExtend::WhenEnabled() {
    GameLoop::Add(this);
    // At speed 30, keeping 0.6 over 0.5 seconds gives 30 * -0.4 / 0.5 = -24, which takes off 12
    // and leaves 18.
    _override->Value = Length(_target->Rb()->Velocity()) * (_slowPercent - 1) / _duration;
    _target->Machine->CurrentAcceleration.AddModify(_override);
    _timer = _duration;
}

void SlowAttachmentExtend::WhenDisabled() {
    GameLoop::Remove(this);
    if (_target) _target->Machine->CurrentAcceleration.RemoveModify(_override);
}

}  // namespace race
