#pragma once

#include "data/records/values/reward_item.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/task.h"
#include "menu/shared/rewards/popup/reward_item_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Hands over what a section of the garage's tutorial has earned. The server has paid it already; the device pays when
/// the player claims it.
class GarageTutorialReward : public Component {
public:
    DESCRIBED(GarageTutorialReward);

    /// The last one also shows the player the way back.
    Task<> SetupData(int section, List<Shared<RewardItem>> rewards, bool isLast);

private:
    void WhenCreated() override;
    void EachFrame() override;
    void ShowRewards(const List<Shared<RewardItem>>& rewards);
    void SetUsable(bool isUsable);
    Task<> Claim();

    Weak<RectTransform> rewardContainer;
    Weak<RectTransform> rewardRow;
    Weak<RewardItemBase> rewardItemPF;
    int itemPerRow = 3;
    std::vector<Weak<Button>> claimButtons;
    Weak<SceneObject> panel;
    Weak<CanvasGroup> _canvasGroup;
    float updateTime = 1.4f;  ///< Seconds until the buttons work.
    Weak<SceneObject> backHandTab;
    Weak<Canvas> handCanvas;

    MonoPool<RectTransform> _rows;
    MonoPool<RewardItemBase> _cells;
    int _section = 0;
    bool _isLast = false;
};

}  // namespace menu
