#pragma once

#include "menu/shared/menu_checks/main_menu_event.h"

namespace menu {

/// Starts the garage's tutorial for a player who still drives the first car, can afford to upgrade it, and has a part
/// for it to fit. It tells the menu's tutorial whether that is going to happen.
class CheckGarageTutorial : public UIMainMenuEvent {
public:
    DESCRIBED(CheckGarageTutorial);

    Task<bool> CheckRequire() override;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void Invoke() override;

    /// For whoever asks by `CallGarageTutorial`.
    void RunTutorial();
    void OnSkipGarageTutorialDone() { End(); }
};

}  // namespace menu
