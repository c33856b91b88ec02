#include "social/presence.h"

#include "common/text/ui_text_content.h"
#include "data/config/unlock_queries.h"
#include "data/packets/social_packets.h"
#include "data/records/lobby/lobby_requests.h"
#include "engine/core/describe.h"
#include "net/store/player.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "ui/popups/popup_feedback.h"

namespace social {

DESCRIBE(Presence, FIELD(_link));

void Presence::WhenCreated() {
    using enum LiteNetServerInOutType;
    _link->OnConnected += Bind(this, &Presence::SendAccountInfo);
    _link->OnDisconnected += Bind(this, [this] { _onlineReplies.Abandon(); });
    _link->On(SendCheckPlayerOnlineToClient, Bind(this, &Presence::OnServerResponsePlayerOnline));
    _link->On(SendListPlayerOnlineToClient, Bind(this, &Presence::OnGetListPlayerOnline));
    _link->On(SendSpecificPlayersOnline, Bind(this, &Presence::OnGetListPlayerOnline));
    _link->On(SendInviteToRoomToClient, Bind(this, &Presence::OnGetInviteToRoom));
    _link->On(SendClientLobbyInvitation, Bind(this, &Presence::OnGetInviteToRoom));
    _link->On(ResponseOtherPlayerNotUnlockPVP, Bind(this, &Presence::OnGetOtherPlayerNotUnlockPVP));

    EventManager::CheckAccountsOnline.Set(Bind(this, &Presence::CheckAccountsOnline));
    EventManager::SendRequestListPlayerOnlineFromServer.Set(Bind(this, &Presence::SendRequestListPlayerOnline));
    EventManager::SendRequestSpecificPlayersOnlineFromServer.Set(
        Bind(this, &Presence::SendRequestSpecificPlayersOnline));
    EventManager::SendInviteToLobbyRoomToServer.Set(Bind(this, &Presence::SendInviteToLobbyRoom));
}

void Presence::SendAccountInfo() {
    _link->SendInstance(LiteNetClientInOutType::SendAccountInfoToServer,
                        New<ChatAccountData>({.AccountId = DataManagerStatic::AccountID(),
                                              .NickName = DataManagerStatic::NickName(),
                                              .RegionId = DataManagerStatic::PlayerRegionId(),
                                              .FrameId = DataManagerStatic::FrameBorderID(),
                                              .AvatarId = DataManagerStatic::AvatarId()}));
}

Task<Presence::OnlineReply> Presence::CheckAccountsOnline(List<String> accountIds) {
    if (!ChatLiteNetLibManager::IsConnectedServer()) co_return nullptr;
    _link->Send(LiteNetClientInOutType::SendCheckPlayerOnlineToServer,
                SocialPackets::Sized(New<CheckAccountsOnlineRequestData>({accountIds})));
    co_return co_await _onlineReplies.Next([accountIds](const auto& reply) {
        return accountIds.All([&](const auto& id) { return reply.OnlineAccounts.ContainsKey(id); });
    });
}

void Presence::OnServerResponsePlayerOnline(NetDataReader& packet) {
    _onlineReplies.Deliver(SocialPackets::ReadSizedOrNull<CheckAccountsOnlineResponseData>(packet));
}

void Presence::SendRequestListPlayerOnline(int count) {
    _link->Send(LiteNetClientInOutType::SendRequestListPlayerOnlineFromServer, count);
}

void Presence::SendRequestSpecificPlayersOnline(const String& searched) {
    _link->Send(LiteNetClientInOutType::SearchForSpecificPlayersOnline, searched);
}

void Presence::OnGetListPlayerOnline(NetDataReader& packet) {
    auto players = MM_Utilities::GetInstance<Players>(packet);
    const auto isSelf = [me = DataManagerStatic::AccountID()](const auto& player) { return player->AccountId == me; };
    if (const int own = players.FindIndex(isSelf); own >= 0) players.RemoveAt(own);
    EventManager::OnReceivedListPlayerOnline.CallIfSet(players);
}

void Presence::SendInviteToLobbyRoom(int roomId, const List<String>& accountIds, const String& inviterName) {
    _link->SendInstance(LiteNetClientInOutType::InviteClientToLobby,
                        New<LobbyInvitation>({roomId, accountIds, inviterName}));
}

void Presence::OnGetInviteToRoom(NetDataReader& packet) {
    const auto reference = packet.Get<String>();
    const auto inviterName = packet.Get<String>();
    const auto inviter = MM_Utilities::GetInstance<Shared<ChatAccountData>>(packet);
    if (!inviter) return;

    if (ConfigData::IsUnlocked("PvP", DataManagerStatic::PlayerData())) {
        EventManager::OnReceivedInviteToLobbyRoom.CallIfSet(inviterName, inviter);
    } else {
        _link->Send(LiteNetClientInOutType::ResponseOtherPlayerNotUnlockPVP, reference);
    }
}

void Presence::OnGetOtherPlayerNotUnlockPVP() {
    PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("ui_feedback_unlockfeature_1"));
}

}  // namespace social
