/*
 * Compiles shaders ahead list by list, each list for one ShaderUse, so a shader that is in two
 * lists is warmed up for both uses.
 */
#include "common/rendering/shader_setup.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ShaderVariantCollection, FIELD(Shaders), FIELD(PictureShaders), FIELD(CopyShaders), FIELD(ForTextures));

void ShaderVariantCollection::WarmUp() const {
    for (const auto& shader : Shaders) shader->WarmUp(ShaderUse::Plain, ForTextures);
    for (const auto& shader : PictureShaders) shader->WarmUp(ShaderUse::Pictures, ForTextures);
    for (const auto& shader : CopyShaders) shader->WarmUp(ShaderUse::Copies, ForTextures);
}

}  // namespace common
