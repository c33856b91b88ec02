#pragma once

#include <array>
#include <chrono>
#include <string>

#include <httplib.h>

#include "standin/layer.h"

namespace standin {

/// The socket of one connection. It ends when the client sends too much or takes too long over it: the library itself
/// would read a line, or a body of unknown length, for as long as it comes. Only the HTTP front includes this.
class ClientStream : public httplib::Stream {
public:
    /// Room for an uploaded configuration file and the headers.
    static constexpr std::size_t MostBytes = (4 << 20) + (64 << 10);

    explicit ClientStream(socket_t socket) : _socket(socket) {}

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* to, std::size_t size) override;
    ssize_t write(const char* from, std::size_t size) override;
    socket_t socket() const override { return _socket; }
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    // Nobody asks who the server is.
    void get_local_ip_and_port(std::string& /*ip*/, int& /*port*/) const override {}

private:
    using Clock = std::chrono::steady_clock;

    /// Waits some seconds for it.
    bool IsReadyFor(short pollEvent) const;

    socket_t _socket;
    std::array<char, 4096> _buffer{};
    std::size_t _next = 0;
    std::size_t _end = 0;
    std::size_t _bytesLeft = MostBytes;
    /// By then the client has to have sent its request.
    Clock::time_point _lastRead = Clock::now() + std::chrono::seconds(20);
};

}  // namespace standin
