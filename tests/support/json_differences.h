#pragma once

#include <string>
#include <vector>

#include "engine/json/json.h"

namespace test {

/// The first few places in which two documents differ, as "Player.Gold: 5 on the client, 6 on the server".
std::vector<std::string> Differences(const engine::Json& client, const engine::Json& server);

}  // namespace test
