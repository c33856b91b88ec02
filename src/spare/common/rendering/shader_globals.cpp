/*
 * Two components that prepare shaders and can be reached through a global instance. One sets
 * values that all shaders share, once on creation; the other warms up lists of shader variants
 * when it starts.
 */
#include "spare/common/rendering/shader_globals.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {

DESCRIBE(ShaderGlobalProperties, FIELD(_carInGameMatCap).Optional(), FIELD(_lightDirection));

Weak<ShaderGlobalProperties> ShaderGlobalProperties::Instance() {
    return Global<Weak<ShaderGlobalProperties>>();
}

void ShaderGlobalProperties::SetGlobalProperties() {
    Shader::Globals().SetTexture(CarInGameMatCap, _carInGameMatCap);
    // The 0 in w marks a direction rather than a point, so a translation does not affect it.
    Shader::Globals().SetVector(LightDirection, Vector4(Normalized(_lightDirection), 0));
}

void ShaderGlobalProperties::WhenCreated() {
    // The latest one created replaces any earlier instance.
    Global<Weak<ShaderGlobalProperties>>() = this;
    SetGlobalProperties();
}

DESCRIBE(ShaderPrewarmer, FIELD(_shaderVariantCollectionsPreWarm), METHOD(PrewarmShader));

Weak<ShaderPrewarmer> ShaderPrewarmer::Instance() {
    return Global<Weak<ShaderPrewarmer>>();
}

void ShaderPrewarmer::PrewarmShader() {
    for (const auto& collection : _shaderVariantCollectionsPreWarm) {
        if (!collection) continue;
        Guarded(collection->Name(), [&] { collection->WarmUp(); });
    }
    preWarmDone = true;
}

void ShaderPrewarmer::WhenStarted() {
    // Set at the start rather than on creation, so others cannot count on this instance before
    // then.
    Global<Weak<ShaderPrewarmer>>() = this;
    PrewarmShader();
}

}  // namespace common
