#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/color.h"

namespace engine {

/// A colour in four bytes, as pixels and vertices hold it. White unless told otherwise.
struct PackedColor {
    constexpr PackedColor() = default;
    constexpr PackedColor(std::uint8_t red, std::uint8_t green, std::uint8_t blue, std::uint8_t alpha = 255)
        : r(red), g(green), b(blue), a(alpha) {}
    PackedColor(Color color);

    Color ToColor() const { return Color::FromBytes(r, g, b, a); }
    bool operator==(const PackedColor&) const = default;

    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;
};

enum class PixelFormat : std::uint8_t {
    Rgba,   ///< Four bytes, not premultiplied.
    Alpha,  ///< One byte. It reads as white with that alpha.
};

/// Pixels in memory. Rows run from the bottom up, like every other coordinate of the engine.
class Picture {
public:
    static constexpr int MaxSide = 8192;

    Picture() = default;
    /// Every byte starts at zero. Throws `RangeError` for a side below 0 or above `MaxSide`.
    Picture(int width, int height, PixelFormat format = PixelFormat::Rgba);

    /// Reads a PNG or JPEG file. Throws `FormatError` when it is damaged or too large.
    static Picture Decode(std::span<const std::uint8_t> file);
    /// The same as `Decode(file).Halved()`, without the memory for all of it where the file allows that.
    static Picture DecodeHalf(std::span<const std::uint8_t> file);
    std::vector<std::uint8_t> EncodePng() const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    PixelFormat Format() const { return _format; }
    int BytesPerPixel() const { return _format == PixelFormat::Rgba ? 4 : 1; }

    std::span<std::uint8_t> Data() { return _data; }
    std::span<const std::uint8_t> Data() const { return _data; }

    // These throw `RangeError` outside the picture.
    PackedColor At(int x, int y) const;
    void Set(int x, int y, PackedColor color);
    /// Copies in a block of pixels of the picture's own format, bottom row first, with (x, y) its bottom left corner.
    void Paste(int x, int y, int width, int height, std::span<const std::uint8_t> pixels);

    void FlipRows();
    /// Half as wide and high, at least one pixel. Each pixel is the mean of four.
    Picture Halved() const;

private:
    std::size_t OffsetOf(int x, int y) const;

    int _width = 0;
    int _height = 0;
    PixelFormat _format = PixelFormat::Rgba;
    std::vector<std::uint8_t> _data;
};

}  // namespace engine
