#pragma once

#include "data/records/record.h"

namespace data {

struct CarRankScoreData;
struct PVPBestRankScore;
struct PVPMatchCount;

/// A player's campaign rank. The types are values of `RankType`.
struct PlayerRank {
    DESCRIBED(PlayerRank);

    int BestRankType{};
    int BestRankScore{};
    int CurrentRankType{};
    int CurrentRankScore{};
    List<Shared<data::CarRankScoreData>> CarRankScoreData{};
};

/// The rank score earned with one car.
struct CarRankScoreData {
    DESCRIBED(CarRankScoreData);

    int CarId{};
    int Score{};
};

/// A player's PvP standing.
struct PVPRankData {
    DESCRIBED(PVPRankData);

    String AccountID{};
    int RankScore{};
    List<Shared<PVPBestRankScore>> BestRankScore{};
    List<int> RewardClaimProgress{};  ///< The `RankScore` of each claimed milestone.
    List<Shared<PVPMatchCount>> MatchCount{};
};

/// The best rank score of one season.
struct PVPBestRankScore {
    DESCRIBED(PVPBestRankScore);

    int SeasonID{};
    int Score{};
};

/// The ranked matches of one season.
struct PVPMatchCount {
    DESCRIBED(PVPMatchCount);

    int SeasonID{};
    int MatchCount{};
};

}  // namespace data
