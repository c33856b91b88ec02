#pragma once

#include <utility>

#include "engine/netplay/network_server.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Asks one client of a match something, and passes the answer on to another client. Of several exchanges with the same
/// types, one runs at a time: a new one takes the place of the last.
template <NetworkMessage TSenderMessage, NetworkMessage TResponseServerMessage, NetworkMessage TReceiveMessage>
class ServerClientClientMessage {
public:
    using Connection = NetworkServer::Connection;

    /// The server has to outlive the exchange.
    ServerClientClientMessage(NetworkServer& server, Connection connSender, Connection connReceiver,
                              TSenderMessage senderMessage)
        : _server(server),
          _connSender(std::move(connSender)),
          _connReceiver(std::move(connReceiver)),
          _senderMessage(std::move(senderMessage)) {}

    /// `onSendToReceiver` is called once the answer has been passed on.
    ServerClientClientMessage& WithSendToReceiverAction(Action<> onSendToReceiver) {
        _onSendToReceiver = std::move(onSendToReceiver);
        return *this;
    }

    void Send() const {
        const auto hasAnswered = New<bool>(false);
        _server.Handle<TResponseServerMessage>(
            [exchange = *this, hasAnswered](const Connection& sender, const TResponseServerMessage& response) {
                if (sender != exchange._connSender || std::exchange(*hasAnswered, true)) return;
                const TReceiveMessage passedOn = response.Convert();
                exchange._server.SendTo(exchange._connReceiver, passedOn);
                exchange._onSendToReceiver();
            });
        _server.SendTo(_connSender, _senderMessage);
    }

private:
    NetworkServer& _server;
    Connection _connSender;
    Connection _connReceiver;
    TSenderMessage _senderMessage;
    Action<> _onSendToReceiver;
};

}  // namespace multiplayer
