#include "common/rendering/shader_setup.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ShaderVariantCollection, FIELD(Shaders), FIELD(PictureShaders), FIELD(CopyShaders));

void ShaderVariantCollection::WarmUp() const {
    for (const auto& shader : Shaders) shader->WarmUp(ShaderUse::Plain);
    for (const auto& shader : PictureShaders) shader->WarmUp(ShaderUse::Pictures);
    for (const auto& shader : CopyShaders) shader->WarmUp(ShaderUse::Copies);
}

}  // namespace common
