/*
 * Sends HTTP requests through libcurl on worker threads while the main thread watches from frame
 * to frame. `Send` checks the headers and goes through the replaceable `network`, if one is set,
 * to `Transfer`, which first offers the request to `innerServer`. Failing that, a worker borrows a
 * client from the pool and runs a `CurlTransfer`. The two threads share only `TransferSignals`:
 * cancellation goes one way, progress the other.
 */
#include "engine/net/http.h"

#include <algorithm>
#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/net/curl.h"
#include "engine/net/inner_server.h"
#include "engine/tasks/wait.h"
#include "engine/tasks/workers.h"
#include "engine/text/strings.h"

namespace engine::Http {
namespace {

constexpr long MaxRedirects = 10;
/// How soon a transfer notices that it is no longer wanted.
constexpr int PollMilliseconds = 20;
/// A server must not be able to fill the memory. Anything larger goes through a sink.
constexpr std::size_t MaxBodyBytes = 64 << 20;

using CurlClient = std::unique_ptr<CURLM, CurlDeleter<curl_multi_cleanup>>;

/// Idle clients with their open connections. A client serves one thread at a time.
class ClientPool {
public:
    ClientPool() { InitialiseCurl(); }

    // The lock covers only the list. A client that is taken belongs to its caller alone until
    // `Return`, so there are as many clients as transfers have ever run at once.
    CurlClient Take() {
        const std::scoped_lock lock(_mutex);
        if (_idle.empty()) return CurlClient(curl_multi_init());
        auto client = std::move(_idle.back());
        _idle.pop_back();
        return client;
    }

    void Return(CurlClient client) {
        const std::scoped_lock lock(_mutex);
        _idle.push_back(std::move(client));
    }

private:
    std::mutex _mutex;
    std::vector<CurlClient> _idle;
};

// Shared, so that a transfer still running on a worker keeps the pool alive.
struct SharedClients {
    std::shared_ptr<ClientPool> Pool = std::make_shared<ClientPool>();
};

/// What the main thread and the worker tell each other during a transfer.
struct TransferSignals {
    // Also what libcurl reports when the server names no length.
    static constexpr std::int64_t UnknownLength = -1;

