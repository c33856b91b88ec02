#pragma once

#include "menu/pvp/rooms/slots/room_member_view.h"

namespace menu {

/// A player in a room. It also shows who is speaking, and who has been muted.
class ClientInRoom : public RoomMemberView {
public:
    DESCRIBED(ClientInRoom);

    void Setup(Shared<data::Client> client, bool isRoomOwner, MemberState state);
    /// What can be done about the player, beside the finger. There is nothing to do about oneself.
    void ShowLobbyPopup();

    Shared<data::Client> Client;

private:
    void WhenCreated() override;

    bool IsThisMyself() const;
    void ShowMuted(bool isMuted);
    void OnClientSpeaking(const std::string& accountId, bool isSpeaking);

    Weak<SceneObject> ownerRoomCheck;
    Weak<SceneObject> mutedIcon;
    Weak<SceneObject> micStateIcon;  ///< While the player speaks.
    bool IsMuted = false;
};

/// A member of a room that the game drives.
class BotInRoom : public RoomMemberView {
public:
    DESCRIBED(BotInRoom);

    void SetupData(const Shared<Bot>& bot, MemberState state) { ShowMember(*bot->Data, state); }
};

}  // namespace menu
