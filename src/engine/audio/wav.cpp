/*
 * Turns WAV bytes into 16-bit samples, measures their length, and writes samples back as a WAV
 * file. Decoding and measuring share one walk over the chunks, which checks the format and hands
 * back a reader at the start of the sound data. Because of those checks, both can divide by the
 * frame size, sample size or rate without testing for zero. Encoding writes 16-bit integers behind
 * a 44-byte header.
 */
#include "engine/audio/wav.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <optional>
#include <string_view>

#include "engine/core/errors.h"

namespace engine {

namespace {

constexpr std::uint32_t WavIntegers = 1;
constexpr std::uint32_t WavFloats = 3;
constexpr std::uint32_t WavExtensible = 0xFFFE;  ///< The real encoding follows later in the chunk.
constexpr std::uint32_t LowestWavRate = 1000;
constexpr std::uint32_t HighestWavRate = 192'000;

// A cursor over bytes that it does not own. A copy has its own position, so reading from one
// leaves the other where it was.
class WavReader {
public:
    explicit WavReader(std::span<const std::uint8_t> bytes) : _rest(bytes) {}

    std::size_t Left() const { return _rest.size(); }

    std::span<const std::uint8_t> Take(std::size_t count) {
        if (count > _rest.size()) throw FormatError("The WAV file is cut short");
        const auto taken = _rest.first(count);
        _rest = _rest.subspan(count);
        return taken;
    }

    std::string_view Tag() { return {reinterpret_cast<const char*>(Take(4).data()), 4}; }

    std::uint32_t Number(std::size_t size) {
        std::uint32_t number = 0;
        // Low byte first: 0x44 0xAC gives 0xAC44, or 44100. More than four bytes would not fit the
        // result.
        for (int shift = 0; const std::uint32_t byte : Take(size)) {
            number |= byte << shift;
            shift += 8;
        }
        return number;
    }

private:
    std::span<const std::uint8_t> _rest;
};

struct WavFormat {
    std::size_t FrameSize() const { return std::size_t{Bits} / 8 * Channels; }

