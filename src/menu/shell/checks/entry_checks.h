#pragma once

#include "menu/shared/menu_checks/main_menu_event.h"
#include "services/events/slots.h"

namespace menu {

/// Hands the turn to others: starts their flow by one event, and ends with another.
class ForwardingCheck : public UIMainMenuEvent {
public:
    DESCRIBED(ForwardingCheck);

protected:
    ForwardingCheck(const Multicast<>& start, const Multicast<>& end) : _start(start), _end(end) {}

private:
    Task<bool> CheckRequire() override { co_return true; }
    void Invoke() override { _start.Raise(); }
    void WhenEnabled() override { _end += Bind(this, &ForwardingCheck::NextAction); }
    void WhenDisabled() override { _end -= Bind(this, &ForwardingCheck::NextAction); }
    void NextAction() { End(); }

    const Multicast<>& _start;
    const Multicast<>& _end;
};

class CallCheckGarageTutorial : public ForwardingCheck {
public:
    DESCRIBED(CallCheckGarageTutorial);
    CallCheckGarageTutorial();
};

class CallCheckMainMenuTutorial : public ForwardingCheck {
public:
    DESCRIBED(CallCheckMainMenuTutorial);
    CallCheckMainMenuTutorial();
};

/// The locks of the features answer it.
class CallCheckUnlockFeature : public ForwardingCheck {
public:
    DESCRIBED(CallCheckUnlockFeature);
    CallCheckUnlockFeature();
};

/// Lets the rewards of the last race fly to their counters.
class CallEffectRewardEndGame : public UIMainMenuEvent {
public:
    DESCRIBED(CallEffectRewardEndGame);

private:
    Task<bool> CheckRequire() override;
    void Invoke() override;
};

/// Offers the day's gift, once in a run. Its `LayerHide` has to be `DailyGiftLayer`.
class CheckDailyGift : public UIMainMenuEvent {
public:
    DESCRIBED(CheckDailyGift);

private:
    Task<bool> CheckRequire() override;
    void Invoke() override;
};

/// Asks for a rating when that is due.
class CheckRatingUs : public UIMainMenuEvent {
public:
    DESCRIBED(CheckRatingUs);

private:
    Task<bool> CheckRequire() override { co_return true; }
    void Invoke() override;
};

}  // namespace menu
