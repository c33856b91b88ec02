#pragma once

#include <string>
#include <vector>

#include "menu/layer.h"

namespace menu {

/// A race of a PvP map, by their ids.
struct MapRace {
    int MapId = 0;
    int RaceId = 0;

    bool operator==(const MapRace&) const = default;
};

/// The races that have opened and that the player has not looked at yet. They are kept on the device.
namespace NewMapUnlockHelper {

std::vector<MapRace> Load();
void Save(const std::vector<MapRace>& races);
void AddRange(const std::vector<MapRace>& races);
void Remove(int mapId, int raceId);
/// All of the map's.
void Remove(int mapId);

bool HasNews(int mapId);
bool IsNew(int mapId, int raceId);

/// The ids of their red dots.
std::string DotOf(int mapId);
std::string DotOf(int mapId, int raceId);

}  // namespace NewMapUnlockHelper
}  // namespace menu
