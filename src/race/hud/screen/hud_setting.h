#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "race/hud/screen/hud_layouts.h"
#include "race/layer.h"

namespace race {

/// Puts the buttons at one edge of the screen and the start's minigame at the other, as the player has chosen: the
/// setting `Left` has the minigame on the left. It also keeps touches off the HUD during a pause.
class HUDSetting : public Component {
public:
    DESCRIBED(HUDSetting);

    /// Applies the stored layout.
    void SetLayout();
    /// 0 for `Left`, 1 for `Right`.
    void ChangeLayout(int layout);
    void OnSetRealSceneHeight(float screenWidth);

private:
    void WhenCreated() override { Measure(); }
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    void Measure();
    void SetInteractableHUD(bool isPauseGame) { _graphicRaycaster->SetReceivesTouches(!isPauseGame); }
    void Arrange(bool isLeft) const;
    void SetLeftRightRev(bool isLeft) const;

    LayoutSetup _layoutElement;
    Weak<IntegerVariable> _settingLayout;  ///< Gets the layout's sign: -1 for `Left`.
    Weak<Canvas> _graphicRaycaster;
    float DefaultHeight = Canvas::ReferenceHeight;
    Vector3 ScaleValue{1, 1, 1};

    Vector2 _screenSize;
    float RealScreenHeight = 0;  ///< In fact the width, in canvas units.
};

/// Places the adaptive elements by the same setting, and fades each in and out at its moments.
class HUDSettingPersonal : public Component {
public:
    DESCRIBED(HUDSettingPersonal);

    void SetupUserSavedLayout();
    /// 0, for `Left`, applies the elements' right-hand placements; 1 their left-hand ones.
    void ChangeHUDLayout(int layout);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override { SetupUserSavedLayout(); }
    void WhenDisabled() override;
    void ShowOn(Event<>& event, ShowInRaceState moment);
    void HideOn(Event<>& event, HideInRaceState moment);

    std::vector<AdaptiveElementLayout> AdaptiveElementLayouts;
};

}  // namespace race
