#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/render/render_texture.h"
#include "menu/layer.h"

namespace menu {

/// On an image of a screen: shows the garage, or only the car in it, as the stand's cameras see it. Call `OnInit` when
/// the screen opens. The cameras rest while no such image can be seen.
class CarGarageRenderTexture : public Component {
public:
    DESCRIBED(CarGarageRenderTexture);

    /// Hands the image's texture to the camera that is to draw into it. When another image has taken the camera since,
    /// and is no longer in view, this one takes it back by itself.
    void OnInit();
    /// To transparent black.
    void ClearRenderTexture();

    /// Whether an image that is in view shows the texture.
    static bool IsInView(Weak<Texture> texture);

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;
    bool IsShown() const;
    void FitTexture();

    bool showOnlyCar = false;
    float _renderScale = 1;  ///< Texels to a pixel of the screen.
    Weak<Image> rawImage;    ///< Absent: the one on this object.
    Weak<RenderTexture> _renderTexture;
};

}  // namespace menu
