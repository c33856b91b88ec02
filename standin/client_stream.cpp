#include "standin/client_stream.h"

#include <algorithm>

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>

namespace standin {

bool ClientStream::is_readable() const {
    return _next < _end || IsReadyFor(POLLIN);
}

bool ClientStream::is_writable() const {
    return IsReadyFor(POLLOUT);
}

ssize_t ClientStream::read(char* to, std::size_t size) {
    if (_next == _end) {
        if (_bytesLeft == 0 || Clock::now() > _lastRead || !IsReadyFor(POLLIN)) return -1;
        const auto count = recv(_socket, _buffer.data(), std::min(_buffer.size(), _bytesLeft), 0);
        if (count <= 0) return count;
        _next = 0;
        _end = static_cast<std::size_t>(count);
        _bytesLeft -= _end;
    }
    const auto count = std::min(size, _end - _next);
    std::copy_n(_buffer.data() + _next, count, to);
    _next += count;
    return static_cast<ssize_t>(count);
}

ssize_t ClientStream::write(const char* from, std::size_t size) {
    return is_writable() ? send(_socket, from, size, MSG_NOSIGNAL) : -1;
}

void ClientStream::get_remote_ip_and_port(std::string& ip, int& port) const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getpeername(_socket, reinterpret_cast<sockaddr*>(&address), &size);
    std::array<char, INET_ADDRSTRLEN> text{};
    ip = inet_ntop(AF_INET, &address.sin_addr, text.data(), text.size());
    port = ntohs(address.sin_port);
}

bool ClientStream::IsReadyFor(short pollEvent) const {
    // A slow line takes long to empty a third of the send buffer, and only then does the socket count as writable.
    const int patienceMilliseconds = pollEvent == POLLOUT ? 30'000 : 5000;
    pollfd waited{_socket, pollEvent, 0};
    return poll(&waited, 1, patienceMilliseconds) > 0;
}

}  // namespace standin
