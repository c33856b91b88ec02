/*
 * Converts between UTF-8 and ICU's strings, and turns ICU's error codes into FormatError.
 */
#pragma once

#include <string>
#include <string_view>

#include <fmt/core.h>
#include <unicode/unistr.h>

#include "engine/core/errors.h"

// For this folder's .cpp files only: it brings in ICU.

namespace engine::detail {

inline icu::UnicodeString ToIcu(std::string_view text) {
    // ICU takes the length as a signed 32-bit number, so the text must be shorter than 2 GiB.
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<std::int32_t>(text.size())});
}

inline std::string FromIcu(const icu::UnicodeString& text) {
    std::string result;
    text.toUTF8String(result);
    return result;
}

inline void CheckIcu(UErrorCode status, std::string_view subject) {
    // U_FAILURE is false for ICU's warnings, so those pass.
    if (U_FAILURE(status)) throw FormatError(fmt::format("{}: {}", subject, u_errorName(status)));
}

}  // namespace engine::detail
