#pragma once

#include "data/records/matchmaking/lobby.h"
#include "standin/layer.h"

namespace standin {

/// An opponent for the players of a room: one of the residents' names, faces and cars, near the players' rank and
/// combat power, and unlike the members that are there already.
Shared<Bot> MakeBot(int id, const Lobby& room);

}  // namespace standin
