#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Gathers what is wrong with content, so that one run reports it all. A fault in a template comes up once for each
/// user, and is kept only the first time.
class Faults {
public:
    /// Runs `work` and notes what it throws. `subject` is the file or entry that it was working on.
    template <class Work>
    void Catch(std::string_view subject, Work work) {
        try {
            work();
        } catch (...) {
            Add(subject, std::current_exception());
        }
    }
    void Add(std::string_view subject, const std::exception_ptr& error);

    /// Throws one `ContentError` with a line for each fault, if there is any.
    void ThrowIfAny() const;

private:
    std::unordered_set<std::string> _seen;
    std::vector<std::string> _lines;
};

}  // namespace pipeline
