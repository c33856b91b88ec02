/*
 * Takes HTTP requests on threads of its own and treats them in two ways. Bundle files are sent
 * straight from disk on the connection's thread, while calls under "api/" go into a queue and
 * their thread blocks on a future. `AnswerNext` drains that queue on its caller's thread: it takes
 * one call, runs the callback outside the lock and fulfils the promise, which lets the blocked
 * thread write the reply. One mutex guards the queue, the turns and the closing flag. On
 * destruction the queued calls have to be answered before the server is stopped, as its thread
 * ends only after the connections have.
 */
#include "standin/http_front.h"

#include <condition_variable>
#include <deque>
#include <fstream>
#include <future>
#include <mutex>
#include <optional>
#include <thread>

#include <fmt/core.h>
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/core/errors.h"
#include "engine/core/log.h"
#include "engine/net/crowding.h"
#include "engine/platform/files.h"
#include "standin/client_stream.h"

namespace standin {
namespace {

constexpr int StatusNotFound = 404;
constexpr int StatusUnsupported = 415;
constexpr int StatusBadRange = 416;
constexpr int StatusUnavailable = 503;
constexpr const char* BytesContentType = "application/octet-stream";

// The route patterns guarantee the leading slash that is cut off here. A query key that is given
// twice keeps its first value. The token stays empty unless the header starts with exactly "Bearer
// ", in that case and with the space.
HttpCall ToHttpCall(const httplib::Request& request) {
    constexpr std::string_view Scheme = "Bearer ";
    const auto authorization = request.get_header_value("Authorization");
    return {.Route = request.path.substr(1),
            .Query = {request.params.begin(), request.params.end()},
            .Token = authorization.starts_with(Scheme) ? authorization.substr(Scheme.size()) : "",
            .Body = request.body,
            .HasWireBody = request.get_header_value("Content-Type").starts_with(BytesContentType),
            .RequestId = request.get_header_value("Idempotency-Key"),
            .Address = request.remote_addr};
}

/// The library cuts a reply to the requested ranges without checking them, so they are taken from it.
httplib::Ranges TakeRanges(const httplib::Request& request) {
    return std::exchange(const_cast<httplib::Request&>(request).ranges, {});
}

/// Reads as it sends, so that many slow readers of a long file take no memory.
void SendPart(httplib::Response& response, const Files::Path& path, std::int64_t first, std::int64_t size) {
    if (size == 0) return response.set_content("", BytesContentType);
    // The library reads the content after `SendPart` has returned, so the lambda has to own the
    // file. It is shared because a `std::function` must be copyable and a stream is not.
    const auto file = std::make_shared<std::ifstream>(path, std::ios::binary);
    const auto sendNext = [file, first](std::size_t sent, std::size_t left, httplib::DataSink& sink) {
        constexpr std::size_t MostAtOnce = 64 << 10;
        std::string piece(std::min(left, MostAtOnce), '\0');
        // `sent` counts from the start of the part, not of the file: with `first` at 1000 and
        // 65536 bytes sent, the next piece begins at 66536. A read that falls short returns false,
        // which breaks the transfer off.
        file->seekg(first + static_cast<std::int64_t>(sent));
        return file->read(piece.data(), std::ssize(piece)) && sink.write(piece.data(), piece.size());
    };
    response.set_content_provider(size, BytesContentType, sendNext);
}

void ServeBundle(const Files::Path& folder, const httplib::Request& request, httplib::Response& response) {
    const auto ranges = TakeRanges(request);
    const std::string platform = request.matches[1];
    const std::string name = request.matches[2];
    const auto path = folder / platform / name;
    // Both names come from the URL, so they are checked before the path is looked up on disk.
    if (!Files::IsPlainFileName(platform) || !Files::IsPlainFileName(name) || !Files::Exists(path)) {
        response.status = StatusNotFound;
        return;
    }

    const auto size = Files::Size(path);
    response.set_header("Accept-Ranges", "bytes");
    // Without a range, or with several, the client gets the whole file and status 200.
    if (ranges.size() != 1) return SendPart(response, path, 0, size);

    const auto [from, to] = ranges.front();  // -1 where it is left out; "-N" is the last N bytes.
    // For a file of 1000 bytes, "-200" gives 800 to 999, "900-" gives 900 to 999, and "900-5000"
    // is cut to the same. "1000-" gives first 1000 and last 999, which is refused below, as is any
    // range of an empty file.
    const auto first = from < 0 ? std::max<std::int64_t>(size - to, 0) : from;
    const auto last = from < 0 || to < 0 ? size - 1 : std::min<std::int64_t>(to, size - 1);
    if (first > last) {
        response.status = StatusBadRange;
        return response.set_header("Content-Range", fmt::format("bytes */{}", size));
    }
    constexpr int StatusPartial = 206;
    response.status = StatusPartial;
    response.set_header("Content-Range", fmt::format("bytes {}-{}/{}", first, last, size));
    SendPart(response, path, first, last - first + 1);
}

/// A thread for each connection, so that those which merely stay open hold nobody up.
class ConnectionThreads : public httplib::TaskQueue {
public:
    // Waits while 500 connections are open, which holds up the accepting of more. The connection
    // is counted before its thread starts, so that `shutdown` cannot miss it. When no thread can
    // be had, it tries again after 100 ms or as soon as another connection ends.
    void enqueue(std::function<void()> serve) override {
        constexpr int MostConnections = 500;
        std::unique_lock lock(_mutex);
        _hasEnded.wait(lock, [this] { return _connections < MostConnections; });
        ++_connections;
        while (!Start(serve)) _hasEnded.wait_for(lock, std::chrono::milliseconds(100));
    }
    void shutdown() override {
        std::unique_lock lock(_mutex);
        _hasEnded.wait(lock, [this] { return _connections == 0; });
    }

private:
    /// False while the system has no thread to spare.
    bool Start(const std::function<void()>& serve) try {
        std::thread([this, serve] {
            serve();
            // The threads are detached, so this count is all that `shutdown` can wait for.
            // Notifying under the lock matters: `shutdown` cannot return, and the queue be
            // deleted, before this thread is done with the condition variable.
            const std::scoped_lock ending(_mutex);
            --_connections;
            _hasEnded.notify_all();
        }).detach();
        return true;
    } catch (const std::system_error&) {
        return false;
    }

