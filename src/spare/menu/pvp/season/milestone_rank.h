#pragma once

#include <vector>

#include "data/records/rank/rank_config.h"
#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "menu/shared/milestones/mile_stone_reward_item.h"

namespace menu {

/// A chest that bobs while it can be claimed.
class ChestItemLeaderBoard : public Component {
public:
    DESCRIBED(ChestItemLeaderBoard);

    void CanClaimChest(bool canClaim);

private:
    void WhenCreated() override;

    Weak<RectTransform> _chestIconRect;
    float _moveDistance = 10;
    float _durationAnimChest = 0.3f;

    Tween _sequence;
    float _originalPosChest = 0;
};

/// How far the player is on the season's ladder.
struct MilestoneRankData {
    int CurrentRankScore = 0;
    int CurrentRankType = 1;
    List<int> RewardClaimProgress = List<int>::New();  ///< The steps of this rank type that are claimed, from 0.
};

/// The reward steps of one rank type of the season's ladder. Once the last is reached, the way up lights up.
class MilestoneRank : public Component {
public:
    DESCRIBED(MilestoneRank);

    void LoadMilestoneRank(MilestoneRankData data);
    /// Of one step. The last one brings whatever is left, and lifts the player to the next rank type.
    List<Shared<RewardItem>> GetListRewardItemAndAddRewardClaimProgress(int indexClaim);
    /// Of every step that has been reached.
    List<Shared<RewardItem>> GetListRewardItemAndAddRewardClaimProgress();
    bool CheckAnyRewardUnClaimed() const;

private:
    void OnClickDisplayNextRankButton(bool isNextRank);
    /// How much of the way to the last step is behind the player.
    float Progress() const;
    MileStoneState StateOf(int step) const;

    Weak<Image> _currentRankIcon;
    Weak<Image> _progressImage;
    Weak<Button> _upRankButton;
    Weak<Image> _nextRankIcon;
    std::vector<Weak<MileStoneRewardItem>> _listRewardMileStoneRank;
    Weak<ChestItemLeaderBoard> _chest;
    std::vector<Weak<Button>> _listButtonDisplayNextRank;  ///< To the rank type before, and to the next.

    List<Shared<RankConfig>> _listCurrentRankConfig;
    MilestoneRankData _currentMilestoneRankData;
};

}  // namespace menu
