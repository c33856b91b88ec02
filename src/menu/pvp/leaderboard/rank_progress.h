#pragma once

#include <vector>

#include "data/records/rank/player_rank.h"
#include "data/records/rank/rank_config.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "menu/shared/rewards/popup/reward_item_base.h"
#include "ui/icons/icon_tables.h"
#include "ui/pools/mono_pool.h"
#include "ui/setters/state_effectors.h"

namespace menu {

/// Puts a milestone where it belongs on its bar.
class RankMilestonePosition : public Component {
public:
    DESCRIBED(RankMilestonePosition);

    /// From 0 at the left end to 1 at the right one.
    void SetupPosition(float rankProcess);

private:
    void LateInFrame() override;

    Weak<Transform> leftPoint;
    Weak<Transform> rightPoint;

    float _rankProcess = -1;  ///< Until it has one.
    Vector3 _rightEnd{};
};

/// The reward for a number of rank points, which the player claims here once they have them.
class PvPMilestoneItem : public RewardItemBase {
public:
    DESCRIBED(PvPMilestoneItem);

    void SetupData(Shared<RankMilestoneReward> rankMilestoneReward, float rankProcess);

private:
    void WhenCreated() override;

    void SetupButtonState();
    Task<> OnClaimBtnClick();

    Weak<Image> pointIcon;
    Weak<SceneObject> rankPointGO;
    Weak<Text> rankPointTxt;
    Weak<RankMilestonePosition> rankMilestonePosition;
    Weak<Button> claimBtn;
    std::vector<Weak<SceneObject>> dimLock;
    Weak<SceneObject> dimClaimed;
    Weak<SceneObject> notify;
    Weak<ImageEffectorList> flareImg;

    Shared<RankMilestoneReward> _rankMilestoneReward;
};

/// The player's way through a rank, with its milestones. The player may look back at lower ranks.
class PvPLeaderBoard_ProcessPanel : public Component {
public:
    DESCRIBED(PvPLeaderBoard_ProcessPanel);

    /// Shows the rank that the player has.
    void SetupData();
    int PreviewRankId() const { return _previewRankId; }

private:
    void WhenCreated() override;

    void ShowRankProcessInfo(int rankId);
    void ShowPreviousRank() { ShowRankProcessInfo(_previewRankId - 1); }
    void ShowNextRank() { ShowRankProcessInfo(_previewRankId + 1); }
    void UpdateButton();
    void SetupIcon() const;
    void SetupRankProcess() const;
    void SetupMilestoneItem();

    Weak<RankIconSO> rankIconSO;
    Weak<Slider> rankProcess;
    Weak<Image> currentRankIcon;
    Weak<Image> nextRankIcon;
    Weak<Button> prePreviewBtn;
    Weak<Button> nextPreviewBtn;
    Weak<PvPMilestoneItem> milestoneItem;
    Weak<Transform> milestoneItemParent;

    MonoPool<PvPMilestoneItem> _milestoneItemPool;
    int _previewRankId = 0;
};

/// The dots that lead to a milestone which can be claimed: on the leaderboard's tab, and on the way to another rank.
class PvPRankLeaderBoard_Notify : public Component {
public:
    DESCRIBED(PvPRankLeaderBoard_Notify);

private:
    void WhenCreated() override;
    void UpdateNotify();

    Weak<SceneObject> leftNotify;
    Weak<SceneObject> rightNotify;
    Weak<SceneObject> tabNotify;
    Weak<PvPLeaderBoard_ProcessPanel> processPanel;
};

}  // namespace menu
