#pragma once

#include <functional>
#include <optional>

#include "engine/net/http.h"

namespace engine::Http {

/// From now on `server` is asked first, a frame later on the main thread, and the network only when it gives nothing. A
/// server inside the same program needs no socket and no thread this way. It outlasts the engine, until an empty one
/// replaces it.
void SetInnerServer(std::function<std::optional<Response>(const Request&)> server);

/// Sends a request where it is meant to go, and gives what came back.
using PassOn = std::function<Task<Response>(Request)>;
/// What lies between the game and whatever it calls.
using Network = std::function<Task<Response>(Request, PassOn, CancellationToken)>;

/// From now on each transfer goes by way of `network`, which can delay, lose or answer it. It outlasts the engine,
/// until an empty one replaces it.
void SetNetwork(Network network);

}  // namespace engine::Http
