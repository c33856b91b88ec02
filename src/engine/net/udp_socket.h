#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "engine/core/string.h"

namespace engine {

struct UdpAddress {
    /// Looks a name up, which may block; digits are only read. Absent when there is no such host.
    static std::optional<UdpAddress> Find(const std::string& host, int port);
    /// Absent unless the host is written in digits.
    static std::optional<UdpAddress> Read(const std::string& host, int port);

    /// Where to send. A server on this machine that listens on all its addresses may be known by 0.0.0.0, from which
    /// nothing answers.
    UdpAddress Target() const;
    /// "127.0.0.1:9050"
    std::string Text() const;
    bool operator==(const UdpAddress&) const = default;

    std::uint32_t Host = 0;  ///< In network order; 0 for any.
    std::uint16_t Port = 0;
};

/// Single datagrams, without a connection. No operation waits.
class UdpSocket {
public:
    struct Datagram {
        UdpAddress From;
        Bytes Data;
        std::chrono::system_clock::time_point ArrivedAt;  ///< It may have waited since to be received.
    };

    /// Throws `IoError` when the port cannot be had.
    explicit UdpSocket(const UdpAddress& local = {});
    UdpSocket(const UdpSocket&) = delete;
    ~UdpSocket();

    /// One to open later. The system gives it to nobody by itself, so that it stays free until then.
    static int FreePort();

    int Port() const;
    /// Otherwise nothing can be sent to a whole network.
    void AllowBroadcast();
    /// What cannot be sent counts as lost.
    void Send(const UdpAddress& to, std::span<const std::uint8_t> data);
    std::optional<Datagram> Receive();
    /// The same into the memory of `data`, for what comes all the time. Tells who has sent it.
    std::optional<UdpAddress> ReceiveInto(Bytes& data);

private:
    std::chrono::system_clock::time_point LastArrival() const;

    int _socket;
};

}  // namespace engine
