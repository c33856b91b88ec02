#pragma once

#include <vector>

#include "engine/core/dictionary.h"
#include "engine/core/weak.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class RaceGate;

/// Who starts where.
namespace StartGrid {

/// Puts the cars on the gate's start points as the game mode asks, with a road mark under each. In a local race the
/// player's car comes first. Gives each car's point in an online race, and nothing otherwise.
Dictionary<Weak<BaseCarController>, int> Place(const List<Weak<BaseCarController>>& cars, Weak<RaceGate> gate);

/// The cars' indices by start point, the same on every client of that lobby.
std::vector<int> RandomCarIndies(int carCount, int lobbyId);

}  // namespace StartGrid

}  // namespace race
