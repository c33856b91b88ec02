#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

enum class LayoutGameMode { PVE, PVP, Both };
DESCRIBED_ENUM(LayoutGameMode);
enum class ShowInRaceState { WhenLoadLevel, WhenRaceStart };
DESCRIBED_ENUM(ShowInRaceState);
enum class HideInRaceState { WhenPlayerFinish, WhenRaceEnd, WhenEndgameShowUp, WhenTapToEndgameShowUp };
DESCRIBED_ENUM(HideInRaceState);

/// A placement of a rectangle.
struct LayoutData {
    DESCRIBED(LayoutData);

    Vector2 anchoredPosition;
    Vector2 anchorMin;
    Vector2 anchorMax;
    Vector2 pivot;
    Vector3 localScale{1, 1, 1};
};

/// An element of the HUD with a placement for each side, and the moments at which it comes and goes.
struct AdaptiveElementLayout {
    DESCRIBED(AdaptiveElementLayout);

    /// Whether it belongs in this kind of race; it is activated or deactivated to match.
    bool CheckActiveElementBasedOnGameMode() const;
    void ApplyRightLayout() const { Apply(RightLayoutPreset); }
    void ApplyLeftLayout() const { Apply(leftLayoutPreset); }
    void ShowUpInstantly() const { Show(true, false); }
    void HideInstantly() const { Show(false, false); }
    void ShowUpEase() const { Show(true, true); }
    void HideEase() const { Show(false, true); }

    LayoutGameMode UsedInGameMode = LayoutGameMode::Both;
    ShowInRaceState StateToShow{};
    HideInRaceState StateToHide{};
    Weak<CanvasGroup> CoverCanvas;  ///< Without one, the element is switched on and off and never fades.
    Weak<RectTransform> TargetElement;
    LayoutData RightLayoutPreset;
    LayoutData leftLayoutPreset;

private:
    void Apply(const LayoutData& preset) const;
    void Show(bool isShown, bool fades) const;
};

/// The elements that `HUDSetting` places. All but the nitro bar are anchored to the canvas's middle line.
struct LayoutSetup {
    DESCRIBED(LayoutSetup);

    std::vector<Weak<RectTransform>> ListScale;  ///< These are scaled on a screen that is not tall.
    Weak<RectTransform> NitroBar;
    Weak<RectTransform> NitroButton;
    /// The panel, then what is in it; both are mirrored, so that the second still reads.
    std::vector<Weak<RectTransform>> RevPanel;
    /// The timing game, a part for the left side, one for the right side, and the part that must still read.
    std::vector<Weak<RectTransform>> MiniGameUI;
    Weak<RectTransform> ItemButton;
    Weak<RectTransform> SkillBtn;
    Weak<RectTransform> RevStartBtn;
    Weak<RectTransform> IconNitroAds;
    Weak<RectTransform> TextNitroAds;
    Weak<Text> NitroAdsText;
    // From the screen's edge: inwards for these two...
    float MiniGameUIValue = 0;
    float RevStartValue = 0;
    // ...and outwards for the buttons.
    float NitroValue = 0;
    float ItemButtonValue = 0;
    float SkillValue = 0;
};

}  // namespace race
