#include "engine/platform/memory.h"

#if defined(__GLIBC__)
#include <malloc.h>
#endif

namespace engine {

void Platform::ShareOneHeap() {
#if defined(__GLIBC__)
    mallopt(M_ARENA_MAX, 1);
#endif
}

}  // namespace engine
