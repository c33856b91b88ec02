#include "net/api/call_sequence.h"

#include <algorithm>

#include "engine/core/frame_time.h"
#include "engine/platform/device.h"
#include "net/api/account_changes.h"
#include "net/api/account_term.h"
#include "net/api/connection.h"
#include "net/api/session.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_calls.h"

namespace net::ApiManager {
namespace {

using SendResult = UniTaskWebRequest::Result<ReplyStatus>;
using ReplyDecoder = UniTaskWebRequest::Decoder<ReplyStatus>;

constexpr float SecondsBetweenResends[]{1, 2, 4, 8};
/// A server that says nothing at all uses up the time-outs too, and a player does not wait for ever.
constexpr float MostSecondsToResend = 20;

/// Whether the server itself has failed. The envelope then says nothing about the call, and so counts as no reply.
bool IsServerFault(ReturnCode code) {
    return code >= ReturnCode::InternalServerError && code < ReturnCode::NotEnoughMoney && code != MissingRoute;
}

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

/// Nothing is sent once the `AccountTerm` is over, as it would go out in the name of another account.
Task<SendResult> SendOnce(Endpoint endpoint, std::string url, std::string requestId, ReplyDecoder decode, int term) {
    if (term != AccountTerm()) co_return {.Contact = UniTaskWebRequest::Contact::CutOff};
    const auto token = endpoint.AccessToken ? *endpoint.AccessToken : GetAccessTokenLocal();
    const UniTaskWebRequest::Target target{url, token, endpoint.TimeoutSeconds, requestId};
    const auto send = [&] {
        if (endpoint.Method == Verb::Get) return UniTaskWebRequest::GetAsync(target, decode);
        if (endpoint.Method == Verb::PostBytes) return UniTaskWebRequest::PostByteAsync(target, endpoint.Body, decode);
        return UniTaskWebRequest::PostAsync(target, endpoint.Body, decode, endpoint.Progress);
    };
    const auto knownChanges = AccountChanges::KnownCount();
    auto result = co_await send();
    const bool isOfThisAccount = !endpoint.AccessToken && term == AccountTerm();
    if (result.Value && isOfThisAccount) {
        const bool isPlayer = endpoint.Route == ApiList::GetPlayerData;
        result.Value->isOutdated = !AccountChanges::Note(result.AccountChanges, knownChanges, isPlayer);
    }
    if (result.Contact == UniTaskWebRequest::Contact::Answered && !endpoint.BaseAddress) NoteAnswer();
    if (result.Value && result.Value->IsSuccess() && isOfThisAccount && !token.empty()) NoteService();
    if (!result.Value) {
        Log::Info("No reply to {}: {}", endpoint.Route, result.Trouble);
    } else if (!result.Value->IsSuccess()) {
        Log::Info("The server refuses {}: {}", endpoint.Route, EnumName(result.Value->returnCode));
    }
    if (result.Value && IsServerFault(result.Value->returnCode)) {
        result.Value = nullptr;
        result.MayBeDone = true;
    }
    co_return result;
}

bool WantsRetry(const Endpoint& endpoint, const SendResult& first) {
    if (endpoint.Resend == Retry::Never) return false;
    if (!first.Value) return true;
    return !endpoint.FinalCodes.empty() && !std::ranges::count(endpoint.FinalCodes, first.Value->returnCode);
}

Endpoint SecondSendOf(const Endpoint& first) {
    const auto otherVerb = first.Method == Verb::Get ? Post(first.Route) : Get(first.Route);
    const auto& second = first.Resend == Retry::OtherVerb ? otherVerb : first;
    return second.Within(first.RetryTimeoutSeconds.value_or(first.TimeoutSeconds));
}

/// Whether nothing is to be sent now. While the server is silent, only a tap is worth the wait for a time-out.
bool IsHeldBack(const Endpoint& endpoint) {
    const bool isServerSilent = !Device::AreRequestsAnswered();
    if (isServerSilent && !endpoint.BaseAddress) return !endpoint.IsTapped;
    return !endpoint.SendsOffline && IsNotConnected();
}

/// Goes on until the server answers, unless it cannot have had the call or the player has waited long enough.
Task<SendResult> Resend(Endpoint endpoint, std::string url, std::string requestId, ReplyDecoder decode, SendResult last,
                        float begunAt, int term) {
    if (endpoint.IsTapped) {
        TappedCalls::Keep(endpoint, requestId, true);
        OnTapRepeated.Raise(true);
    }
    for (const float pause : SecondsBetweenResends) {
        const bool isSwitchedOff = Device::AreRequestsAnswered() && IsHeldBack(endpoint);
        if (last.Value || isSwitchedOff || Time::UnscaledNow() - begunAt > MostSecondsToResend) break;
        co_await WaitRealSeconds(pause);
        if (term != AccountTerm()) break;
        if (IsUnauthorized(last.Status)) co_await GetAccessToken();
        last = co_await SendOnce(endpoint, url, requestId, decode, term);
    }
    if (endpoint.IsTapped) OnTapRepeated.Raise(false);
    last.MayBeDone = !last.Value;
    co_return last;
}

Task<detail::UntypedOutcome> Send(Endpoint endpoint, std::string requestId, ReplyDecoder decode, int term) {
    if (IsHeldBack(endpoint)) co_return {Reached::Offline};
    // What was done without the server goes first, and that may take a while.
    const bool hasToWait = endpoint.IsTapped && LocalDatabaseManager::IsNeedUpdate();
    if (hasToWait) OnTapRepeated.Raise(true);
    const bool mayBeSent = co_await TakeTokenStep(endpoint.Token);
    if (hasToWait) OnTapRepeated.Raise(false);
    if (!mayBeSent || term != AccountTerm()) co_return {Reached::NoToken};
    if (IsHeldBack(endpoint)) co_return {Reached::Offline};  // The request for the token may have met with silence.

    using enum UniTaskWebRequest::Contact;
    const float begunAt = Time::UnscaledNow();
    const auto noteSilence = [&] {
        if (!endpoint.BaseAddress) NoteSilence(begunAt);
    };
    const auto url = endpoint.BaseAddress.value_or(ServerUrl()) + endpoint.Route;
    const auto first = co_await SendOnce(endpoint, url, requestId, decode, term);
    if (first.Contact == Silent) noteSilence();
    const bool isLost = first.Contact == Silent && IsHeldBack(endpoint) && endpoint.Resend != Retry::UntilAnswered;
    if (isLost || !WantsRetry(endpoint, first) || term != AccountTerm()) co_return {Reached::Sent, first};

    if (IsUnauthorized(first.Status) && endpoint.Resend != Retry::Plain) co_await GetAccessToken();
    auto last = co_await SendOnce(SecondSendOf(endpoint), url, requestId, decode, term);
    if (!last.Value && endpoint.EndsWithGet)
        last = co_await SendOnce(Get(endpoint.Route), url, requestId, decode, term);
    if (last.Contact != Answered) noteSilence();

    last.MayBeDone = !last.Value && (first.MayBeDone || last.MayBeDone);
    if (endpoint.Resend == Retry::UntilAnswered && last.MayBeDone && term == AccountTerm())
        last = co_await Resend(endpoint, url, requestId, decode, last, begunAt, term);
    // A refusal stands when the retry is lost: the twin must not grant what the server has denied.
    co_return {Reached::Sent, !last.Value && first.Value ? first : last};
}

ApiReply<Shared<Bytes>> ParseBareFile(std::string_view json) {
    const auto bytes = FromJson<Shared<Bytes>>(json);
    return bytes ? New<HttpResponse<Shared<Bytes>>>(ReturnCode::OK, nullptr, bytes) : nullptr;
}

}  // namespace

std::string detail::TakeRequestId(Endpoint& endpoint) {
    // Whoever repeats a call keeps its id, and tries again later when nobody answers.
    if (endpoint.IsTapped && RequestId::IsRepeating()) {
        endpoint.IsTapped = false;
        endpoint.Resend = Retry::Once;
    }
    return endpoint.IsTapped ? TappedCalls::TakeIdOf(endpoint) : RequestId::Take();
}

Task<detail::UntypedOutcome> detail::RunSequence(Endpoint endpoint, std::string requestId, ReplyDecoder decode) {
    const auto mark = MarkCall();
    const int term = AccountTerm();
    // A queue outlasts the term, and wants to know which of its calls have been answered.
    const auto endWithTerm = [&] {
        if (term != AccountTerm() && endpoint.Token != TokenStep::FetchWithoutReplay) throw CancelledError();
    };
    if (!endpoint.IsTapped) {
        const auto outcome = co_await Send(endpoint, requestId, decode, term);
        endWithTerm();
        if (endpoint.Resend == Retry::UntilAnswered && outcome.Last.MayBeDone) TappedCalls::NoteLostChange();
        co_return outcome;
    }

    UntypedOutcome outcome{Reached::Sent};
    const bool isUnderWay = TappedCalls::IsSending(endpoint);
    if (!isUnderWay) outcome = co_await Send(endpoint, requestId, decode, term);
    endWithTerm();
    auto& last = outcome.Last;
    if (last.Value) {
        TappedCalls::Drop(endpoint);
        co_return outcome;
    }
    last.MayBeDone = last.MayBeDone || TappedCalls::IsKept(endpoint);
    if (last.MayBeDone) TappedCalls::Keep(endpoint, requestId, isUnderWay);
    if (endpoint.TwinUse != TwinAnswers::IfNotDone || last.MayBeDone)
        Guarded("A tap without an answer", [&] { OnTapUnanswered.Raise(last.MayBeDone); });
    co_return outcome;
}

bool detail::NeedsTwin(TwinAnswers when, const UntypedOutcome& outcome) {
    // Where a route is missing, the device can still go on by itself.
    const auto& last = outcome.Last.Value;
    const auto reply = last && last->returnCode == MissingRoute ? Shared<ReplyStatus>() : last;
    switch (when) {
        case TwinAnswers::WithoutReply: return !reply;
        case TwinAnswers::IfNotDone: return !reply && !outcome.Last.MayBeDone;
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
