#pragma once

#include <optional>

#include "common/flow/finite_state_machine.h"
#include "data/records/enums/tutorial_enums.h"
#include "engine/scene/hidden.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/tutorial/mask/ui_tutorial_controller.h"
#include "menu/tutorial/tours/main_menu_tutorial_manager.h"

namespace menu {

/// How long a step waits, in game time, and what then. Without a limit it never ends.
struct Patience {
    std::optional<float> Seconds{};
    Action<> TooLate{};
};

/// A step of a tour through the menu. It waits for a control, dims the rest, says what to do, and listens. All that it
/// sets up with these functions ends when it is left, whichever way that happens.
class TourStep : public FSM_StateBase<MainMenuTutorialManager> {
public:
    using FSM_StateBase::FSM_StateBase;

    void EnterState() final;
    void ExitState() final;

protected:
    using UiName = UiTutorialController::UiName;

    virtual void Begin() = 0;
    /// All has been undone by then.
    virtual void Leave() {}

    template <class Step>
    void GoTo() {
        _owner->ChangeState(New<Step>(_owner));
    }
    void EndTutorial() { _subject->EndTutorial(); }
    /// The last step of the tour.
    void Stop() { _subject->StopTour(); }
    void Quit() {
        EndTutorial();
        Stop();
    }
    static void Record(MenuTutorialType tutorial);

    void Dim(bool hasOverlay = true);
    /// So that the dim only darkens.
    void LetTouchesThrough();
    /// Taps reach that control through the dim.
    void Allow(Weak<SceneMember> control);
    void Hint(UiName name);
    void OfferSkip(Action<> skip);
    void OfferSkip() {
        OfferSkip([this] { Quit(); });
    }
    /// For taps on the dim.
    void OnTapBeside(Action<> action);

    /// Hears an event for as long as the step lasts.
    template <class Source, class Call>
    void On(Source& source, Call call) {
        source += Bind(_visit, std::move(call));
    }
    template <class Call>
    void OnTap(Weak<TargetUiTutorialTap> control, Call call) {
        On(control->Button()->OnClick, std::move(call));
    }
    /// At once if it is on already.
    void OnSwitchedOn(Weak<TargetUiTutorialTap> control, Action<> action);

    void When(Handler<bool()> condition, Action<> then, Patience patience = {});
    void After(float seconds, Action<> then);
    /// Waits until the player can see what `ask` gives, and passes it on.
    template <class Ask, class Then>
    void WhenShown(const Ask& ask, Then then, Patience patience = {}) {
        When([&ask] { return IsShown(ask.CallIfSet()); }, [&ask, then] { then(ask.CallIfSet()); }, std::move(patience));
    }
    template <class T>
    static bool IsShown(const Weak<T>& member) {
        return member && member->GetObject()->IsActiveInHierarchy() && !IsHidden(*member);
    }

    /// False once the step has been left.
    Weak<Tracked> Visit() const { return _visit; }

private:
    UiTutorialController& Ui() const { return *_subject->Ui(); }

    Shared<Tracked> _visit;  ///< Whatever is bound to it ends with it.
    std::vector<Action<>> _undo;
};

}  // namespace menu
