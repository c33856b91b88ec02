#pragma once

#include <functional>
#include <optional>

#include "engine/net/http.h"

namespace engine::Http {

/// From now on `server` is asked first, a frame later on the main thread, and the network only when it gives nothing. A
/// server inside the same program needs no socket and no thread this way. It outlasts the engine, until an empty one
/// replaces it.
void SetInnerServer(std::function<std::optional<Response>(const Request&)> server);

}  // namespace engine::Http
