#pragma once

#include "menu/shared/milestones/mile_stone_reward_item.h"

namespace menu {

/// The bar of a tab's milestones. The score fills it, and the strip slides along so that its end stays in view.
class NewQuestRewardProgress : public Component {
public:
    DESCRIBED(NewQuestRewardProgress);

    /// The milestones show their new states once the bar has got there. Without `animates` that is in the next frame.
    void LoadRewardProgressData(const std::vector<RewardProgressItemData>& milestones, int score, bool animates);

    /// How much of the bar a score fills. The milestones lie at even distances.
    static float FillOf(const std::vector<RewardProgressItemData>& milestones, int score);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void ShowMilestones(const std::vector<RewardProgressItemData>& milestones);
    /// The strip's place at which the end of the bar is in the middle, as far as there is anything beyond the edges.
    float StripAt(float fill) const;

    Weak<Text> _scoreText;
    Weak<RectTransform> _container;              ///< The strip, with the bar and the milestones.
    Weak<RectTransform> _viewPortRectTransform;  ///< What is seen of it.
    Weak<RectTransform> _progressRect;           ///< The fill of the bar.
    std::vector<Weak<MileStoneRewardItem>> _mileStoneRewardItems;
    Weak<AnimationQueueController> _animationQueue;
    Weak<SceneObject> _blockDim;  ///< Takes the taps while the bar grows.
    Weak<menu::TargetUiTutorial> _targetUiTutorial;
    float _itemWidth = 200;
    float _durationSlideProgress = 0.3f;
    float _durationScroll = 0.5f;

    float _fill = 0;
    Tween _growth;
};

}  // namespace menu
