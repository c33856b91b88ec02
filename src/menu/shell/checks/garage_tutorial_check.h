#pragma once

#include "menu/shared/menu_checks/main_menu_event.h"

namespace menu {

/// Starts the garage's tutorial for a player who still drives the first car, can afford to upgrade it, and has a part
/// for it to fit. It tells the menu's tutorial whether that is going to happen.
class CheckGarageTutorial : public UIMainMenuEvent {
public:
    DESCRIBED(CheckGarageTutorial);

    Task<bool> CheckRequire() override;

    // Conditions on the campaign, for a tutorial that should begin there. The race just won has to be the last one so
    // far.

    /// The player has just won the stage that opens the garage.
    static bool CheckMapTut2();
    /// The player has just won the first stage that gives a chest.
    static bool CheckMapTut();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void Invoke() override;

    /// For whoever asks by `CallGarageTutorial`.
    void RunTutorial();
    void OnSkipGarageTutorialDone() { End(); }
};

}  // namespace menu
