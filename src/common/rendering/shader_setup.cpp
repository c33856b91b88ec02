#include "common/rendering/shader_setup.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ShaderVariantCollection, FIELD(Shaders));

void ShaderVariantCollection::WarmUp() const {
    for (const auto& shader : Shaders) shader->WarmUp();
}

}  // namespace common
