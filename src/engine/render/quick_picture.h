#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/picture.h"
#include "engine/render/picture_file.h"

/// The form in which compiled content keeps its pictures: about as small as PNG, and read several times as fast. It
/// stores each pixel by what it has in common with those before it.
namespace engine::QuickPicture {

using File = std::span<const std::uint8_t>;

/// The picture has colours.
std::vector<std::uint8_t> Encode(const Picture& picture);

bool IsOne(File file);
/// These throw `FormatError` for a damaged one.
PictureSize Measure(File file);
Picture Decode(File file);
/// The same as `Decode(file).Halved()`, without ever holding all of the picture.
Picture DecodeHalf(File file);

}  // namespace engine::QuickPicture
