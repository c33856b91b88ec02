#pragma once

#include "data/records/cars/car_index_remote.h"
#include "data/records/values/vectors.h"
#include "services/layer.h"

/// The remote values that come as JSON. The members' names are the JSON's.
namespace services::FirebaseManager {

/// The main menu's frame rate for each tier of memory.
struct MainmenuFpsSetting {
    DESCRIBED(MainmenuFpsSetting);

    int LowRam_fps = 60;
    int MedRam_fps = 60;
    int HighRam_fps = 60;
};

/// One car's ranges on the rev gauge.
struct RevMinigameValuesSet {
    DESCRIBED(RevMinigameValuesSet);

    int CarId{};
    int MaxRev{};
    Vector2D Green{};
    Vector2D Yellow{};
    Vector2D Red{};
};

/// The minigame at the start of a race. A car without a set keeps the design's ranges.
struct RevMinigameValues {
    DESCRIBED(RevMinigameValues);

    bool MinigameActive = true;
    List<Shared<RevMinigameValuesSet>> RevValueSets{};
};

/// The campaign level from which interstitials are shown, by the kind of campaign that brought the player.
struct StartAdInterLevel {
    DESCRIBED(StartAdInterLevel);

    /// Chooses `gameConfig` by the words in the campaign's name.
    void SetGameConfig(std::string_view campaign);

    int iaa{};
    int iap{};
    int hybird{};
    int organic{};
    int gameConfig{};  ///< This player's; not part of the JSON.
};

struct RaceCombatPower {
    DESCRIBED(RaceCombatPower);

    Dictionary<int, int> Levels{};  ///< The power that is asked for, by level index.
};

struct MapCombatPower {
    DESCRIBED(MapCombatPower);

    Dictionary<int, Shared<RaceCombatPower>> Maps{};  ///< By map index.
};

struct MapPowerData {
    DESCRIBED(MapPowerData);

    Dictionary<int, Shared<CarIndexRemote>> CarIndexRemotes{};  ///< By car id.
    Shared<MapCombatPower> MapCombatPowers{};
};

/// When the shop offers a banner chest, in UTC.
struct BannerChestData {
    DESCRIBED(BannerChestData);

    TimeSpan GetDuration() const { return End - Start; }

    String ChestId{};
    DateTime Start{};
    DateTime End{};
};

}  // namespace services::FirebaseManager
