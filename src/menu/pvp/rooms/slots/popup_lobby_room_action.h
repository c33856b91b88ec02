#pragma once

#include "data/records/enums/social_enums.h"
#include "engine/gui/controls/button.h"
#include "menu/pvp/rooms/slots/client_in_room.h"
#include "menu/shared/players/tap_popup.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Either a player or a bot.
struct PopupLobbyRoomActionData {
    Weak<menu::ClientInRoom> ClientInRoom{};
    Vector2 ShowPosition{};  ///< Where the player has tapped, in pixels.
    Shared<Bot> PvPBotData{};
};

/// What can be done about a member of the room: see the profile, end a block, mute, and for the owner, throw out.
class PopupLobbyRoomAction : public LayerBase {
public:
    DESCRIBED(PopupLobbyRoomAction);

    /// `status` is the player's relation with the member.
    void SetupData(const PopupLobbyRoomActionData& data, FriendStatus status);

private:
    void WhenCreated() override;

    void OnClientLeaveLobbyRoom(const Shared<Client>& client);

    void ShowUserProfile();
    void OnClickUnBlock();
    void KickClient();
    void OnClickMuteUser() { SetMuted(true); }
    void OnClickUnmuteUser() { SetMuted(false); }
    void SetMuted(bool isMuted);
    void ClosePopup();

    Weak<Text> playerName;
    Weak<Button> profileUserButton;
    Weak<Button> unBlockButton;
    Weak<Button> kickClientButton;
    Weak<Button> muteButton;
    Weak<Button> unMuteButton;
    Weak<TapPopup> place;

    Weak<ClientInRoom> _clientInRoom;
    Shared<Client> _client;  ///< Absent for a bot.
    Shared<Bot> _botData;
};

}  // namespace menu
