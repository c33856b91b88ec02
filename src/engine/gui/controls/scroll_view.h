#pragma once

#include <optional>

#include "engine/core/event.h"
#include "engine/gui/controls/slider.h"

namespace engine {

/// What happens at the ends of the content.
enum class ScrollLimit { Elastic, Clamped, None };
DESCRIBED_ENUM(ScrollLimit);

/// Lets the player drag its content behind a viewport. Content that is smaller than the viewport rests by its pivot.
class ScrollView : public GuiComponent, public IPressHandler, public IDragHandler, public IWheelHandler {
public:
    DESCRIBED(ScrollView);

    Weak<RectTransform> Content() const { return _content; }
    void SetContent(Weak<RectTransform> content);
    /// The view's own rectangle, unless content names another.
    Weak<RectTransform> Viewport() const { return _viewport ? _viewport : GetRectTransform(); }

    bool Scrolls(Axis axis) const { return axis == AxisX ? _horizontal : _vertical; }
    void SetScrolls(Axis axis, bool scrolls) { (axis == AxisX ? _horizontal : _vertical) = scrolls; }
    void SetLimit(ScrollLimit limit) { _limit = limit; }
    void SetInertia(bool inertia) { _inertia = inertia; }

    /// (0, 0) shows the bottom left corner of the content and (1, 1) the top right.
    Vector2 NormalizedPosition() const;
    /// These bring the layout up to date first, and stop the movement on their axis.
    void SetNormalizedPosition(Vector2 position);
    void SetHorizontalPosition(float position) { SetPositionOn(AxisX, position); }
    void SetVerticalPosition(float position) { SetPositionOn(AxisY, position); }
    /// Scrolls just far enough to show something that is in the content.
    void Reveal(Weak<RectTransform> item);

    /// Of the content, in units a second.
    Vector2 Velocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    void StopMovement() { _velocity = {}; }
    bool IsDragging() const { return _drag.has_value(); }

    void OnPointerDown(const PointerEvent&) override { StopMovement(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool WantsDrag(Vector2 direction) const override;
    void OnWheel(const PointerEvent& event) override;

    /// With the normalised position, late in a frame in which the content has moved or changed size, whoever did it.
    Event<Vector2> OnValueChanged;

private:
    struct Drag {
        int PointerId = 0;
        Vector2 Finger;     ///< In the viewport.
        Vector2 Travelled;  ///< In this frame.
    };

    void WhenCreated() override;
    void WhenDisabled() override;
    void LateInFrame() override;

    /// The content in the viewport's space, grown to at least the viewport's size.
    Rect ContentBounds() const;
    /// How far the content would lie past its ends after moving by `shift`.
    Vector2 Overshoot(Vector2 shift = {}) const;
    /// 1 for an axis that scrolls, 0 for one that does not.
    Vector2 Freedom() const { return {_horizontal ? 1 : 0, _vertical ? 1 : 0}; }
    void Shift(Vector2 shift) const;
    void SetPositionOn(Axis axis, float position);
    void FollowFinger();
    void Glide(float seconds);
    void Announce();

    Weak<RectTransform> _content;
    Weak<RectTransform> _viewport;
    Weak<Scrollbar> _horizontalScrollbar;
    Weak<Scrollbar> _verticalScrollbar;
    bool _horizontal = false;
    bool _vertical = true;
    ScrollLimit _limit = ScrollLimit::Elastic;
    bool _inertia = true;
    float _deceleration = 0.135f;  ///< The share of the speed that is left after a second.
    float _springSeconds = 0.1f;

    Vector2 _velocity;
    std::optional<Drag> _drag;
    Rect _announcedContent;
    Rect _announcedView;
};

}  // namespace engine
