/*
 * Relays short notices between the social link and the rest of the game: slots and events of
 * `EventManager` become packets, and incoming packets become events. Nothing here waits for an
 * answer, and what is sent without a connection is dropped. The exception with a state of its own
 * is the server's time, where `_timeAskedAt` ties an answer to the latest request. Values are
 * written and read by position, so the order in each method is part of the protocol.
 */
#include "social/notices.h"

#include <cmath>

#include "data/packets/social_packets.h"
#include "engine/core/describe.h"
#include "engine/net/link.h"
#include "engine/scene/engine.h"
#include "net/api/tapped_calls.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/loading_events.h"
#include "services/events/market_events.h"
#include "services/time/server_clock.h"

namespace social {

DESCRIBE(Notices, FIELD(_link));

void Notices::WhenCreated() {
    using enum LiteNetServerInOutType;
    _link->OnConnected += Bind(this, &Notices::RequestCurrentTimeFromChatServer);
    // Notices that were sent while the link was down do not reach this client, so the friends are
    // brought up to date at each connection.
    _link->OnConnected += Bind(this, [] { DataManagerStatic::CatchUpWithFriends(); });
    _link->On(SendNotiFriendRequestToClient, Bind(this, &Notices::OnGetNotiFriendRequest));
    _link->On(SendNotificatonToClient, Bind(this, &Notices::OnGetNotificaton));
    _link->On(SendMarketLiveHistoryToClient, Bind(this, &Notices::OnGetMarketLiveHistory));
    _link->On(SendBuyMarketItemSuccessToClient, Bind(this, &Notices::ReceiveBuyItemFromMarketSuccess));
    _link->On(SendShowRoomVisitorToClient, Bind(this, &Notices::OnGetShowRoomVisitorHistory));
    _link->On(SendCurrentTimeToClient, Bind(this, &Notices::ReceiveCurrentTimeFromChatServer));

    EventManager::SendFriendRequest.Set(Bind(this, &Notices::SendFriendRequest));
    EventManager::SendNotificaton.Set(Bind(this, &Notices::SendNotification));
    EventManager::SendMarketLiveHistory.Set(Bind(this, &Notices::SendMarketLiveHistory));
    EventManager::RequestMarketLiveHistory.Set(Bind(this, &Notices::RequestMarketLiveHistory));
    EventManager::OnBuyItemFromMarketSuccessLocal += Bind(this, &Notices::SendBuyItemFromMarketSuccess);
    EventManager::SendShowRoomVisitorRequest.Set(Bind(this, &Notices::SendShowRoomVistorRequest));
    EventManager::RequestCurrentTimeFromChatServer.Set(Bind(this, &Notices::RequestCurrentTimeFromChatServer));
}

void Notices::SendFriendRequest(const String& accountId) {
    _link->Send(LiteNetClientInOutType::SendNotiFriendRequestToServer, accountId);
}

void Notices::SendNotification(NotificatonType type, const String& accountId) {
    _link->Send(LiteNetClientInOutType::SendNotificatonToServer, type, accountId);
}

void Notices::OnGetNotiFriendRequest(NetDataReader& packet) {
    EventManager::OnReceivedFriendRequest.Raise(packet.Get<String>());
}

void Notices::OnGetNotificaton(NetDataReader& packet) {
    // The type is read before the id, the same order in which `SendNotification` writes them.
    const auto type = packet.Get<NotificatonType>();
    const auto accountId = packet.Get<String>();
    EventManager::OnGetNotificaton.Raise(type, accountId);
    DataManagerStatic::OnGetNotification(type, accountId);
    // The slot may be empty, for instance while no screen has filled it. It is called last, after
    // the store has been told of the notice.
    if (type == NotificatonType::AcceptFriendRequest) ShowRoomEventManager::UpdateFriend.CallIfSet();
}

void Notices::SendMarketLiveHistory(const Shared<LiveHistoryData>& sale) {
    // A sale travels as five separate values, unlike the history, which comes back as one list of
    // records. Another order or type of a field here would change the packet.
    _link->Send(LiteNetClientInOutType::SendMarketLiveHistoryToServer, sale->NickName, sale->Type, sale->ItemName,
                sale->Price, sale->CurrencyId);
}

void Notices::RequestMarketLiveHistory() {
    _link->Send(LiteNetClientInOutType::RequestMarketLiveHistoryFromServer);
}

void Notices::OnGetMarketLiveHistory(NetDataReader& packet) {
    EventManager::OnReceivedMarketLiveHistory.Raise(MM_Utilities::GetInstance<List<Shared<LiveHistoryData>>>(packet));
}

void Notices::SendBuyItemFromMarketSuccess(Shared<MarketBuyRequestData> purchase) {
    // Both conditions are worked out before the test, so the log can tell which of them held.
    const bool hasNoPlayer = !DataManagerStatic::PlayerData(), hasNoSeller = purchase->SellerId.IsNullOrEmpty();
    if (hasNoPlayer || hasNoSeller) {
        return Log::Info(
            "Market: cant send noti buy item success because player data is null?/{0}, sellerId is null?/{1}",
            hasNoPlayer ? "True" : "False", hasNoSeller ? "True" : "False");
    }
    // The casts fix the width in the packet at 16 bits each, which is also how the receiving
    // method reads such values. Without them the fields' own types would decide how many bytes are
    // written.
    _link->Send(LiteNetClientInOutType::SendBuyMarketItemSuccess, purchase->SellerId, DataManagerStatic::AccountID(),
                static_cast<std::int16_t>(purchase->MarketItemType), static_cast<std::int16_t>(purchase->SlotIndex));
}

void Notices::ReceiveBuyItemFromMarketSuccess(NetDataReader& packet) {
    // Declarations in one statement are initialized from left to right, so the seller is read
    // first. As arguments of a single call, the reads would have no fixed order.
    const auto sellerId = packet.Get<String>(), buyerId = packet.Get<String>();
    const int itemType = packet.Get<std::int16_t>(), slotIndex = packet.Get<std::int16_t>();
    const auto me = DataManagerStatic::AccountID();
    Log::Info("Receive id from buyer: {0} and seller: {1}, but my id is {2}, request is {3} and slot index is {4}",
              buyerId.Str(), sellerId.Str(), me.Str(), itemType, slotIndex);
    // Only the seller is told. The test for an empty id comes first because it would otherwise
    // match a player whose own id is empty.
    if (!sellerId.IsNullOrEmpty() && sellerId == me)
        EventManager::OnReceiveNotiBuyItemFromMarketSuccess.Raise(itemType, slotIndex);
}

void Notices::SendShowRoomVistorRequest(const String& accountId) {
    _link->Send(LiteNetClientInOutType::SendShowRoomVisitorToServer, accountId);
}

// Takes no reader, since the packet is a mere signal without values to read.
void Notices::OnGetShowRoomVisitorHistory() {
    ShowRoomEventManager::UpdateVisitorHistory.CallIfSet();
}

void Notices::RequestCurrentTimeFromChatServer() {
    // Noted anew with each request, so the age of an answer is measured from the latest one.
    _timeAskedAt = Engine::SleeplessClock();
    _link->Send(LiteNetClientInOutType::RequestServerCurrentTime);
}

void Notices::ReceiveCurrentTimeFromChatServer(NetDataReader& packet) {
    // The device may have slept before it took the answer.
    if (Engine::SleeplessClock() - _timeAskedAt > Link::PatienceSeconds) return RequestCurrentTimeFromChatServer();
    const auto time = SocialPackets::FromDays(packet.Get<double>());
    // By the device's own clock the player may have recovered energy that the server does not know of.
    constexpr double secondsOff = 60;
    // Has to come before `SetServerTime`, as it measures against the clock used until now. The
    // difference counts in both directions: 61 seconds ahead or behind is noted, exactly 60 is
    // not.
    if (std::abs((time - RequestResponeHandler::UtcNow()).TotalSeconds()) > secondsOff)
        ApiManager::TappedCalls::NoteLostChange();
    RequestResponeHandler::SetServerTime(time);
    // Raised after the clock has been set, so listeners get the new time.
    EventManager::ReceiveCurrentTimeFromChatServer.Raise(RequestResponeHandler::ServerTime());
}

}  // namespace social
