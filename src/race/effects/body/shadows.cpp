/*
 * Lays a blob on the road under an object and fits it to the slope. Each frame `CarShadow` casts a
 * ray down, places the blob with an offset away from the light, turns and shrinks it, and sets its
 * alpha by height. The tint for the next frame is chosen last.
 */
#include "race/effects/body/shadows.h"

#include <algorithm>
#include <cmath>

#include "common/components/game_layers.h"
#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(BlobShadow, FIELD(_shadow), FIELD(_shadowBias), FIELD(_rotaSpeed), FIELD(_minShadowScale));
DESCRIBE(CarShadow, FIELD(_lightPosition), FIELD(_defaultScale), FIELD(_maxShadowDist), FIELD(_distanceRatio),
         FIELD(_defaultColor), FIELD(_ghostColor), FIELD(_minOpacity), FIELD(_mainTex).Optional());

std::optional<RayHit> GroundUnder(const Transform& body, float reach) {
    // Starts 1 above the body, so road level with its origin is still hit. A reach of 10 thus ends
    // 9 below it.
    return Physics::Raycast({body.Position() + Vectors::Up, Vectors::Down}, reach, {GameLayers::RoadMask});
}

std::optional<RayHit> BlobShadow::FindGround(float reach) {
    const auto hit = GroundUnder(*GetTransform(), reach);
    _shadow->GetObject()->SetActive(hit.has_value());
    return hit;
}

void BlobShadow::LieOn(Vector3 normal, Vector3 fullScale) {
    const auto blob = _shadow->GetTransform();
    // An object that points straight along the normal has no direction on the slope, and the blob
    // keeps its rotation.
    if (const Vector3 along = Normalized(ProjectOnPlane(GetTransform()->Forward(), normal)); along != Vectors::Zero)
        blob->SetRotation(Slerp(blob->Rotation(), LookRotation(-along, normal), _rotaSpeed * Time::Delta()));

    const Vector3 up = GetTransform()->Up();
    // The cosine of the angle between the object's up and the normal, seen in one plane. On flat
    // road a roll of 45 degrees gives 0.71, so a width of 0.21 becomes 0.15; `_minShadowScale` is
    // the floor.
    const auto shareIn = [&](Vector3 plane) {
        return std::max(Dot(Normalized(up * plane), Normalized(normal * plane)), _minShadowScale);
    };
    blob->SetLocalScale({fullScale.x * shareIn({1, 1, 0}), 1, fullScale.z * shareIn({0, 1, 1})});
}

void CarShadow::SetTexture(Weak<Texture> texture) {
    if (texture) _shadow->Overrides().SetTexture(ShaderIDLib::MainTex, texture);
}

void CarShadow::WhenStarted() {
    _carController = FindInParents<BaseCarController>();
    SetTexture(_mainTex);
    RestoreColor();
}

// Late, so that it sees the body as this frame's animation has posed it.
void CarShadow::LateInFrame() {
    constexpr float Reach = 10;
    if (const auto hit = FindGround(Reach)) {
        _shadow->GetTransform()->SetPosition(hit->Point + OffsetFromLight());
        LieOn(hit->Normal, _defaultScale);
        Fade(std::abs(GetTransform()->Position().y - hit->Point.y));
    }
    // Set after `Fade` has used it, so a colour from `SetCurrentColor` lasts for one fade and is
    // then replaced.
    _currentColor = _carController && _carController->IsInvisible ? _ghostColor : _defaultColor;
}

Vector3 CarShadow::OffsetFromLight() const {
    // For an unrotated, unscaled object at x = 100 and a light at x = 0, this gives 100 / 1000 =
    // 0.1. At x = 300 the 0.3 is cut to 0.2.
    const Vector3 away = -GetTransform()->InverseTransformPoint(_lightPosition) / _distanceRatio;
    const auto limited = [this](float offset) { return Math::Clamp(offset, -_maxShadowDist, _maxShadowDist); };
    return {limited(away.x), _shadowBias, limited(away.z)};
}

void CarShadow::Fade(float height) {
    const float nearness = 1 - Math::InverseLerp(0, _distanceRatio.y, height);
    // With alpha 0.3, share 0.3 and a height limit of 1, the shadow keeps 0.3 up to height 0.7,
    // has 0.2 at 0.8 and stays at 0.09 from 0.91 on.
    const float alpha = Math::Clamp(nearness, _minOpacity * _currentColor.a, _currentColor.a);
    _shadow->Overrides().SetColor(ShaderIDLib::TintColor, _currentColor.WithAlpha(alpha));
}

}  // namespace race
