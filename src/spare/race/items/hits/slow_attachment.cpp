#include "spare/race/items/hits/slow_attachment.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/effects/combat/status_looks.h"

namespace race {

DESCRIBE(SlowAttachment, FIELD(SlowPercent), FIELD(Duration));

void SlowAttachment::Combine(Weak<UniqueAttachment>) {
    Log::Warning("Can't add another override-accel attachment");
}

void SlowAttachment::WhenEnabled() {
    _deceleration->Value = Duration > 0 ? Length(_target->Rb()->Velocity()) * (SlowPercent - 1) / Duration : 0;
    _target->Machine->CurrentAcceleration.AddModify(_deceleration);
    _timer = 0;
}

void SlowAttachment::EachFrame() {
    if ((_timer += Time::Delta()) > Duration) Detach();
}

void SlowAttachment::WhenDisabled() {
    if (_target) _target->Machine->CurrentAcceleration.RemoveModify(_deceleration);
}

}  // namespace race
