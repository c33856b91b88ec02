#pragma once

#include "data/rules/economy/rewards.h"
#include "menu/progression/level_up/level_up_animation.h"
#include "menu/shared/menu_checks/main_menu_event.h"
#include "menu/shared/rewards/popup/won_chests.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Celebrates the levels that the player's experience has earned, and hands over their rewards.
class LevelUpLayer : public LayerBase {
public:
    DESCRIBED(LevelUpLayer);

    void SetupData();

private:
    enum class CaseButton { OnlyCollect, X2Cash, TapToContinue };

    void WhenCreated() override;
    void FollowAccount();
    void ShowButtons(CaseButton buttons);
    /// An ad triples the cash.
    Task<> WatchAd();
    Task<> Claim();

    Weak<LevelUpRewardPanel> _rewardPanel;
    Weak<LevelUpAnimation> _animation;
    Weak<Text> _levelText;
    Weak<Text> _cashX2RewardText;
    Weak<SceneObject> _buttonClaim;
    Weak<SceneObject> _buttonX3Claim;
    Weak<SceneObject> _buttonDim;
    Weak<SceneObject> _buttonNoThanks;
    Weak<AudioClip> _x3CashClip;

    Rules::LevelGain _gain;
    std::string _actionId;  ///< For analytics: the first of the new levels.
    bool _isX3Reward = false;
    bool _onWaitingHide = false;
};

/// The chests of the last level-up, until they have been shown.
struct LevelUpHelper {
    static LevelUpHelper& Current() { return Global<LevelUpHelper>(); }

    std::optional<WonChests> OpenChestData;
};

/// Opens the screen when a level is due.
class CheckLevelUp : public UIMainMenuEvent {
public:
    DESCRIBED(CheckLevelUp);

    Task<bool> CheckRequire() override;

private:
    void Invoke() override;
};

/// Shows the chests that came with it, or else those that are still owed from earlier rewards.
class CheckChestInLevelUp : public UIMainMenuEvent {
public:
    DESCRIBED(CheckChestInLevelUp);

    Task<bool> CheckRequire() override;

private:
    void Invoke() override;
    Task<> ShowChests();
};

}  // namespace menu
