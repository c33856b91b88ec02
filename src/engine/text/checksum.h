#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

/// The CRC-32 of zlib and PNG. It tells damage from accident, never from intent.
std::uint32_t Checksum(std::string_view bytes);

}  // namespace engine
