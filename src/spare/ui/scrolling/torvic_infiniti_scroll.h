#pragma once

#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"
#include "ui/scrolling/drag_movers.h"

namespace ui {

enum class TorvicInfinitiScrollType { Horizontal, Vertical, Free };
DESCRIBED_ENUM(TorvicInfinitiScrollType);

enum class TorvicScrollDirection { Up, Down, Left, Right };

/// On a viewport: drags a child, lets it glide for a fixed time, and never lets it past its ends. Positions are local.
class TorvicInfinitiScroll : public GuiComponent, public IDragHandler {
public:
    DESCRIBED(TorvicInfinitiScroll);

    TorvicInfinitiScrollType ScrollType() const { return scrollType; }
    Vector2 ContentlocalPosition() const { return Vector2(content->LocalPosition()); }
    /// The content's position at one of its ends. `Left` and `Up` are the smaller ones, and count as 0 percent.
    float GetMaximumValue(TorvicScrollDirection direction) const;

    // These leave out an axis that does not scroll. Percents run from 0 to 1.
    void SetScrollPosition(Vector2 position);
    void SetScrollPercent(Vector2 percent);
    Vector2 GetPercent(Vector2 position) const;
    Vector2 GetCurrentScrollPercent() const { return GetPercent(ContentlocalPosition()); }

    /// A side of 0 stays as it is.
    void SetContentSize(Vector2 size);
    void StopScroll() { _currentDragSpeed = 0; }

    void OnBeginDrag(const PointerEvent&) override { isDragging = true; }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    void EachFrame() override;
    Vector2 Freedom() const;
    Vector2 Lowest() const;
    Vector2 Highest() const;

    Weak<RectTransform> content;
    TorvicInfinitiScrollType scrollType = TorvicInfinitiScrollType::Vertical;
    float friction = 0.7f;  ///< One over the seconds of a glide.
    float maxFrictionSpeed = 25;
    float addmoreSpace = 0;  ///< Added to every height that the content is given.

    bool isDragging = false;
    Vector2 _frameDrag;
    Vector2 _lastFrameDrag;
    Vector2 _dragDirection;
    float _currentDragSpeed = 0;
    float _countTimeslipperiness = 1;  ///< How much of the glide is over.
};

}  // namespace ui
