#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/record.h"

namespace data {

struct MapPvPInfo;
struct RacePvPInfo;
struct RewardItem;

/// The PvP maps, and the tips and pictures of their loading screen.
struct MapPvPConfig {
    DESCRIBED(MapPvPConfig);

    Dictionary<int, Shared<MapPvPInfo>> MapPvPInfos{};  ///< By map id.
    List<String> Tips{};
    List<String> LoadingImages{};
};

struct MapPvPInfo {
    DESCRIBED(MapPvPInfo);

    int MapID{};
    String MapName{};
    String MapItemBG{};                                   ///< Its picture in the room settings.
    Dictionary<int, Shared<RacePvPInfo>> RacePvPInfos{};  ///< By race id.
    String RaceRandomBG{};                                ///< The picture for a race that is left to chance.
};

/// One race of a PvP map.
struct RacePvPInfo {
    DESCRIBED(RacePvPInfo);

    int RaceID{};
    String SceneName{};
    String MatchBG{};        ///< Picture key; custom rooms append "_custom".
    List<String> Layouts{};  ///< A room's layout index picks one.
    String RacePreView{};
    int MatchesToUnlock{};  ///< PvP races to finish first.
};

/// The set-up of ranked matches in one mode.
struct RankModeInfo {
    DESCRIBED(RankModeInfo);

    MultiPlayMode Mode{};
    int VehicleLimit{};
    int NumberOfLaps{};
    int TimeToFindPlayer{};  ///< Seconds.
    int TimeToAddBot{};      ///< Seconds after which bots fill the match.
};

struct PvPMatchRewardConfig {
    DESCRIBED(PvPMatchRewardConfig);

    List<Shared<RewardItem>> RewardItems{};
    Dictionary<int, float> RewardMultiplierByRank{};  ///< By finishing place; 1 without an entry.
};

}  // namespace data
