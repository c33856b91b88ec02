/*
 * Packs and unpacks gzip data in memory with zlib. `Compress` and `Decompress` each set up a
 * stream and leave the rest to `RunToEnd`, which steps it until its end and then releases it.
 */
#include "engine/net/gzip.h"

#include <array>

#include <zlib.h>

#include "engine/core/errors.h"

namespace engine::Gzip {
namespace {

/// The largest window, and the flag for gzip's framing.
constexpr int GzipWindowBits = MAX_WBITS + 16;
constexpr int DefaultMemoryLevel = 8;

Bytes RunToEnd(z_stream& stream, std::span<const std::uint8_t> input, int (*step)(z_streamp, int),
               int (*end)(z_streamp)) {
    stream.next_in = const_cast<Bytef*>(input.data());
    stream.avail_in = static_cast<uInt>(input.size());

    Bytes output;
    std::array<std::uint8_t, 16384> piece{};
    int result = Z_OK;
    while (result == Z_OK) {
        stream.next_out = piece.data();
        stream.avail_out = piece.size();
        // Once the input is used up, zlib is told to finish, and goes on until it has handed out
        // all it still holds.
        result = step(&stream, stream.avail_in > 0 ? Z_NO_FLUSH : Z_FINISH);
        output.insert(output.end(), piece.begin(), piece.end() - stream.avail_out);
        // With room left in `piece` the same result means that the input broke off, so the loop
        // ends and the error below is thrown.
        if (result == Z_BUF_ERROR && stream.avail_out == 0) result = Z_OK;  // It only wants more room.
    }
    // Comes before the throw, so that zlib's memory is freed on failure too.
    end(&stream);
    if (result != Z_STREAM_END) throw FormatError("The bytes are not gzip data");
    return output;
}

}  // namespace

Bytes Compress(std::span<const std::uint8_t> bytes) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindowBits, DefaultMemoryLevel, Z_DEFAULT_STRATEGY);
    return RunToEnd(stream, bytes, deflate, deflateEnd);
}

Bytes Decompress(std::span<const std::uint8_t> bytes) {
    z_stream stream{};
    inflateInit2(&stream, GzipWindowBits);
    return RunToEnd(stream, bytes, inflate, inflateEnd);
}

}  // namespace engine::Gzip
