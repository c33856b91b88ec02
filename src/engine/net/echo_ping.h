#pragma once

#include <optional>
#include <string>

#include "engine/net/udp_socket.h"

namespace engine {

/// Asks a `Link` on another machine for an echo, without a connection. Each is one datagram, which may get lost.
class EchoPing {
public:
    /// An address that is not written in digits never answers.
    EchoPing(const std::string& host, int port);

    /// Look every frame: the time is taken when the answer is seen.
    bool IsDone();
    /// The round trip, or -1 until it is done.
    int Milliseconds() const { return _milliseconds; }

    /// What a link answers to a datagram; nothing unless it asks for an echo.
    static Bytes AnswerTo(std::span<const std::uint8_t> datagram);

private:
    UdpSocket _socket;
    std::optional<UdpAddress> _server;
    Bytes _question;
    double _sentAt;
    int _milliseconds = -1;
};

}  // namespace engine
