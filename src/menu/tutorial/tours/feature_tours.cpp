// The tours that show a feature which has just opened: the workshop, the shop's free chest, and ranked play.

#include "data/config/config_store.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/tutorial/tours/tour_step.h"
#include "net/store/economy/chests.h"
#include "net/store/progress/tutorials.h"
#include "services/cache/game_cache.h"
#include "ui/layers/menu_place.h"

namespace menu {
namespace {

/// Ends the tour when the player leaves the workshop. Nothing shows meanwhile, and its tab may also go off without an
/// event.
class Workshop_CheckMainMenu : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        const auto tab = EventManager::GetToggleWorkShopTutorial.CallIfSet();
        When([tab] { return !tab || !tab->Toggle()->IsOn(); }, [this] { Stop(); });
    }
    void Leave() override { EndTutorial(); }
};

class Workshop_GoToWorkshop : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        Dim();
        OfferSkip([this] {
            Record(MenuTutorialType::WorkShop);
            Quit();
        });
        // The tab needs a connection. The tour comes again with the next visit to the menu.
        When(&ConfigData::NoInternet, [this] { Quit(); });
        WhenShown(EventManager::GetToggleWorkShopTutorial, [this](Weak<TargetUiTutorialTap> tab) {
            Allow(tab);
            Hint(UiName::GotoWorkshop);
            OnSwitchedOn(tab, [this] {
                Record(MenuTutorialType::WorkShop);
                GoTo<Workshop_CheckMainMenu>();
            });
        });
    }
};

class Chest_OpenChest : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        Dim();
        OfferSkip();
        PointAtChest();
    }
    Task<> PointAtChest() {
        const auto visit = Visit();
        co_await DataManagerStatic::SetCompleteMenuTutorial(MenuTutorialType::Chest,
                                                            MainMenuTutorialManager::OnlySection, true);
        if (!visit) co_return;

        WhenShown(EventManager::GetUiChestTutorial, [this](Weak<TargetUiTutorialTap> chest) {
            OnTap(chest, [this] { Stop(); });
            Allow(chest);
            Hint(UiName::OpenChest);
        });
    }
    void Leave() override { EndTutorial(); }
};

class ChestStep : public TourStep {
protected:
    using TourStep::TourStep;

    void DimWithSkip() {
        Dim();
        OfferSkip([this] {
            Record(MenuTutorialType::Chest);
            Quit();
        });
    }
};

class Chest_GotoChest : public ChestStep {
public:
    using ChestStep::ChestStep;

private:
    void Begin() override {
        constexpr float LongestWait = 10;
        DimWithSkip();
        const auto point = [this](Weak<TargetUiTutorialTap> tab) {
            if (tab->Toggle()->IsOn()) return GoTo<Chest_OpenChest>();
            Allow(tab);
            Hint(UiName::GotoChest);
            OnSwitchedOn(tab, [this] { GoTo<Chest_OpenChest>(); });
        };
        WhenShown(EventManager::GetToggleGotoChestTutorial, point, {LongestWait});
    }
};

class Chest_GotoShop : public ChestStep {
public:
    using ChestStep::ChestStep;

private:
    void Begin() override {
        DimWithSkip();
        // Rooms and ranked play have no tabs to point at. The tour comes again with the next visit to the menu.
        When([] { return !MenuPlace::Now().Tab; }, [this] { Quit(); });
        WhenShown(EventManager::GetToggleGotoShopTutorial, [this](Weak<TargetUiTutorialTap> tab) {
            Allow(tab);
            Hint(UiName::GotoShop);
            OnSwitchedOn(tab, [this] { GoTo<Chest_GotoChest>(); });
        });
    }
};

/// The PvP screens have hands of their own, which this switches on until the player looks for a ranked race.
class PvP_Sec1 : public TourStep {
public:
    using TourStep::TourStep;

private:
    void Begin() override {
        if (ConfigData::NoInternet()) return Quit();

        On(EventManager::OnCompletePvPTutorial, [this] {
            Record(MenuTutorialType::PvP);
            Stop();
        });
        When(&ConfigData::NoInternet, [this] { Stop(); });
        GameCache::Current().SetIsOpenTutPvP(true);
    }
    void Leave() override {
        GameCache::Current().SetIsOpenTutPvP(false);
        EndTutorial();
    }
};

}  // namespace

Tours::Step Tours::WorkShop(Weak<Machine> machine) {
    if (ConfigData::NoInternet()) return nullptr;
    return New<Workshop_GoToWorkshop>(machine);
}
Tours::Step Tours::Chest(Weak<Machine> machine) {
    if (!DataManagerStatic::HasFreeChest()) return nullptr;  // Today's has been opened already.
    return New<Chest_GotoShop>(machine);
}
Tours::Step Tours::PvP(Weak<Machine> machine) {
    return New<PvP_Sec1>(machine);
}

}  // namespace menu
