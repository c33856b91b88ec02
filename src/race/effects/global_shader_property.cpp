#include "race/effects/global_shader_property.h"

#include "engine/core/describe.h"
#include "engine/render/shader.h"
#include "race/effects/shader_id_lib.h"

namespace race {
DESCRIBE(GlobalShaderProperty, FIELD(MatCapTexture).Optional(), FIELD(VoroinoiTexture).Optional(),
         FIELD(HexGrid_SDF_Texture).Optional());

void GlobalShaderProperty::WhenStarted() {
    Shader::Globals().SetTexture(ShaderIDLib::CarInGameMatCap, MatCapTexture);
    Shader::Globals().SetTexture(ShaderIDLib::VoronoiTex, VoroinoiTexture);
}

}  // namespace race
