#include "menu/tutorial/tours/tour_step.h"

#include <ranges>

#include "engine/tasks/wait.h"
#include "net/store/progress/tutorials.h"

namespace menu {
namespace {

Task<> Await(Wait wait, Action<> then, Action<> otherwise) {
    (co_await wait ? then : otherwise)();
}

}  // namespace

void TourStep::EnterState() {
    _visit = New<Tracked>();
    Begin();
}

void TourStep::ExitState() {
    _visit = nullptr;
    for (const auto& undo : std::exchange(_undo, {}) | std::views::reverse) undo();
    Leave();
}

void TourStep::Record(MenuTutorialType tutorial) {
    DataManagerStatic::SetCompleteMenuTutorial(tutorial, MainMenuTutorialManager::OnlySection, true);
}

void TourStep::Dim(bool hasOverlay) {
    Ui().ActiveDim(true, !hasOverlay);
    _undo.push_back([ui = _subject->Ui()] {
        if (ui) ui->ActiveDim(false, false);
    });
}

void TourStep::LetTouchesThrough() {
    Ui().SetBlock(false);
    _undo.push_back([ui = _subject->Ui()] {
        if (ui) ui->SetBlock(true);
    });
}

void TourStep::Allow(Weak<SceneMember> control) {
    const auto rect = RectTransform::Of(control);
    Ui().AddRectAllowDim(rect);
    _undo.push_back([ui = _subject->Ui(), rect] {
        if (ui) ui->RemoveRectAllowDim(rect);
    });
}

void TourStep::Hint(UiName name) {
    Ui().OpenUi(name, true);
    _undo.push_back([ui = _subject->Ui(), name] {
        if (ui) ui->OpenUi(name, false);
    });
}

void TourStep::OfferSkip(Action<> skip) {
    Ui().AddSkipEvent(skip);
    _undo.push_back([ui = _subject->Ui(), skip] {
        if (ui) ui->RemoveSkipEvent(skip);
    });
}

void TourStep::OnTapBeside(Action<> action) {
    Ui().AddInteractEvent(Bind(_visit, std::move(action)));
}

void TourStep::OnSwitchedOn(Weak<TargetUiTutorialTap> control, Action<> action) {
    if (control->Toggle()->IsOn()) return action();
    On(control->Toggle()->OnValueChanged, [action](bool isOn) {
        if (isOn) action();
    });
}

void TourStep::When(Handler<bool()> condition, Action<> then, Patience patience) {
    auto wait = WaitUntil(Bind(_visit, std::move(condition)));
    if (patience.Seconds) wait = wait.OrAfter(*patience.Seconds);
    Await(std::move(wait), Bind(_visit, std::move(then)), Bind(_visit, std::move(patience.TooLate)));
}

void TourStep::After(float seconds, Action<> then) {
    When([] { return false; }, {}, {seconds, std::move(then)});
}

}  // namespace menu
