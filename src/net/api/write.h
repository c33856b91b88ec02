#pragma once

#include "net/api/call_sequence.h"
#include "net/offline/twin_pattern.h"

namespace net::ApiManager {

/// A write that its rule in `data/rules` decides: on the server, and on the device when no server does.
template <class T = Json, class Rule, class Request>
ApiCall<T> Write(const Endpoint& endpoint, Rule rule, const Shared<Request>& request) {
    return Call<T>(endpoint, [=] { return FinishedTask(LocalDatabaseManager::Try<T>(endpoint.Route, rule, request)); });
}

/// The same for an endpoint without any options.
template <class T = Json, class Rule, class Request>
ApiCall<T> Write(std::string_view route, Rule rule, const Shared<Request>& request) {
    return Write<T>(Post(route, request), rule, request);
}

}  // namespace net::ApiManager
