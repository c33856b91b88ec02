#include "net/api/call_sequence.h"

#include <algorithm>

#include "net/api/session.h"

namespace net::ApiManager {
namespace {

using SendResult = UniTaskWebRequest::Result<ReplyStatus>;
using ReplyDecoder = UniTaskWebRequest::Decoder<ReplyStatus>;

/// Whether the call may be sent.
Task<bool> TakeTokenStep(TokenStep step) {
    if (step == TokenStep::Skip) co_return true;
    if (step == TokenStep::FetchWithoutReplay) {
        if (!CheckAccessToken2()) co_await GetAccessToken();
        co_return true;
    }

    bool isHeld = co_await CheckAccessToken();
    if (step == TokenStep::RequireHeld) co_return isHeld;

    if (!isHeld) co_await GetAccessToken();
    // Checking a fresh token too keeps this call from overtaking the older ones in the queue.
    if (!isHeld || step == TokenStep::RequireTwice) isHeld = co_await CheckAccessToken();
    co_return isHeld || step == TokenStep::Fetch;
}

Task<SendResult> SendOnce(const Endpoint& endpoint, const std::string& url, const std::string& requestId,
                          ReplyDecoder decode) {
    const UniTaskWebRequest::Target target{url, GetAccessTokenLocal(), endpoint.TimeoutSeconds,
                                           endpoint.Resend == Retry::OnlyAfter401, requestId};
    if (endpoint.Method == Verb::Get) return UniTaskWebRequest::GetAsync(target, decode);
    if (endpoint.Method == Verb::PostBytes) return UniTaskWebRequest::PostByteAsync(target, endpoint.Body, decode);
    return UniTaskWebRequest::PostAsync(target, endpoint.Body, decode, endpoint.Progress);
}

bool WantsRetry(const Endpoint& endpoint, const SendResult& first) {
    if (endpoint.Resend == Retry::Never) return false;
    if (endpoint.Resend == Retry::OnlyAfter401) return IsUnauthorized(first.Status);
    if (!first.Value) return true;
    return !endpoint.FinalCodes.empty() && !std::ranges::count(endpoint.FinalCodes, first.Value->returnCode);
}

Endpoint SecondSendOf(const Endpoint& first) {
    const auto otherVerb = first.Method == Verb::Get ? Post(first.Route) : Get(first.Route);
    const auto& second = first.Resend == Retry::OtherVerb ? otherVerb : first;
    return second.Within(first.RetryTimeoutSeconds.value_or(first.TimeoutSeconds));
}

ApiReply<Shared<Bytes>> ParseBareFile(std::string_view json) {
    const auto bytes = FromJson<Shared<Bytes>>(json);
    return bytes ? New<HttpResponse<Shared<Bytes>>>(ReturnCode::OK, nullptr, bytes) : nullptr;
}

}  // namespace

Task<detail::UntypedOutcome> detail::RunSequence(Endpoint endpoint, std::string requestId, ReplyDecoder decode) {
    if (!endpoint.SendsOffline && IsNotConnected()) co_return {Reached::Offline};
    if (!co_await TakeTokenStep(endpoint.Token)) co_return {Reached::NoToken};

    const auto url = endpoint.BaseAddress.value_or(ServerUrl()) + endpoint.Route;
    const auto first = co_await SendOnce(endpoint, url, requestId, decode);
    if (!WantsRetry(endpoint, first)) co_return {Reached::Sent, first};

    if (IsUnauthorized(first.Status) && endpoint.Resend != Retry::Plain) co_await GetAccessToken();
    auto last = co_await SendOnce(SecondSendOf(endpoint), url, requestId, decode);
    if (!last.Value && endpoint.EndsWithGet) last = co_await SendOnce(Get(endpoint.Route), url, requestId, decode);

    // A refusal stands when the retry is lost: the twin must not grant what the server has denied.
    co_return {Reached::Sent, !last.Value && first.Value ? first : last};
}

bool detail::NeedsTwin(TwinAnswers when, const UntypedOutcome& outcome) {
    const auto& reply = outcome.Last.Value;
    switch (when) {
        case TwinAnswers::WithoutReply: return !reply;
        case TwinAnswers::Offline: return outcome.Stage == Reached::Offline;
        case TwinAnswers::OnlineWithoutReply: return !reply && outcome.Stage != Reached::Offline;
        case TwinAnswers::UnlessOk: return !reply || reply->returnCode != ReturnCode::OK;
    }
    return false;
}

Task<Outcome<Shared<Bytes>>> ExchangeFile(Endpoint endpoint) {
    return Exchange<Shared<Bytes>, &ParseBareFile>(std::move(endpoint));
}

}  // namespace net::ApiManager
