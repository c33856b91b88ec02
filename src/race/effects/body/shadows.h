#pragma once

#include <optional>

#include "engine/math/color.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

std::optional<RayHit> GroundUnder(const Transform& body, float reach);

/// What the shadows that follow a slope share: a blob on the ground below their object.
class BlobShadow : public Component {
public:
    DESCRIBED(BlobShadow);

protected:
    /// Shows the blob while there is road within `reach` of a point 1 above the object, and hides it otherwise.
    std::optional<RayHit> FindGround(float reach);
    /// Turns the blob to the slope, and shrinks it as the object tilts against that.
    void LieOn(Vector3 normal, Vector3 fullScale);

    Weak<MeshRenderer> _shadow;
    float _shadowBias = 0.1f;  ///< Its height above the ground.

private:
    float _rotaSpeed = 100;
    float _minShadowScale = 0.5f;
};

/// A car's shadow. It falls away from a light, fades with height, and has another tint while the car is invisible.
class CarShadow : public BlobShadow {
public:
    DESCRIBED(CarShadow);

    void SetTexture(Weak<Texture> texture);
    /// For one frame.
    void SetCurrentColor(Color color) { _currentColor = color; }
    void RestoreColor() { _currentColor = _defaultColor; }

private:
    void WhenStarted() override;
    void LateInFrame() override;
    Vector3 OffsetFromLight() const;
    void Fade(float height);

    Vector3 _lightPosition{0, 100, 0};
    Vector3 _defaultScale{0.21f, 1, 0.47f};
    float _maxShadowDist = 0.2f;
    Vector3 _distanceRatio{1000, 1, 1000};  ///< x and z divide the light's offset; at the height y it is faintest.
    Color _defaultColor{0, 0, 0, 0.3f};
    Color _ghostColor;
    float _minOpacity = 0.3f;  ///< A share of the tint's alpha.
    Weak<Texture> _mainTex;
    Weak<BaseCarController> _carController;
    Color _currentColor;
};

}  // namespace race