    std::mutex _mutex;
    std::condition_variable _hasEnded;
    int _connections = 0;
};

/// The connections that are being served. A newcomer beyond the most costs another its place: an honest call is over
/// long before its turn comes, and one that merely stays open is not.
class OpenConnections {
public:
    void Add(socket_t socket) {
        sockaddr_in address{};
        socklen_t size = sizeof address;
        getpeername(socket, reinterpret_cast<sockaddr*>(&address), &size);

        // Below the 500 of `ConnectionThreads`, so that a newcomer gets a thread and reaches this
        // point while the connections that made way are still winding up.
        constexpr std::size_t Most = 300;
        const std::scoped_lock lock(_mutex);
        if (_sockets.size() >= Most) {
            // The one that leaves is only shut down, which ends its reads and writes. Its own
            // thread closes it later; closing it here would free the descriptor's number for a new
            // connection while that thread still uses it.
            const auto leaving = static_cast<std::ptrdiff_t>(WhoMakesWay(_addresses));
            ::shutdown(_sockets[leaving], SHUT_RDWR);
            Erase(leaving);
        }
        _sockets.push_back(socket);
        _addresses.push_back(address.sin_addr.s_addr);
    }
    /// Before the socket is closed.
    void Remove(socket_t socket) {
        const std::scoped_lock lock(_mutex);
        const auto found = std::ranges::find(_sockets, socket);
        // A socket that had to make way is no longer in the list.
        if (found != _sockets.end()) Erase(found - _sockets.begin());
    }

private:
    void Erase(std::ptrdiff_t index) {
        _sockets.erase(_sockets.begin() + index);
        _addresses.erase(_addresses.begin() + index);
    }

    std::mutex _mutex;
    std::vector<socket_t> _sockets;  ///< The oldest first.
    // Runs parallel to `_sockets`: the same index means the same connection, so both change
    // together.
    std::vector<std::uint32_t> _addresses;
};

/// Answers one request a connection. One that stayed open would delay the shut-down.
class LimitedServer : public httplib::Server {
public:
    /// The library lets only five clients wait for their connection.
    void LetClientsQueue() { ::listen(svr_sock_, SOMAXCONN); }

private:
    bool process_and_close_socket(socket_t socket) override {
        _connections.Add(socket);
        ClientStream client(socket);
        bool isClosed = false;
        const bool isAnswered = Guarded("A connection", [&] { process_request(client, true, isClosed, nullptr); });
        // Once closed, the number can be given to a new connection, and an entry left behind could
        // then shut down the wrong one.
        _connections.Remove(socket);
        ::shutdown(socket, SHUT_RDWR);
        ::close(socket);
        return isAnswered;
    }

    OpenConnections _connections;
};

/// A few compressed bytes could unpack to any size.
httplib::Server::HandlerResponse RefuseCompressed(const httplib::Request& request, httplib::Response& response) {
    if (!request.has_header("Content-Encoding")) return httplib::Server::HandlerResponse::Unhandled;
    response.status = StatusUnsupported;
    return httplib::Server::HandlerResponse::Handled;
}

}  // namespace

class HttpFront::Listener {
public:
    struct WaitingCall {
        HttpCall Call;
        std::promise<HttpAnswer> Answer;
    };

