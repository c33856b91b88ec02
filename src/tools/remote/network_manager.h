#pragma once

#include <optional>
#include <string>

#include "engine/core/handler.h"
#include "engine/net/link.h"
#include "tools/layer.h"

namespace tools {

/// The remote control's connection to its target.
class NetworkManager {
public:
    /// The handlers run inside `PollEvents`. Throws `IoError` when there is no port.
    void StartListening(Action<> onConnected, Action<> onDisconnected, Action<Bytes> onDataReceived);
    /// Ends the connection so far.
    void Connect(const std::string& ip, int port, const std::string& key);
    void PollEvents();
    void Stop() { _netManager.reset(); }

    /// The last one that has accepted; it may have gone.
    Shared<LinkPeer> Peer;

private:
    std::optional<Link> _netManager;
    Shared<LinkPeer> _connecting;
    Action<> _onConnected;
    Action<> _onDisconnected;
    Action<Bytes> _onDataReceived;
};

}  // namespace tools
