#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/string.h"

namespace engine {

/// Recorded sound: 16-bit samples, the channels of a frame side by side.
struct Samples {
    int FrameCount() const { return static_cast<int>(Values.size()) / Channels; }
    float Seconds() const { return static_cast<float>(FrameCount()) / static_cast<float>(Rate); }

    int Rate = 44100;  ///< Frames a second.
    int Channels = 1;  ///< 1 or 2.
    std::vector<std::int16_t> Values;
};

/// Reads a mono or stereo WAV file of 8 to 32-bit integers or 32-bit floats. The bytes need not be trusted: anything
/// else, and a file that is cut short or empty, throws `FormatError`.
Samples DecodeWav(std::span<const std::uint8_t> file);
/// Its length in seconds. Throws for the same files.
float MeasureWav(std::span<const std::uint8_t> file);

Bytes EncodeWav(const Samples& samples);

}  // namespace engine
