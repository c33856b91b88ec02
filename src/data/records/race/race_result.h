#pragma once

#include "data/records/record.h"

namespace data {

struct AchivementResult;
struct ItemUsedInGame;

/// The summary of a finished race.
struct RaceInfo {
    DESCRIBED(RaceInfo);

    int MapIndex{};
    int LevelIndex{};       ///< The match; in the non-linear campaign, the difficulty.
    int RaceResultValue{};  ///< Finishing place, from 1.
    float RaceTime{};       ///< Seconds.
    float RaceDistance{};   ///< Kilometres.
    List<Shared<ItemUsedInGame>> ItemsUsedInGame{};
    bool HasX2Reward{};
    float DriftValue{};
    Dictionary<int, int> KnockDownEnemyWithItem{};  ///< By item.
    int CarCrashCount{};                            ///< Collisions with other cars.
    int KnockDownNonStopCount{};                    ///< The total of the achievement results.
    int QuickNitroCount{};
    int CrashEnemyToBarrier{};
    bool PerfectRefSuccess{};  ///< A perfect rev at the start.
    List<Shared<AchivementResult>> AchivementResults{};
    bool HasWonLevel{};
    int NumberOfLaps{};
    bool HasWatchedNitroAd{};
};

/// Reports a campaign race, or claims its ad bonus.
struct UpdateRaceResultRequest {
    DESCRIBED(UpdateRaceResultRequest);

    Shared<data::RaceInfo> RaceInfo{};
    int DifficultyType{};  ///< A `DifficultType`.
    int AttackItems{};
    int DefenseItems{};
    int CarCrashAttacks{};
    int CampaignModePlay{};  ///< A `CampaignModeType`.
    std::int64_t Code{};     ///< When it was sent, in Unix milliseconds.
    bool Qualified{};
};

/// The reply to a campaign result.
struct UpdateRaceResultResponse {
    DESCRIBED(UpdateRaceResultResponse);

    bool IsLevelUp{};
};

/// Reports a PvP race.
struct UpdateRaceResultRequestPvP {
    DESCRIBED(UpdateRaceResultRequestPvP);

    bool Qualified{};
    Shared<data::RaceInfo> RaceInfo{};
    int FinishPosition{};  ///< From 1.
};

/// The reply to a PvP result.
struct UpdateRaceResultResponePvP {
    DESCRIBED(UpdateRaceResultResponePvP);
};

/// Asks how often a race was run.
struct GetRaceResultRequest {
    DESCRIBED(GetRaceResultRequest);

    int MapIndex{};
    int LevelIndex{};
};

/// How often a race was run.
struct GetRaceResultResponse {
    DESCRIBED(GetRaceResultResponse);

    int TotalNumberOfRace{};
};

}  // namespace data
