#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/render/render_texture.h"
#include "menu/layer.h"

namespace menu {

/// What one of the stand's cameras draws. All images of one size share it, and it goes with the last of them in view.
struct StandPicture {
    explicit StandPicture(Weak<RenderTexture> texture) : Texture(texture) {}
    StandPicture(const StandPicture&) = delete;
    StandPicture& operator=(const StandPicture&) = delete;
    ~StandPicture() { Destroy(Texture); }

    Weak<RenderTexture> Texture;
};

/// On an image of a screen: shows the garage, or only the car in it, as the stand's cameras see it. Call `OnInit` when
/// the screen opens. The cameras rest while no such image can be seen.
class CarGarageRenderTexture : public Component {
public:
    DESCRIBED(CarGarageRenderTexture);

    /// Hands the image's texture to the camera that is to draw into it. When another image has taken the camera since,
    /// and is no longer in view, this one takes it back by itself, and so it does when it comes into view again.
    void OnInit();
    /// To transparent black.
    void ClearRenderTexture();

    /// Gives each image that has come into view its picture, and frees those that nobody sees. Call it in every frame,
    /// before the cameras draw.
    static void AttendAll();
    /// Whether an image that is in view shows the texture.
    static bool IsInView(Weak<Texture> texture);

private:
    void WhenCreated() override;
    void WhenDestroyed() override { Release(); }
    void Attend();
    bool IsShown() const;
    void FitPicture();
    void Release();

    bool showOnlyCar = false;
    float _renderScale = 1;  ///< Texels to a pixel of the screen.
    Weak<Image> rawImage;    ///< Absent: the one on this object.
    Shared<StandPicture> _picture;
    bool _isAskedFor = false;  ///< Since the first `OnInit`.
};

}  // namespace menu
