#include "common/rendering/shader_setup.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ShaderVariantCollection, FIELD(Shaders), FIELD(CopyShaders));

void ShaderVariantCollection::WarmUp() const {
    for (const auto& shader : Shaders) shader->WarmUp();
    for (const auto& shader : CopyShaders) shader->WarmUp(true);
}

}  // namespace common
