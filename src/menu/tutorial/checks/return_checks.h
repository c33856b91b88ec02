#pragma once

#include "menu/shared/menu_checks/main_menu_event.h"

namespace menu {

// What the menu has for a player who comes back from the first race, the tutorial.

/// Shows the car of that race as a new one. Its `LayerHide` has to be `PopupCarRewardLayer`.
class CheckCarRewardTutorial : public UIMainMenuEvent {
public:
    DESCRIBED(CheckCarRewardTutorial);

private:
    Task<bool> CheckRequire() override;
    void Invoke() override { ShowCar(); }
    Task<> ShowCar();
};

/// Hands over its cash, which the counter leaves out until then.
class CheckDoneTutorial : public UIMainMenuEvent {
public:
    DESCRIBED(CheckDoneTutorial);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    Task<bool> CheckRequire() override;
    void Invoke() override;
    void TriggerEndEvent() { End(); }

    int _quantityCashReward = 0;
};

/// Would start the workshop's fuse tutorial. Nothing asks for that yet.
class CheckWorkShopFuseTutorial : public UIMainMenuEvent {
public:
    DESCRIBED(CheckWorkShopFuseTutorial);

private:
    Task<bool> CheckRequire() override { co_return false; }
    void Invoke() override;
};

}  // namespace menu
