#pragma once

#include "engine/animation/tween.h"
#include "engine/core/asset.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/rect_transform.h"
#include "race/layer.h"

namespace race {

/// Where one element of the HUD goes when it is out of the way.
class TransitionUI_Config : public Asset {
public:
    DESCRIBED(TransitionUI_Config);

    Vector2 NewPosOffset;           ///< For the layout whose sign is 1.
    bool CanReverseLayout = false;  ///< The other layout turns the offset round.
};

/// Slides an element between its place and one off the screen. Without a rectangle or a configuration it does nothing.
struct TransitionUIElement {
    DESCRIBED(TransitionUIElement);

    /// Takes where it stands for its place; one that was away goes away again. `layoutReverse` is the layout's sign.
    void Setup(int layoutReverse);
    /// Mirrors it, if it follows the layout.
    void ReSetup(int layoutReverse) const;
    void StartTransition(float transitionTime) { DoAnchorPos(true, transitionTime); }
    void ReturnDefaultPos(float transitionTime) { DoAnchorPos(false, transitionTime); }
    bool CanReverseLayout() const { return RectTrans && TransitionUIConfig && TransitionUIConfig->CanReverseLayout; }

    Weak<RectTransform> RectTrans;
    Weak<TransitionUI_Config> TransitionUIConfig;

private:
    void DoAnchorPos(bool isAway, float seconds);

    Vector2 DefaultPosition;
    Vector2 TransitionPosition;
    bool _isAway = false;
    Tween _move;
};

/// Moves its element under another parent when it is enabled, to be drawn there, and keeps it at its old place.
class SeparateUIChild : public GuiComponent {
public:
    DESCRIBED(SeparateUIChild);

    void SetNewParent(Weak<Transform> newParent) { _newParent = newParent; }

private:
    void WhenCreated() override { _rootParent = GetObject()->Parent(); }
    void WhenEnabled() override;
    void EachFrame() override { GetTransform()->SetPosition(_cloneRect->Position()); }

    Weak<Transform> _newParent;

    Weak<SceneObject> _rootParent;
    Weak<RectTransform> _cloneRect;
};

}  // namespace race
