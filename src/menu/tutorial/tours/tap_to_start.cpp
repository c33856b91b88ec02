// Takes a new player into a race: online through ranked play, otherwise through the campaign.

#include "data/config/config_store.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/tutorial/mask/tutorial_view.h"
#include "menu/tutorial/tours/tour_step.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/remote/remote_config.h"

namespace menu {
namespace {

/// A remote value decides whether these steps dim the screen, or only point.
class RaceStep : public TourStep {
protected:
    using TourStep::TourStep;

    /// Nothing here can be skipped while the dim waits for a screen, so the wait has an end.
    static constexpr float LongestWait = 10;

    void DimIfWanted() {
        FirebaseManager::GetRemoteConfigIntValue(RemoteKey::DimOff);  // Refreshes the preference.
        _isDimmed = !IsDimOff();
        if (_isDimmed) Dim();
    }
    bool IsDimmed() const { return _isDimmed; }

private:
    bool _isDimmed = false;
};

class TapToStartPvE_TapToCampaing;

/// Of the steps that need the matchmaking server. Without it the campaign takes over.
class RankedStep : public RaceStep {
protected:
    using RaceStep::RaceStep;

    void FollowConnection();
};

class TapPlay : public RaceStep {
public:
    using RaceStep::RaceStep;

private:
    void Begin() override {
        DimIfWanted();
        const auto point = [this](Weak<TargetUiTutorialTap> play) {
            OnTap(play, [this] { Stop(); });
            Allow(play);
            Hint(UiName::TapPlay);
        };
        WhenShown(EventManager::GetButtonPlayTutorial, point, {LongestWait, [this] { Stop(); }});
    }
    void Leave() override { EndTutorial(); }
};

class TapToStartPvE_TapRace : public RaceStep {
public:
    using RaceStep::RaceStep;

private:
    void Begin() override {
        DimIfWanted();
        const auto point = [this](Weak<TargetUiTutorialTap> race) {
            OnTap(race, [this] { GoToPlay(); });
            Allow(race);
            if (const auto stage = EventManager::GetMacthItemTutorialLevel1.CallIfSet()) {
                On(stage->OnPointerDown, [this] { GoToPlay(); });
                Allow(stage);
            }
            Hint(UiName::FistLevelTapRace);
        };
        WhenShown(EventManager::GetButtonRaceTutorialPvE, point, {LongestWait, [this] { Quit(); }});
    }
    void GoToPlay() {
        Record(MenuTutorialType::Gara);
        GoTo<TapPlay>();
    }
};

class TapToStartPvE_TapToCampaing : public RaceStep {
public:
    using RaceStep::RaceStep;

private:
    void Begin() override {
        DimIfWanted();
        if (IsDimmed()) OfferSkip();
        WhenShown(EventManager::GetToggleCampaingTutorial, [this](Weak<TargetUiTutorialTap> campaign) {
            Allow(campaign);
            Hint(UiName::GotoCampaing);
            OnSwitchedOn(campaign, [this] { GoTo<TapToStartPvE_TapRace>(); });
        });
    }
};

void RankedStep::FollowConnection() {
    const auto takeCampaign = [this] { GoTo<TapToStartPvE_TapToCampaing>(); };
    On(MultiplayEventManager::OnConnectToServerFailed, takeCampaign);
    On(MultiplayEventManager::OnDisconnectedToServer, takeCampaign);
    When(&ConfigData::NoInternet, takeCampaign);
}

class TapToStartPvP_TapToFindMatch : public RankedStep {
public:
    using RankedStep::RankedStep;

private:
    void Begin() override {
        FollowConnection();
        DimIfWanted();
        const auto point = [this](Weak<TargetUiTutorialTap> find) {
            OnTap(find, [this] { Stop(); });
            Allow(find);
            Hint(UiName::TapFindMatch);
        };
        WhenShown(EventManager::GetButtonFindMatchTutorial, point, {LongestWait, [this] { Stop(); }});
    }
    void Leave() override { EndTutorial(); }
};

class TapToStartPvP_TapToPlayRank : public RankedStep {
public:
    using RankedStep::RankedStep;

private:
    void Begin() override {
        Record(MenuTutorialType::Gara);
        FollowConnection();
        DimIfWanted();
        const auto point = [this](Weak<TargetUiTutorialTap> play) {
            OnTap(play, [this] { GoTo<TapToStartPvP_TapToFindMatch>(); });
            Allow(play);
            Hint(UiName::TapPlayRank);
        };
        WhenShown(EventManager::GetButtonPlayRankTutorial, point, {LongestWait, [this] { Stop(); }});
    }
    void Leave() override { EndTutorial(); }
};

/// The button connects by itself; this only follows.
class TapToStartPvP_TapButtonRace : public RankedStep {
public:
    using RankedStep::RankedStep;

private:
    void Begin() override {
        On(MultiplayEventManager::OnConnectToServerSuccess, [this] { GoTo<TapToStartPvP_TapToPlayRank>(); });
        FollowConnection();
        DimIfWanted();
        Allow(EventManager::GetButtonRaceTutorialPvP.CallIfSet());
        Hint(UiName::TapRacePvP);
    }
};

class NavTapToStart : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        const bool canPlayRanked = !ConfigData::NoInternet() && LockTab::IsUnlocked(LockTab::Tab::PvP) &&
                                   IsShown(EventManager::GetButtonRaceTutorialPvP.CallIfSet());
        if (canPlayRanked) {
            GoTo<TapToStartPvP_TapButtonRace>();
        } else {
            GoTo<TapToStartPvE_TapToCampaing>();
        }
    }
};

}  // namespace

Tours::Step Tours::TapToStart(Weak<Machine> machine) {
    return New<NavTapToStart>(machine);
}

}  // namespace menu
