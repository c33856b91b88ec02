#pragma once

#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "net/layer.h"

namespace data {
struct RaceLevel;
struct RacePvPInfo;
}  // namespace data

namespace net {

/// What a campaign screen's check has found.
struct BundleResourceCheckResult {
    bool HasEnoughResources() const { return ListBundleNameMissing.IsEmpty(); }

    List<String> ListBundleNameMissing;
};

}  // namespace net

/// Which bundles a thing needs. A screen gathers names, keeps the missing ones, and if there are any opens the popup of
/// "menu/downloads/open.h" in place of going on.
namespace net::DownloadBundleHelper {

// These append, perhaps a name twice. What the design does not know adds nothing.
void AddBundleNames(List<String>& bundleNames, const List<String>& keys);
void AddCarBundleNames(List<String>& bundleNames, int carId);
void AddEquippedCarBundles(List<String>& bundleNames);
void AddMapBundleName(List<String>& bundleNames, const RaceLevel& race);
void AddMapBundleNamePvP(List<String>& bundleNames, const RacePvPInfo& race);
/// Of every online race that the player has unlocked.
void AddAllUnlockedMapBundles(List<String>& bundleNames);
/// A `raceId` of -1 stands for the map's unlocked races.
void AddSelectedMapBundle(List<String>& bundleNames, int mapId, int raceId);

inline bool IsRandomMapSelected(int mapId) {
    return mapId < 0;
}
/// For an online race.
List<String> GetRequiredBundleNames(int mapId, int raceId, int carId);
/// For the campaign map after the selected one: its bots, its tracks and the player's car.
List<String> GetNextMapBundleNames();

/// Those that are not on the device, each once.
List<String> FilterMissingBundles(const List<String>& bundleNames);
inline bool HasBundleMissing(const List<String>& missingNames) {
    return !missingNames.IsEmpty();
}
bool HasCarInBundle(int carId);
bool HasBundleByModel(String model);

}  // namespace net::DownloadBundleHelper
