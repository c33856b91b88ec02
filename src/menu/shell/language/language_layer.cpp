#include "menu/shell/language/language_layer.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/profile_queries.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/languages/language_names.h"
#include "menu/shell/open.h"
#include "services/analytics/analytics.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

void StartMenuIn(int languageIndex) {
    UserData::SetLanguageIndex(languageIndex);
    UserData::ManualReload();
    Config::Current().IsPlayed = false;  // So the menu begins with its start-up, which loads the language's fonts.
    LoadingHelper::LoadSceneAsync("scene_Feature");
}

}  // namespace

DESCRIBE(LanguageLayer, FIELD(_languageDataSO), FIELD(_languageScroll), FIELD(_languageUsing), FIELD(_applyBtn),
         FIELD(_applyIcon), FIELD(_defaultSprite), FIELD(_lockSprite), METHOD(OnApplyChangeLanguage),
         METHOD(CloseLanguage));

void LanguageLayer::WhenCreated() {
    LayerBase::WhenCreated();
    auto languages = List<LanguageData>::New();
    for (int id = 0; id < ConfigData::GetTotalLanguage(); ++id)
        languages.Add({id, _languageDataSO->GetLanguageDataByIndex(id)});
    _languageScroll->UpdateLanguageData(languages);
    _languageScroll->OnLanguageSelected(Bind(this, &LanguageLayer::OnLanguageSelected));
}

void LanguageLayer::InitLayer() {
    const int inUse = UserData::SettingData()->LanguageIndex;
    _languageUsing->SetText(_languageDataSO->GetLanguageDataByIndex(inUse));
    OnLoadApplyState(-1);
    _languageScroll->JumpTo(inUse, Alignment::Upper);
}

void LanguageLayer::OnLanguageSelected(LanguageData data) {
    _languageUsing->SetText(data.LanguageName);
    _languageScroll->UpdateSelection(data.ID);
    OnLoadApplyState(data.ID);
}

void LanguageLayer::OnLoadApplyState(int languageIndex) {
    _curentLanguageIndexSelected = languageIndex;
    const bool canApply = languageIndex != -1 && languageIndex != UserData::SettingData()->LanguageIndex;
    _applyIcon->SetSprite(canApply ? _defaultSprite : _lockSprite);
    _applyBtn->SetInteractable(canApply);
}

void LanguageLayer::OnApplyChangeLanguage() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_language_apply");
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_popup_noti_content_changelanguage"),
                 .OkAction = [chosen = _curentLanguageIndexSelected] { StartMenuIn(chosen); },
                 .OkButtonText = UITextContent::GetI2("ui_popup_okay")});
}

void LanguageLayer::CloseLanguage() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_language_close");
    CloseTopLayer();
}

Task<> ShowLanguagePanel(Action<> onDone) {
    return OpenLayer<LanguageLayer>(
        ShowLayerData::NormalPopup(LayerType::LanguageLayer), [](LanguageLayer& layer) { layer.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