    Listener(const std::string& host, int port, const Files::Path& bundleFolder) {
        _http.new_task_queue = [] { return new ConnectionThreads; };  // The library deletes it.
        _http.set_tcp_nodelay(true);
        _http.set_payload_max_length(ClientStream::MostBytes);
        _http.set_pre_routing_handler(RefuseCompressed);
        // Unlike the library's default, this does not let a second server share the port.
        _http.set_socket_options([](socket_t socket) {
            const int on = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        });
        _http.Get("/bundles/([^/]+)/([^/]+)", std::bind_front(ServeBundle, bundleFolder));
        const httplib::Server::Handler relay = std::bind_front(&Listener::Relay, this);
        _http.Get("/[aA][pP][iI]/.{1,100}", relay);
        _http.Post("/[aA][pP][iI]/.{1,100}", relay);

        // Port 0 lets the system choose a free one. Either way, a failure ends up as a negative
        // port.
        Port = port == 0 ? _http.bind_to_any_port(host) : (_http.bind_to_port(host, port) ? port : -1);
        if (Port < 0) throw IoError(fmt::format("Cannot listen on {}:{}", host, port));
        _http.LetClientsQueue();
        // The constructor then waits until the server runs, because `stop` has no effect on one
        // that does not run yet, and the destructor's join would never return.
        _thread = std::thread([this] { _http.listen_after_bind(); });
        while (!_http.is_running()) std::this_thread::yield();
    }

    ~Listener() {
        {
            // The flag and the answers are set under one lock, so a call is either in the queue
            // and answered here, or comes later and is turned away by `Enqueue`. Without an answer
            // its thread would block for ever, and so would the join below.
            const std::scoped_lock lock(_mutex);
            _isClosing = true;
            for (auto& player : _waiting) {
                for (auto& call : player.Calls) call.Answer.set_value({StatusUnavailable});
            }
        }
        _http.stop();
        _thread.join();
    }

    std::optional<WaitingCall> TakeNext(std::chrono::microseconds patience) {
        std::unique_lock lock(_mutex);
        if (!_arrived.wait_for(lock, patience, [this] { return !_waiting.empty(); })) return std::nullopt;
        // First comes the address whose last turn is longest ago: one player can have hundreds of accounts.
        const auto lastTurn = [this](const auto& player) { return _lastTurns[player.Calls.front().Call.Address]; };
        // An address not seen yet counts as turn 0 and goes first; among equals the front of the
        // queue wins. Say tokens A and B call from one address and C from another, in that order:
        // A is taken, then C, then B.
        const auto chosen = std::ranges::min_element(_waiting, {}, lastTurn);
        auto player = std::move(*chosen);
        _waiting.erase(chosen);
        auto next = std::move(player.Calls.front());
        player.Calls.pop_front();
        _lastTurns[next.Call.Address] = ++_turn;
        // A player with more calls goes to the back, behind the other tokens.
        if (!player.Calls.empty()) _waiting.push_back(std::move(player));
        // With nobody waiting there is no order to keep, and the map would otherwise grow with
        // each new address.
        if (_waiting.empty()) _lastTurns.clear();
        return next;
    }

    int Port = 0;

private:
    /// Those of one access token.
    struct CallsOfPlayer {
        std::string Token;
        std::deque<WaitingCall> Calls;
    };

    // The future is fetched first, since the call with its promise is moved into the queue. Calls
    // without a token share one entry, that of the empty token, and so take turns as one player.
    std::future<HttpAnswer> Enqueue(HttpCall call) {
        WaitingCall waiting{std::move(call)};
        auto answer = waiting.Answer.get_future();
        const std::scoped_lock lock(_mutex);
        if (_isClosing) {
            waiting.Answer.set_value({StatusUnavailable});
        } else {
            const auto& token = waiting.Call.Token;
            const auto known = std::ranges::find(_waiting, token, &CallsOfPlayer::Token);
            auto& player = known == _waiting.end() ? _waiting.emplace_back(token) : *known;
            player.Calls.push_back(std::move(waiting));
            _arrived.notify_one();
        }
        return answer;
    }

    void Relay(const httplib::Request& request, httplib::Response& response) {
        // The ranges are dropped, or the library would cut the JSON reply to them.
        TakeRanges(request);
        // Blocks this connection's thread until `AnswerNext` or the destructor sets the answer.
        const auto answer = Enqueue(ToHttpCall(request)).get();
        response.status = answer.Status;
        if (!answer.AccountChanges.empty()) response.set_header("Account-Changes", answer.AccountChanges);
        response.set_content(answer.JsonText, "application/json; charset=utf-8");
    }

    LimitedServer _http;
    std::thread _thread;
    std::mutex _mutex;
    std::condition_variable _arrived;
    std::deque<CallsOfPlayer> _waiting;              ///< They take turns, so that one with many calls holds nobody up.
    std::map<std::string, std::int64_t> _lastTurns;  ///< By address.
    std::int64_t _turn = 0;
    bool _isClosing = false;
};

HttpFront::HttpFront(const std::string& host, int port, const std::filesystem::path& bundleFolder)
    : _listener(std::make_unique<Listener>(host, port, bundleFolder)) {}

// Defined here because `Listener` is a complete type only in this file.
HttpFront::~HttpFront() = default;

int HttpFront::Port() const {
    return _listener->Port;
}

bool HttpFront::AnswerNext(std::chrono::microseconds patience,
                           const std::function<HttpAnswer(const HttpCall&)>& answer) {
    auto next = _listener->TakeNext(patience);
    // Were `answer` to throw, the promise would be destroyed unfulfilled, and the `get` in `Relay`
    // would throw in its turn.
    if (next) next->Answer.set_value(answer(next->Call));
    return next.has_value();
}

}  // namespace standin
