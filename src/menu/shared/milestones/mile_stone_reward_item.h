#pragma once

#include <optional>
#include <vector>

#include "data/records/enums/progression_enums.h"
#include "data/records/values/reward_item.h"
#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "ui/motion/animation_queue.h"

namespace menu {

/// Of a reward on the way along a bar.
enum class MileStoneState { CanClaim, Locked, Claimed };
DESCRIBED_ENUM(MileStoneState);

/// One milestone.
struct RewardProgressItemData {
    int Index = 0;  ///< Its id in the design.
    data::QuestType QuestType{};
    int Score = 0;  ///< What reaches it.
    menu::MileStoneState MileStoneState = menu::MileStoneState::Locked;
    List<Shared<RewardItem>> Rewards;  ///< At least one. The first is shown.
};

/// Marks what a milestone shows in one of its states.
class MilestoneStateObject : public Component {
public:
    DESCRIBED(MilestoneStateObject);

    MileStoneState State() const { return _mileStoneState; }

private:
    MileStoneState _mileStoneState = MileStoneState::CanClaim;
};

/// A milestone on its bar: the score, the reward, and once it has been reached a button that asks for all of them.
class MileStoneRewardItem : public Component {
public:
    DESCRIBED(MileStoneRewardItem);

    void LoadRewardItemData(const RewardProgressItemData& mileStoneItemData);
    void OnClaimRewardButton();

    MileStoneState CurrentMileStoneState() const { return _currentMileStoneState; }
    void SetCurrentMileStoneState(MileStoneState state);
    Weak<menu::TargetUiTutorialTap> TargetUiTutorialTap() const { return _targetUiTutorialTap; }

    Event<MileStoneState> OnChangeState;
    Event<bool> OnClaimReward;  ///< After a claim, with its success.

private:
    void ShowDot(bool isLit);

    Weak<Text> _mileStoneValue;
    Weak<Text> _rewardValueText;
    Weak<Image> _rewardIcon;
    std::vector<Weak<MilestoneStateObject>> _milestoneStateObjects;
    Weak<Transform> _canClaimRerwardObject;  ///< Pulses when the milestone is reached.
    Weak<Button> _claimRewardButton;
    Weak<AnimaionQueueItem> _animaionItem;
    Weak<NotificationNode> _notificationNode;
    Weak<menu::TargetUiTutorialTap> _targetUiTutorialTap;

    MileStoneState _currentMileStoneState = MileStoneState::CanClaim;
    RewardProgressItemData _data;
    std::optional<float> _timeClick;
    Tween _pulse;
};

}  // namespace menu
