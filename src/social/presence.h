#pragma once

#include "data/records/social/chat.h"
#include "social/awaited_replies.h"
#include "social/chat_lite_net_lib_manager.h"

namespace social {

/// Says who is playing, to the server and to the screens, and carries invitations to a lobby room.
class Presence : public Component {
public:
    DESCRIBED(Presence);

private:
    using Players = List<Shared<ChatAccountData>>;
    using OnlineReply = Shared<CheckAccountsOnlineResponseData>;

    void WhenCreated() override;

    void SendAccountInfo();

    Task<OnlineReply> CheckAccountsOnline(List<String> accountIds);
    void OnServerResponsePlayerOnline(NetDataReader& packet);

    void SendRequestListPlayerOnline(int count);
    void SendRequestSpecificPlayersOnline(const String& searched);
    void OnGetListPlayerOnline(NetDataReader& packet);

    void SendInviteToLobbyRoom(int roomId, const List<String>& accountIds, const String& inviterName);
    void OnGetInviteToRoom(NetDataReader& packet);
    void OnGetOtherPlayerNotUnlockPVP();

    Weak<ChatLiteNetLibManager> _link;
    AwaitedReplies<CheckAccountsOnlineResponseData> _onlineReplies;
};

}  // namespace social
