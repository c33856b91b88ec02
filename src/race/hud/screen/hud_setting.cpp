#include "race/hud/screen/hud_setting.h"

#include "common/events/static_event_broker.h"
#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(HUDSetting, FIELD(_layoutElement), FIELD(_settingLayout), FIELD(_graphicRaycaster), FIELD(DefaultHeight),
         FIELD(ScaleValue), METHOD(OnSetRealSceneHeight));
DESCRIBE(HUDSettingPersonal, FIELD(AdaptiveElementLayouts));

namespace {

constexpr int LeftLayout = 0;
constexpr int RightLayout = 1;

/// Nothing for a stored value that names neither.
std::optional<int> StoredLayout() {
    switch (UserData::SettingData()->ButtonLayout) {
        case SettingButtonLayout::Left: return LeftLayout;
        case SettingButtonLayout::Right: return RightLayout;
    }
    return std::nullopt;
}

void FaceSide(Weak<RectTransform> rect, float side) {
    const Vector3 scale = rect->LocalScale();
    rect->SetLocalScale(MathKit::WithX(scale, std::abs(scale.x) * side));
}

}  // namespace

void HUDSetting::SetLayout() {
    const auto layout = StoredLayout();
    if (!layout) return;
    Arrange(layout == LeftLayout);
    _settingLayout->SetValue(layout == LeftLayout ? -1 : 1);
}

void HUDSetting::ChangeLayout(int layout) {
    if (layout == LeftLayout || layout == RightLayout) Arrange(layout == LeftLayout);
}

void HUDSetting::OnSetRealSceneHeight(float screenWidth) {
    RealScreenHeight = screenWidth * DefaultHeight / Screen::Size().y;
    SetLayout();
}

void HUDSetting::WhenEnabled() {
    EventManager::OnChangeButtonLayout += Bind(this, &HUDSetting::ChangeLayout);
    Broker().OnPauseGame += Bind(this, &HUDSetting::SetInteractableHUD);
}

void HUDSetting::WhenDisabled() {
    EventManager::OnChangeButtonLayout -= Bind(this, &HUDSetting::ChangeLayout);
    Broker().OnPauseGame -= Bind(this, &HUDSetting::SetInteractableHUD);
}

void HUDSetting::EachFrame() {
    if (Screen::Size() == _screenSize) return;
    Measure();
    Broker().OnResetLayoutUI.Raise(_settingLayout->Value());  // The elements have new places to slide to.
}

void HUDSetting::Measure() {
    constexpr int TallPercent = 160;
    _screenSize = Screen::Size();
    const bool isTall = Math::RoundToInt(_screenSize.y / _screenSize.x * 100) > TallPercent;
    for (const auto& rect : _layoutElement.ListScale) rect->SetLocalScale(isTall ? Vectors::One : ScaleValue);
    OnSetRealSceneHeight(_screenSize.x);
}

void HUDSetting::Arrange(bool isLeft) const {
    constexpr float NitroBarShift = 100;
    const auto& parts = _layoutElement;
    const float buttonSide = isLeft ? 1 : -1;
    const auto putAtEdge = [this](Weak<RectTransform> rect, float side, float outwards) {
        rect->SetAnchoredX(side * ((RealScreenHeight - rect->Width()) / 2 + outwards));
    };

    parts.NitroBar->SetAnchoredX(buttonSide * NitroBarShift);
    putAtEdge(parts.NitroButton, buttonSide, parts.NitroValue);
    putAtEdge(parts.ItemButton, buttonSide, parts.ItemButtonValue);
    putAtEdge(parts.SkillBtn, buttonSide, parts.SkillValue);
    putAtEdge(parts.RevPanel.at(0), -buttonSide, 0);
    putAtEdge(parts.MiniGameUI.at(0), -buttonSide, -parts.MiniGameUIValue);
    putAtEdge(parts.RevStartBtn, -buttonSide, -parts.RevStartValue);

    FaceSide(parts.TextNitroAds, -buttonSide);
    FaceSide(parts.IconNitroAds, buttonSide);
    parts.NitroAdsText->SetAlign(isLeft ? Alignment::Left : Alignment::Right);
    SetLeftRightRev(isLeft);
}

void HUDSetting::SetLeftRightRev(bool isLeft) const {
    const auto& parts = _layoutElement;
    for (const auto& rect : {parts.RevPanel.at(0), parts.RevPanel.at(1), parts.MiniGameUI.at(0), parts.MiniGameUI.at(3),
                             parts.NitroButton, parts.SkillBtn, parts.NitroBar})
        FaceSide(rect, isLeft ? 1 : -1);
    parts.MiniGameUI.at(1)->GetObject()->SetActive(isLeft);
    parts.MiniGameUI.at(2)->GetObject()->SetActive(!isLeft);
}

void HUDSettingPersonal::SetupUserSavedLayout() {
    if (const auto layout = StoredLayout()) EventManager::OnChangeButtonLayout.Raise(*layout);
}

void HUDSettingPersonal::ChangeHUDLayout(int layout) {
    for (const auto& element : AdaptiveElementLayouts) {
        if (layout == LeftLayout) element.ApplyRightLayout();
        if (layout == RightLayout) element.ApplyLeftLayout();
    }
}

void HUDSettingPersonal::WhenCreated() {
    for (const auto& element : AdaptiveElementLayouts) element.HideInstantly();
    ShowOn(Broker().OnLoadedInLevel, ShowInRaceState::WhenLoadLevel);
    ShowOn(Broker().OnLevelRaceStart, ShowInRaceState::WhenRaceStart);
    HideOn(Broker().OnPlayerFinish, HideInRaceState::WhenPlayerFinish);
    HideOn(Broker().OnLevelRaceEnd, HideInRaceState::WhenRaceEnd);
    HideOn(Broker().OnEndgameUIShowUp, HideInRaceState::WhenEndgameShowUp);
    HideOn(Broker().OnTapToEndGameLayerShow, HideInRaceState::WhenTapToEndgameShowUp);
}

void HUDSettingPersonal::WhenEnabled() {
    EventManager::OnChangeButtonLayout += Bind(this, &HUDSettingPersonal::ChangeHUDLayout);
}

void HUDSettingPersonal::WhenDisabled() {
    EventManager::OnChangeButtonLayout -= Bind(this, &HUDSettingPersonal::ChangeHUDLayout);
}

void HUDSettingPersonal::ShowOn(Event<>& event, ShowInRaceState moment) {
    event += Bind(this, [this, moment] {
        for (const auto& element : AdaptiveElementLayouts) {
            if (element.StateToShow == moment) element.ShowUpEase();
        }
    });
}

void HUDSettingPersonal::HideOn(Event<>& event, HideInRaceState moment) {
    event += Bind(this, [this, moment] {
        for (const auto& element : AdaptiveElementLayouts) {
            if (element.StateToHide == moment) element.HideEase();
        }
    });
}

}  // namespace race
