#pragma once

#include <string>

#include "app/layer.h"
#include "data/records/matchmaking/lobby.h"

namespace driver {

using namespace app;

/// The room's line, then one for each member.
std::string DescribeRoom(const Lobby& room);

}  // namespace driver
