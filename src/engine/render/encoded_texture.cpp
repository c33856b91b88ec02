#include "engine/render/encoded_texture.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(EncodedTexture);

EncodedTexture::EncodedTexture(std::vector<std::uint8_t> file)
    : _file(std::move(file)), _size(MeasurePictureFile(_file)) {}

}  // namespace engine
