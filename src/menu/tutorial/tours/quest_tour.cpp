// Teaches the daily quests: two claims, the reward that they reach, and a reminder to come back.

#include "data/config/config_store.h"
#include "data/config/progression_queries.h"
#include "data/rules/player/quests.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/milestones/mile_stone_reward_item.h"
#include "menu/shared/quests/quest_item.h"
#include "menu/shared/rewards/popup/popup_reward_layer.h"
#include "menu/tutorial/tours/tour_step.h"
#include "net/store/progress/quests.h"
#include "net/store/progress/tutorials.h"

namespace menu {
namespace {

/// Above the dim.
constexpr int FlightOrder = 22000;

class Quest_RememberCheckQuest : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        constexpr float Seconds = 2;
        Dim();
        LetTouchesThrough();
        Hint(UiName::RememberCheckQuest);
        OfferSkip([this] { Stop(); });
        On(_subject->OnInteractScreen, [this] { Stop(); });
        After(Seconds, [this] { Stop(); });
    }
    void Leave() override { EndTutorial(); }
};

/// Confirms the popup with the rewards.
class Quest_PopupRewardClaim : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        constexpr float LongestWait = 10;
        Dim();
        OfferSkip();
        _progressTutorial = EventManager::GetRewardProgressTutorial.CallIfSet();
        if (_progressTutorial) _progressTutorial->HightLight(false);
        WhenShown(EventManager::GetPopupreward, [this](Weak<PopupRewardLayer> popup) { PointInto(popup); },
                  {LongestWait});
    }
    /// The popup has a backdrop of its own, which the bar must not cover.
    void PointInto(Weak<PopupRewardLayer> popup) {
        LowerBar();
        Dim(false);
        _popupRewardLayer = popup;
        popup->TargetUiTutorialTap()->HightLight(true);
        On(popup->OnClaim, [this] { GoTo<Quest_RememberCheckQuest>(); });
        Allow(popup->OkButton());
        Allow(popup->CloseButton());
    }
    void LowerBar() {
        if (const auto bar = std::exchange(_progressTutorial, {})) bar->DehightLight();
    }
    void Leave() override {
        LowerBar();
        if (_popupRewardLayer) _popupRewardLayer->TargetUiTutorialTap()->HightLight(false);
    }

    Weak<PopupRewardLayer> _popupRewardLayer;
    Weak<TargetUiTutorial> _progressTutorial;
};

class Quest_ClaimReward : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        Dim();
        OfferSkip();
        WhenShown(EventManager::GetMileStoneRewardItemTutorial, [this](Weak<MileStoneRewardItem> mileStone) {
            const auto claim = mileStone->TargetUiTutorialTap();
            Hint(UiName::ClaimRewardQuest);
            Allow(claim);
            On(mileStone->OnClaimReward, [this](bool isClaimed) { Finish(isClaimed); });
            OnTap(claim, [this] {
                if (ConfigData::NoInternet()) Finish(false);
            });
        });
    }
    void Finish(bool isClaimed) {
        Record(MenuTutorialType::Quest);
        if (!isClaimed) return Quit();
        GoTo<Quest_PopupRewardClaim>();
    }
};

class Quest_ClaimQuest : public TourStep {
public:
    using TourStep::TourStep;

protected:
    void Begin() override {
        DimWithSkip();
        PointAtQuest();
    }
    virtual void GoOn() { GoTo<Quest_ClaimReward>(); }

    void DimWithSkip() {
        Dim();
        OfferSkip([this] {
            Record(MenuTutorialType::Quest);
            Quit();
        });
    }
    void PointAtQuest(Patience patience = {}) {
        const auto isClaimable = [] {
            const auto quest = EventManager::GetQuestItemTutorial.CallIfSet();
            return quest && IsShown(quest->TargetUiTutorialTap());
        };
        When(
            isClaimable,
            [this] {
                const auto quest = EventManager::GetQuestItemTutorial();
                Hint(UiName::ClaimQuest);
                Allow(quest->TargetUiTutorialTap());
                On(quest->OnClaimQuest, [this, quest](bool isClaimed) { ClaimQuestHandler(quest, isClaimed); });
                OnTap(quest->TargetUiTutorialTap(), [this, quest] { WaitForClaim(quest); });
            },
            std::move(patience));
    }

private:
    /// The quest claims itself, and reports. A claim that takes too long breaks the tutorial off.
    void WaitForClaim(Weak<QuestItem> quest) {
        constexpr float LongestClaim = 2;
        if (ConfigData::NoInternet()) return ClaimQuestHandler(quest, false);
        After(LongestClaim, [this, quest] { ClaimQuestHandler(quest, false); });
    }
    void ClaimQuestHandler(Weak<QuestItem> quest, bool isClaimed) {
        if (!isClaimed) return Quit();
        quest->ItemRewardFlyCanvas()->SetSortingOrder(FlightOrder);
        GoOn();
    }
};

