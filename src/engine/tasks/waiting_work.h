#pragma once

#include <chrono>
#include <functional>

namespace engine::Workers {

/// On the virtual clock, the main thread calls `work` once a frame, and over and over while the frame waits for its
/// jobs. A server inside the same program answers packets and transfers this way. `work` may wait for them for
/// `patience`. It outlasts the engine, until an empty one replaces it.
void SetWaitingWork(std::function<void(std::chrono::microseconds patience)> work);

/// Waits for the jobs and ends the idle threads, which the next job brings back. A copy of the process would lack them.
void EndThreads();

}  // namespace engine::Workers
