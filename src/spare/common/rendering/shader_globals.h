#pragma once

#include <vector>

#include "common/layer.h"
#include "common/rendering/shader_setup.h"
#include "engine/math/vector.h"
#include "engine/render/shader.h"
#include "engine/scene/component.h"

namespace common {

/// Gives every shader the scene's car reflection and light direction.
class ShaderGlobalProperties : public Component {
public:
    DESCRIBED(ShaderGlobalProperties);

    static inline const PropertyId CarInGameMatCap{"_CarInGameMatCap"};
    static inline const PropertyId LightDirection{"_LightDirection"};

    /// The one that was created last.
    static Weak<ShaderGlobalProperties> Instance();

    void SetGlobalProperties();

private:
    void WhenCreated() override;
    void WhenDestroyed() override { Shader::Globals().SetTexture(CarInGameMatCap, nullptr); }

    Weak<Texture> _carInGameMatCap;
    Vector3 _lightDirection;  ///< Of any length.
};

/// Compiles shaders behind the loading screen, so that the first frames of a race do not stall.
class ShaderPrewarmer : public Component {
public:
    DESCRIBED(ShaderPrewarmer);

    /// The one that started last.
    static Weak<ShaderPrewarmer> Instance();

    /// A collection that fails is logged and passed over.
    void PrewarmShader();

    bool preWarmDone = false;

private:
    void WhenStarted() override;

    std::vector<Weak<ShaderVariantCollection>> _shaderVariantCollectionsPreWarm;
};

}  // namespace common
