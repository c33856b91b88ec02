#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// `addr2line -e Module Offset` gives the source file and line.
struct StackFrame {
    std::string Function;  ///< "?" unless the module exports it.
    std::string Module;
    std::uintptr_t Offset = 0;
};

/// The function that calls this and its callers, without the innermost `skipped` of them.
std::vector<StackFrame> CallStack(int skipped = 0);

}  // namespace engine
