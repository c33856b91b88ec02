/*
 * Packs several byte blocks into one and takes them apart again, with Split relying on the exact
 * layout that Combine writes. Blocks of 3 and 5 bytes become 4 + 3 + 4 + 5 = 16 bytes.
 */
#include "data/device/combined_file.h"

#include <cstring>

#include <fmt/core.h>

#include "engine/core/errors.h"
#include "engine/net/net_data_writer.h"

namespace data::CombinedFile {

Bytes Combine(const std::vector<Bytes>& contents) {
    NetDataWriter writer;
    for (const auto& content : contents) writer.PutAll(static_cast<std::int32_t>(content.size()), content);
    return writer.Data();
}

std::vector<Bytes> Split(const Bytes& combined, int count) {
    std::vector<Bytes> contents;
    std::span<const std::uint8_t> rest(combined);
    for (int number = 1; number <= count; ++number) {
        std::uint32_t length = 0;
        if (rest.size() < sizeof length)
            throw FormatError(fmt::format("It has only {} of {} files", number - 1, count));
        // Copying avoids an unaligned read, since a block of odd size shifts the next length.
        std::memcpy(&length, rest.data(), sizeof length);
        rest = rest.subspan(sizeof length);
        // Tested before the content is taken, because subspan does not check its bounds. Bytes
        // left after the last requested block are ignored.
        if (length > rest.size()) throw FormatError(fmt::format("The length of file {} is wrong", number));
        contents.emplace_back(rest.begin(), rest.begin() + length);
        rest = rest.subspan(length);
    }
    return contents;
}

}  // namespace data::CombinedFile
