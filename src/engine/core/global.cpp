/*
 * Keeps a stack of destroyers, one pushed for each Global made, and runs it down on reset.
 */
#include "engine/core/global.h"

#include <vector>

#include "engine/core/errors.h"

namespace engine {
namespace {

std::vector<void (*)()>& GlobalDestroyers() {
    static std::vector<void (*)()> destroyers;
    return destroyers;
}

}  // namespace

void detail::ForgetAtReset(void (*destroy)()) {
    GlobalDestroyers().push_back(destroy);
}

void detail::RefuseGlobal() {
    throw InvalidOperationError("A worker thread has used state that belongs to the main thread");
}

void ResetGlobals() {
    auto& destroyers = GlobalDestroyers();
    while (!destroyers.empty()) {
        const auto destroy = destroyers.back();
        // Popped before the call, since a destructor may make another Global and push its
        // destroyer, which then runs next.
        destroyers.pop_back();
        destroy();
    }
}

}  // namespace engine
