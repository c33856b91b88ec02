#pragma once

#include "data/records/api/api_list.h"
#include "engine/core/log.h"
#include "net/http/api_call.h"
#include "net/offline/local_account.h"
#include "net/offline/pending_calls.h"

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

/// Throws `MissingError` when the device has no player yet.
inline PlayerData& LocalPlayer() {
    return *StoredUserData();
}

inline void SaveLocalPlayer() {
    SaveUserData(StoredUserData());
}

}  // namespace net::LocalDatabaseManager
