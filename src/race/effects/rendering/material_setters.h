#pragma once

#include <vector>

#include "common/rendering/shader_setup.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Compiles shaders when it is created, so that an effect does not stall its first frame.
class ShaderWarmer : public Component {
public:
    DESCRIBED(ShaderWarmer);

    bool Initialized = false;

private:
    void WhenCreated() override;

    std::vector<Weak<ShaderVariantCollection>> collections;
};

}  // namespace race
