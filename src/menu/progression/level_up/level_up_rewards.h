#pragma once

#include "engine/animation/tween.h"
#include "menu/shared/rewards/popup/reward_item_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

class LevelUpRewardItem : public RewardItemBase {
public:
    DESCRIBED(LevelUpRewardItem);

    void Init(Shared<RewardItem> rewardItem) override;
    bool IsCash() const;
    /// Counts from the amount that it shows to another.
    void DoTextCurrency(int newValue, float duration);
    /// Sends it to its counter. A chest is opened later.
    void OnClosePopup() const;

private:
    std::string QuantityString() const;

    Weak<Text> _quantity;
};

/// The rewards of a level-up, which pop up one after the other.
class LevelUpRewardPanel : public Component {
public:
    DESCRIBED(LevelUpRewardPanel);

    void Initialization(const List<Shared<RewardItem>>& rewards);
    void StartAnimation(float duration, float delay, Action<> onComplete);
    /// Ends the arrival with all rewards in view.
    void StopAnimation();
    void CountCash(int newValue, float duration);
    void FlyToCounters();

private:
    void WhenCreated() override;
    void FitAboveButtons();

    Weak<SceneMember> parentItem;
    Weak<LevelUpRewardItem> _item;
    Weak<AudioClip> _whooshAudioClip;

    MonoPool<LevelUpRewardItem> _cells;
    Tween _arrival;
};

}  // namespace menu
