#pragma once

#include <vector>

#include "menu/shared/menu_checks/main_menu_event.h"

namespace menu {

/// Runs the menu's checks once it has loaded, and raises the broker's `OnFinishLoadingEveryEvents` after the last. They
/// lie on its object or below it, each added by the feature that owns what the check starts.
class UIMainMenuEventManager : public Component {
public:
    DESCRIBED(UIMainMenuEventManager);

    /// Runs them now, whatever screen the player has come back to.
    void StartMainMenuEventsFlow() { ExecuteEligibleMainMenuEventsAsync(); }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void StartEvent();
    Task<> ExecuteEligibleMainMenuEventsAsync();
    Task<std::vector<Weak<UIMainMenuEvent>>> FindEligible();
    Task<> TurnOffLockScreenLater();
    void TurnOffLockScreen();

    Weak<SceneObject> lockScreenGO;  ///< Keeps touches off the campaign screen until the first check has started.
};

}  // namespace menu