    std::atomic<bool> IsCancelled = false;
    std::atomic<std::int64_t> Received = 0;
    std::atomic<std::int64_t> Length = UnknownLength;
};

Response FailedWith(Failure failure, std::string error) {
    Response response;
    response.Failed = failure;
    response.Error = std::move(error);
    return response;
}

// A line break would end the header and let the rest pass for another one.
bool BreaksHeaderLine(const std::pair<const std::string, std::string>& header) {
    return (header.first + header.second).find_first_of("\r\n") != std::string::npos;
}

/// One exchange, on a worker thread.
class CurlTransfer {
public:
    CurlTransfer(const Request& request, TransferSignals& signals) : _request(request), _signals(signals) {
        SetDestination();
        SetMessage();
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.TimeoutSeconds * 1000));
        // Together with the next option, this ends a transfer that stays below 1 byte a second for
        // `StallSeconds`, however much of the whole time is left.
        Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        Set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.StallSeconds));
        Set(CURLOPT_WRITEDATA, this);
        Set(
            CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, void* self) -> std::size_t {
                // Stays false if `Receive` does not come to its end, and the transfer then fails
                // instead of going on with a gap.
                bool isTaken = false;
                Guarded("HTTP transfer", [&] { isTaken = static_cast<CurlTransfer*>(self)->Receive({data, size}); });
                return isTaken ? size : CURL_WRITEFUNC_ERROR;
            });
    }

    Response Run(CURLM* client) {
        curl_multi_add_handle(client, _handle.get());
        const auto result = Pump(client);
        // The handle has to leave the client before it is cleaned up, and the client goes on to
        // serve other transfers.
        curl_multi_remove_handle(client, _handle.get());

        if (result != CURLE_OK) return FailedWith(FailureOf(result), curl_easy_strerror(result));
        // Needed for a response without a body, for which `Receive` is never called.
        ReadHead();
        return std::move(_response);
    }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(_handle.get(), option, value);
    }

    void SetDestination() {
        const bool isSecure = Strings::ToLower(_request.Url).starts_with("https:");
        Set(CURLOPT_URL, _request.Url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        // A request that begins encrypted may not be redirected to plain HTTP, while the opposite
        // is allowed.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, MaxRedirects);
        // This replaces the system's bundle, but its folder of certificates stays in force.
        if (!_request.ExtraCertificateFile.empty()) Set(CURLOPT_CAINFO, _request.ExtraCertificateFile.c_str());
    }

    void SetMessage() {
        if (_request.Verb == Method::Head) Set(CURLOPT_NOBODY, 1L);
        if (_request.Verb == Method::Post) {
            // The size is given because a body may contain zero bytes. libcurl does not copy the
            // body, so the request has to outlive the transfer.
            Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.Body.size()));
            Set(CURLOPT_POSTFIELDS, _request.Body.data());
        }
        if (_request.RangeFirst || _request.RangeLast) {
            // A first of 100 alone gives "100-", all from there on. A last of 99 alone gives
            // "0-99", which is the first 100 bytes.
            const auto last = _request.RangeLast ? std::to_string(*_request.RangeLast) : "";
            Set(CURLOPT_RANGE, fmt::format("{}-{}", _request.RangeFirst.value_or(0), last).c_str());
        }
        for (const auto& [name, value] : _request.Headers) {
            // Appending returns the head of the list, so ownership is given up and taken back each
            // time.
            _headers.reset(curl_slist_append(_headers.release(), (name + ": " + value).c_str()));
        }
        Set(CURLOPT_HTTPHEADER, _headers.get());
    }

    // Drives the transfer in short steps, so that a cancellation is noticed within about
    // `PollMilliseconds` even when no data comes.
    CURLcode Pump(CURLM* client) {
        while (!_signals.IsCancelled && !Workers::IsDraining()) {
            int count = 0;
            if (curl_multi_perform(client, &count) != CURLM_OK) return CURLE_FAILED_INIT;
            // The client holds a single transfer, so the first message is the result of this one.
            if (const auto* const message = curl_multi_info_read(client, &count)) return message->data.result;
            curl_multi_poll(client, nullptr, 0, PollMilliseconds, nullptr);
        }
        // Otherwise the clean-up waits for a name look-up that hangs.
        if (Workers::IsDraining()) Set(CURLOPT_QUICK_EXIT, 1L);
        // `FailureOf` turns this code into `Failure::Cancelled`.
        return CURLE_ABORTED_BY_CALLBACK;
    }

    bool Receive(std::string_view piece) {
        // Before the first piece, so that a sink can already see the status and headers. It also
        // sets the length before `Received` leaves 0, so the main thread knows it by the first
        // progress report.
        if (_signals.Received == 0) ReadHead();
        _signals.Received += std::ssize(piece);

        if (_request.Sink) return _request.Sink(_response, piece);
        _response.Body += piece;
        // False makes libcurl stop with a write error. Without a sink this ends as `CutOff`, with
        // one as `Cancelled`.
        return _response.Body.size() <= MaxBodyBytes;
    }

    void ReadHead() {
        long status = 0;
        curl_easy_getinfo(_handle.get(), CURLINFO_RESPONSE_CODE, &status);
        _response.Status = static_cast<int>(status);

        curl_off_t length = TransferSignals::UnknownLength;
        curl_easy_getinfo(_handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        _signals.Length = length;
        if (length >= 0) _response.ContentLength = length;

        // Picks the last request of a chain of redirects, whose headers are the ones that belong
        // to the body.
        constexpr int AfterRedirects = -1;
        curl_header* header = nullptr;
        while ((header = curl_easy_nextheader(_handle.get(), CURLH_HEADER, AfterRedirects, header))) {
            // Names are stored in lower case, and a repeated header keeps its last value.
            _response.Headers[Strings::ToLower(header->name)] = header->value;
        }
    }

    Failure FailureOf(CURLcode result) const {
        // Tested before the count of sent bytes, because a certificate is refused before any
        // request goes out and would otherwise count as `NotConnected`.
        if (result == CURLE_PEER_FAILED_VERIFICATION || result == CURLE_SSL_CACERT_BADFILE) return Failure::Certificate;
        if (result == CURLE_ABORTED_BY_CALLBACK || (result == CURLE_WRITE_ERROR && _request.Sink))
            return Failure::Cancelled;

        long sentBytes = 0;
        curl_easy_getinfo(_handle.get(), CURLINFO_REQUEST_SIZE, &sentBytes);
        // Nothing of the request has left, so the server cannot have acted on it. This holds for a
        // time-out while connecting as well.
        if (sentBytes == 0) return Failure::NotConnected;
        return result == CURLE_OPERATION_TIMEDOUT ? Failure::TimedOut : Failure::CutOff;
    }

    const Request& _request;
    TransferSignals& _signals;
    // libcurl only points to this list, so it is declared before `_handle` and freed after it.
    std::unique_ptr<curl_slist, CurlDeleter<curl_slist_free_all>> _headers;
    CurlHandle _handle{curl_easy_init()};
    Response _response;
};

