#include "menu/settings/screen/setting_layer.h"

#include "data/config/profile_queries.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "menu/settings/accounts/account_setting_data_manager.h"
#include "menu/settings/open.h"
#include "menu/settings/screen/setting_panels.h"
#include "menu/shared/languages/language_names.h"
#include "services/analytics/analytics.h"
#include "services/user/user_data.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/open_layer.h"
#include "ui/settings/version_texts.h"

namespace menu {

DESCRIBE(SettingLayer, FIELD(settingUIControll), FIELD(settingOtherPanel), FIELD(accountSettingDataManager),
         FIELD(_languageDataSO), FIELD(_languageUsingTxt).Optional(), FIELD(_dataVersionTxt), FIELD(_gameVersionTxt),
         FIELD(gameToggle), FIELD(otherToggle), FIELD(gamePanel), FIELD(otherPanel));

void SettingLayer::WhenCreated() {
    LayerBase::WhenCreated();
    gameToggle->OnValueChange += Bind(this, &SettingLayer::OnGameTab);
    otherToggle->OnValueChange += Bind(this, &SettingLayer::OnOtherTab);
}

void SettingLayer::InitLayer() {
    otherToggle->SetActiveWithoutNotify(false);
    gameToggle->SetActiveWithoutNotify(true);
    TUtilitis::SetActive(gamePanel, true);
    TUtilitis::SetActive(otherPanel, false);
    settingUIControll->SetInteractableDefaultButton();
    ShowLanguageInUse();
    _dataVersionTxt->SetText(DataVersionText());
    _gameVersionTxt->SetText(GameVersionText());
}

void SettingLayer::OnGameTab(bool isOn) {
    TUtilitis::SetActive(gamePanel, isOn);
    if (isOn) FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_game");
}

void SettingLayer::OnOtherTab(bool isOn) {
    TUtilitis::SetActive(otherPanel, isOn);
    if (!isOn) return;

    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other");
    accountSettingDataManager->SetupData();
    settingOtherPanel->ResetPanel();
}

void SettingLayer::ShowLanguageInUse() {
    if (!_languageUsingTxt) return;

    const auto settings = UserData::SettingData();
    const int inUse = ConfigData::GetLanguageIndexByLanguageName(Terms::Language());
    if (inUse != -1) settings->LanguageIndex = inUse;
    _languageUsingTxt->SetText(_languageDataSO->GetLanguageDataByIndex(settings->LanguageIndex));
}

Task<> ShowSettingLayer(Action<> onDone) {
    return OpenLayer<SettingLayer>(
        ShowLayerData::NormalPopup(LayerType::SettingLayer), [](SettingLayer& layer) { layer.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
