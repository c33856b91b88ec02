#pragma once

#include "data/records/market/market_listing.h"
#include "data/records/market/market_messages.h"
#include "social/chat_lite_net_lib_manager.h"

namespace social {

/// Carries short notices between players, about friendship, sales on the market and visits to a showroom, and sets the
/// game's clock by the server's.
class Notices : public Component {
public:
    DESCRIBED(Notices);

private:
    void WhenCreated() override;

    void SendFriendRequest(const String& accountId);
    void SendNotification(NotificatonType type, const String& accountId);
    void OnGetNotiFriendRequest(NetDataReader& packet);
    void OnGetNotificaton(NetDataReader& packet);

    void SendMarketLiveHistory(const Shared<LiveHistoryData>& sale);
    void RequestMarketLiveHistory();
    void OnGetMarketLiveHistory(NetDataReader& packet);
    void SendBuyItemFromMarketSuccess(Shared<MarketBuyRequestData> purchase);
    void ReceiveBuyItemFromMarketSuccess(NetDataReader& packet);

    void SendShowRoomVistorRequest(const String& accountId);
    void OnGetShowRoomVisitorHistory();

    void RequestCurrentTimeFromChatServer();
    void ReceiveCurrentTimeFromChatServer(NetDataReader& packet);

    Weak<ChatLiteNetLibManager> _link;
    double _timeAskedAt = 0;  ///< By `Engine::SleeplessClock`.
};

}  // namespace social
