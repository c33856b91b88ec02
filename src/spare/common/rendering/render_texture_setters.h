#pragma once

#include "common/rendering/render_cameras.h"
#include "engine/gui/graphics/image.h"
#include "engine/render/camera.h"

namespace common {

/// Shows the texture of a tag on an image, once it starts.
class AutoResizeRenderTexture : public Component {
public:
    DESCRIBED(AutoResizeRenderTexture);

private:
    void WhenStarted() override;

    RenderCameraName _cameraTag = RenderCameraName::RawCamera;
    Weak<Image> _rawImage;
};

/// Shows a camera on an image, through a square texture as large as the screen's longer side.
class RawImageTextureSetter : public Component {
public:
    DESCRIBED(RawImageTextureSetter);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<Camera> _camera;
    Weak<Image> _rawImage;
    Weak<RenderTexture> _renderTexture;
};

}  // namespace common
