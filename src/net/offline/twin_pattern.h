#pragma once

#include "data/records/api/api_list.h"
#include "data/rules/change.h"
#include "engine/core/copy.h"
#include "engine/core/log.h"
#include "net/http/api_call.h"
#include "net/offline/local_account.h"
#include "net/offline/pending_calls.h"
#include "services/time/server_clock.h"

// What every offline twin is made of. A twin checks what the server would, queues the call only when it accepts it,
// and answers as the server would; the store then applies the reply. Only the twins include this.
namespace net::LocalDatabaseManager {

template <class T = Json>
ApiReply<T> GetLocalResponse(ReturnCode code, T value = {}) {
    const auto reply = New<HttpResponse<T>>(code, nullptr, std::move(value));
    reply->isLocal = true;
    return reply;
}

/// Answers with the code, and queues the call if that is a success.
template <class T = Json>
ApiReply<T> QueueAndAnswer(ReturnCode code, std::string_view route, AnyRecord request = {}, T value = {}) {
    const auto reply = GetLocalResponse(code, std::move(value));
    if (reply->IsSuccess()) QueueCall(route, std::move(request));
    return reply;
}

/// Runs a twin's body. An error in it is logged after the prefix, and gives no reply.
template <class Body>
auto ReplyOrNothing(Body body, std::string_view errorPrefix = {}) -> decltype(body()) {
    try {
        return body();
    } catch (const std::exception& error) {
        Log::Error("{}{}", errorPrefix, error.what());
        return nullptr;
    }
}

/// For a reply without data.
template <class T>
struct NoData {
    T operator()(const Rules::Change& /*change*/) const { return {}; }
};

/// The twin of a write that has a rule: tries that on a copy of the player, and queues the call if the copy allows it.
/// `dataOf` makes the reply's data of what has changed.
template <class T = Json, class Rule, class Request, class DataOf = NoData<T>>
auto Try(std::string_view route, Rule rule, const Shared<Request>& request, DataOf dataOf = {}) {
    using Data = std::invoke_result_t<DataOf, const Rules::Change&>;
    return ReplyOrNothing([&] {
        if constexpr (requires { request->IsOffline; }) request->IsOffline = true;
        const auto player = DeepCopy(StoredUserData());
        try {
            const auto change = Rules::Apply(rule, player, *request, RequestResponeHandler::UtcNow());
            return QueueAndAnswer<Data>(ReturnCode::OK, route, request, dataOf(change));
        } catch (const Rules::Refusal& refusal) {
            return GetLocalResponse<Data>(refusal.Code);
        }
    });
}

/// Throws `MissingError` when the device has no player yet.
inline PlayerData& LocalPlayer() {
    return *StoredUserData();
}

inline void SaveLocalPlayer() {
    SaveUserData(StoredUserData());
}

}  // namespace net::LocalDatabaseManager