std::function<std::optional<Response>(const Request&)> innerServer;
Network network;

Task<Response> Transfer(Request request, ProgressHandler onProgress, CancellationToken token);

}  // namespace

void SetNetwork(Network replacement) {
    network = std::move(replacement);
}

void SetInnerServer(std::function<std::optional<Response>(const Request&)> server) {
    innerServer = std::move(server);
}

Task<Response> Send(Request request, ProgressHandler onProgress, CancellationToken token) {
    if (std::ranges::any_of(request.Headers, BreaksHeaderLine)) {
        // `NotConnected` fits, as nothing has been sent.
        co_return FailedWith(Failure::NotConnected, "A header has a line break");
    }
    // Holds its own copies of the handler and the token, so a `network` may call it later, more
    // than once or not at all.
    const PassOn passOn = [=](Request passed) { return Transfer(std::move(passed), onProgress, token); };
    co_return co_await (network ? network(std::move(request), passOn, token) : passOn(std::move(request)));
}

namespace {

Task<Response> Transfer(Request request, ProgressHandler onProgress, CancellationToken token) {
    if (innerServer) {
        co_await NextFrame();
        // Without a response from the inner server, the request goes out as usual.
        if (auto response = innerServer(request)) co_return std::move(*response);
    }

    const auto signals = std::make_shared<TransferSignals>();
    // A request that is cancelled beforehand still goes to a worker, where `Pump` returns at once.
    signals->IsCancelled = token.IsCancelled();
    // The request moves into the lambda, since `CurlTransfer` and libcurl point into it until the
    // end. The signals are shared, so that neither thread depends on the other's lifetime.
    const auto transfer = RunOnWorker([request = std::move(request), signals, pool = Global<SharedClients>().Pool] {
        auto client = pool->Take();
        auto response = CurlTransfer(request, *signals).Run(client.get());
        // Returned after a failure as well. Its open connections spare later requests to the same
        // server a new handshake.
        pool->Return(std::move(client));
        return response;
    });

    // Goes on after a cancellation until the worker has stopped, so the caller gets a response in
    // that case too.
    for (std::int64_t reported = 0; !transfer.IsDone();) {
        co_await NextFrame();
        signals->IsCancelled = token.IsCancelled();
        // Reports at most once a frame, and only when more has come, however many pieces that was.
        if (const std::int64_t received = signals->Received; received != reported) {
            reported = received;
            const std::int64_t length = signals->Length;
            Guarded("HTTP progress", [&] { onProgress(received, length >= 0 ? std::optional(length) : std::nullopt); });
        }
    }
    co_return transfer.Result();
}

}  // namespace

}  // namespace engine::Http