    std::uint32_t Encoding, Channels, Rate, Bits;
};

WavFormat ReadWavFormat(WavReader chunk) {
    // Braced initialisers run from left to right, so the fields are read in the order in which
    // they lie in the file.
    WavFormat format{.Encoding = chunk.Number(2), .Channels = chunk.Number(2), .Rate = chunk.Number(4)};
    chunk.Take(6);  // Bytes a second and a frame follow from the rest.
    format.Bits = chunk.Number(2);
    if (format.Encoding == WavExtensible) {
        chunk.Take(8);
        format.Encoding = chunk.Number(2);
    }

    // The subtraction is unsigned, so 0 bits wraps to a huge number and fails; 8, 16, 24 and 32
    // pass.
    const bool isInteger = format.Encoding == WavIntegers && format.Bits % 8 == 0 && format.Bits - 8 <= 24;
    const bool isFloat = format.Encoding == WavFloats && format.Bits == 32;
    if (!isInteger && !isFloat) throw FormatError("The WAV file's encoding is not supported");
    if (format.Channels != 1 && format.Channels != 2) throw FormatError("The WAV file is neither mono nor stereo");
    if (format.Rate < LowestWavRate || format.Rate > HighestWavRate) {
        throw FormatError("The WAV file's sample rate is out of range");
    }
    return format;
}

std::int16_t ToSixteenBits(std::uint32_t stored, const WavFormat& format) {
    if (format.Encoding == WavFloats) {
        const auto value = std::bit_cast<float>(stored);
        // The clamp must come before the cast, which is undefined for values that don't fit. NaN
        // would pass through the clamp, so it becomes silence. 1.0 gives 32767 and 0.5 gives
        // 16383.
        return std::isnan(value) ? 0 : static_cast<std::int16_t>(std::clamp(value, -1.0f, 1.0f) * 32767);
    }
    // 8-bit samples are unsigned with silence at 128: 0 gives -32768, 128 gives 0 and 255 gives
    // 32512.
    if (format.Bits == 8) return static_cast<std::int16_t>((static_cast<int>(stored) - 128) * 256);
    // Keeps the top 16 bits, so the sign bit lands in its place: the 24-bit 0x800000 becomes
    // 0x8000, which is -32768.
    return static_cast<std::int16_t>(stored >> (format.Bits - 16));
}

struct WavData {
    WavFormat Format;
    WavReader Chunk;
};

WavData FindWavData(std::span<const std::uint8_t> file) {
    WavReader reader(file);
    const auto container = reader.Tag();
    reader.Take(4);
    if (container != "RIFF" || reader.Tag() != "WAVE") throw FormatError("This is not a WAV file");

    std::optional<WavFormat> format;
    while (true) {
        const auto tag = reader.Tag();
        const WavReader chunk(reader.Take(reader.Number(4)));
        if (tag == "fmt ") format = ReadWavFormat(chunk);
        if (tag == "data") {
            if (!format) throw FormatError("The WAV file does not give its format");
            // A frame of 16-bit stereo is 4 bytes, so 10 bytes of it are refused.
            if (chunk.Left() == 0 || chunk.Left() % format->FrameSize() != 0) {
                throw FormatError("The WAV file holds no whole frames");
            }
            return {*format, chunk};
        }
        // Chunks start at even offsets, so one of 5 bytes is followed by a padding byte that its
        // size leaves out.
        reader.Take(chunk.Left() % 2);
    }
}

}  // namespace

Samples DecodeWav(std::span<const std::uint8_t> file) {
    auto [format, chunk] = FindWavData(file);
    const std::size_t sampleSize = format.Bits / 8;
    Samples samples{.Rate = static_cast<int>(format.Rate), .Channels = static_cast<int>(format.Channels)};
    samples.Values.resize(chunk.Left() / sampleSize);
    // Here the file's bytes already lie as they do in memory, so they can be copied whole.
    if (format.Bits == 16 && std::endian::native == std::endian::little) {
        std::ranges::copy(chunk.Take(chunk.Left()), reinterpret_cast<std::uint8_t*>(samples.Values.data()));
    } else {
        for (auto& value : samples.Values) value = ToSixteenBits(chunk.Number(sampleSize), format);
    }
    return samples;
}

float MeasureWav(std::span<const std::uint8_t> file) {
    const auto [format, chunk] = FindWavData(file);
    const std::size_t frames = chunk.Left() / format.FrameSize();
    return static_cast<float>(frames) / static_cast<float>(format.Rate);
}

Bytes EncodeWav(const Samples& samples) {
    Bytes file;
    const auto text = [&](std::string_view tags) { file.insert(file.end(), tags.begin(), tags.end()); };
    const auto number = [&](std::size_t value, int size) {
        for (int byte = 0; byte < size; ++byte) file.push_back(static_cast<std::uint8_t>(value >> 8 * byte));
    };

    constexpr std::size_t headerSize = 44;
    const std::size_t dataSize = samples.Values.size() * 2;
    const auto frameSize = static_cast<std::size_t>(samples.Channels) * 2;
    file.reserve(headerSize + dataSize);
    text("RIFF");
    // The size leaves out the first tag and the size field itself, hence the 8.
    number(headerSize - 8 + dataSize, 4);
    text("WAVEfmt ");
    number(16, 4);
    number(WavIntegers, 2);
    number(samples.Channels, 2);
    number(samples.Rate, 4);
    number(samples.Rate * frameSize, 4);
    number(frameSize, 2);
    number(16, 2);
    text("data");
    number(dataSize, 4);
    for (const std::int16_t value : samples.Values) number(static_cast<std::uint16_t>(value), 2);
    return file;
}

}  // namespace engine
