#pragma once

#include <map>
#include <optional>

#include "common/components/singleton.h"
#include "data/packets/mm_utilities.h"
#include "data/records/enums/social_enums.h"
#include "engine/net/link.h"
#include "social/layer.h"

namespace social {

/// Keeps the game connected to the social server for as long as the menu lives. The components beside it say what
/// travels; screens know only the slots of `EventManager` that those fill.
class ChatLiteNetLibManager : public MonoSingleton<ChatLiteNetLibManager> {
public:
    DESCRIBED(ChatLiteNetLibManager);

    static bool IsConnectedServer();

    /// Connects as soon as there is a network and a player, and again whenever the connection is lost. A menu that
    /// comes back from a race does this by itself.
    void InitializeChatServer();

    // These drop the packet while there is no connection.

    template <class... Values>
    void Send(LiteNetClientInOutType code, const Values&... values) const {
        if (_server) MM_Utilities::SendData(*_server, code, Delivery::ReliableOrdered, values...);
    }
    template <class T>
    void SendInstance(LiteNetClientInOutType code, const T& record) const {
        if (_server) MM_Utilities::SendInstance(*_server, code, Delivery::ReliableOrdered, record);
    }

    /// What to do with packets of that code, whose values follow. An error in it costs only that packet.
    void On(LiteNetServerInOutType code, Handler<void(NetDataReader&)> handler);

    /// Each time that the server has accepted the connection, and after packets were dropped for want of the Internet.
    Event<> OnConnected;
    Event<> OnDisconnected;

private:
    /// A server as the deployment's settings name it.
    struct ConnectionData {
        std::string Address;
        int Port = 0;
        std::string Key;
    };

    void WhenStarted() override;
    void WhenDestroyed() override;
    void EachFrame() override;

    /// Follows the preference that chooses a server.
    static ConnectionData GetConnectionData();
    Task<> ConnectToServer();
    Task<> StartReconnect();

    void Handle(const LinkEvent& event);
    void OnConnectedToServer();
    void OnDisconnectToServer(const LinkEvent& event);
    void OnGetDataFromServer(const Bytes& packet);

    std::optional<Link> _client;
    Shared<LinkPeer> _server;
    int reconnectAttempts = 0;    ///< Since the last success.
    bool _hasMissedNews = false;  ///< While the device reported no Internet.
    std::map<LiteNetServerInOutType, Handler<void(NetDataReader&)>> _handlers;
};

}  // namespace social
