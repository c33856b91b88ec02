#pragma once

#include "data/records/social/chat.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "ui/setters/state_effectors.h"

namespace menu {

/// Somebody whom the player may invite into the room.
struct ClientPlayer {
    bool Online = false;
    bool IsAlreadyInThisRoom = false;
    Shared<ChatAccountData> ClientData;
};

/// A row of the invitations.
class UIClientInviteItemMultiplayer : public Component {
public:
    DESCRIBED(UIClientInviteItemMultiplayer);

    void InitItem(ClientPlayer player);
    void UpdatePlayerRoomStatus(bool hasJoined);
    /// Shows whether the player can be invited now.
    void ShowInviteButton();

    const ClientPlayer& ThisPlayerInfo() const { return _thisPlayerInfo; }
    const String& AccountId() const { return _thisPlayerInfo.ClientData->AccountId; }
    bool IsInvited() const;

private:
    void WhenCreated() override;

    void OnInviteFriendClick();
    void ClientOnlineGraphicUpdate();
    bool IsOf(const String& accountId) const;

    Weak<PlayerPortrait> _portrait;
    Weak<Text> _playerName;
    Weak<TextEffector> _status;  ///< 0 for offline, 1 for online.
    Weak<SceneObject> _joinedNotify;
    Weak<Button> _inviteButton;
    Weak<ImageEffectorList> _inviteButtonLook;  ///< 0 while the player can be invited, 1 otherwise.

    ClientPlayer _thisPlayerInfo;
};

}  // namespace menu
