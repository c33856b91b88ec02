#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"
#include "ui/fitters/screen_fitters.h"
#include "ui/fitters/size_followers.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A part of the screen that has another place while the device lies on its side. It stands in its upright one.
struct ScreenOrientationRectUI {
    DESCRIBED(ScreenOrientationRectUI);

    void RememberPortrait() { ElementRectSetPortrait = RectTransformPreset(ElementRect); }
    void Place(bool isPortrait) const;

    Weak<RectTransform> ElementRect;
    Weak<RectTransform> LandscapeRect;  ///< An empty rectangle at the other place.
    RectTransformPreset ElementRectSetPortrait;
};

/// A picture that is drawn only while the device is held in one way.
struct ScreenOrientationUIComponentImage {
    DESCRIBED(ScreenOrientationUIComponentImage);

    Weak<engine::Image> Image;
    bool EnablePortrait = true;
    bool EnableLandscape = true;
};

/// Something that shows only while the device is held in one way.
struct ScreenOrientationUIGameObject {
    DESCRIBED(ScreenOrientationUIGameObject);

    Weak<SceneObject> Object;
    bool ActivePortrait = true;
    bool ActiveLandscape = true;
};

/// Lets the player turn the showroom's screen on its side. The device remembers that, but the rest of the game stays
/// upright: also what covers the showroom in full. A window that is wide already stays so.
class ShowRoom_ScreenOrientation : public Component {
public:
    DESCRIBED(ShowRoom_ScreenOrientation);

    /// Holds the screen as the player last did here.
    void SetAdaptiveScreenOrientationLayout();
    void RotateScreenOrientation();
    void RestoreReferenceResolution();

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenDisabled() override { RestoreReferenceResolution(); }

    void FollowWindow();
    void Hold(bool isPortrait);
    void FollowLayer();

    Weak<CanvasScalerCustom> canvasScaler;
    Weak<Button> ChangeScreenOrientationButton;
    std::vector<ScreenOrientationRectUI> ScreenOrientationUIList;
    std::vector<ScreenOrientationUIComponentImage> ScreenOrientationImageList;
    std::vector<ScreenOrientationUIGameObject> ScreenOrientationGameObjectList;

    bool _isPortrait = true;
    bool _hasTurned = false;  ///< The screen is upright outside the showroom.
    Vector2 originalReferenceResolution;
    Weak<LayerBase> showRoomLayer;
};

}  // namespace menu
