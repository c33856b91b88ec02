#include "menu/settings/screen/setting_panels.h"

#include <algorithm>

#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "menu/settings/support/support_mail.h"
#include "menu/shell/open.h"
#include "services/analytics/analytics.h"
#include "services/events/settings_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_how_to_play.h"
#include "ui/settings/setting_sliders.h"
#include "ui/settings/setting_toggle_layout.h"

namespace menu {

DESCRIBE(SettingUIControll, FIELD(_defaultButton), FIELD(_defaultIcon), FIELD(_normalDefaultSprite),
         FIELD(_lockDefaultSprite), FIELD(settingSlideControls), FIELD(settingToggle), METHOD(DefaultSetting),
         METHOD(HideSettingLayer), METHOD(FeedBackHandle));
DESCRIBE(SettingOtherPanel, FIELD(settingScroll), FIELD(accountScroll), METHOD(LogTrackingClickLanguageButton));
DESCRIBE(LanguageSettingPanel, METHOD(OnShowLanguagePanel));
DESCRIBE(SettingHowToPlayControl, METHOD(OnShowHowToPlay));
DESCRIBE(SettingConfigInfo, FIELD(configInfoTxt));

void SettingUIControll::WhenStarted() {
    EventManager::OnSettingValueChange += Bind(this, &SettingUIControll::SetInteractableDefaultButton);
}

void SettingUIControll::SetInteractableDefaultButton() {
    const bool allDefault =
        std::ranges::all_of(settingSlideControls, [](const auto& each) { return each->IsDefault(); });
    ShowCanReset(!settingToggle->IsDefault() || !allDefault);
}

void SettingUIControll::DefaultSetting() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_game_default");
    EventManager::DefautSetting.Raise();
    ShowCanReset(false);
}

void SettingUIControll::HideSettingLayer() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_close");
    CloseTopLayer();
}

void SettingUIControll::FeedBackHandle() {
    OpenSupportMail();
}

void SettingUIControll::ShowCanReset(bool canReset) {
    _defaultButton->SetInteractable(canReset);
    _defaultIcon->SetSprite(canReset ? _normalDefaultSprite : _lockDefaultSprite);
}

void SettingOtherPanel::ResetPanel() {
    settingScroll->SetVerticalPosition(1);
    accountScroll->SetHorizontalPosition(0);
}

void SettingOtherPanel::LogTrackingClickLanguageButton() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_language");
}

void LanguageSettingPanel::OnShowLanguagePanel() {
    ShowLanguagePanel();
}

void SettingHowToPlayControl::OnShowHowToPlay() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_game_howtoplay");
    ShowHowToPlayLayer();
}

void SettingConfigInfo::WhenStarted() {
    configInfoTxt->SetText(ConfigData::GetClientConfigId().Str());
}

}  // namespace menu
