#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/handler.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"

/// HTTP and HTTPS transfers on worker threads. Certificates are always checked, redirects are followed but never from
/// HTTPS to HTTP, and whatever is under way is dropped when the engine shuts down.
namespace engine::Http {

enum class Method { Get, Head, Post };

enum class Failure {
    None,
    NotConnected,  ///< Nothing was sent, so the server cannot have done anything.
    Certificate,   ///< The server's certificate is not trusted. Nothing was sent either.
    TimedOut,      ///< No reply in time. The server may have handled the request, as with the next one.
    CutOff,        ///< The connection broke before the whole reply had come.
    Cancelled,
};

struct Response {
    /// The whole reply came, with a status from 200 to 299.
    bool IsSuccess() const { return Failed == Failure::None && Status >= 200 && Status < 300; }

    Failure Failed = Failure::None;  ///< Whatever its status, a reply that came whole is no failure.
    std::string Error;               ///< The failure in words.
    int Status = 0;                  ///< 0 after a failure.
    std::optional<std::int64_t> ContentLength;
    std::map<std::string, std::string> Headers;  ///< By lower-case name.
    std::string Body;
};

struct Request {
    std::string Url{};
    Method Verb = Method::Get;
    std::map<std::string, std::string> Headers{};
    std::string Body{};

    double TimeoutSeconds = 0;  ///< For the whole transfer; 0 for no limit.
    int StallSeconds = 60;      ///< Gives up when nothing has moved for so long.

    /// Asks only for these bytes, both ends included. A server may ignore that, and then answers 200 in place of 206.
    std::optional<std::int64_t> RangeFirst{};
    std::optional<std::int64_t> RangeLast{};
    /// Takes the body piece by piece, on the worker thread, in place of `Response::Body`. `head` has the status and the
    /// headers. False cancels the transfer.
    std::function<bool(const Response& head, std::string_view piece)> Sink{};

    /// A PEM file with a certificate to trust beside the system's.
    std::string ExtraCertificateFile{};
};

/// Told the bytes of the body that have come, on the main thread, and how many the server has announced.
using ProgressHandler = Action<std::int64_t, std::optional<std::int64_t>>;

/// A failure is in the response, and is not thrown.
Task<Response> Send(Request request, ProgressHandler onProgress = {}, CancellationToken token = {});

}  // namespace engine::Http
