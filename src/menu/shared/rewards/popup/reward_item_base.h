#pragma once

#include "data/records/values/reward_item.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/rewards/fly/reward_effect.h"

namespace menu {

/// A cell that shows one reward: its picture, its amount, and a background in the colour of its quality.
class RewardItemBase : public Component {
public:
    DESCRIBED(RewardItemBase);

    virtual void Init(Shared<RewardItem> rewardItem);
    void SetQuality(int quality);
    /// Sends the reward flying from here to where it belongs.
    void TriggerEffect() const;
    /// Explains the reward in a bubble beside the cell.
    void ShowDetail();

protected:
    Shared<RewardItem> _rewardItem;

private:
    void ShowIcon() const;
    std::string AmountText() const;

    Weak<Image> background;
    Weak<Image> icon;
    Weak<Text> amount;
    std::vector<Weak<Sprite>> bgSprites;  ///< By the number of the `Quality`. The first also serves for the rest.
    Weak<RewardEffect> _rewardEffect_PF;
    Weak<Button> _detailButton;  ///< Optional. It takes no taps while there is nothing to explain.
};

}  // namespace menu
