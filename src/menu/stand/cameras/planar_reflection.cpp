#include "menu/stand/cameras/planar_reflection.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "engine/scene/hidden.h"
#include "engine/scene/transform.h"

namespace menu {

DESCRIBE(PlanarReflection, FIELD(useReflectionValue), FIELD(_planarReflectionSizeValue), FIELD(_planarReflectionSize),
         FIELD(_reflectionCamera), FIELD(_refectionResolution), FIELD(_mainCamera).Optional());

Vector2 PlanarReflection::WantedSize() const {
    return useReflectionValue ? _planarReflectionSize->Value() : _planarReflectionSizeValue;
}

void PlanarReflection::LoadSize() {
    _sizeRender = WantedSize();
}

void PlanarReflection::OnShowCamGarage() {
    LoadSize();
    if (_sizeRender.x == 0 || _sizeRender.y == 0) return;
    if (!_mainCamera) return Log::Error("Không có camera");

    SetRenderTexture(_sizeRender.x, _sizeRender.y);
    Find<Renderer>()->Overrides().SetTexture("_ReflectionTex", _reflectionTexture);
    _isSetUp = true;
}

void PlanarReflection::SetRenderTexture(float width, float height) {
    const int w = std::max(static_cast<int>(std::nearbyint(width)), 1);
    const int h = std::max(static_cast<int>(std::nearbyint(height)), 1);
    const int longer = std::max(w, h);
    const int resolution = std::min(_refectionResolution, longer);  // More than the picture has would not show.
    if (_reflectionTexture) Destroy(_reflectionTexture);
    _reflectionTexture =
        RenderTexture::Create(std::max(w * resolution / longer, 1), std::max(h * resolution / longer, 1));
    _reflectionCamera->Target = _reflectionTexture;
}

void PlanarReflection::EachFrame() {
    if (!Approximately(WantedSize(), _sizeRender)) OnShowCamGarage();
}

void PlanarReflection::LateInFrame() {
    if (!_isSetUp || !_mainCamera) return;

    _reflectionCamera->SetEnabled(_mainCamera->IsActiveAndEnabled() && !IsHidden(*_mainCamera));
    _reflectionCamera->FieldOfView = _mainCamera->FieldOfView;
    _reflectionCamera->LeastAspect = _mainCamera->LeastAspect;
    const auto eye = _mainCamera->GetTransform()->Position();
    const auto angles = _mainCamera->GetTransform()->EulerAngles();
    const float floor = GetTransform()->Position().y;
    GetReflectionCameraTransform()->SetPositionAndRotation({eye.x, 2 * floor - eye.y, eye.z},
                                                           Euler(-angles.x, angles.y, 0));
}

void PlanarReflection::WhenDestroyed() {
    if (_reflectionTexture) Destroy(_reflectionTexture);
}

}  // namespace menu
