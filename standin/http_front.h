#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace standin {

struct HttpCall {
    std::string Route;  ///< The path without its first slash.
    std::map<std::string, std::string> Query;
    std::string Token;
    std::string Body;
    bool HasWireBody = false;  ///< Otherwise the body is JSON.
    std::string RequestId{};   ///< The same for each repeat of a call. Empty when the client sends none.
    std::string Address{};     ///< The client's. Empty for a call that has come by no socket.
};

struct HttpAnswer {
    int Status = 200;
    std::string JsonText;
    std::string AccountChanges{};  ///< How many the caller's account had before the call and after it, as "41-42".
};

/// The server's sockets. Its own threads serve content bundles, and hold each call under "api/" until the main thread
/// answers it: the game's rules are not made for other threads.
class HttpFront {
public:
    /// Throws `IoError` when the port cannot be had.
    HttpFront(const std::string& host, int port, const std::filesystem::path& bundleFolder);
    /// Turns away the calls that still wait.
    ~HttpFront();

    int Port() const;

    /// Answers the next waiting call; false when there is none after `patience`. `answer` must not throw.
    bool AnswerNext(std::chrono::microseconds patience, const std::function<HttpAnswer(const HttpCall&)>& answer);

private:
    class Listener;
    std::unique_ptr<Listener> _listener;
};

}  // namespace standin
