/*
 * Builds common showings of the OK popup from text terms and the caller's actions, then passes
 * them to the popup functions of `ui`. Showings that take a stack description go through
 * `ShowAndNote`, which records them there first. `LayerHelper` passes its own description into the
 * same path.
 */
#include "ui/popups/popup_ok_helper.h"

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/desktop.h"
#include "engine/scene/scene.h"
#include "services/settings/deployment.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/screen_chores.h"

namespace ui {
namespace {

using UITextContent::GetI2;

/// A yes-or-no question. Both buttons show, with or without an action.
PopupOkData Question(std::string content, Action<> yes, Action<> no) {
    // `OkDialog` hides a button whose action is empty. A lambda around the action counts as set
    // even if the action inside is empty, as when `ShowPopupQuitGame` gets no `cancelAction`.
    return {.Content = std::move(content), .OkAction = [yes] { yes(); }, .CancelAction = [no] { no(); }};
}

void ShowAndNote(Weak<ListStackLayer> description, PopupOkData data) {
    // The note comes first because the next line moves `data` away. That line calls
    // `ui::ShowPopupNotify`, which adds an OK action if there is none.
    if (description) description->UpdateDataByLayerType(LayerType::PopupOkLayer, List<std::any>{std::any(data)});
    ShowPopupNotify(std::move(data));
}

}  // namespace

// Unlike `ui::ShowPopupNotify`, this adds no OK action, so data without one would show no OK
// button. The callers in this namespace pass a `Question`, which has both actions.
void PopupOkHelper::ShowPopupNotify(PopupOkData popupOkData) {
    popupOkData.Title = GetI2("ui_utility_noti");
    ui::ShowPopupOk(std::move(popupOkData));
}

void PopupOkHelper::ShowPopupQuitGame(Action<> quitAction, Action<> cancelAction) {
    // The call is qualified because the argument's type also brings in `ui::ShowPopupNotify`, and
    // the two would be ambiguous.
    PopupOkHelper::ShowPopupNotify(
        Question(GetI2("code_popupok_QuitGame"), std::move(quitAction), std::move(cancelAction)));
}

void PopupOkHelper::ShowPopupLoadOldAccount(Action<> okAction, Action<> cancelAction, std::string_view socialPlatform) {
    // The `{0}` is part of the key here. The platform is filled into the text that the lookup
    // returns.
    const auto content = UITextContent::StringFormat(GetI2("code_PopupContent_{0}Linked"), socialPlatform);
    PopupOkHelper::ShowPopupNotify(Question(content, std::move(okAction), std::move(cancelAction)));
}

bool PopupOkHelper::CheckNoInternet(Weak<ListStackLayer> popOkLayer) {
    if (!ConfigData::NoInternet()) return false;

    ShowPopupOk(popOkLayer, "ui_utility_noti", "ui_popup_noti_content_lostconnect");
    return true;
}

void PopupOkHelper::ShowPopupEnergyFull(Weak<ListStackLayer> popupOkLayer) {
    ShowPopupOk(popupOkLayer, "ui_utility_noti", "ui_popup_noti_content_energyfull");
}

void PopupOkHelper::ShowPopupPvPRoomInvite(Weak<ListStackLayer> popupOkLayer, Action<> acceptAction,
                                           Action<> cancelAction, std::string_view inviterName) {
    // The name is escaped before it goes between the colour tags, or a tag inside it would be read
    // as markup.
    const auto inviter = fmt::format("<color=#f2b426>{}</color>", EscapeRichText(inviterName));
    const auto content = UITextContent::StringFormat(GetI2("ui_popup_invited"), inviter);
    ShowAndNote(popupOkLayer, Question(content, std::move(acceptAction), std::move(cancelAction)));
}

void PopupOkHelper::ShowPopupUpdate(std::string_view content) {
    ui::ShowPopupNotify({.Content = GetI2(content),
                         .OkAction = [] { Desktop::OpenUrl(Deployment::Get("StorePage")); },
                         .OkButtonText = GetI2("ui_update")});
}

void PopupOkHelper::ShowPopupOk(Weak<ListStackLayer> popupOkLayer, std::string_view title, std::string_view content) {
    ShowAndNote(popupOkLayer, {.Title = GetI2(title), .Content = GetI2(content)});
}

void PopupOkHelper::ShowPopupOk(std::string content) {
    // The `ui::` version supplies the OK action that is not given here. Without it the button
    // would be hidden.
    ui::ShowPopupNotify({.Content = std::move(content)});
}

DESCRIBE(LayerHelper, FIELD(popupOKLayer).Optional());

Weak<LayerHelper> LayerHelper::Instance() {
    auto& cached = Global<Weak<LayerHelper>>();
    // The weak reference empties when the component is destroyed, so the next call searches again.
    // As long as none is found, every call repeats the search.
    if (!cached) cached = Scenes::Find<LayerHelper>();
    return cached;
}

void LayerHelper::ShowPopupOk(std::string_view title, std::string_view content) const {
    PopupOkHelper::ShowPopupOk(popupOKLayer, title, content);
}

void LayerHelper::ShowPopupFeedBack(std::string_view content) {
    QuorUtils::ShowPopupFeedBack(content);
}

}  // namespace ui
