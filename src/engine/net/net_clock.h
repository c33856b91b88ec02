#pragma once

#include <chrono>

namespace engine {

/// The seconds by which everything on the network is timed: real ones, or the virtual clock's when there is one.
double NetClockSeconds();
/// What they were at a moment that has just been. On the virtual clock it counts as now.
double NetClockSecondsAt(std::chrono::system_clock::time_point moment);

}  // namespace engine
