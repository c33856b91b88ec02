#include "menu/pvp/rooms/invite/invite_row.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/pvp/rooms/invite/pending_invitations.h"
#include "services/events/player_events.h"

namespace menu {
namespace {

enum InviteLook { CanBeInvited, CannotBeInvited };

}  // namespace

DESCRIBE(UIClientInviteItemMultiplayer, FIELD(_portrait), FIELD(_playerName), FIELD(_status), FIELD(_joinedNotify),
         FIELD(_inviteButton), FIELD(_inviteButtonLook), METHOD(OnInviteFriendClick));

void UIClientInviteItemMultiplayer::WhenCreated() {
    EventManager::OnOtherNickNameChange += Bind(this, [this](String accountId, String name) {
        if (IsOf(accountId)) _playerName->SetText(EscapeRichText(name));
    });
    EventManager::OnOtherAvatarChange += Bind(this, [this](String accountId, int id) {
        if (IsOf(accountId)) _portrait->ShowAvatar(id);
    });
    EventManager::OnOtherBorderChange += Bind(this, [this](String accountId, int id) {
        if (IsOf(accountId)) _portrait->ShowBorder(id);
    });
    EventManager::OnOtherRegionChange += Bind(this, [this](String accountId, int id) {
        if (IsOf(accountId)) _portrait->ShowRegion(id);
    });
}

bool UIClientInviteItemMultiplayer::IsOf(const String& accountId) const {
    return _thisPlayerInfo.ClientData && AccountId() == accountId;
}

void UIClientInviteItemMultiplayer::InitItem(ClientPlayer player) {
    _thisPlayerInfo = std::move(player);
    const auto& shown = *_thisPlayerInfo.ClientData;
    _playerName->SetText(EscapeRichText(shown.NickName));
    _portrait->Show(shown.AvatarId, shown.FrameId, shown.RegionId);
    _status->PlayEffect(_thisPlayerInfo.Online);
    UpdatePlayerRoomStatus(_thisPlayerInfo.IsAlreadyInThisRoom);
}

void UIClientInviteItemMultiplayer::UpdatePlayerRoomStatus(bool hasJoined) {
    _thisPlayerInfo.IsAlreadyInThisRoom = hasJoined;
    _joinedNotify->SetActive(hasJoined);
    _inviteButton->GetObject()->SetActive(_thisPlayerInfo.Online && !hasJoined);
    ShowInviteButton();
}

bool UIClientInviteItemMultiplayer::IsInvited() const {
    return _thisPlayerInfo.IsAlreadyInThisRoom || PendingInvitations::HasInvitedUser(AccountId());
}

void UIClientInviteItemMultiplayer::ShowInviteButton() {
    _inviteButtonLook->PlayEffect(IsInvited() ? CannotBeInvited : CanBeInvited);
}

void UIClientInviteItemMultiplayer::OnInviteFriendClick() {
    if (PendingInvitations::HasInvitedUser(AccountId())) return PendingInvitations::TellTimeLeft(AccountId());
    PendingInvitations::Invite({AccountId()});
}

}  // namespace menu
