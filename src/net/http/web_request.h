#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "data/records/enums/return_code.h"
#include "engine/core/shared.h"
#include "engine/net/http.h"
#include "engine/tasks/wait.h"
#include "engine/tasks/workers.h"
#include "net/layer.h"

/// Single transfers to the game server. They never retry, log or throw: a failure is a result without a value.
namespace net::UniTaskWebRequest {

inline constexpr int StatusOk = 200;
inline constexpr int StatusUnauthorized = 401;
inline constexpr int StatusServerError = 500;

struct Target {
    std::string Url;
    std::string AccessToken;  ///< Goes with this transfer only. Empty for none.
    int TimeoutSeconds = 8;
    std::string RequestId{};  ///< Empty for none.
};

enum class Contact {
    Answered,  ///< By the server itself, be it with an error.
    CutOff,    ///< The connection broke, or something on the way there has answered.
    Silent,    ///< Nobody was there, or nobody spoke in time.
};

template <class T>
struct Result {
    Shared<T> Value;
    int Status = 0;  ///< The HTTP status; 0 when no whole answer came.
    UniTaskWebRequest::Contact Contact = UniTaskWebRequest::Contact::Silent;
    ReturnCode Refusal{};          ///< In the server's own envelope, when that has come with an HTTP error.
    bool MayBeDone = false;        ///< There is no value, but the server may have done what it was asked.
    std::string AccountChanges{};  ///< What the server has said of them, for `ApiManager::AccountChanges`.
    std::string Trouble{};         ///< The HTTP status or the failure, in words for the log.
};

/// Reads a reply's JSON on a worker thread. It throws, or gives nothing, for text that is no T.
template <class T>
using Decoder = Shared<T> (*)(std::string_view json);

namespace detail {

/// Passes before a GET or a byte POST hands back what it has read, also while the game stands still.
inline constexpr float HandBackSeconds = 0.1f;

Task<Http::Response> Get(Target target);
Task<Http::Response> PostJson(Target target, std::string json, Action<float> progress);
Task<Http::Response> PostBytes(Target target, std::string bytes);

Contact ContactOf(const Http::Response& response, bool hasValue);
bool MayBeDone(const Http::Response& response);
/// A gateway on the way there can say "404" too, but not in the server's words.
ReturnCode RefusalIn(const Http::Response& response);
std::string AccountChangesIn(const Http::Response& response);
std::string TroubleWith(const Http::Response& response);

template <class T>
Result<T> ResultOf(const Http::Response& response, Shared<T> value, int status) {
    const bool hasValue = static_cast<bool>(value);
    return {std::move(value),
            status,
            ContactOf(response, hasValue),
            RefusalIn(response),
            !hasValue && MayBeDone(response),
            AccountChangesIn(response),
            TroubleWith(response)};
}

}  // namespace detail

/// Absent unless the status is exactly 200 and the text decodes.
template <class T>
Task<Shared<T>> DeserializeResponse(std::string content, int statusCode, Decoder<T> decode) {
    if (statusCode != StatusOk || content.empty()) return {};
    return RunOnWorker([content = std::move(content), decode]() -> Shared<T> {
        try {
            return decode(content);
        } catch (const std::exception&) {
            return nullptr;
        }
    });
}

/// The status is 200 with a value, 500 for a success that does not decode, 401 for a refused token, and otherwise 0.
template <class T>
Task<Result<T>> GetAsync(Target target, Decoder<T> decode) {
    auto response = co_await detail::Get(std::move(target));
    if (!response.IsSuccess()) {
        const int status = response.Status == StatusUnauthorized ? StatusUnauthorized : 0;
        co_return detail::ResultOf<T>(response, nullptr, status);
    }
    const auto value = co_await DeserializeResponse(std::move(response.Body), StatusOk, decode);
    co_await WaitRealSeconds(detail::HandBackSeconds);
    co_return detail::ResultOf(response, value, value ? StatusOk : StatusServerError);
}

/// `progress` is told the fraction of the reply that has come, on the main thread, and 1 at its end.
template <class T>
Task<Result<T>> PostAsync(Target target, std::string json, Decoder<T> decode, Action<float> progress = {}) {
    auto response = co_await detail::PostJson(std::move(target), std::move(json), std::move(progress));
    const auto value = co_await DeserializeResponse(std::move(response.Body), response.Status, decode);
    co_return detail::ResultOf(response, value, response.Status);
}

/// No bytes are sent as one zero byte.
template <class T>
Task<Result<T>> PostByteAsync(Target target, std::string bytes, Decoder<T> decode) {
    auto response = co_await detail::PostBytes(std::move(target), std::move(bytes));
    if (response.Body.empty() || response.Status != StatusOk)
        co_return detail::ResultOf<T>(response, nullptr, response.Status);

    const auto value = co_await DeserializeResponse(std::move(response.Body), response.Status, decode);
    co_await WaitRealSeconds(detail::HandBackSeconds);
    co_return detail::ResultOf(response, value, response.Status);
}

}  // namespace net::UniTaskWebRequest
