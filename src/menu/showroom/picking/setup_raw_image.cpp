#include "menu/showroom/picking/setup_raw_image.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "menu/stand/cameras/view_texture.h"

namespace menu {

DESCRIBE(ShowRoom_SetupRawImage, FIELD(rawImage));

void ShowRoom_SetupRawImage::UpdateTexture() {
    const auto camera = Camera::Main();
    const auto texture = FitViewTexture(rawImage, _mainRenderTexture);
    if (!camera || (texture == _mainRenderTexture && camera->Target == texture)) return;

    _mainRenderTexture = texture;
    camera->Target = texture;
    rawImage->SetTexture(texture);
}

void ShowRoom_SetupRawImage::WhenDestroyed() {
    if (const auto camera = Camera::Main()) camera->Target = nullptr;
    if (_mainRenderTexture) Destroy(_mainRenderTexture);
}

}  // namespace menu
