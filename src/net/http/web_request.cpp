#include "net/http/web_request.h"

#include "net/http/request_id.h"

namespace net::UniTaskWebRequest::detail {
namespace {

/// What progress is measured against when the server announces no length.
constexpr std::int64_t AssumedReplyBytes = 3 << 20;

Http::Request RequestTo(const Target& target) {
    Http::Request request{.Url = target.Url};
    request.TimeoutSeconds = target.TimeoutSeconds;
    request.NeedsFreshConnection = target.MustNotRepeat;
    if (!target.AccessToken.empty()) request.Headers["Authorization"] = "Bearer " + target.AccessToken;
    if (!target.RequestId.empty()) request.Headers[std::string(RequestId::Header)] = target.RequestId;
    return request;
}

Http::Request PostTo(const Target& target, std::string body, std::string_view contentType) {
    auto request = RequestTo(target);
    request.Verb = Http::Method::Post;
    request.Headers["Content-Type"] = contentType;
    request.Body = std::move(body);
    return request;
}

}  // namespace

Task<Http::Response> Get(Target target) {
    return Http::Send(RequestTo(target));
}

Task<Http::Response> PostJson(Target target, std::string json, Action<float> progress) {
    const auto report = [progress](std::int64_t received, std::optional<std::int64_t> length) {
        progress(static_cast<float>(received) / static_cast<float>(length.value_or(AssumedReplyBytes)));
    };
    auto response = co_await Http::Send(PostTo(target, std::move(json), "application/json; charset=utf-8"), report);
    if (response.Failed == Http::Failure::None) progress(1.0f);
    co_return response;
}

Task<Http::Response> PostBytes(Target target, std::string bytes) {
    if (bytes.empty()) bytes.push_back('\0');
    return Http::Send(PostTo(target, std::move(bytes), "application/octet-stream"));
}

}  // namespace net::UniTaskWebRequest::detail
