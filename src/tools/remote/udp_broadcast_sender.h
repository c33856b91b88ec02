#pragma once

#include <optional>
#include <string>

#include "engine/core/event.h"
#include "engine/net/udp_socket.h"
#include "tools/layer.h"

namespace tools {

/// Asks the local network which devices run the game, and hears their answers until it is destroyed.
class UdpBroadcastSender : public Component {
public:
    DESCRIBED(UdpBroadcastSender);

private:
    void EachFrame() override;

    void Send();
    void SendBroadcast(const std::string& message);
    void ListenForResponse();

    std::optional<UdpSocket> udpClient;
    Event<std::string> _onResponse;  ///< The answer, with the address that it came from.
};

}  // namespace tools
