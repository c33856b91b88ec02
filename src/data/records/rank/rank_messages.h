#pragma once

#include "data/records/record.h"

namespace data {

struct RankMilestoneReward;

/// The current PvP season.
struct PVPSeasonInfo {
    DESCRIBED(PVPSeasonInfo);

    int SeasonID{};
    String StartTime{};
    String EndTime{};  ///< As "yyyy-MM-dd HH:mm:ss".
    int Duration{};
};

/// Claims a milestone of the PvP rank.
struct ClaimPVPRankMilestoneRequest {
    DESCRIBED(ClaimPVPRankMilestoneRequest);

    int SeasonID{};
    int RankScore{};  ///< The milestone's.
};

/// The milestones that a claim granted.
struct ClaimPVPRankMilestoneResponse {
    DESCRIBED(ClaimPVPRankMilestoneResponse);

    List<Shared<RankMilestoneReward>> RankMilestoneRewards{};
};

/// Claims a milestone of the campaign rank.
struct ClaimRankMilestoneRequest {
    DESCRIBED(ClaimRankMilestoneRequest);

    int MilestoneIndex{};
};

/// Sets the campaign rank's score.
struct UpdateRankScoreRequest {
    DESCRIBED(UpdateRankScoreRequest);

    int RankScore{};
};

/// Sets the campaign rank's tier.
struct UpdateRankTypeRequest {
    DESCRIBED(UpdateRankTypeRequest);

    int RankType{};
};

}  // namespace data
