/*
 * Gives the seconds that time the network, from the virtual clock or the steady one, and carries a
 * wall-clock moment over to that scale by its age.
 */
#include "engine/net/net_clock.h"

#include <algorithm>

#include "engine/core/frame_time.h"
#include "engine/scene/engine.h"

namespace engine {

double NetClockSeconds() {
    if (Engine::IsOnVirtualClock()) return Time::PreciseUnscaledNow();
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

double NetClockSecondsAt(std::chrono::system_clock::time_point moment) {
    if (Engine::IsOnVirtualClock()) return NetClockSeconds();
    const std::chrono::duration<double> age = std::chrono::system_clock::now() - moment;
    // A wall clock that has been set back would make the age negative; it then counts as 0.
    return NetClockSeconds() - std::max(age.count(), 0.0);
}

}  // namespace engine
