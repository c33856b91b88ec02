#include "race/hud/screen/hud_layouts.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE_ENUM(LayoutGameMode, PVE, PVP, Both);
DESCRIBE_ENUM(ShowInRaceState, WhenLoadLevel, WhenRaceStart);
DESCRIBE_ENUM(HideInRaceState, WhenPlayerFinish, WhenRaceEnd, WhenEndgameShowUp, WhenTapToEndgameShowUp);
DESCRIBE(LayoutData, FIELD(anchoredPosition), FIELD(anchorMin), FIELD(anchorMax), FIELD(pivot), FIELD(localScale));
DESCRIBE(AdaptiveElementLayout, FIELD(UsedInGameMode), FIELD(StateToShow), FIELD(StateToHide),
         FIELD(CoverCanvas).Optional(), FIELD(TargetElement), FIELD(RightLayoutPreset), FIELD(leftLayoutPreset));
DESCRIBE(LayoutSetup, FIELD(ListScale), FIELD(NitroBar), FIELD(NitroButton), FIELD(RevPanel), FIELD(MiniGameUI),
         FIELD(ItemButton), FIELD(SkillBtn), FIELD(RevStartBtn), FIELD(IconNitroAds), FIELD(TextNitroAds),
         FIELD(NitroAdsText), FIELD(MiniGameUIValue), FIELD(RevStartValue), FIELD(NitroValue), FIELD(ItemButtonValue),
         FIELD(SkillValue));

bool AdaptiveElementLayout::CheckActiveElementBasedOnGameMode() const {
    const auto mode = GameStatic::Network() == GameMode::PvP ? LayoutGameMode::PVP : LayoutGameMode::PVE;
    const bool belongs = UsedInGameMode == LayoutGameMode::Both || UsedInGameMode == mode;
    TargetElement->GetObject()->SetActive(belongs);
    return belongs;
}

void AdaptiveElementLayout::Apply(const LayoutData& preset) const {
    if (!CheckActiveElementBasedOnGameMode()) return;
    TargetElement->SetAnchors(preset.anchorMin, preset.anchorMax);
    TargetElement->SetPivot(preset.pivot);
    TargetElement->SetAnchoredPosition(preset.anchoredPosition);
    TargetElement->SetLocalScale(preset.localScale);
}

void AdaptiveElementLayout::Show(bool isShown, bool fades) const {
    constexpr float FadeSeconds = 0.5f;
    if (!CoverCanvas) return TargetElement->GetObject()->SetActive(isShown);

    CoverCanvas->SetInteractable(isShown);
    CoverCanvas->SetBlocksTouches(isShown);
    if (!fades) return CoverCanvas->SetAlpha(isShown ? 1 : 0);
    Tweens::Fade(CoverCanvas, isShown ? 1 : 0, FadeSeconds).Unscaled();
}

}  // namespace race