class QuestClaimDoubleQuest2 : public Quest_ClaimQuest {
public:
    using Quest_ClaimQuest::Quest_ClaimQuest;

private:
    /// The list offers the second quest, if there is one, once the first one's points have arrived.
    void Begin() override {
        DimWithSkip();
        On(EventManager::OnClaimQuestRewardAnimationDone, [this] {
            constexpr float LongestWait = 2;
            if (!std::exchange(_hasArrived, true)) PointAtQuest({LongestWait, [this] { GoOn(); }});
        });
    }

    bool _hasArrived = false;
};

class QuestClaimDoubleQuest1 : public Quest_ClaimQuest {
public:
    using Quest_ClaimQuest::Quest_ClaimQuest;

private:
    void GoOn() override { GoTo<QuestClaimDoubleQuest2>(); }
};

class Quest_Introduce : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        Dim(false);
        OfferSkip();
        WhenShown(EventManager::GetQuestItemTutorial, [this](Weak<QuestItem>) {
            Hint(UiName::IntroduceQuest);
            OnTapBeside([this] {
                if (ConfigData::NoInternet()) return Quit();
                GoTo<Quest_RememberCheckQuest>();
            });
        });
    }
};

/// Leads to the quests' screen.
class GoToQuests : public TourStep {
protected:
    using TourStep::TourStep;

    void Guide(UiName hint, Patience patience = {}) {
        Dim();
        OfferSkip();
        const auto point = [this, hint](Weak<TargetUiTutorialTap> quests) {
            Allow(quests);
            Hint(hint);
            OnTap(quests, [this, quests] {
                if (ConfigData::NoInternet()) return StayOffline(quests);
                GotoQuestClickHandler();
            });
        };
        WhenShown(EventManager::GetButtonQuestTutorial, point, std::move(patience));
    }
    virtual void GotoQuestClickHandler() = 0;
    virtual void StayOffline(Weak<TargetUiTutorialTap>) { Quit(); }
};

/// One quest has been claimed already.
class Quest_Sec1_Single : public GoToQuests {
public:
    using GoToQuests::GoToQuests;

private:
    void Begin() override {
        constexpr float LongestWait = 5;
        if (ConfigData::NoInternet()) return Quit();
        Guide(UiName::GotoQuest, {LongestWait, [this] { Quit(); }});
    }
    void GotoQuestClickHandler() override { GoTo<Quest_ClaimQuest>(); }
    /// The button tells the player, and the tutorial ends with that popup.
    void StayOffline(Weak<TargetUiTutorialTap> quests) override {
        quests->BridgeAction = Bind(_subject, [manager = _subject, quests] {
            quests->BridgeAction = {};
            manager->EndTutorial();
        });
        Stop();
    }
};

class QuestSec1_DoubleClaim : public Quest_Sec1_Single {
public:
    using Quest_Sec1_Single::Quest_Sec1_Single;

private:
    void GotoQuestClickHandler() override { GoTo<QuestClaimDoubleQuest1>(); }
};

/// A reward waits.
class Quest_Sec2 : public GoToQuests {
public:
    using GoToQuests::GoToQuests;

private:
    void Begin() override {
        constexpr float LongestWait = 10;
        if (ConfigData::NoInternet()) return Quit();
        Guide(UiName::GotoQuest, {LongestWait});
    }
    void GotoQuestClickHandler() override { GoTo<Quest_ClaimReward>(); }
};

class Quest_NoClaim : public GoToQuests {
public:
    using GoToQuests::GoToQuests;

private:
    void Begin() override { Guide(UiName::GotoQuestNoClaim); }
    void GotoQuestClickHandler() override { GoTo<Quest_Introduce>(); }
};

bool CheckQuestCanClaim(const List<Shared<QuestData>>& quests) {
    return quests.Any([](const auto& quest) {
        const auto design = ConfigData::GetDailyQuestConfigItemById(quest->ID);
        return design && !quest->IsClaimed && quest->CurrentProgress >= static_cast<float>(design->TargetAmount);
    });
}

bool CheckRewardCanClaim(const GetQuestsResponseData& quests) {
    const int score = Rules::QuestScore(quests.DailyQuestDatas, QuestType::DailyQuest);
    return ConfigData::GetMilestoneConfig(QuestType::DailyQuest).Any([&](const auto& mileStone) {
        return score >= mileStone->Score && !quests.DailyRewardMilestones.Contains(mileStone->ID);
    });
}

}  // namespace

Task<Tours::Step> Tours::Quest(Weak<Machine> machine) {
    if (ConfigData::NoInternet()) co_return nullptr;

    // It counts as done from here on.
    DataManagerStatic::SetCompleteMenuTutorial(MenuTutorialType::Quest, MainMenuTutorialManager::OnlySection, true);
    const auto quests = co_await DataManagerStatic::GetQuestData();
    if (!machine) co_return nullptr;

    const auto daily = quests ? quests->DailyQuestDatas : List<Shared<QuestData>>();
    if (quests && CheckRewardCanClaim(*quests)) co_return New<Quest_Sec2>(machine);
    if (!CheckQuestCanClaim(daily)) co_return New<Quest_NoClaim>(machine);
    if (daily.Any(&QuestData::IsClaimed)) co_return New<Quest_Sec1_Single>(machine);
    co_return New<QuestSec1_DoubleClaim>(machine);
}

}  // namespace menu
