#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include <arpa/inet.h>
#include <fmt/core.h>
#include <sys/socket.h>
#include <unistd.h>

namespace test {

/// A content server on loopback that sends exactly the bytes that a test gives it, so it can break any rule of HTTP.
class RawServer {
public:
    RawServer() : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t length = sizeof address;
        auto* const general = reinterpret_cast<sockaddr*>(&address);
        if (bind(_socket, general, length) || listen(_socket, 4) || getsockname(_socket, general, &length))
            throw std::runtime_error("Cannot listen");
        Url = fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port));
        _thread = std::thread([this] { Serve(); });
    }
    ~RawServer() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

    /// `headers` are whole lines.
    static std::string Reply(int status, std::size_t length, std::string_view headers, std::string_view body = {}) {
        return fmt::format("HTTP/1.1 {} X\r\nConnection: close\r\nContent-Length: {}\r\n{}\r\n{}", status, length,
                           headers, body);
    }
    static std::string Head(std::size_t size) { return Reply(200, size, "Accept-Ranges: bytes\r\n"); }
    /// The file from `first` on. The connection breaks after `sent` bytes of that.
    static std::string Part(std::string_view file, std::size_t first = 0, std::size_t sent = std::string::npos) {
        const auto range = fmt::format("Content-Range: bytes {}-{}/{}\r\n", first, file.size() - 1, file.size());
        return Reply(206, file.size() - first, range, file.substr(first, sent));
    }

    /// The answers to the next requests. After the last it answers 404.
    void Script(std::deque<std::string> replies) {
        const std::scoped_lock lock(_mutex);
        _replies = std::move(replies);
    }
    /// The heads of the requests since the last call.
    std::vector<std::string> TakeRequests() {
        const std::scoped_lock lock(_mutex);
        return std::exchange(_requests, {});
    }

    std::string Url;

private:
    void Serve() {
        for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) {
            std::string request;
            for (char next; !request.ends_with("\r\n\r\n") && recv(client, &next, 1, 0) == 1;) request += next;

            const std::scoped_lock lock(_mutex);
            _requests.push_back(request);
            if (_replies.empty()) _replies.push_back(Reply(404, 0, ""));
            send(client, _replies.front().data(), _replies.front().size(), MSG_NOSIGNAL);
            _replies.pop_front();
        }
    }

    int _socket;
    std::mutex _mutex;
    std::deque<std::string> _replies;
    std::vector<std::string> _requests;
    std::thread _thread;
};

}  // namespace test
