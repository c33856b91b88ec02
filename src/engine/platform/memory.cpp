#include "engine/platform/memory.h"

#if defined(__GLIBC__)
#include <malloc.h>
#endif

#include "engine/core/global.h"

namespace engine {

namespace {

struct RoomNeeded {
    Event<> OnNeeded;
};

}  // namespace

void Platform::ShareOneHeap() {
#if defined(__GLIBC__)
    mallopt(M_ARENA_MAX, 1);
    // The default rises with each large block that is freed, and then the largest pictures leave holes in the heap. A
    // lower one would have the system clear new pages for every other picture, which takes longer than to draw it.
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
#endif
}

void Platform::ReturnFreeMemory() {
#if defined(__GLIBC__)
    malloc_trim(0);
#endif
}

void Platform::MakeRoom() {
    OnRoomNeeded().Raise();
    ReturnFreeMemory();
}

Event<>& Platform::OnRoomNeeded() {
    return Global<RoomNeeded>().OnNeeded;
}

}  // namespace engine
