#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "menu/layer.h"

namespace menu {

/// Puts an object on a canvas of its own above the tutorials' dim, and back.
class LiftedCanvas {
public:
    /// Without `receivesTouches`, a canvas that has to be added lets touches through.
    void Lift(Weak<SceneMember> member, int sortingOrder, bool receivesTouches = true);
    void Lower();

private:
    Weak<Canvas> _canvas;
    bool _isAdded = false;
    bool _overrodeSorting = false;
    int _formerOrder = 0;
};

/// A control that a tutorial asks the player to tap. The screen that owns it offers it to the tutorials through a slot.
class TargetUiTutorialTap : public Component {
public:
    DESCRIBED(TargetUiTutorialTap);

    // Absent when the control is none.
    Weak<engine::Button> Button() const { return Find<engine::Button>(); }
    Weak<engine::Toggle> Toggle() const { return Find<engine::Toggle>(); }

    /// Lifts it, with the hand, or lowers it.
    void HightLight(bool isShow);
    void OnlyActiveHand(bool isActive);

    Event<> OnPointerDown;  ///< Content raises it when the control is pressed.
    Action<> BridgeAction;  ///< A tutorial's, for its screen to call when the control cannot do its work.

private:
    void WhenCreated() override { OnlyActiveHand(false); }

    Weak<SceneObject> _tapHand;
    std::vector<Weak<Canvas>> _canvasChild;         ///< Within the control.
    std::vector<Weak<RectTransform>> _rectsLiesOn;  ///< Drawn over the control, as badges are.
    LiftedCanvas _lifted;
    std::vector<LiftedCanvas> _liftedRects;  ///< For each of those, while the control is lifted.
};

/// A panel that a tutorial asks the player to look at.
class TargetUiTutorial : public Component {
public:
    DESCRIBED(TargetUiTutorial);

    /// The panel takes touches only when asked to.
    void HightLight(bool addGraphicRaycast);
    void DehightLight();

private:
    void ActivateHand(bool isActive);

    Weak<SceneObject> _tapHand;
    std::vector<Weak<Canvas>> _canvasChild;
    std::vector<bool> _overrideSortingState;  ///< Of each of those, while the panel is lifted.
    LiftedCanvas _lifted;
};

}  // namespace menu
