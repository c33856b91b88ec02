#pragma once

#include "engine/gui/rect_transform.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Lies over a main screen. After a race, its rewards fly from here to where they belong, and the counters wait for
/// them.
class RewardEndGameLayer : public LayerBase {
public:
    DESCRIBED(RewardEndGameLayer);

private:
    void WhenCreated() override;
    void WhenStarted() override { HoldCountersBack(); }

    Task<> HoldCountersBack();
    Task<> StartEffect(Action<> onComplete);

    Weak<RewardEffect> _rewardEffect;
    Weak<RectTransform> _contentCurrency;
    Weak<RectTransform> _contentOther;
    float _waitStartEffect = 1;
    std::vector<RewardType> _ignoreReward{RewardType::Chest, RewardType::Exp};
};

}  // namespace menu
