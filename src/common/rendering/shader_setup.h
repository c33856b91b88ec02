#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/render/shader.h"

namespace common {

/// Shaders that are compiled ahead together.
class ShaderVariantCollection : public Asset {
public:
    DESCRIBED(ShaderVariantCollection);

    /// Compiles them, if anything draws.
    void WarmUp() const;

    std::vector<Weak<Shader>> Shaders;
    /// Those that are drawn with textures. Each takes half a megabyte, so the same shader is in both only if need be.
    std::vector<Weak<Shader>> PictureShaders;
    /// Of meshes of which several are drawn at once. That takes a program of its own, with which small ones are also
    /// drawn singly.
    std::vector<Weak<Shader>> CopyShaders;
    /// For cameras that draw into render textures, not on the screen. Drivers compile a shader for each.
    bool ForTextures = false;
};

}  // namespace common
