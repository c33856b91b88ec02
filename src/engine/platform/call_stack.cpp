/*
 * Collects up to 64 return addresses of the current thread and asks the dynamic linker which
 * module and function each belongs to.
 */
#include "engine/platform/call_stack.h"

#include <array>

#include <dlfcn.h>
#include <execinfo.h>

namespace engine {

std::vector<StackFrame> CallStack(int skipped) {
    std::array<void*, 64> addresses{};
    const int count = backtrace(addresses.data(), static_cast<int>(addresses.size()));

    std::vector<StackFrame> frames;
    // Entry 0 is this function itself, hence the extra one.
    for (int index = skipped + 1; index < count; ++index) {
        Dl_info info{};
        // An address in no known module is left out.
        if (dladdr(addresses[index], &info) == 0) continue;

        const auto offset = static_cast<char*>(addresses[index]) - static_cast<char*>(info.dli_fbase);
        frames.push_back({info.dli_sname ? info.dli_sname : "?", info.dli_fname, static_cast<std::uintptr_t>(offset)});
    }
    return frames;
}

}  // namespace engine
