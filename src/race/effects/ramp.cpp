#include "race/effects/ramp.h"

#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"

namespace race {

Routine Ramp(float seconds, Action<float> apply) {
    for (float elapsed = 0; elapsed < seconds; elapsed += Time::Delta()) {
        apply(elapsed / seconds);
        co_await NextFrame();
    }
    apply(1);
}

}  // namespace race
