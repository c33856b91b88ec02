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
};

}  // namespace common
