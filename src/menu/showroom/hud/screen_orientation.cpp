#include "menu/showroom/hud/screen_orientation.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "engine/platform/screen_orientation.h"
#include "engine/scene/hidden.h"
#include "menu/showroom/data/screen_orientation_choice.h"
#include "ui/layers/layer_manager.h"

namespace menu {

DESCRIBE(ScreenOrientationRectUI, FIELD(ElementRect), FIELD(LandscapeRect));
DESCRIBE(ScreenOrientationUIComponentImage, FIELD(Image), FIELD(EnablePortrait), FIELD(EnableLandscape));
DESCRIBE(ScreenOrientationUIGameObject, FIELD(Object), FIELD(ActivePortrait), FIELD(ActiveLandscape));
DESCRIBE(ShowRoom_ScreenOrientation, FIELD(canvasScaler), FIELD(ChangeScreenOrientationButton),
         FIELD(ScreenOrientationUIList), FIELD(ScreenOrientationImageList), FIELD(ScreenOrientationGameObjectList));

namespace {

/// The menu's own popups stand upright. On a screen that lies on its side they are drawn as large as fits most of them.
constexpr float LyingMenuHeight = 1520;

}  // namespace

void ScreenOrientationRectUI::Place(bool isPortrait) const {
    const auto place = isPortrait ? ElementRectSetPortrait : RectTransformPreset(LandscapeRect);
    place.ApplyTo(ElementRect);
}

void ShowRoom_ScreenOrientation::WhenCreated() {
    ScreenOrientationSharedProperties::FollowWindow();
    Screen::OnResized() += Bind(this, &ShowRoom_ScreenOrientation::FollowWindow);
    ChangeScreenOrientationButton->OnClick += Bind(this, &ShowRoom_ScreenOrientation::RotateScreenOrientation);
    ChannelCenter::AddListener(Channels::OnDoneLoadingToShowroom,
                               Bind(this, &ShowRoom_ScreenOrientation::SetAdaptiveScreenOrientationLayout));
}

void ShowRoom_ScreenOrientation::WhenStarted() {
    originalReferenceResolution = canvasScaler->ReferenceResolution;
    for (auto& element : ScreenOrientationUIList) element.RememberPortrait();
}

void ShowRoom_ScreenOrientation::SetAdaptiveScreenOrientationLayout() {
    FollowLayer();
    Hold(ScreenOrientationSharedProperties::IsShowroomCurrentlyInPortrait());
}

void ShowRoom_ScreenOrientation::RotateScreenOrientation() {
    const bool isPortrait = !IsPortrait(Screen::Orientation());
    Hold(isPortrait);
    ScreenOrientationSharedProperties::SaveShowroomScreenOrientation(isPortrait ? ShowroomScreenOrientation::Portrait
                                                                                : ShowroomScreenOrientation::Landscape);
    ChannelCenter::Invoke(Channels::OnChangeShowRoomScreenOrientation);
}

/// The window can get the other shape without the button: a phone unfolds, or a player drags its edge.
void ShowRoom_ScreenOrientation::FollowWindow() {
    ScreenOrientationSharedProperties::FollowWindow();
    const bool isPortrait = Screen::Height() >= Screen::Width();
    if (isPortrait == _isPortrait || !showRoomLayer || IsHidden(*showRoomLayer)) return;

    Hold(isPortrait);
    if (isPortrait)
        ScreenOrientationSharedProperties::SaveShowroomScreenOrientation(ShowroomScreenOrientation::Portrait);
    ChannelCenter::Invoke(Channels::OnChangeShowRoomScreenOrientation);
}

void ShowRoom_ScreenOrientation::Hold(bool isPortrait) {
    _isPortrait = isPortrait;
    _hasTurned = !isPortrait && (_hasTurned || Screen::Height() >= Screen::Width());
    Screen::RequestOrientation(isPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft);
    const auto [width, height] = std::pair(originalReferenceResolution.x, originalReferenceResolution.y);
    canvasScaler->ReferenceResolution = isPortrait ? Vector2(width, height) : Vector2(height, width);
    canvasScaler->SetMatchWidthOrHeight();
    if (const auto menu = Canvas::RootOf(LayerManager::Instance()))
        menu->SetScaling(Vector2(isPortrait ? Canvas::ReferenceHeight : LyingMenuHeight), 1);
    for (const auto& element : ScreenOrientationUIList) element.Place(isPortrait);
    for (const auto& element : ScreenOrientationImageList)
        element.Image->SetEnabled(isPortrait ? element.EnablePortrait : element.EnableLandscape);
    for (const auto& element : ScreenOrientationGameObjectList)
        element.Object->SetActive(isPortrait ? element.ActivePortrait : element.ActiveLandscape);
}

/// Whatever hides the showroom's layer is made for an upright screen.
void ShowRoom_ScreenOrientation::FollowLayer() {
    const auto layers = LayerManager::Instance();
    if (showRoomLayer || !layers) return;
    showRoomLayer = layers->GetLayer(LayerType::ShowRoomLayer);
    if (!showRoomLayer) return;
    // When a popup closes, the layer goes and comes back within a frame, in which the screen does not turn.
    showRoomLayer->OnHideLayout += Bind(this, &ShowRoom_ScreenOrientation::RestoreReferenceResolution);
    showRoomLayer->OnDisplayLayout += Bind(this, &ShowRoom_ScreenOrientation::SetAdaptiveScreenOrientationLayout);
}

void ShowRoom_ScreenOrientation::RestoreReferenceResolution() {
    if (_hasTurned) Screen::RequestOrientation(ScreenOrientation::Portrait);
    if (canvasScaler) canvasScaler->ReferenceResolution = originalReferenceResolution;
}

}  // namespace menu
