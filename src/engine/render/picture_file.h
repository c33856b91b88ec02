#pragma once

#include <cstdint>
#include <span>

namespace engine {

struct PictureSize {
    int Width = 0;
    int Height = 0;
};

/// Of a PNG or JPEG file, without decoding it. Throws `FormatError` when it is neither, too large or a PNG cut short.
PictureSize MeasurePictureFile(std::span<const std::uint8_t> file);

}  // namespace engine
