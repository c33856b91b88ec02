#pragma once

#include <functional>

namespace engine::Workers {

/// On the virtual clock, the main thread calls `work` over and over while a frame waits for its jobs. A server inside
/// the same program answers their transfers this way. It outlasts the engine, until an empty one replaces it.
void SetWaitingWork(std::function<void()> work);

}  // namespace engine::Workers
