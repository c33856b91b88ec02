#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace race {

/// Scrolls the current on the shockwave's model, a little faster or slower at each showing.
class ShockwaveElectricCurrentController : public Component {
public:
    DESCRIBED(ShockwaveElectricCurrentController);

private:
    void WhenEnabled() override;
    void EachFrame() override;

    Weak<MeshRenderer> renderer;
    Weak<Material> _defaultMaterial;
    float scrollSpeedX = 0.5f;

    float _speed = 0;
    float _offset = 0;
};

}  // namespace race
