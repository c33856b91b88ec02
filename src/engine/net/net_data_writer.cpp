/*
 * Puts 16-bit counts, and texts behind their length plus one, into the packet.
 */
#include "engine/net/net_data_writer.h"

#include <limits>

namespace engine {

void NetDataWriter::Put(std::string_view text) {
    // For 65,535 bytes the prefix would be 65,536, which 16 bits cannot hold, so a bare 0 goes
    // out.
    if (text.empty() || text.size() == std::numeric_limits<std::uint16_t>::max()) return PutCount(0);
    PutCount(text.size() + 1);
    PutRaw({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

void NetDataWriter::PutCount(std::size_t count) {
    if (count > std::numeric_limits<std::uint16_t>::max()) throw RangeError("A text or array is too long for a packet");
    Put(static_cast<std::uint16_t>(count));
}

}  // namespace engine
