/*
 * Lets the player choose one of two button layouts, with a toggle for each. A toggle going on
 * stores its layout and announces it on several events, while one going off only repaints itself.
 * Requests for defaults from both sources meet in Reset.
 */
#include "ui/settings/setting_toggle_layout.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"

namespace ui {

DESCRIBE(SettingToggleLayout, FIELD(layout), FIELD(toggle), FIELD(buttonImage), FIELD(_text).Optional(),
         FIELD(activeColor), FIELD(deactiveColor), FIELD(selectArrow));

void SettingToggleLayout::WhenCreated() {
    const bool isChosen = UserData::SettingData()->ButtonLayout == layout;
    toggle->SetIsOnWithoutNotify(isChosen);
    ShowState(isChosen);

    toggle->OnValueChanged += Bind(this, &SettingToggleLayout::OnToggled);
    // This event brings no tutorial flag, so it counts as a reset outside the tutorial.
    EventManager::DefautSetting += Bind(this, [this] { Reset(false); });
    Broker().DefautSetting += Bind(this, &SettingToggleLayout::Reset);
}

void SettingToggleLayout::OnToggled(bool isOn) {
    ShowState(isOn);
    if (!isOn) return;

    const bool isLeft = layout == SettingButtonLayout::Left;
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_SETTING,
                                isLeft ? "ui_setting_game_control_righthanded" : "ui_setting_game_control_lefthanded");
    UserData::SetButtonLayout(layout);
    // The events code the same choice differently: Left is 0 here and -1 in OnResetLayoutUI, Right
    // is 1 in both, and OnLayoutSettingChange carries the enum's own value.
    EventManager::OnChangeButtonLayout.Raise(isLeft ? 0 : 1);
    EventManager::OnSettingValueChange.Raise();
    Broker().OnLayoutSettingChange.Raise(static_cast<int>(layout));
    Broker().OnResetLayoutUI.Raise(isLeft ? -1 : 1);
}

void SettingToggleLayout::Reset(bool isInTutorial) {
    // The Right toggle ignores the request, which makes Left the default.
    if (!isInTutorial && layout != SettingButtonLayout::Right) toggle->SetIsOn(true);
}

void SettingToggleLayout::ShowState(bool isOn) const {
    const Color color = isOn ? activeColor : deactiveColor;
    buttonImage->SetColor(color);
    if (_text) _text->SetColor(color);
    // The arrow is shared, so a toggle going off must not pull it away from the chosen one.
    if (!isOn) return;

    const auto own = GetRectTransform();
    selectArrow->SetAnchors(own->AnchorMin(), own->AnchorMax());
    selectArrow->SetPivot(own->Pivot());
    selectArrow->SetAnchoredPosition(own->AnchoredPosition());
    selectArrow->SetSizeDelta(own->SizeDelta());
    selectArrow->SetLocalScale(own->LocalScale());
}

}  // namespace ui
