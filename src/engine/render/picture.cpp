#include "engine/render/picture.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <string_view>

#include <fmt/core.h>
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include "engine/core/errors.h"
#include "engine/render/picture_file.h"
#include "engine/render/quick_picture.h"

namespace engine {

PackedColor::PackedColor(Color color) {
    const auto bytes = color.ToBytes();
    *this = {bytes[0], bytes[1], bytes[2], bytes[3]};
}

Picture::Picture(int width, int height, PixelFormat format) : _width(width), _height(height), _format(format) {
    if (std::min(width, height) < 0 || std::max(width, height) > MaxSide) {
        throw RangeError(fmt::format("A picture cannot be {} x {} pixels", width, height));
    }
    _data.resize(static_cast<std::size_t>(width) * height * BytesPerPixel());
}

PictureSize MeasurePictureFile(std::span<const std::uint8_t> file) {
    if (QuickPicture::IsOne(file)) return QuickPicture::Measure(file);

    // The decoder knows further formats, some of which have no signature and so accept any rubbish.
    const bool isPng = file.size() > 4 && file[0] == 0x89 && file[1] == 'P' && file[2] == 'N' && file[3] == 'G';
    const bool isJpeg = file.size() > 4 && file[0] == 0xFF && file[1] == 0xD8;
    if (!isPng && !isJpeg) throw FormatError("The picture is neither PNG nor JPEG");
    if (file.size() > std::numeric_limits<int>::max()) throw FormatError("The picture is too large");

    constexpr std::string_view lastPngChunk = "IEND";
    const std::string_view text(reinterpret_cast<const char*>(file.data()), file.size());
    PictureSize size;
    if ((isPng && text.rfind(lastPngChunk) == text.npos) ||
        !stbi_info_from_memory(file.data(), static_cast<int>(file.size()), &size.Width, &size.Height, nullptr)) {
        throw FormatError("The picture is damaged");
    }
    if (std::max(size.Width, size.Height) > Picture::MaxSide) throw FormatError("The picture is too large");
    return size;
}

Picture Picture::Decode(std::span<const std::uint8_t> file) {
    if (QuickPicture::IsOne(file)) return QuickPicture::Decode(file);

    auto [width, height] = MeasurePictureFile(file);
    const int size = static_cast<int>(file.size());
    int channels = 0;
    const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(file.data(), size, &width, &height, &channels, STBI_rgb_alpha), stbi_image_free);
    if (!pixels) throw FormatError("The picture is damaged");

    // Copied from the last row up, without clearing the memory first.
    Picture picture;
    picture._width = width;
    picture._height = height;
    const auto rowSize = static_cast<std::size_t>(width) * picture.BytesPerPixel();
    picture._data.reserve(rowSize * height);
    for (int row = height - 1; row >= 0; --row) {
        const stbi_uc* const first = pixels.get() + row * rowSize;
        picture._data.insert(picture._data.end(), first, first + rowSize);
    }
    return picture;
}

Picture Picture::DecodeHalf(std::span<const std::uint8_t> file) {
    return QuickPicture::IsOne(file) ? QuickPicture::DecodeHalf(file) : Decode(file).Halved();
}

std::vector<std::uint8_t> Picture::EncodePng() const {
    Picture topDown = *this;
    topDown.FlipRows();

    using File = std::vector<std::uint8_t>;
    const auto append = [](void* file, void* data, int size) {
        std::copy_n(static_cast<const std::uint8_t*>(data), size, std::back_inserter(*static_cast<File*>(file)));
    };
    File file;
    if (_data.empty() ||
        !stbi_write_png_to_func(append, &file, _width, _height, BytesPerPixel(), topDown._data.data(), 0)) {
        throw InvalidOperationError("The picture could not be encoded");
    }
    return file;
}

PackedColor Picture::At(int x, int y) const {
    const auto* pixel = &_data[OffsetOf(x, y)];
    if (_format == PixelFormat::Alpha) return {255, 255, 255, pixel[0]};
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

void Picture::Set(int x, int y, PackedColor color) {
    const std::uint8_t channels[]{color.r, color.g, color.b, color.a};
    Paste(x, y, 1, 1, std::span(channels).last(BytesPerPixel()));
}

void Picture::Paste(int x, int y, int width, int height, std::span<const std::uint8_t> pixels) {
    if (width <= 0 || height <= 0) return;

    const auto rowSize = static_cast<std::size_t>(width) * BytesPerPixel();
    if (x < 0 || y < 0 || width > _width - x || height > _height - y || pixels.size() < rowSize * height) {
        throw RangeError("The block of pixels does not fit the picture");
    }
    for (int row = 0; row < height; ++row) {
        std::ranges::copy(pixels.subspan(row * rowSize, rowSize), &_data[OffsetOf(x, y + row)]);
    }
}

void Picture::FlipRows() {
    const auto rowSize = static_cast<std::size_t>(_width) * BytesPerPixel();
    for (int low = 0, high = _height - 1; low < high; ++low, --high) {
        auto* const row = _data.data() + low * rowSize;
        std::swap_ranges(row, row + rowSize, _data.data() + high * rowSize);
    }
}

Picture Picture::Halved() const {
    if (_data.empty()) return *this;

    Picture half(std::max(_width / 2, 1), std::max(_height / 2, 1), _format);
    const auto channels = static_cast<std::size_t>(BytesPerPixel());
    const std::size_t right = _width > 1 ? channels : 0;
    const std::size_t above = _height > 1 ? _width * channels : 0;
    std::uint8_t* to = half._data.data();
    for (int y = 0; y < half._height; ++y) {
        const std::uint8_t* from = _data.data() + 2 * y * _width * channels;
        for (int x = 0; x < half._width; ++x, from += 2 * channels) {
            for (std::size_t channel = 0; channel < channels; ++channel) {
                const std::uint8_t* const corner = from + channel;
                *to++ = (corner[0] + corner[right] + corner[above] + corner[above + right] + 2) / 4;
            }
        }
    }
    return half;
}

std::size_t Picture::OffsetOf(int x, int y) const {
    if (x < 0 || y < 0 || x >= _width || y >= _height) {
        throw RangeError(fmt::format("({}, {}) is outside a picture of {} x {}", x, y, _width, _height));
    }
    return (static_cast<std::size_t>(y) * _width + x) * BytesPerPixel();
}

}  // namespace engine
