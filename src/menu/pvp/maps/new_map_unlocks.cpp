/*
 * Keeps pairs of map and race ids as JSON text under one preferences key. Nothing is cached: the
 * queries parse the stored text anew, and the changes load the list, edit it and save it whole.
 * The dot names are built from the ids alone and don't touch the store.
 */
#include "menu/pvp/maps/new_map_unlocks.h"

#include <algorithm>

#include "engine/core/errors.h"
#include "engine/core/log.h"
#include "engine/json/json.h"
#include "engine/platform/preferences.h"

namespace menu::NewMapUnlockHelper {
namespace {

constexpr std::string_view PlayerPrefsKey = "NewMapUnlockData";

}  // namespace

// An empty text gives an empty list. If parsing throws an Error, it is logged and the entries read
// before it are returned.
std::vector<MapRace> Load() {
    const auto text = Preferences::GetString(PlayerPrefsKey);
    if (text.empty()) return {};
    std::vector<MapRace> races;
    try {
        const auto json = Json::Parse(text);
        for (const auto& race : json.AsArray()) {
            races.push_back({static_cast<int>(race["Item1"].AsInteger()), static_cast<int>(race["Item2"].AsInteger())});
        }
    } catch (const Error& error) {
        Log::Warning("The list of new races cannot be read: {}", error.what());
    }
    return races;
}

void Save(const std::vector<MapRace>& races) {
    Json::Items items;
    // Item1 is the map and Item2 the race; Load reads these same keys.
    for (const auto& race : races) items.push_back(Json::Members{{"Item1", race.MapId}, {"Item2", race.RaceId}});
    Preferences::SetString(PlayerPrefsKey, Json(std::move(items)).ToString());
    Preferences::Save();
}

void AddRange(const std::vector<MapRace>& races) {
    auto all = Load();
    all.insert(all.end(), races.begin(), races.end());
    Save(all);
}

void Remove(int mapId, int raceId) {
    auto races = Load();
    const auto found = std::ranges::find(races, MapRace{mapId, raceId});
    // A pair that is not in the list leaves it as it was, though it is still written back.
    if (found != races.end()) races.erase(found);
    Save(races);
}

void Remove(int mapId) {
    auto races = Load();
    std::erase_if(races, [=](const MapRace& race) { return race.MapId == mapId; });
    Save(races);
}

bool HasNews(int mapId) {
    return std::ranges::any_of(Load(), [=](const MapRace& race) { return race.MapId == mapId; });
}

bool IsNew(int mapId, int raceId) {
    return std::ranges::any_of(Load(), [=](const MapRace& race) { return race == MapRace{mapId, raceId}; });
}

std::string DotOf(int mapId) {
    return fmt::format("MAP_{}", mapId);
}

// Map 3 and race 1 give MAP_3_RACE_1.
std::string DotOf(int mapId, int raceId) {
    return fmt::format("MAP_{}_RACE_{}", mapId, raceId);
}

}  // namespace menu::NewMapUnlockHelper
