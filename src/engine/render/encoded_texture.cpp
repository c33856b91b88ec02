#include "engine/render/encoded_texture.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(EncodedTexture);

}  // namespace engine
