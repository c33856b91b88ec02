/*
 * Lists the JSON fields of the remote records and picks the level for interstitials from the
 * campaign's name.
 */
#include "services/remote/remote_records.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/text/strings.h"

namespace services::FirebaseManager {

DESCRIBE(MainmenuFpsSetting, FIELD(LowRam_fps), FIELD(MedRam_fps), FIELD(HighRam_fps));
DESCRIBE(RevMinigameValuesSet, FIELD(CarId), FIELD(MaxRev), FIELD(Green), FIELD(Yellow), FIELD(Red));
DESCRIBE(RevMinigameValues, FIELD(MinigameActive), FIELD(RevValueSets));
DESCRIBE(StartAdInterLevel, FIELD(iaa), FIELD(iap), FIELD(hybird), FIELD(organic));
DESCRIBE(RaceCombatPower, FIELD(Levels));
DESCRIBE(MapCombatPower, FIELD(Maps));
DESCRIBE(MapPowerData, FIELD(CarIndexRemotes), FIELD(MapCombatPowers));
DESCRIBE(BannerChestData, FIELD(ChestId), FIELD(Start), FIELD(End));

void StartAdInterLevel::SetGameConfig(std::string_view campaign) {
    const auto name = Strings::ToLower(campaign);
    const auto hasAny = [&](std::initializer_list<std::string_view> words) {
        return std::ranges::any_of(words, [&](auto word) { return name.find(word) != std::string::npos; });
    };
    // Words match anywhere in the lowercased name and the first group that matches wins, so the
    // order matters: "VO_Hybrid" contains "vo" and takes iap before "hybrid" is tried. A name
    // without any of the words, or an empty one, takes organic.
    if (hasAny({"iaa", "ad", "cpi"})) {
        gameConfig = iaa;
    } else if (hasAny({"iap", "vo"})) {
        gameConfig = iap;
    } else {
        gameConfig = hasAny({"hybrid", "bld"}) ? hybird : organic;
    }
}

}  // namespace services::FirebaseManager
