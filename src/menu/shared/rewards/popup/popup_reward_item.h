#pragma once

#include "engine/animation/tween.h"
#include "menu/shared/rewards/popup/reward_item_base.h"

namespace menu {

struct RewardItemIgnoreEffect {
    DESCRIBED(RewardItemIgnoreEffect);

    data::RewardType RewardType{};
    int ItemId = 0;
    bool CheckId = false;  ///< Otherwise it stands for every item of its type.
};

/// A cell of the reward popup.
class PopupRewardItem : public RewardItemBase {
public:
    DESCRIBED(PopupRewardItem);

    /// Pops up after `delay` seconds, with its sound.
    void Appear(float delay);
    /// The popup begins to close.
    void OnClosePopupReward() const;

private:
    bool IsIgnoreEffect(const RewardItem& rewardItem) const;

    std::vector<RewardItemIgnoreEffect> _ignoreEffect;  ///< What does not fly.
    Weak<AudioClip> _appearClip;
    Weak<AudioClip> _rareClip;  ///< From epic quality on.

    Tween _appearance;
};

}  // namespace menu
