/*
 * Holds one link that can both ask for a connection and answer requests. `Connect` sends a
 * greeting made from the key, and `PollEvents` turns waiting events into calls of the handlers, so
 * nothing is reported between polls. `Connect` can open the link by itself, but the handlers come
 * only from `StartListening`.
 */
#include "tools/remote/network_manager.h"

#include "engine/content/content.h"
#include "engine/core/log.h"
#include "engine/net/net_data_writer.h"
#include "tools/remote/remote_settings.h"

namespace tools {
namespace {

// Serves both the request in `Connect` and the comparison in `PollEvents`, so that equal keys give
// equal bytes.
Bytes Greeting(const std::string& key) {
    NetDataWriter writer;
    writer.Put(key);
    return writer.Data();
}

}  // namespace

void NetworkManager::StartListening(Action<> onConnected, Action<> onDisconnected, Action<Bytes> onDataReceived) {
    _onConnected = std::move(onConnected);
    _onDisconnected = std::move(onDisconnected);
    _onDataReceived = std::move(onDataReceived);
    // Replaces a link that is still open, so listening again starts afresh.
    _netManager.emplace();
}

void NetworkManager::Connect(const std::string& ip, int port, const std::string& key) {
    if (_connecting) _connecting->Disconnect();
    // After `Stop` there is no link; a new one is opened and the handlers stay as they were.
    if (!_netManager) _netManager.emplace();
    _connecting = _netManager->Connect(ip, port, Greeting(key));
}

void NetworkManager::PollEvents() {
    // A handler may stop it.
    while (const auto event = _netManager ? _netManager->Poll() : std::nullopt) {
        switch (event->Type) {
            case LinkEvent::Requested: {
                const auto key = Content::Load<RemoteSettings>("RemoteSettings")->ConnectionKey;
                // The greeting has to match the key in the settings byte for byte, or the request
                // is turned away.
                event->Data == Greeting(key) ? event->Peer->Accept() : event->Peer->Disconnect();
                break;
            }
            case LinkEvent::Connected:
                // Set before the handler runs, so that the handler can already send to it.
                Peer = event->Peer;
                _onConnected();
                break;
            case LinkEvent::Disconnected: _onDisconnected(); break;
            case LinkEvent::Received: _onDataReceived(event->Data); break;
            case LinkEvent::NetworkError: Log::Error("The remote control's network: {}", event->Text); break;
        }
    }
}

}  // namespace tools
