#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/picture_file.h"
#include "engine/render/texture.h"

namespace engine {

/// A texture of the content. It keeps its file, which is a fraction of the size of its pixels, and is decoded straight
/// into the graphics device when it is first drawn. `Pixels` is empty, and is not for changing.
class EncodedTexture : public Texture {
public:
    DESCRIBED(EncodedTexture);

    /// Throws `FormatError` as `MeasurePictureFile` does.
    explicit EncodedTexture(std::vector<std::uint8_t> file);

    int Width() const override { return _size.Width; }
    int Height() const override { return _size.Height; }
    Picture Decode() const { return Picture::Decode(_file); }

private:
    std::vector<std::uint8_t> _file;
    PictureSize _size;
};

}  // namespace engine
