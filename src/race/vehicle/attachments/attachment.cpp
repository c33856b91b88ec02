/*
 * Carries an attachment through its stay on a car. The template draws an instance from the pool,
 * `Attach` records the target, lists the instance on the car and switches it on, and `Detach`
 * undoes this in reverse before handing the instance back. Both share `_target` and `_isDetached`,
 * so the order of steps inside them matters. The deriving kinds change single steps: merging with
 * one already present, acting once and leaving, or remembering the car that caused it.
 */
#include "race/vehicle/attachments/attachment.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(Attachment, METHOD(AttachInstanceToPlayerCar));
DESCRIBE(UniqueAttachment);
DESCRIBE(ActionAttachment);
DESCRIBE(Dropper, FIELD(dropObject).Optional());
DESCRIBE(VisualAttachment, FIELD(SkillType), FIELD(DelayBeforPlayOpenAnim), FIELD(TimeWaitToHideWhenPlayCloseAnim));
DESCRIBE(SkillAttachment, FIELD(SkillType));
DESCRIBE(AnimEventCapturer, FIELD(OnCaptureEvent), METHOD(OnCaptureAnimationEvent));

// Clears the flag that the previous `Detach` left set. Without this, an instance merged away
// before it reaches `Attachment::Attach` would return early from `Detach` and never go back to the
// pool.
Weak<Attachment> Attachment::GetInstance() {
    const auto instance = Pool::GetFromPool(Weak(this));
    instance->_isDetached = false;
    return instance;
}

Weak<Attachment> Attachment::AttachInstance(Weak<BaseCarController> target) {
    const auto instance = GetInstance();
    instance->Attach(target);
    return instance;
}

void Attachment::AttachInstanceToPlayerCar() {
    const auto cars = Scenes::FindAll<BaseCarController>();
    if (cars.empty()) return Log::Error("Can't find any car");

    for (const auto& car : cars) {
        // A lone car is taken whatever its flag says; among several only the player's will do, and
        // if none is flagged nothing is attached.
        if (cars.size() > 1 && !car->IsPlayerCar) continue;
        AttachInstance(car);
        return;
    }
}

void Attachment::Attach(Weak<BaseCarController> target) {
    _target = target;
    _isDetached = false;
    if (!target) return;

    // Listeners hear of it here while it is still switched off. `BrokenAttachment` answers with
    // `Detach`, which clears `_target`.
    target->AddAttachment(this);
    if (_target) SetEnabled(true);  // Unless whoever heard of its arrival has thrown it off.
}

void Attachment::AttachBuiltIn(Weak<BaseCarController> target) {
    _isBuiltIn = true;
    Attach(target);
}

void Attachment::Detach() {
    // The flag is set before anything else, so a second call made from `WhenDisabled` or by a
    // removal listener ends here.
    if (std::exchange(_isDetached, true)) return;

    // Must come before `_target` is cleared, because `WhenDisabled` undoes its work through it.
    SetEnabled(false);
    if (_target) _target->RemoveAttachment(this);
    _target = nullptr;
    if (_isBuiltIn || !IsAlive()) return;

    try {
        Pool::ReturnToPool(Weak(this));
    } catch (const Error& error) {
        Log::Warning("Detach..{} {}", Name(), error.what());
    }
}

void UniqueAttachment::Attach(Weak<BaseCarController> target) {
    if (target) {
        for (const auto& attachment : target->Attachments()) {
            const auto present = attachment.As<UniqueAttachment>();
            if (!present || present->Code() != Code()) continue;

            // The newcomer is not listed on the car yet, so it cannot find itself here. `Detach`
            // then only has to return it to the pool.
            present->Combine(this);
            return Detach();
        }
    }
    Attachment::Attach(target);
}

void ActionAttachment::EachFrame() {
    Guarded(Name(), [this] { Act(); });  // One that fails must not try again every frame.
    Detach();
}

float SkillAttachment::CalculateSlowPercent(float baseSpeed, float currentSpeed, float slowPercent, bool isAdditive) {
    if (currentSpeed < baseSpeed || currentSpeed <= 0) return slowPercent;

    // With base 20, current 25 and 0.3, the share is 6 / 25 = 0.24. The additive form adds 5 / 25
    // for a total of 0.44, which leaves 14, the same as 20 less 30 percent.
    const float share = baseSpeed * slowPercent / currentSpeed;
    return isAdditive ? (currentSpeed - baseSpeed) / currentSpeed + share : share;
}

Weak<SkillAttachment> SkillAttachment::AttachInstance(Weak<BaseCarController> target, Weak<BaseCarController> master) {
    const auto instance = GetInstance<SkillAttachment>();
    // Set before `Attach`, so that arrival listeners and `WhenEnabled` can already read it.
    instance->Master = master;
    instance->Attach(target);
    return instance;
}

}  // namespace race
