#pragma once

#include <optional>
#include <string>

#include "engine/net/udp_socket.h"
#include "engine/tasks/task.h"

namespace engine {

/// Asks a `Link` on another machine for an echo, without a connection. Each is one datagram, which may get lost.
class EchoPing {
public:
    /// The name of a host is looked up on a worker, which needs frames.
    EchoPing(const std::string& host, int port);

    bool IsDone();
    /// The round trip, however long the frames were meanwhile; -1 until it is done.
    int Milliseconds() const { return _milliseconds; }

    /// What a link answers to a datagram; nothing unless it asks for an echo.
    static Bytes AnswerTo(std::span<const std::uint8_t> datagram);

private:
    void Ask();

    UdpSocket _socket;
    std::optional<UdpAddress> _server;
    Task<std::optional<UdpAddress>> _lookUp;
    Bytes _question;
    double _sentAt = 0;
    int _milliseconds = -1;
};

}  // namespace engine
