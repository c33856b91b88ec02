#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/string.h"

namespace engine {

inline Bytes BytesOf(std::string_view text) {
    return {text.begin(), text.end()};
}
/// The same bytes, unchecked.
inline std::string TextOf(std::span<const std::uint8_t> bytes) {
    return {bytes.begin(), bytes.end()};
}

/// For a value in a URL: everything but letters, digits and "-._~" becomes "%XX".
std::string PercentEncode(std::string_view text);
/// Nothing when a "%" lacks its two digits. A "+" stays a plus.
std::optional<std::string> PercentDecode(std::string_view text);

}  // namespace engine
