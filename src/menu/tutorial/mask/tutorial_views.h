#pragma once

#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/milestones/mile_stone_reward_item.h"
#include "menu/tutorial/mask/tutorial_view.h"

namespace menu {

// The hints by what they point at. Each asks the screen that owns the control when it shows.

/// The campaign's race button, and with it one of the first stages.
class UiTutorial_TapRace : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_TapRace);
    UiTutorial_TapRace() : TapTutorialView(EventManager::GetButtonRaceTutorialPvE, Lifting::UnlessDimOff) {}

private:
    void Lift() override;
    void Lower() override;
    void MissTarget() override;
    Weak<TargetUiTutorialTap> FindMatchItem() const;

    int _targetMatchLevel = 0;  ///< 1 or 2; any other number stands for none.
    Weak<TargetUiTutorialTap> _matchItem;
};

/// Ranked play's button on the home.
class UiTutorial_TapRacePvp : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_TapRacePvp);
    UiTutorial_TapRacePvp() : TapTutorialView(EventManager::GetButtonRaceTutorialPvP, Lifting::UnlessDimOff) {}

private:
    void MissTarget() override;
};

/// A button that starts a race or the search for one. Its step shows the hint only once there is the button.
class PlayButtonView : public TapTutorialView {
protected:
    explicit PlayButtonView(const Slot& slot) : TapTutorialView(slot, Lifting::UnlessDimOff) {}

private:
    void MissTarget() override { Log::Error("Can't find ref button play tutorial"); }
};

class UiTutorial_TapPlay : public PlayButtonView {
public:
    DESCRIBED(UiTutorial_TapPlay);
    UiTutorial_TapPlay() : PlayButtonView(EventManager::GetButtonPlayTutorial) {}
};

class UiTutorial_TapFindMatch : public PlayButtonView {
public:
    DESCRIBED(UiTutorial_TapFindMatch);
    UiTutorial_TapFindMatch() : PlayButtonView(EventManager::GetButtonFindMatchTutorial) {}
};

class UiTutorial_TapPlayRank : public PlayButtonView {
public:
    DESCRIBED(UiTutorial_TapPlayRank);
    UiTutorial_TapPlayRank() : PlayButtonView(EventManager::GetButtonPlayRankTutorial) {}
};

class UiTutorial_GotoCampaing : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_GotoCampaing);
    UiTutorial_GotoCampaing() : TapTutorialView(EventManager::GetToggleCampaingTutorial) {}
};

class UiTutorial_GotoWorkShop : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_GotoWorkShop);
    UiTutorial_GotoWorkShop() : TapTutorialView(EventManager::GetToggleWorkShopTutorial) {}
};

class UiTutorial_GoToShop : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_GoToShop);
    UiTutorial_GoToShop() : TapTutorialView(EventManager::GetToggleGotoShopTutorial) {}
};

class UiTutorial_GotoChest : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_GotoChest);
    UiTutorial_GotoChest() : TapTutorialView(EventManager::GetToggleGotoChestTutorial) {}
};

class UiTutorial_ClaimChest : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_ClaimChest);
    UiTutorial_ClaimChest() : TapTutorialView(EventManager::GetUiChestTutorial) {}
};

class UiTutorial_GotoQuest : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_GotoQuest);
    UiTutorial_GotoQuest() : TapTutorialView(EventManager::GetButtonQuestTutorial) {}
};

class UiTutorial_NoneLinear : public TapTutorialView {
public:
    DESCRIBED(UiTutorial_NoneLinear);
    UiTutorial_NoneLinear() : TapTutorialView(EventManager::GetMacthItemTutorialNoneLinearEasy) {}
};

/// The first quest of the list.
class UiTutorial_ClaimQuest : public TutorialView {
public:
    DESCRIBED(UiTutorial_ClaimQuest);

private:
    void Lift() override;
    void Lower() override;

    Weak<TargetUiTutorialTap> _tap;
};

/// The quests' bar of rewards, to look at.
class UiTutorial_RememberCheckQuest : public TutorialView {
public:
    DESCRIBED(UiTutorial_RememberCheckQuest);

private:
    void Lift() override;
    void Lower() override;

    Weak<TargetUiTutorial> _panel;
};

/// The first reward of that bar, as soon as it can be claimed.
class UiTutorial_ClaimRewardQuest : public TutorialView {
public:
    DESCRIBED(UiTutorial_ClaimRewardQuest);

private:
    void Lift() override;
    void Lower() override;
    void OnChangeState(MileStoneState state);

    Weak<SceneObject> _dialog;  ///< The words and the hand, which wait for that.
    Weak<TargetUiTutorial> _panel;
    Weak<MileStoneRewardItem> _mileStone;
    bool _isLifted = false;
};

}  // namespace menu
