#include "menu/shared/tutorial_targets/target_ui_tutorial.h"

#include "engine/core/describe.h"

namespace menu {
namespace {

// The sorting orders of what a tutorial lifts.
constexpr int PanelOrder = 21000;
constexpr int ControlOrder = 21001;
constexpr int BadgeOrder = 21100;

}  // namespace

DESCRIBE(TargetUiTutorialTap, FIELD(_tapHand).Optional(), FIELD(_canvasChild), FIELD(_rectsLiesOn),
         FIELD(OnPointerDown));
DESCRIBE(TargetUiTutorial, FIELD(_tapHand).Optional(), FIELD(_canvasChild));

void LiftedCanvas::Lift(Weak<SceneMember> member, int sortingOrder, bool receivesTouches) {
    if (_canvas) return;

    _canvas = member->Find<Canvas>();
    _isAdded = !_canvas;
    if (_isAdded) {
        _canvas = member->GetObject()->Add<Canvas>();
        _canvas->SetReceivesTouches(receivesTouches);
    }
    _overrodeSorting = _canvas->OverridesSorting();
    _formerOrder = _canvas->SortingOrder();
    _canvas->SetOverridesSorting(true);
    _canvas->SetSortingOrder(sortingOrder);
}

void LiftedCanvas::Lower() {
    const auto canvas = std::exchange(_canvas, {});
    if (!canvas) return;
    if (_isAdded) return DestroyNow(canvas);  // The next step may lift it again at once.

    canvas->SetOverridesSorting(_overrodeSorting);
    canvas->SetSortingOrder(_formerOrder);
}

void TargetUiTutorialTap::HightLight(bool isShow) {
    OnlyActiveHand(isShow);
    for (const auto& canvas : _canvasChild) canvas->SetOverridesSorting(!isShow);

    if (isShow) {
        _lifted.Lift(this, ControlOrder);
        _liftedRects.resize(_rectsLiesOn.size());
        for (std::size_t index = 0; index < _rectsLiesOn.size(); ++index)
            _liftedRects[index].Lift(_rectsLiesOn[index], BadgeOrder);
    } else {
        _lifted.Lower();
        for (auto& rect : _liftedRects) rect.Lower();
    }
}

void TargetUiTutorialTap::OnlyActiveHand(bool isActive) {
    if (_tapHand) _tapHand->SetActive(isActive);
}

void TargetUiTutorial::HightLight(bool addGraphicRaycast) {
    ActivateHand(true);
    _lifted.Lift(this, PanelOrder, addGraphicRaycast);
    _overrideSortingState.clear();
    for (const auto& canvas : _canvasChild) {
        _overrideSortingState.push_back(canvas->OverridesSorting());
        canvas->SetOverridesSorting(false);
    }
}

void TargetUiTutorial::DehightLight() {
    ActivateHand(false);
    _lifted.Lower();
    for (std::size_t index = 0; index < _overrideSortingState.size(); ++index)
        _canvasChild[index]->SetOverridesSorting(_overrideSortingState[index]);
    _overrideSortingState.clear();
}

void TargetUiTutorial::ActivateHand(bool isActive) {
    if (_tapHand) _tapHand->SetActive(isActive);
}

}  // namespace menu
