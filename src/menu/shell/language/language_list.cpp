#include "menu/shell/language/language_list.h"

#include "data/config/profile_queries.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "menu/downloads/open.h"
#include "menu/shared/languages/language_names.h"
#include "net/download/download_bundle_helper.h"
#include "services/analytics/analytics.h"
#include "services/user/language_fonts.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

List<String> MissingFontBundles(int languageIndex) {
    List<String> names;
    if (UserData::IsLanguageLoadInBundle(languageIndex)) DownloadBundleHelper::AddBundleNames(names, {"Font"});
    return DownloadBundleHelper::FilterMissingBundles(names);
}

}  // namespace

DESCRIBE(ToggleLanguage, FIELD(Flag), FIELD(LanguageTxt), FIELD(ChooseLanguage), FIELD(toggle),
         METHOD(InvokeLanguageSelected));
DESCRIBE(LanguageScroll, FIELD(_list));

void ToggleLanguage::UpdateContent(const LanguageData& itemData, const Shared<LanguageContext>& context) {
    _data = itemData;
    _context = context;
    Flag->SetSprite(Content::Find<Sprite>(ConfigData::GetLanguageSprite(_data.ID)));
    LanguageTxt->SetText(_data.LanguageName);
    ChooseLanguage->SetEnabled(_data.ID == UserData::SettingData()->LanguageIndex);

    const bool isSelected = _data.ID == _context->SelectedIndex;
    toggle->SetInteractable(!isSelected);
    toggle->SetIsOnWithoutNotify(isSelected);
}

void ToggleLanguage::InvokeLanguageSelected(bool isOn) {
    if (!isOn) return;

    toggle->SetIsOnWithoutNotify(false);  // The list marks the cell when the choice is made.
    InvokeLanguageSelectedAction(_data, _context);
}

Task<> ToggleLanguage::InvokeLanguageSelectedAction(LanguageData chosen, Shared<LanguageContext> context) {
    const auto missing = MissingFontBundles(chosen.ID);
    if (!DownloadBundleHelper::HasBundleMissing(missing)) {
        context->OnSelectLanguage(chosen);
        co_return;
    }
    const auto tryAgain = [chosen, context] { InvokeLanguageSelectedAction(chosen, context); };
    co_await DownloadBundleHelper::ShowDownloadPopup(missing, tryAgain, {}, {}, false);
}

void LanguageScroll::UpdateLanguageData(const List<LanguageData>& items) {
    _context->SelectedIndex = UserData::SettingData()->LanguageIndex;
    _list->Show<ToggleLanguage>(items, [context = _context](ToggleLanguage& cell, const LanguageData& item) {
        cell.UpdateContent(item, context);
    });
}

void LanguageScroll::UpdateSelection(int index) {
    if (std::exchange(_context->SelectedIndex, index) == index) return;

    FirebaseManager::FirebaseUITrackingLog("ui_setting",
                                           "ui_setting_other_language_" + LanguageNameInLatina(index).Str());
    _list->Refresh();
}

void LanguageScroll::JumpTo(int index, Alignment alignment) {
    UpdateSelection(index);
    _list->JumpTo(index, GetAlignment(alignment));
}

void LanguageScroll::ScrollTo(int index, float duration, Ease easing, Alignment alignment) {
    UpdateSelection(index);
    GlideTo(_list, index, duration, easing, alignment);
}

}  // namespace menu
