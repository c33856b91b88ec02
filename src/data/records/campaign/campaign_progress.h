#pragma once

#include "data/records/record.h"

namespace data {

struct MatchProcessData;

/// The last place that passes a match.
constexpr int PodiumPlaces = 3;

/// The player's progress on one map.
struct MapProcessData {
    DESCRIBED(MapProcessData);

    List<Shared<data::MatchProcessData>> MatchProcessData{};            ///< By match index.
    bool IsClaimedReward{};                                             ///< The reward for every star.
    List<Shared<data::MatchProcessData>> NonLinearMatchProcessDatas{};  ///< Found by `DifficultMatchValue`.
};

/// The player's best results in one match.
struct MatchProcessData {
    DESCRIBED(MatchProcessData);

    int TotalMissionComplete{};  ///< Stars.
    float RaceTime{};            ///< Best time; 0 for none yet.
    int RaceResultValue{};       ///< Best place; 0 for none yet. Places 1 to 3 pass the match.
    int NumberTimesPlayed{};     ///< Counts wins only.
    float BestRankScore{};
    int ModeCampaignValue{};    ///< A `CampaignModeType`.
    int DifficultMatchValue{};  ///< A `DifficultType`, in the non-linear campaign.
};

/// Claims the reward for every star of a map.
struct ClaimCampaignRewardRequestData {
    DESCRIBED(ClaimCampaignRewardRequestData);

    int CampaignId{};  ///< The map's index.
};

/// The return code says everything.
struct ClaimCampaignRewardResponseData {
    DESCRIBED(ClaimCampaignRewardResponseData);
};

/// A developer's request to open the campaign up to a match.
struct UnlockSelectedMapRequest {
    DESCRIBED(UnlockSelectedMapRequest);

    int MapIndex{};
    int MatchIndex{};
};

}  // namespace data
