/*
 * Gets an access token from the game server, opens a link to the server's port with a greeting
 * that carries the token, and then trades packets over it. Nothing is read in the background:
 * `Take`, `TakeAll`, `Heard` and `IsConnected` first drain the link into one map, sorted by packet
 * code. The first three also remove what they return, so a packet is handed out once, while
 * `IsConnected` leaves the packets for a later call.
 */
#pragma once

#include "data/packets/social_packets.h"
#include "data/records/account/account.h"
#include "data/records/enums/social_enums.h"
#include "data/records/social/chat.h"
#include "engine/net/link.h"
#include "engine/text/encoding.h"
#include "tests/support/game/local_server.h"

namespace test {

/// A player who is connected to the social server without a game: sends any packet, and keeps those that come.
class LinkedPlayer {
public:
    /// Makes the account if there is none.
    LinkedPlayer(LocalServer& server, std::string accountId)
        : LinkedPlayer(server, accountId, Token(server, accountId)) {}
    // The token goes into the greeting as given, and no account is made here.
    LinkedPlayer(LocalServer& server, std::string accountId, std::string accessToken)
        : Id(std::move(accountId)), _server(Connect(server, std::move(accessToken))) {}

    static std::string Token(LocalServer& server, const std::string& accountId) {
        // The device name follows from the account, so a second player with the same id asks with
        // the same pair. `AddAccount` returns early for an id that exists.
        const auto deviceId = "device of " + accountId;
        server.AddAccount(deviceId, accountId);
        const data::GetAccessTokenRequestData request{.deviceId = deviceId,
                                                      .accountId = accountId,
                                                      .clientId = server.Options.ClientId,
                                                      .secretKey = server.Options.SecretKey};
        // This calls the server directly and bypasses its `Proxy`, so the request neither shows up
        // in `Routes` nor suffers a `Fault`.
        const auto answer =
            server->Answer({.Route = std::string(data::ApiList::GetToken), .Body = engine::ToJson(request)});
        return engine::Json::Parse(answer.JsonText).AsText();
    }

    template <class... Values>
    void Send(data::LiteNetClientInOutType code, const Values&... values) {
        engine::NetDataWriter packet;
        packet.PutAll(code, values...);
        _server->Send(packet.Data(), engine::Delivery::ReliableOrdered);
    }
    void Say(const std::string& hubName, const data::ChatItemData& message) {
        Send(data::LiteNetClientInOutType::SendNewChatToServer, hubName, data::SocialPackets::Sized(message));
    }

    /// The packets of that code since the last call, without the code.
    std::vector<engine::Bytes> Take(data::LiteNetServerInOutType code) {
        Poll();
        return std::exchange(_packets[code], {});
    }
    /// The codes of all packets since the last call.
    std::vector<data::LiteNetServerInOutType> TakeAll() {
        Poll();
        std::vector<data::LiteNetServerInOutType> codes;
        // Codes come grouped in the map's order, not in order of arrival: 7, 5, 7 gives 5, 7, 7. A
        // code that `Take` has emptied keeps an entry with no packets and adds nothing.
        for (const auto& [code, packets] : std::exchange(_packets, {})) codes.insert(codes.end(), packets.size(), code);
        return codes;
    }
    /// The messages since the last call, as "hub, name: text".
    std::vector<std::string> Heard();

    bool IsConnected() {
        Poll();
        return _server->State() == engine::LinkState::Connected;
    }

    std::string Id;

private:
    engine::Shared<engine::LinkPeer> Connect(const LocalServer& server, std::string accessToken) {
        engine::NetDataWriter greeting;
        greeting.Put(data::SocialPackets::Greeting{server.Options.SocialKey, std::move(accessToken)});
        return _link->Connect("127.0.0.1", server.Options.Port, greeting.Data());
    }

    void Poll() {
        while (const auto event = _link->Poll()) {
            // Other events are dropped, since `IsConnected` asks the peer itself for its state.
            if (event->Type != engine::LinkEvent::Received) continue;
            engine::NetDataReader packet(event->Data);
            const auto code = packet.Get<data::LiteNetServerInOutType>();
            const auto rest = packet.GetRemainingBytes();
            _packets[code].emplace_back(rest.begin(), rest.end());
        }
    }

    // Must stay declared ahead of `_server`, whose initializer already calls `Connect` on this
    // link.
    std::unique_ptr<engine::Link> _link = std::make_unique<engine::Link>();
    engine::Shared<engine::LinkPeer> _server;
    std::map<data::LiteNetServerInOutType, std::vector<engine::Bytes>> _packets;
};

inline std::vector<std::string> LinkedPlayer::Heard() {
    std::vector<std::string> heard;
    for (const auto& packet : Take(data::LiteNetServerInOutType::SendNewChatToClient)) {
        engine::NetDataReader reader(packet);
        const auto hubName = reader.Get<std::string>();
        const auto message = data::SocialPackets::ReadSized<engine::Shared<data::ChatItemData>>(reader);
        heard.push_back(hubName + ", " + message->NickName + ": " + message->Message);
    }
    return heard;
}

}  // namespace test
