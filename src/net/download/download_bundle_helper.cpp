/*
 * Works out which asset bundles a race needs and which of them the device lacks. A car's model or
 * a race's scene serves as a key, and `AddBundleNames` appends the bundles found for it to the
 * caller's list. These lists may hold duplicates until `FilterMissingBundles` removes them, along
 * with what is already on the device. Nothing is downloaded here; the results are names or a yes
 * or no.
 */
#include "net/download/download_bundle_helper.h"

#include "data/config/bundle_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/pvp_config.h"
#include "data/records/race/race_level.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/rank.h"
#include "services/user/user_data.h"

namespace net::DownloadBundleHelper {
namespace {

// Given as a race id, this stands for all unlocked races of the map.
constexpr int AnyRace = -1;

void AddUnlockedRaces(List<String>& bundleNames, const MapPvPInfo& map) {
    const int finished = DataManagerStatic::FinishedPvPRaces();
    for (const auto& race : map.RacePvPInfos.Values()) {
        // The limit is inclusive: after 10 finished races, a race that asks for 10 is unlocked and
        // one that asks for 11 is not.
        if (race->MatchesToUnlock <= finished) AddMapBundleNamePvP(bundleNames, *race);
    }
}

List<Shared<RaceLevel>> RacesOfNextMap() {
    const auto progress = DataManagerStatic::CampaignProcess();
    // A player without any progress is treated like one with a single map: both pass 1.
    const auto maps = ConfigData::GetMapConfigsUpToIndex(progress.IsNull() ? 1 : progress.Count());
    const int next = UserData::MapSelectedOnSectionIndex() + 1;
    // There may be no next map, or one without races. The empty list then leaves
    // `GetNextMapBundleNames` with the equipped car alone.
    if (!maps.HasIndex(next) || !maps[next] || !maps[next]->RaceConfig) return {};
    return maps[next]->RaceConfig->RaceLevels;
}

}  // namespace

void AddBundleNames(List<String>& bundleNames, const List<String>& keys) {
    for (const auto& key : keys) {
        // An empty key fits every bundle.
        if (!key.IsNullOrEmpty()) bundleNames.AddRange(ConfigData::GetBundleNames(key));
    }
}

void AddCarBundleNames(List<String>& bundleNames, int carId) {
    // Id 0 means no car.
    if (carId == 0) return;
    if (const auto car = ConfigData::GetCarById(carId)) AddBundleNames(bundleNames, {car->Model});
}

void AddEquippedCarBundles(List<String>& bundleNames) {
    if (const auto car = DataManagerStatic::CarDataEquip()) AddCarBundleNames(bundleNames, car->Id);
}

void AddMapBundleName(List<String>& bundleNames, const RaceLevel& race) {
    AddBundleNames(bundleNames, {race.Scene});
}

void AddMapBundleNamePvP(List<String>& bundleNames, const RacePvPInfo& race) {
    AddBundleNames(bundleNames, {race.SceneName});
}

void AddAllUnlockedMapBundles(List<String>& bundleNames) {
    const auto config = ConfigData::GetMapPvPConfig();
    if (!config) return;
    for (const auto& map : config->MapPvPInfos.Values()) AddUnlockedRaces(bundleNames, *map);
}

void AddSelectedMapBundle(List<String>& bundleNames, int mapId, int raceId) {
    const auto map = ConfigData::GetMapPvPInfoById(mapId);
    if (!map) return;
    // Tested before the lookup, which would take -1 for an ordinary race id.
    if (raceId == AnyRace) return AddUnlockedRaces(bundleNames, *map);
    if (const auto race = map->RacePvPInfos.GetOrDefault(raceId)) AddMapBundleNamePvP(bundleNames, *race);
}

List<String> GetRequiredBundleNames(int mapId, int raceId, int carId) {
    auto names = List<String>::New();
    AddCarBundleNames(names, carId);
    AddEquippedCarBundles(names);
    // With a random map any unlocked race may come up, so the bundles of all of them are needed.
    if (IsRandomMapSelected(mapId)) {
        AddAllUnlockedMapBundles(names);
    } else {
        AddSelectedMapBundle(names, mapId, raceId);
    }
    return names;
}

List<String> GetNextMapBundleNames() {
    auto names = List<String>::New();
    const auto races = RacesOfNextMap();
    for (const auto& race : races) {
        for (const auto& enemy : race->Enemies) {
            // An enemy without a config entry is skipped. The same model may come up in several
            // races and is then added each time.
            if (const auto info = ConfigData::GetCarEnemyInfoById(enemy->Id)) AddBundleNames(names, {info->Model});
        }
    }
    for (const auto& race : races) AddMapBundleName(names, *race);
    AddEquippedCarBundles(names);
    return names;
}

List<String> FilterMissingBundles(const List<String>& bundleNames) {
    auto missing = List<String>::New();
    for (const auto& name : bundleNames) {
        // Keeps the order of first appearance: a, b, a with b on the device gives just a. The list
        // is searched first, so a name already found missing isn't looked up on the device again.
        if (!missing.Contains(name) && !UserData::HasBundleFile(name)) missing.Add(name);
    }
    return missing;
}

bool HasCarInBundle(int carId) {
    List<String> names;
    AddCarBundleNames(names, carId);
    // One model can have several bundles, and a single missing one is enough for false.
    return !HasBundleMissing(FilterMissingBundles(names));
}

bool HasBundleByModel(String model) {
    List<String> names;
    AddBundleNames(names, {model});
    return !HasBundleMissing(FilterMissingBundles(names));
}

}  // namespace net::DownloadBundleHelper
