#include "engine/net/net_clock.h"

#include <chrono>

#include "engine/core/frame_time.h"
#include "engine/scene/engine.h"

namespace engine {

double NetClockSeconds() {
    if (Engine::IsOnVirtualClock()) return Time::PreciseUnscaledNow();
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace engine
