#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "net/api/endpoint.h"
#include "net/http/api_call.h"
#include "net/http/request_id.h"
#include "net/http/web_request.h"

// How every endpoint runs: connectivity, token, send, retry, offline twin. Only the endpoints include this.

namespace net::ApiManager {

/// How far a call got.
enum class Reached { Offline, NoToken, Sent };

template <class T>
struct Outcome {
    Reached Stage = Reached::Offline;
    ApiReply<T> Reply{};  ///< The last that came.
    int Status = 0;       ///< Of the last send.
    bool NeedsTwin = false;
    bool HasFailed = false;   ///< There is no reply although somebody was there.
    std::string RequestId{};  ///< For `AskTwin`.
};

namespace detail {

struct UntypedOutcome {
    Reached Stage = Reached::Offline;
    UniTaskWebRequest::Result<ReplyStatus> Last{};
};

std::string TakeRequestId(Endpoint& endpoint);
/// Throws `CancelledError` when the device has changed to another account meanwhile: the answer, and all that would
/// follow it, belong to the one that has made the call.
Task<UntypedOutcome> RunSequence(Endpoint endpoint, std::string requestId,
                                 UniTaskWebRequest::Decoder<ReplyStatus> decode);
bool NeedsTwin(TwinAnswers when, const UntypedOutcome& outcome);

}  // namespace detail

/// The sequence without its twin. `Parse` reads a reply's text.
template <class T = Json, auto Parse = &HttpResponse<T>::Parse>
Task<Outcome<T>> Exchange(Endpoint endpoint) {
    const auto requestId = detail::TakeRequestId(endpoint);
    const auto outcome = co_await detail::RunSequence(
        endpoint, requestId, [](std::string_view json) -> Shared<ReplyStatus> { return Parse(json); });
    const ApiReply<T> reply(std::static_pointer_cast<HttpResponse<T>>(outcome.Last.Value.Pointer()));
    const auto& last = outcome.Last;
    const bool hasFailed = !reply && last.Contact != UniTaskWebRequest::Contact::Silent &&
                           last.Status != UniTaskWebRequest::StatusUnauthorized;
    co_return {outcome.Stage, reply, last.Status, detail::NeedsTwin(endpoint.TwinUse, outcome), hasFailed, requestId};
}

template <class T>
using OfflineTwin = std::type_identity_t<Handler<ApiCall<T>()>>;

/// An operation of the local database with its arguments.
template <class Operation, class... Args>
auto Twin(Operation operation, Args... args) {
    return [=] { return FinishedTask(operation(args...)); };
}

/// Lets the twin answer the call in the server's place. What it queues is a repeat of the call, because the server may
/// have carried it out although no reply came.
template <class T, class Original>
ApiCall<T> AskTwin(const OfflineTwin<T>& twin, const Outcome<Original>& outcome) {
    const RequestId::Repeating sameCall(outcome.RequestId);
    return twin();
}

/// Answers the envelope as it came.
template <class T = Json>
ApiCall<T> Call(Endpoint endpoint, OfflineTwin<T> twin = {}) {
    const auto outcome = co_await Exchange<T>(std::move(endpoint));
    if (outcome.NeedsTwin && twin) co_return co_await AskTwin<T>(twin, outcome);
    co_return outcome.Reply;
}

/// A new envelope without the reply's data; absent when there was no reply.
template <class T, class Original>
ApiReply<T> CodeOf(const ApiReply<Original>& reply) {
    if (!reply) return nullptr;
    const auto code = New<HttpResponse<T>>(reply->returnCode, nullptr, T{});
    code->isOutdated = reply->isOutdated;
    return code;
}

/// For data in wire form: answers `CodeOf` the reply with the decoded data. Fails for bytes that do not decode.
template <class T>
ApiCall<T> CallAndDecode(Endpoint endpoint, OfflineTwin<T> twin = {}) {
    const auto outcome = co_await Exchange<Shared<Bytes>>(std::move(endpoint));
    if (outcome.NeedsTwin && twin) co_return co_await AskTwin<T>(twin, outcome);

    const auto decoded = CodeOf<T>(outcome.Reply);
    if (outcome.Reply && outcome.Reply->data) decoded->data = ConfigHelper::ProtobufDeserialize<T>(outcome.Reply->data);
    co_return decoded;
}

/// Answers `CodeOf` the reply.
template <class T>
ApiCall<T> CallForCode(Endpoint endpoint) {
    const auto outcome = co_await Exchange<T>(std::move(endpoint));
    co_return CodeOf<T>(outcome.Reply);
}

/// For the routes that answer a file's bytes without an envelope; they come back in one all the same.
Task<Outcome<Shared<Bytes>>> ExchangeFile(Endpoint endpoint);

}  // namespace net::ApiManager
