#pragma once

#include "engine/gui/canvas.h"
#include "ui/effects/take_item_effector.h"
#include "ui/layer.h"

namespace ui {

/// A counter or a button that reward icons fly to.
class DestinationItemFly : public Component {
public:
    DESCRIBED(DestinationItemFly);

    Weak<RectTransform> Destination() const { return _destinationTrans; }
    Vector2 SizeDelta() const { return _destinationTrans->Size(); }

    /// When the icons set off: lifts it above the rest, where it takes no touches.
    void SetHightLight() { Lift(true); }
    /// As each arrives.
    void PingPongIcon();
    /// After the last: pulses, and lowers it a little later.
    void DeHightLight();
    void SetFalseOverrideSorting() { Lift(false); }

private:
    void Lift(bool isLifted);

    Weak<Canvas> _canvas;
    Weak<RectTransform> _destinationTrans;
    Weak<TakeItemEffector> _effector;
    Weak<RectTransform> _iconRect;
    Weak<CanvasGroup> _canvasGroupParent;  ///< It does not fade the target while that is lifted.
    float _timePingPong = 0.2f;
    bool _disableCanvas = false;  ///< It is seen only while it is lifted.

    Tween _tweenPingPong;
};

}  // namespace ui
