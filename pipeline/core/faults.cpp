/*
 * Turns caught exceptions into lines of text, keeps each message once, and throws them joined when
 * asked.
 */
#include "pipeline/core/faults.h"

#include <fmt/format.h>

#include "engine/core/log.h"

namespace pipeline {

void Faults::Add(std::string_view subject, const std::exception_ptr& error) {
    const std::string message = MessageOf(error);
    if (!_seen.insert(message).second) return;
    // "bad key" for "a.yaml" becomes "bad key [a.yaml]".
    _lines.push_back(message.starts_with(subject) ? message : fmt::format("{} [{}]", message, subject));
}

void Faults::ThrowIfAny() const {
    if (!_lines.empty()) throw ContentError(fmt::format("{}", fmt::join(_lines, "\n")));
}

}  // namespace pipeline
