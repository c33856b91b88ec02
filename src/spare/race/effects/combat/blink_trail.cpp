/*
 * Draws a straight line behind a moving target and shortens it over one ramp, following the target
 * until the end or until it is gone.
 */
#include "spare/race/effects/combat/blink_trail.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/effects/ramp.h"

namespace race {

DESCRIBE(BlinkTrail, FIELD(_trail), FIELD(_trailLength));

void BlinkTrail::Activate(Weak<Transform> target, Vector3 offset) {
    // A second call would otherwise leave two ramps writing to the same line.
    StopRoutines();
    StartRoutine(Ramp(1, Bind(this, [=, this](float share) {
                          _trail->SetEnabled(share < 1 && target);
                          if (!target) return;
                          const Vector3 head = target->Position() + offset;
                          // With a length of 50, the tail is 25 behind the head at half time.
                          _trail->Points = {head, head - target->Forward() * ((1 - share) * _trailLength)};
                      })));
}

}  // namespace race
