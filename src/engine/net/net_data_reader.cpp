/*
 * Consumes a packet from the front: `_rest` is the part still unread, and sizes and counts are
 * checked against it first.
 */
#include "engine/net/net_data_reader.h"

#include <utility>

namespace engine {

void NetDataReader::Read(std::string& text) {
    const auto prefix = Get<std::uint16_t>();
    // The prefix is the length plus one: 3 announces two bytes, while 0 and 1 both give an empty
    // text.
    const auto bytes = Take(prefix == 0 ? 0 : prefix - 1);
    text.assign(bytes.begin(), bytes.end());
}

std::span<const std::uint8_t> NetDataReader::Take(std::size_t size) {
    if (size > _rest.size()) throw FormatError("The packet ends inside a value");
    return std::exchange(_rest, _rest.subspan(size)).first(size);
}

void NetDataReader::RequireRoomFor(int count) const {
    if (count < 0 || std::cmp_greater(count, _rest.size())) throw FormatError("The packet holds an impossible count");
}

}  // namespace engine
