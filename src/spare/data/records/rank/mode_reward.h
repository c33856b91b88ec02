#pragma once

#include <string>
#include <vector>

#include "data/layer.h"
#include "engine/core/asset.h"

namespace data {

/// The points for one position, which can be obtained a limited number of times.
class RankRewardPoint {
public:
    DESCRIBED(RankRewardPoint);

    int Point() const { return _point; }
    int MaxObtainable() const { return _maxObtainable; }
    void SetMaxObtainable(int count) { _maxObtainable = count; }
    bool IsObtained() const { return _maxObtainable < 1; }
    void Earn() { --_maxObtainable; }

    std::string Description = "First";

private:
    int _point = 10;
    int _maxObtainable = 1;
};

/// The points of one phase, by position.
class RankRewardPhase {
public:
    DESCRIBED(RankRewardPhase);

    std::vector<RankRewardPoint>& RankPoint() { return _rankPoint; }
    /// A position outside the list counts as the nearest one. 0 when the phase has no points.
    int GetPoint(int position) const;
    /// False for a position outside the list.
    bool CanObtain(int position) const;

    std::string Description = "Phase 1";

private:
    std::vector<RankRewardPoint> _rankPoint;
};

/// How many points a mode awards for a position, in phases.
class RankReward {
public:
    DESCRIBED(RankReward);

    std::vector<RankRewardPhase>& RewardPhase() { return _rewardPhase; }
    /// From the first phase in which the position's award is left, or else the last. It does not `Earn` the award.
    int GetReward(int position) const;

private:
    std::vector<RankRewardPhase> _rewardPhase;
};

/// The data asset that holds a mode's reward track. What is earned is not saved.
class ModeRewardSO : public Asset {
public:
    DESCRIBED(ModeRewardSO);

    data::RankReward& RankReward() { return _rankReward; }

private:
    data::RankReward _rankReward;
};

}  // namespace data
