/*
 * Builds the requests for single transfers and reads from a response what became of them.
 * RequestTo and PostTo turn a Target into headers, verb and body for the three senders. The
 * remaining functions judge the same response independently: who answered, whether the work may
 * have been done, which refusal came, and what to log.
 */
#include "net/http/web_request.h"

#include <fmt/core.h>

#include "data/records/api/http_response.h"
#include "net/http/request_id.h"

namespace net::UniTaskWebRequest::detail {
namespace {

/// What progress is measured against when the server announces no length.
constexpr std::int64_t AssumedReplyBytes = 3 << 20;

bool IsSuccess(int status) {
    return status >= 200 && status < 300;
}

bool IsRefusal(int status) {
    return status >= 400 && status < 500;
}

/// What a gateway says that finds no server behind it.
bool IsFromGateway(int status) {
    return status >= 502 && status <= 504;
}

Http::Request RequestTo(const Target& target) {
    Http::Request request{.Url = target.Url};
    request.TimeoutSeconds = target.TimeoutSeconds;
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
    // Without an announced length, 1572864 received bytes report 0.5 of the assumed 3145728. A
    // longer reply goes past 1.
    const auto report = [progress](std::int64_t received, std::optional<std::int64_t> length) {
        progress(static_cast<float>(received) / static_cast<float>(length.value_or(AssumedReplyBytes)));
    };
    auto response = co_await Http::Send(PostTo(target, std::move(json), "application/json; charset=utf-8"), report);
    // A reply shorter than the assumed length would otherwise stop below 1. HTTP errors get here
    // too, as their transfer did not fail.
    if (response.Failed == Http::Failure::None) progress(1.0f);
    co_return response;
}

Task<Http::Response> PostBytes(Target target, std::string bytes) {
    if (bytes.empty()) bytes.push_back('\0');
    return Http::Send(PostTo(target, std::move(bytes), "application/octet-stream"));
}

// A decoded value proves that the server spoke. Without one, a 200 or 502 counts as CutOff, but a
// 404 or 500 as Answered.
Contact ContactOf(const Http::Response& response, bool hasValue) {
    using enum Http::Failure;
    if (response.Failed == CutOff) return Contact::CutOff;
    if (response.Failed != None) return Contact::Silent;
    // A success that is no envelope comes from somebody else, such as a hotel's sign-in page.
    const bool isFromServer = hasValue || !(IsSuccess(response.Status) || IsFromGateway(response.Status));
    return isFromServer ? Contact::Answered : Contact::CutOff;
}

// A 4xx says that the server turned the request down. After a 500, a timeout or a broken
// connection the request may have been carried out, so a caller cannot assume that it was not.
// Other failures count as not done.
bool MayBeDone(const Http::Response& response) {
    using enum Http::Failure;
    if (response.Failed == None) return !IsRefusal(response.Status);
    return response.Failed == TimedOut || response.Failed == CutOff;
}

// The empty code means that no refusal by the server was recognised. A 404 with no body but a JSON
// type gives code 404.
ReturnCode RefusalIn(const Http::Response& response) {
    if (!IsRefusal(response.Status)) return {};
    if (response.Body.empty()) {
        // An earlier server sends no envelope then, but its type. No gateway does so.
        const auto type = response.Headers.find("content-type");
        const bool isFromServer = type != response.Headers.end() && type->second.starts_with("application/json");
        return isFromServer ? static_cast<ReturnCode>(response.Status) : ReturnCode();
    }
    try {
        const auto envelope = HttpResponse<>::Parse(response.Body);
        return envelope ? envelope->returnCode : ReturnCode();
    } catch (const std::exception&) {
        // A body that is no envelope, such as a gateway's HTML page, is no refusal by the server
        // and must not throw out of here.
        return {};
    }
}

std::string AccountChangesIn(const Http::Response& response) {
    const auto header = response.Headers.find("account-changes");
    return header == response.Headers.end() ? "" : header->second;
}

std::string TroubleWith(const Http::Response& response) {
    return response.Failed == Http::Failure::None ? fmt::format("HTTP {}", response.Status) : response.Error;
}

}  // namespace net::UniTaskWebRequest::detail
