/*
 * Two ways to show a render texture on an image. One borrows the texture that the camera manager
 * keeps for a tag, the other creates its own and must destroy it.
 */
#include "spare/common/rendering/render_texture_setters.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace common {

DESCRIBE(AutoResizeRenderTexture, FIELD(_cameraTag), FIELD(_rawImage));

void AutoResizeRenderTexture::WhenStarted() {
    const auto manager = RenderCameraManager::Instance();
    const auto texture = manager ? manager->GetRenderTexture(_cameraTag) : nullptr;
    if (texture && _rawImage) _rawImage->SetTexture(texture);
}

DESCRIBE(RawImageTextureSetter, FIELD(_camera), FIELD(_rawImage));

void RawImageTextureSetter::WhenCreated() {
    // A screen of 1920 by 1080 gives a texture of 1920 by 1920, whichever way it is turned.
    const int side = std::max(Screen::Width(), Screen::Height());
    _renderTexture = RenderTexture::Create(side, side);
    _camera->Target = _renderTexture;
    _rawImage->SetTexture(_renderTexture);
}

void RawImageTextureSetter::WhenDestroyed() {
    // The image and the camera let go of the texture before it is destroyed; either may already be
    // gone.
    if (_rawImage) _rawImage->SetTexture(nullptr);
    if (_camera) _camera->Target = nullptr;
    Destroy(_renderTexture);
}

}  // namespace common
