/*
 * Passes the whole text to zlib's crc32_z in one call, starting from zero.
 */
#include "engine/text/checksum.h"

#include <zlib.h>

namespace engine {

std::uint32_t Checksum(std::string_view bytes) {
    return static_cast<std::uint32_t>(crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

}  // namespace engine
