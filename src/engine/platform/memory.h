#pragma once

namespace engine::Platform {

/// Has all threads share one heap. Each would otherwise keep what it has freed to itself, some 50 MB in all. Call it
/// before the first thread starts.
void ShareOneHeap();

/// Gives the system what the heap keeps of freed memory. It takes some milliseconds.
void ReturnFreeMemory();

}  // namespace engine::Platform
