#pragma once

#include <deque>

#include "common/flow/async_task_queue.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/rewards/popup/popup_reward_item.h"
#include "menu/shared/rewards/popup/won_chests.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "net/store/economy/rewards.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Shows the player what was won. Rewards that come while others are in view have their turn after them.
class PopupRewardLayer : public LayerBase {
public:
    DESCRIBED(PopupRewardLayer);

    void SetupData(PopupRewardData data, WonChests chests);
    /// Sends the rewards flying, and closes the popup a little later.
    void Close();

    // For the tutorials.
    Weak<menu::TargetUiTutorialTap> TargetUiTutorialTap() const { return _targetUiTutorialTap; }
    Weak<Button> OkButton() const { return okBtn; }
    Weak<Button> CloseButton() const { return closeBtn; }
    Event<> OnClaim;  ///< The popup has closed.

private:
    struct Showing {
        PopupRewardData Data;
        WonChests Chests;
    };

    void WhenCreated() override;
    void WhenDestroyed() override;
    void HideLayer() override;
    void LateInFrame() override;

    void ShowFirst();
    void LayOut(const List<Shared<RewardItem>>& rewards);
    void ShowNotice(const PopupRewardData& data);
    void LockDimmer();
    void EndFirst();
    void FollowUp(const Showing& showing);
    /// One after the other, so that the player sees all of them.
    Task<> ShowCarsAndChests(Showing showing);

    int itemPerRow = 4;
    Weak<RectTransform> contentBoard;
    Weak<RectTransform> rewardRow;
    Weak<PopupRewardItem> popupRewardItem;
    Weak<Text> receivedNotiText;
    Weak<Button> dimBtn;
    Weak<Button> okBtn;
    Weak<Button> closeBtn;
    Weak<menu::TargetUiTutorialTap> _targetUiTutorialTap;
    float _mostScale = 1.8f;  ///< The board fills its place, so that a few rewards are large, but not larger than this.

    std::deque<Showing> _showings;  ///< The first is in view.
    MonoPool<RectTransform> _rows;
    MonoPool<PopupRewardItem> _cells;
    AsyncTaskQueue _followUps;
    bool _isClaimed = false;  ///< The first has begun to fly.
    Tween _closing;
    Tween _dimmerLock;
};

}  // namespace menu
