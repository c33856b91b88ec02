#include "menu/pvp/rooms/chat/popup_multi_play_chat_action.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/profile/open.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/invite/pending_invitations.h"
#include "menu/shared/players/blocking.h"
#include "services/multiplayer/multiplay_data.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

bool IsInRoom(const Shared<Lobby>& room, const String& accountId) {
    return room && room->Members().Any([&](const Shared<ILobbyMember>& member) {
        const auto client = member.As<Client>();
        return client && client->AccountId == accountId;
    });
}

}  // namespace

DESCRIBE(PopupMultiPlayChatAction, FIELD(_playerName), FIELD(profileButton), FIELD(blockButton), FIELD(unblockButton),
         FIELD(inviteButtonLook), FIELD(place), METHOD(OnClickToInvite), METHOD(OnClickProfile), METHOD(OnClickBlock),
         METHOD(OnClickUnBlock), METHOD(OnCloseButtonClick));

void PopupMultiPlayChatAction::Init(ListButtonData data) {
    _data = std::move(data);
    _playerName->SetText(EscapeRichText(_data.PlayerName));
    profileButton->SetInteractable(_data.IsShowBtnProfile && !_data.IsBlock);
    blockButton->GetObject()->SetActive(!_data.IsBlock);
    unblockButton->GetObject()->SetActive(_data.IsBlock);
    const bool canBeInvited =
        !IsInRoom(MultiplayData::CurrentLobbyRoomData(), _data.Id) && !PendingInvitations::HasInvitedUser(_data.Id);
    inviteButtonLook->PlayEffect(canBeInvited ? 0 : 1);
    place->PlaceAt(_data.clickPos);
}

void PopupMultiPlayChatAction::OnClickToInvite() {
    if (PendingInvitations::HasInvitedUser(_data.Id)) {
        PendingInvitations::TellTimeLeft(_data.Id);
    } else if (MultiplayData::CurrentLobbyRoomData()) {
        PendingInvitations::Invite({_data.Id});
    }
    OnCloseButtonClick();
}

void PopupMultiPlayChatAction::OnClickProfile() {
    OnCloseButtonClick();
    if (!NoInternetHelper::CheckNoInternet()) QuorUtils::GoToOtherPlayerProfile(_data.Id);
}

void PopupMultiPlayChatAction::OnClickBlock() {
    OnCloseButtonClick();
    AskToBlock(_data.Id, _data.OnBlockConfirm);
}

void PopupMultiPlayChatAction::OnClickUnBlock() {
    OnCloseButtonClick();
    AskToUnblock(_data.Id, _data.OnBlockConfirm);
}

void PopupMultiPlayChatAction::OnCloseButtonClick() {
    CloseLayer(LayerType::PopupMultiPlayChatAction);
}

Task<> ShowPopupMultiPlayChatAction(ListButtonData data, Action<> onDone) {
    return OpenLayer<PopupMultiPlayChatAction>(
        ShowLayerData::NormalPopup(LayerType::PopupMultiPlayChatAction),
        [data](PopupMultiPlayChatAction& popup) { popup.Init(data); }, std::move(onDone));
}

}  // namespace menu
