/*
 * Packs an unsigned number into one to five bytes, whose top bit says that more follow.
 */
#include "engine/netplay/net_value.h"

namespace engine::NetValue {

void PutCompact(NetDataWriter& writer, std::uint32_t value) {
    // 300 becomes 0xAC, 0x02: its lowest seven bits, 44, with the flag, then the remaining 2.
    for (; value >= 0x80; value >>= 7) writer.Put(static_cast<std::uint8_t>(value | 0x80));
    writer.Put(static_cast<std::uint8_t>(value));
}

std::uint32_t GetCompact(NetDataReader& reader) {
    std::uint32_t value = 0;
    for (int shift = 0; shift < 32; shift += 7) {
        const auto part = reader.Get<std::uint8_t>();
        value |= std::uint32_t{part & 0x7FU} << shift;
        if (part < 0x80) return value;
    }
    // Reached when even the fifth byte, at shift 28, has its flag set.
    throw FormatError("A compact number never ends");
}

}  // namespace engine::NetValue
