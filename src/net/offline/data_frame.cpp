#include "net/offline/data_frame.h"

#include <algorithm>
#include <array>

#include <fmt/core.h>

#include "engine/text/checksum.h"
#include "engine/text/encoding.h"

namespace net::DataFrame {
namespace {

// A frame is this opening, the payload's length, the element type, the payload and the end mark. A checksum of the
// payload follows, which earlier versions neither wrote nor look at.
constexpr std::array<std::uint8_t, 22> FrameOpening{
    0x00, 1, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF,
    1,    0, 0, 0, 0, 0,    0,    0,  // Stream header: root 1, no headers, version 1.0.
    0x0F, 1, 0, 0, 0,                 // An array of a primitive type, object 1.
};
constexpr std::size_t FrameLengthBytes = 4;
constexpr std::uint8_t FrameElementIsByte = 0x02;
constexpr std::uint8_t FrameEndMark = 0x0B;
constexpr std::size_t FramePayloadOffset = FrameOpening.size() + FrameLengthBytes + 1;
constexpr std::string_view ChecksumMark = "checksum ";

std::string ChecksumOf(std::span<const std::uint8_t> payload) {
    return fmt::format("{}{:08x}", ChecksumMark, Checksum(TextOf(payload)));
}

}  // namespace

Bytes Wrap(const Bytes& payload) {
    Bytes frame(FrameOpening.begin(), FrameOpening.end());
    for (std::size_t byte = 0; byte < FrameLengthBytes; ++byte)
        frame.push_back(static_cast<std::uint8_t>(payload.size() >> 8 * byte));
    frame.push_back(FrameElementIsByte);
    frame.insert(frame.end(), payload.begin(), payload.end());
    frame.push_back(FrameEndMark);
    const auto checksum = ChecksumOf(payload);
    frame.insert(frame.end(), checksum.begin(), checksum.end());
    return frame;
}

Bytes Unwrap(const Bytes& frame) {
    if (frame.size() <= FramePayloadOffset || !std::equal(FrameOpening.begin(), FrameOpening.end(), frame.begin()) ||
        frame[FramePayloadOffset - 1] != FrameElementIsByte) {
        throw FormatError("The file does not begin with a frame");
    }
    std::size_t length = 0;
    for (std::size_t byte = 0; byte < FrameLengthBytes; ++byte)
        length |= std::size_t{frame[FrameOpening.size() + byte]} << 8 * byte;

    const auto rest = std::span(frame).subspan(FramePayloadOffset);
    if (length >= rest.size() || rest[length] != FrameEndMark) throw FormatError("The frame is cut short");
    const auto payload = rest.first(length);
    const auto checksum = TextOf(rest.subspan(length + 1));
    if (checksum.starts_with(ChecksumMark) && !checksum.starts_with(ChecksumOf(payload)))
        throw FormatError("The checksum is wrong");
    return {payload.begin(), payload.end()};
}

}  // namespace net::DataFrame
