/*
 * Sets colours, textures and floats on shaders whenever a component is enabled. Three of the
 * components override properties of their own renderer, and one writes values that all shaders
 * share. Enabling a random one again draws afresh.
 */
#include "tools/scenery/looks.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/render/shader.h"

namespace tools {

DESCRIBE(RandomColor, FIELD(_meshRenderer), FIELD(_intensity));
DESCRIBE(RandomTexture, FIELD(_meshRenderer), FIELD(_textures));
DESCRIBE(ShaderGlobalPropertySetting, FIELD(_skyBoxColor), FIELD(_ambientStrength));
DESCRIBE(ShaderPropertySetting, FIELD(_meshRenderer), FIELD(_color));

void RandomColor::WhenEnabled() {
    _color = Color::FromHsv(Random::Value(), Random::Value(), Random::Value());
    _meshRenderer->Overrides().SetColor("_Color", _color * _intensity);
}

void RandomTexture::WhenEnabled() {
    // Range leaves out its upper end: three textures give index 0, 1 or 2. With no textures, at()
    // throws.
    const auto texture = _textures.at(Random::Range(0, static_cast<int>(_textures.size())));
    _meshRenderer->Overrides().SetTexture("_MainTex", texture);
}

void ShaderGlobalPropertySetting::WhenEnabled() {
    Shader::Globals().SetColor("_SkyBoxColor", _skyBoxColor);
    Shader::Globals().SetFloat("_AmbientColorStrength", _ambientStrength);
}

void ShaderPropertySetting::WhenEnabled() {
    _meshRenderer->Overrides().SetColor("_BaseColor", _color);
}

}  // namespace tools
