#pragma once

#include "common/flow/finite_state_machine.h"
#include "data/records/enums/tutorial_enums.h"
#include "engine/tasks/task.h"
#include "menu/tutorial/mask/ui_tutorial_controller.h"

namespace menu {

/// Runs the short tours of the menu that a player meets on the way up. The queue of the menu's checks asks for them by
/// `EventManager::CallMainMenuTutorial`, and `EndMainMenuTutorial` answers when the tour is over or none is due.
///
/// A tour is a chain of `TourStep`s. What has been finished is recorded with the server, and does not come again.
class MainMenuTutorialManager : public Component {
public:
    DESCRIBED(MainMenuTutorialManager);
    using Machine = FiniteStateMachine<MainMenuTutorialManager>;
    using Step = Machine::StateHandle;

    static constexpr int OnlySection = 1;

    /// Opens the tour of the player's level, unless it has been completed.
    void CheckAndOpenTutorial();
    void OpenTutorial(MenuTutorialType tutorial) { Open(tutorial); }
    /// Lets the queue go on. The steps may go on too.
    void EndTutorial();
    /// Leaves the step, whichever it is.
    void StopTour();

    Weak<UiTutorialController> Ui() const { return _ui; }

    Event<> OnInteractScreen;  ///< Every frame while the screen is touched.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    Task<> Open(MenuTutorialType tutorial);

    Weak<UiTutorialController> _ui;
    Shared<Machine> _finiteStateMachine;
};

/// The tours. Each gives its first step; without one there is nothing to show.
namespace Tours {

using Machine = MainMenuTutorialManager::Machine;
using Step = MainMenuTutorialManager::Step;

Step TapToStart(Weak<Machine> machine);
Step AfterGarage(Weak<Machine> machine);
Step WorkShop(Weak<Machine> machine);
Step PvP(Weak<Machine> machine);
Step Chest(Weak<Machine> machine);
/// The quests decide where it begins.
Task<Step> Quest(Weak<Machine> machine);

}  // namespace Tours

}  // namespace menu
