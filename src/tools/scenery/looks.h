#pragma once

#include <vector>

#include "engine/math/color.h"
#include "engine/render/renderer.h"
#include "tools/layer.h"

namespace tools {

/// Gives its renderer a colour of its own.
class RandomColor : public Component {
public:
    DESCRIBED(RandomColor);

private:
    void WhenEnabled() override;

    Weak<Renderer> _meshRenderer;
    Color _color;
    float _intensity = 1;
};

/// Gives its renderer one of several textures.
class RandomTexture : public Component {
public:
    DESCRIBED(RandomTexture);

private:
    void WhenEnabled() override;

    Weak<Renderer> _meshRenderer;
    std::vector<Weak<Texture>> _textures;
};

/// Sets the light of the sky for all shaders that ask for it.
class ShaderGlobalPropertySetting : public Component {
public:
    DESCRIBED(ShaderGlobalPropertySetting);

private:
    void WhenEnabled() override;

    Color _skyBoxColor = Colors::White;
    float _ambientStrength = 0.1f;
};

class ShaderPropertySetting : public Component {
public:
    DESCRIBED(ShaderPropertySetting);

private:
    void WhenEnabled() override;

    Weak<Renderer> _meshRenderer;
    Color _color = Colors::Black;  ///< The shader's "_BaseColor".
};

}  // namespace tools
