#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/string.h"

namespace engine {

/// The standard alphabet, padded with "=", on one line.
std::string ToBase64(std::span<const std::uint8_t> bytes);

/// Skips white space; throws `FormatError` for anything else that `ToBase64` would not write.
Bytes FromBase64(std::string_view text);

}  // namespace engine
