#include "multiplayer/match/tick.h"

#include <cmath>

#include "engine/core/log.h"
#include "engine/netplay/network_time.h"

namespace multiplayer {

Tick Tick::At(double seconds) {
    if (seconds < 0) {
        Log::Error("Sec must be greater than 0! - current value: {}", seconds);
        return 0;
    }
    const auto ticks = std::floor(static_cast<float>(seconds) * TICK_RATE);
    return static_cast<int>(std::fmod(ticks, 65'536.0f));
}

Tick NetworkTick::Now() {
    return Tick::At(NetworkTime::Now());
}

double NetworkTick::TimeOf(Tick tick) {
    const double now = std::floor(NetworkTime::Now() * Tick::TICK_RATE);
    return (now - (NetworkTick::Now() - tick)) / Tick::TICK_RATE;
}

}  // namespace multiplayer
