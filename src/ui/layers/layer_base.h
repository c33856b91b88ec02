#pragma once

#include "engine/gui/canvas.h"
#include "ui/layer.h"

namespace ui {

struct LayerBaseData {
    int SortingOrder = 0;
    bool IsShow = false;
};

/// The base of every screen and popup. A hidden layer stays active, but is transparent, far off the screen and at the
/// bottom of the drawing order, where it costs nothing. Its object needs a `Canvas`, and should have a `CanvasGroup`.
class LayerBase : public Component {
public:
    DESCRIBED(LayerBase);

    /// The sorting orders of one stack entry lie within this many of each other.
    static constexpr int SpaceBetweenLayer = 100;
    static constexpr int HiddenSortingOrder = -10000;

    /// The hooks. Each raises its event only when it changes `IsActive`.
    virtual void ShowLayer();
    virtual void HideLayer();
    /// Whether the show hook has run since the hide hook.
    bool IsActive() const { return _isActive; }

    /// Moves the layer on or off the screen, and with `activeEvent` runs the hook.
    void SetShowOrHide(bool isOn, bool activeEvent);
    /// Makes it visible or invisible where it stands.
    void SetShow(bool isShow);
    void SetDisplay(LayerBaseData data);
    void LowerSorting();

    Event<> OnShowLayer;
    Event<> OnHideLayer;
    Event<> OnDisplayLayout;
    Event<> OnHideLayout;

protected:
    void WhenCreated() override { SetupComponent(); }

    Weak<CanvasGroup> Group() const { return _canvasGroup; }

private:
    void SetupComponent();

    Weak<Canvas> _canvas;
    Weak<CanvasGroup> _canvasGroup;
    bool _isActive = false;
};

}  // namespace ui
