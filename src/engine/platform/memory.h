#pragma once

#include "engine/core/event.h"

namespace engine::Platform {

/// Has all threads share one heap. Each would otherwise keep what it has freed to itself, some 50 MB in all. Call it
/// before the first thread starts.
void ShareOneHeap();

/// Gives the system what the heap keeps of freed memory. It takes some milliseconds.
void ReturnFreeMemory();

/// Call it before taking much memory. Whoever keeps something for later gives it up in `OnRoomNeeded`.
void MakeRoom();
Event<>& OnRoomNeeded();

}  // namespace engine::Platform
