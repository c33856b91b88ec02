#pragma once

#include "engine/core/build_kind.h"

namespace engine {

namespace detail {
void ForgetAtReset(void (*destroy)());
[[noreturn]] void RefuseGlobal();
}  // namespace detail

/// Each thread that the engine starts sets this.
inline constinit thread_local bool isWorkerThread = false;

/// The one T of this run of the engine, made on first use.
/// It holds state that would otherwise be a mutable static, so a test or a restart begins from nothing.
/// Main thread only; a developer build throws on any other.
template <class T>
T& Global() {
    if constexpr (IsDeveloperBuild) {
        if (isWorkerThread) [[unlikely]]
            detail::RefuseGlobal();
    }
    static T* instance = nullptr;
    if (!instance) [[unlikely]] {
        instance = new T();
        detail::ForgetAtReset([] {
            delete instance;
            instance = nullptr;
        });
    }
    return *instance;
}

/// Destroys every `Global`, the latest first, so one that uses another in its constructor may also in its destructor.
void ResetGlobals();

}  // namespace engine
