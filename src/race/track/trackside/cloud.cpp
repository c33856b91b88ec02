/*
 * Follows the camera horizontally on each update, keeping its own height, and rescales the dome
 * whenever the camera's far plane changes.
 */
#include "race/track/trackside/cloud.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"

namespace race {

DESCRIBE(Cloud, FIELD(_radius), FIELD(_farPlaneScalePercent), FIELD(_scaleYWeight));

void Cloud::WhenCreated() {
    _originalScale = GetTransform()->LocalScale();
}

void Cloud::Process(float) {
    if (!_mainCamera) _mainCamera = Camera::Main();
    if (!_mainCamera) return;

    // `_farPlane` starts at 0, so the first camera found normally causes a fit.
    if (!Math::Approximately(_mainCamera->Far, _farPlane)) Fit();
    const Vector3 eye = _mainCamera->GetTransform()->Position();
    GetTransform()->SetPosition({eye.x, GetTransform()->Position().y, eye.z});
}

void Cloud::Fit() {
    _farPlane = _mainCamera->Far;
    const float factor = _farPlane * _farPlaneScalePercent / _radius;
    // Scaling starts from the original size, so repeated fits don't build up. A far plane of 994
    // gives 994 * 0.8 / 497 = 1.6.
    GetTransform()->SetLocalScale(_originalScale * Vector3(factor, Math::Lerp(1, factor, _scaleYWeight), factor));
}

}  // namespace race
