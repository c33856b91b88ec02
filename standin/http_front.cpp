#include "standin/http_front.h"

#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

#include <fmt/core.h>
#include <httplib.h>

#include "engine/core/errors.h"
#include "engine/platform/files.h"
#include "standin/layer.h"

namespace standin {
namespace {

constexpr std::size_t MaxRequestBytes = 16 << 20;
constexpr int StatusNotFound = 404;
constexpr int StatusBadRange = 416;
constexpr int StatusUnavailable = 503;
constexpr const char* BytesContentType = "application/octet-stream";

HttpCall ToHttpCall(const httplib::Request& request) {
    constexpr std::string_view Scheme = "Bearer ";
    const auto authorization = request.get_header_value("Authorization");
    return {.Route = request.path.substr(1),
            .Query = {request.params.begin(), request.params.end()},
            .Token = authorization.starts_with(Scheme) ? authorization.substr(Scheme.size()) : "",
            .Body = request.body,
            .HasWireBody = request.get_header_value("Content-Type").starts_with(BytesContentType),
            .RequestId = request.get_header_value("Idempotency-Key")};
}

/// The library cuts a reply to the requested ranges without checking them, so they are taken from it.
httplib::Ranges TakeRanges(const httplib::Request& request) {
    return std::exchange(const_cast<httplib::Request&>(request).ranges, {});
}

void ServeBundle(const Files::Path& folder, const httplib::Request& request, httplib::Response& response) {
    const auto ranges = TakeRanges(request);
    const std::string platform = request.matches[1];
    const std::string name = request.matches[2];
    if (!Files::IsPlainFileName(platform) || !Files::IsPlainFileName(name) ||
        !Files::Exists(folder / platform / name)) {
        response.status = StatusNotFound;
        return;
    }

    auto bytes = Files::ReadText(folder / platform / name);
    response.set_header("Accept-Ranges", "bytes");
    if (ranges.size() == 1) {
        const auto size = std::ssize(bytes);
        const auto [from, to] = ranges.front();  // -1 where it is left out; "-N" is the last N bytes.
        const auto first = from < 0 ? std::max<ssize_t>(size - to, 0) : from;
        const auto last = from < 0 || to < 0 ? size - 1 : std::min(to, size - 1);
        if (first > last) {
            response.status = StatusBadRange;
            return response.set_header("Content-Range", fmt::format("bytes */{}", size));
        }
        constexpr int StatusPartial = 206;
        response.status = StatusPartial;
        response.set_header("Content-Range", fmt::format("bytes {}-{}/{}", first, last, size));
        bytes = bytes.substr(first, last - first + 1);
    }
    response.set_content(bytes, BytesContentType);
}

}  // namespace

class HttpFront::Listener {
public:
    struct WaitingCall {
        HttpCall Call;
        std::promise<HttpAnswer> Answer;
    };

    Listener(const std::string& host, int port, const Files::Path& bundleFolder) {
        // A connection that stayed open would hold a thread, and delay the shut-down.
        _http.set_keep_alive_max_count(1);
        _http.set_tcp_nodelay(true);
        _http.set_payload_max_length(MaxRequestBytes);
        // Unlike the library's default, this does not let a second server share the port.
        _http.set_socket_options([](socket_t socket) {
            const int on = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        });
        _http.Get("/bundles/([^/]+)/([^/]+)", std::bind_front(ServeBundle, bundleFolder));
        const httplib::Server::Handler relay = std::bind_front(&Listener::Relay, this);
        _http.Get("/[aA][pP][iI]/.{1,100}", relay);
        _http.Post("/[aA][pP][iI]/.{1,100}", relay);

        Port = port == 0 ? _http.bind_to_any_port(host) : (_http.bind_to_port(host, port) ? port : -1);
        if (Port < 0) throw IoError(fmt::format("Cannot listen on {}:{}", host, port));
        _thread = std::thread([this] { _http.listen_after_bind(); });
        while (!_http.is_running()) std::this_thread::yield();
    }

    ~Listener() {
        {
            const std::scoped_lock lock(_mutex);
            _isClosing = true;
            for (auto& waiting : _waiting) waiting.Answer.set_value({StatusUnavailable});
        }
        _http.stop();
        _thread.join();
    }

    std::optional<WaitingCall> TakeNext(std::chrono::microseconds patience) {
        std::unique_lock lock(_mutex);
        if (!_arrived.wait_for(lock, patience, [this] { return !_waiting.empty(); })) return std::nullopt;
        auto next = std::move(_waiting.front());
        _waiting.pop_front();
        return next;
    }

    int Port = 0;

private:
    std::future<HttpAnswer> Enqueue(HttpCall call) {
        WaitingCall waiting{std::move(call)};
        auto answer = waiting.Answer.get_future();
        const std::scoped_lock lock(_mutex);
        if (_isClosing) {
            waiting.Answer.set_value({StatusUnavailable});
        } else {
            _waiting.push_back(std::move(waiting));
            _arrived.notify_one();
        }
        return answer;
    }

    void Relay(const httplib::Request& request, httplib::Response& response) {
        TakeRanges(request);
        const auto answer = Enqueue(ToHttpCall(request)).get();
        response.status = answer.Status;
        response.set_content(answer.JsonText, "application/json; charset=utf-8");
    }

    httplib::Server _http;
    std::thread _thread;
    std::mutex _mutex;
    std::condition_variable _arrived;
    std::deque<WaitingCall> _waiting;
    bool _isClosing = false;
};

HttpFront::HttpFront(const std::string& host, int port, const std::filesystem::path& bundleFolder)
    : _listener(std::make_unique<Listener>(host, port, bundleFolder)) {}

HttpFront::~HttpFront() = default;

int HttpFront::Port() const {
    return _listener->Port;
}

void HttpFront::AnswerNext(std::chrono::microseconds patience,
                           const std::function<HttpAnswer(const HttpCall&)>& answer) {
    if (auto next = _listener->TakeNext(patience)) next->Answer.set_value(answer(next->Call));
}

}  // namespace standin
