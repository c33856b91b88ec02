#include "engine/render/camera.h"

#include <algorithm>
#include <cmath>

#include <glm/ext/matrix_clip_space.hpp>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"
#include "engine/platform/screen.h"
#include "engine/render/frame_painter.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE_ENUM(Backdrop, Sky, Color, Earlier);
DESCRIBE(Camera, FIELD(FieldOfView), FIELD(LeastAspect), FIELD(OrthographicSize), FIELD(Near), FIELD(Far),
         FIELD(CullingMask), FIELD(Behind), FIELD(Background), FIELD(Order), FIELD(Target).Optional(), FIELD(Scaled),
         FIELD(Samples));

namespace {

struct EnabledCameras {
    std::vector<Weak<Camera>> InOrder;
};

}  // namespace

Weak<Camera> Camera::Main() {
    for (const auto& camera : All()) {
        if (camera->GetObject()->Tag() == "MainCamera") return camera;
    }
    return {};
}

std::span<const Weak<Camera>> Camera::All() {
    return Global<EnabledCameras>().InOrder;
}

void Camera::WhenEnabled() {
    Global<EnabledCameras>().InOrder.emplace_back(this);
}

void Camera::WhenDisabled() {
    std::erase(Global<EnabledCameras>().InOrder, Weak(this));
}

Vector2 Camera::PixelSize() const {
    return Target ? Target->Size() : Screen::Size();
}

float Camera::Aspect() const {
    const Vector2 size = PixelSize();
    return size.x / size.y;
}

Vector2 Camera::HalfSizeAt(float distance) const {
    const float height = OrthographicSize > 0 ? OrthographicSize : distance * std::tan(FieldOfView / 2 * Math::Deg2Rad);
    return Vector2(Aspect(), 1) * height * std::max(LeastAspect / Aspect(), 1.0f);
}

Vector3 Camera::WorldToViewportPoint(Vector3 point) const {
    const Vector3 local = MultiplyPoint(WorldToCamera(), point);
    const Vector2 half = HalfSizeAt(local.z);
    if (half.y == 0) return {};
    return {(Vector2(local) / half + 1.0f) * 0.5f, local.z};
}

Vector3 Camera::ViewportToWorldPoint(Vector3 point) const {
    const Vector3 local((Vector2(point) * 2.0f - 1.0f) * HalfSizeAt(point.z), point.z);
    return GetTransform()->Position() + GetTransform()->Rotation() * local;
}

Vector3 Camera::WorldToScreenPoint(Vector3 point) const {
    return WorldToViewportPoint(point) * Vector3(PixelSize(), 1);
}

Vector3 Camera::ScreenToWorldPoint(Vector3 point) const {
    return ViewportToWorldPoint(point / Vector3(PixelSize(), 1));
}

Ray Camera::ScreenPointToRay(Vector2 point) const {
    const Vector3 origin = ScreenToWorldPoint({point, Near});
    return {origin, ScreenToWorldPoint({point, Far}) - origin};
}

Matrix4 Camera::PixelsToWorld(float distance) const {
    const float pixel = 2 * HalfSizeAt(distance).y / PixelSize().y;
    return Trs(ViewportToWorldPoint({0, 0, distance}), GetTransform()->Rotation(), Vector3(pixel));
}

Matrix4 Camera::WorldToCamera() const {
    const Quaternion back = Inverse(GetTransform()->Rotation());
    return Trs(back * -GetTransform()->Position(), back, Vectors::One);
}

Matrix4 Camera::Projection() const {
    const Vector2 half = HalfSizeAt(Near);
    return OrthographicSize > 0 ? glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, Near, Far)
                                : glm::frustumLH_NO(-half.x, half.x, -half.y, half.y, Near, Far);
}

View Camera::CurrentView() const {
    View view(WorldToCamera(), Projection());
    view.Layers = CullingMask;
    if (CullsByLayer) view.CullDistances = _layerCullDistances;
    return view;
}

void Camera::SetLayerCullDistance(int layer, float distance) {
    if (layer < 0 || layer >= Layers::Count) ThrowBadIndex(layer, Layers::Count);
    _layerCullDistances.resize(Layers::Count);
    _layerCullDistances[layer] = distance;
}

void Camera::Render() {
    if (!Target) throw InvalidOperationError("The camera has no texture to draw into");

    if (auto* const painter = FramePainter::Start()) {
        painter->PaintNow(*this);
    } else if (Behind != Backdrop::Earlier) {
        Target->Clear(Background);
    }
}

}  // namespace engine
