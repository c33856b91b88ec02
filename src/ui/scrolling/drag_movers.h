#pragma once

#include "engine/core/event.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"

namespace ui {

enum class TorvicScrollType { Free, Horizontal, Vertical };
DESCRIBED_ENUM(TorvicScrollType);

/// A stand-in for `ScrollView` whose content may be moved in mid-drag. It drags the content, lets it glide, and pulls
/// it back when it is past its ends. Speeds are in units a frame.
class TorvicScroll : public GuiComponent, public IPressHandler, public IDragHandler {
public:
    DESCRIBED(TorvicScroll);

    Weak<RectTransform> ViewPortRect() const { return viewPortRect ? viewPortRect : GetRectTransform(); }
    Weak<RectTransform> ContentPanel() const { return contentPanel; }
    void SetContent(Weak<RectTransform> content) { contentPanel = content; }
    void StopMove() { dragDelta = {}; }

    void OnPointerDown(const PointerEvent&) override { StopMove(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override { isDrag = false; }

    TorvicScrollType ScrollType = TorvicScrollType::Vertical;
    /// The content's new anchored position, and how far it has moved in this frame.
    Event<Vector2, Vector2> OnScrollMove;

private:
    void WhenDisabled() override { isDrag = false; }
    void EachFrame() override;
    Vector2 Freedom() const;
    Vector2 PullBack() const;

    Weak<RectTransform> viewPortRect;
    Weak<RectTransform> contentPanel;
    float dragSpeedDown = 0.97f;  ///< What is left of the glide after a frame.
    float returnSpeed = 10;       ///< A frame takes back one over this of the distance past an end.

    Vector2 dragDelta;
    Vector2 holdDragDelta;
    bool isDrag = false;
};

/// How far the pointer has moved, in the units of the canvas.
Vector2 DragInUnits(Weak<SceneMember> member, const PointerEvent& event);
/// The lower bound wins where the two cross.
Vector2 ClampEachAxis(Vector2 point, Vector2 low, Vector2 high);

}  // namespace ui
