#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/render/render_texture.h"
#include "menu/layer.h"

namespace menu {

/// Shows the hall on an image, with edges as smooth as the player's setting asks for.
class ShowRoom_SetupRawImage : public Component {
public:
    DESCRIBED(ShowRoom_SetupRawImage);

private:
    void WhenStarted() override { UpdateTexture(); }
    void EachFrame() override { UpdateTexture(); }
    void WhenDestroyed() override;
    void UpdateTexture();

    Weak<Image> rawImage;
    Weak<RenderTexture> _mainRenderTexture;
};

}  // namespace menu
