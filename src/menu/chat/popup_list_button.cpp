/*
 * Fills the popup for a tapped player and carries out the choice made there. `SetupData` keeps the
 * data in `_data`, and the click handlers read it after they have closed the popup, so it has to
 * stay intact through `CloseLayer`. Blocking and unblocking are handed on together with the
 * caller's `OnBlockConfirm`.
 */
#include "menu/chat/popup_list_button.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/chat/open.h"
#include "menu/profile/open.h"
#include "menu/shared/players/blocking.h"
#include "services/analytics/analytics.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(PopupListButton, FIELD(_playerName), FIELD(_profileButton), FIELD(_blockButton), FIELD(_unBlockButton),
         FIELD(_place), METHOD(OnClickProfile), METHOD(OnClickBlock), METHOD(OnClickUnBlock),
         METHOD(OnCloseButtonClick));

void PopupListButton::SetupData(const ListButtonData& data) {
    _data = data;
    // Escaped so that markup typed into a player's name shows as plain text instead of formatting
    // the label.
    _playerName->SetText(EscapeRichText(data.PlayerName));
    // A blocked player's profile button stays visible but cannot be pressed.
    _profileButton->SetInteractable(data.IsShowBtnProfile && !data.IsBlock);
    _blockButton->GetObject()->SetActive(!data.IsBlock);
    _unBlockButton->GetObject()->SetActive(data.IsBlock);
    _place->PlaceAt(data.clickPos);
}

void PopupListButton::OnClickProfile() {
    OnCloseButtonClick();
    Track("userprofile");
    if (!NoInternetHelper::CheckNoInternet()) QuorUtils::GoToOtherPlayerProfile(_data.Id);
}

void PopupListButton::OnClickBlock() {
    OnCloseButtonClick();
    Track("userblock");
    if (!NoInternetHelper::CheckNoInternet()) AskToBlock(_data.Id, _data.OnBlockConfirm);
}

void PopupListButton::OnClickUnBlock() {
    // Asked before closing, so without a connection the popup stays open, unlike with the other
    // two choices.
    if (NoInternetHelper::CheckNoInternet()) return;
    OnCloseButtonClick();
    AskToUnblock(_data.Id, _data.OnBlockConfirm);
}

void PopupListButton::OnCloseButtonClick() {
    CloseLayer(LayerType::PopupListButton);
}

void PopupListButton::Track(std::string_view action) const {
    // With `OtherTrackingData` "world" and the action "userblock", the logged name is
    // "ui_mainmenu_chat_world_userblock".
    if (_data.PreviousLayer == "ChatLayer" && !_data.OtherTrackingData.IsNull())
        FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat_{0}_{1}", _data.OtherTrackingData, action);
}

Task<> ShowPopupListButton(ListButtonData data, Action<> onDone) {
    return OpenLayer<PopupListButton>(
        ShowLayerData::NormalPopup(LayerType::PopupListButton),
        [data](PopupListButton& popup) { popup.SetupData(data); }, std::move(onDone));
}

}  // namespace menu
