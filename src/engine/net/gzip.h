#pragma once

#include <cstdint>
#include <span>

#include "engine/core/string.h"

namespace engine::Gzip {

Bytes Compress(std::span<const std::uint8_t> bytes);
/// Throws `FormatError` for anything but a whole gzip stream.
Bytes Decompress(std::span<const std::uint8_t> bytes);

}  // namespace engine::Gzip
