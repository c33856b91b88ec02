/*
 * Derives the local position and size of a GUI rectangle from its anchors, pivot, anchored
 * position and size delta. The setters write those inputs and call `Place`, which works from the
 * parent's rectangle and passes a change of its own rectangle down to the children. Size changes
 * mark the rectangle for layout, while what a layout itself writes through `PlaceInGroup` and
 * `SetLaidOutSize` leaves that rectangle unmarked. The screen queries go through the root canvas,
 * or straight through the world matrix when there is none.
 */
#include "engine/gui/rect_transform.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/gui/plane_geometry.h"

namespace engine {

DESCRIBE(RectTransform, FIELD(_anchorMin), FIELD(_anchorMax), FIELD(_pivot), FIELD(_anchoredPosition),
         FIELD(_sizeDelta), FIELD(_ownSize), METHOD(SetAnchoredPosition), METHOD(SetSizeDelta));

Weak<RectTransform> RectTransform::Of(Weak<SceneMember> member) {
    return member ? member->GetTransform().As<RectTransform>() : nullptr;
}

Weak<RectTransform> RectTransform::Create(std::string name, Weak<SceneMember> parent) {
    const auto rect = SceneObject::Create(std::move(name), parent)->Add<RectTransform>();
    rect->FillParent();
    return rect;
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    _anchorMin = min;
    _anchorMax = max;
    PlaceAndMark();
}

void RectTransform::SetPivot(Vector2 pivot) {
    // `Place` reports only a change of size, which a new pivot does not cause, so the mark is set
    // here.
    if (std::exchange(_pivot, pivot) == pivot) return;
    Place();
    Layout::MarkDirty(this);
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    _anchoredPosition = position;
    Place();
}

void RectTransform::SetLocalPosition(Vector3 position) {
    // Solved backwards, so that a later `Place` arrives at the same point. Recording the placed
    // position keeps `Settle` from taking this for a change from outside.
    _anchoredPosition = Vector2(position) - AnchorPoint(ParentArea());
    _placedPosition = position;
    Transform::SetLocalPosition(position);
}

void RectTransform::SetSizeDelta(Vector2 delta) {
    if (delta == _sizeDelta) return;

    for (const Axis axis : {AxisX, AxisY}) {
        // `_ownSize` is empty until a layout first writes the delta. From then on only the axis
        // that changes here is copied; the other would otherwise take over the layout's size as
        // its own.
        if (_ownSize && delta[axis] != _sizeDelta[axis]) (*_ownSize)[axis] = delta[axis];
    }
    _sizeDelta = delta;
    Place();
    Layout::MarkDirty(this);
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    SetSizeDelta(max - min);
    // A delta of 100, a pivot of 0.5 and a lower offset of 10 give an anchored position of 60.
    SetAnchoredPosition(min + _sizeDelta * _pivot);
}

void RectTransform::FillParent() {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({}, {});
}

Rect RectTransform::LocalRect() const {
    const Vector2 size = Size();
    return {-size.x * _pivot.x, -size.y * _pivot.y, size.x, size.y};
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    const Rect area = LocalRect();
    const auto corner = [&](float x, float y) { return TransformPoint(Vector3(area.PointAt({x, y}), 0)); };
    return {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
}

Rect RectTransform::BoundsIn(const Transform& space) const {
    // Going by the local pose keeps the result exact, and right under a parent that is scaled to nothing.
    if (Parent() == &space) return BoundsOf(LocalRect(), Trs(LocalPosition(), LocalRotation(), LocalScale()));
    return BoundsOf(LocalRect(), [&](Vector3 local) { return space.InverseTransformPoint(TransformPoint(local)); });
}

Rect RectTransform::ScreenRect() const {
    const auto canvas = Canvas::RootOf(GetObject());
    if (!canvas) return BoundsOf(LocalRect(), LocalToWorld());
    return BoundsOf(LocalRect(), [&](Vector3 local) { return canvas->WorldToScreen(TransformPoint(local)); });
}

std::optional<Vector2> RectTransform::ScreenToLocal(Vector2 screenPoint) const {
    const auto canvas = Canvas::RootOf(GetObject());
    if (!canvas) return Unproject(LocalToWorld(), screenPoint);

    const auto onSheet = canvas->ScreenToSheet(screenPoint);
    return onSheet ? Unproject(canvas->WorldToSheet() * LocalToWorld(), *onSheet) : std::nullopt;
}

bool RectTransform::ContainsScreenPoint(Vector2 screenPoint) const {
    const auto local = ScreenToLocal(screenPoint);
    return local && LocalRect().Contains(*local);
}

Vector2 RectTransform::OwnSize() const {
    if (_ownSize) return *_ownSize;
    // Between anchors that lie apart the delta is only a difference from their span, so that axis
    // counts as having no size.
    return {_anchorMin.x == _anchorMax.x ? _sizeDelta.x : 0, _anchorMin.y == _anchorMax.y ? _sizeDelta.y : 0};
}

void RectTransform::PlaceInGroup(Axis axis, float start, float size) {
    // Must come before the delta is overwritten. On later calls `OwnSize` returns what was saved,
    // so a layout's result does not replace it.
    _ownSize = OwnSize();
    _anchorMin[axis] = _anchorMax[axis] = axis == AxisX ? 0.0f : 1.0f;
    // `start` counts down from the top while y grows upwards. With a start of 10, a size of 40 and
    // a pivot of 0.5, y becomes -10 - 40 + 20 = -30.
    _anchoredPosition[axis] = (axis == AxisX ? start : -start - size) + size * _pivot[axis];
    _sizeDelta[axis] = size;
    Place();
}

void RectTransform::SetLaidOutSize(Axis axis, float size) {
    _ownSize = OwnSize();
    // The anchors stay as they are, so their span is taken off here and `SizeWithin` adds it
    // again.
    _sizeDelta[axis] = size - AnchorSpan(ParentArea())[axis];
    Place();
}

void RectTransform::WhenCreated() {
    _isLive = true;
    Settle();
}

Rect RectTransform::ParentArea() const {
    const auto parent = ParentRect();
    return parent ? parent->LocalRect() : Rect();
}

Vector2 RectTransform::AnchorPoint(const Rect& parent) const {
    return parent.PointAt(_anchorMin + (_anchorMax - _anchorMin) * _pivot);
}

// Before the first placement `_placedArea` is empty and the recorded position means nothing, so
// the comparison is skipped.
void RectTransform::Settle() {
    // A change of parent that keeps the world pose has rewritten the local position behind our back.
    if (_placedArea && Vector2(LocalPosition()) != _placedPosition) SetLocalPosition(LocalPosition());
    PlaceAndMark();
}

bool RectTransform::Place() {
    const Rect parent = ParentArea();
    _placedPosition = AnchorPoint(parent) + _anchoredPosition;
    Transform::SetLocalPosition({_placedPosition, LocalPosition().z});

    const Vector2 size = SizeWithin(parent);
    const bool isResized = std::exchange(_size, size) != size;
    // The rectangle depends on size and pivot, so a mere move stops here, while a new pivot goes
    // on to the children and still returns false. The first placement gets past this too, as
    // nothing is recorded yet. `_size` has to be stored before, because `LocalRect` reads it once
    // the object is live.
    if (std::exchange(_placedArea, LocalRect()) == LocalRect()) return false;

    const auto object = GetObject();
    for (int index = 0; index < object->ChildCount(); ++index) {
        // A child with a plain transform is passed over, and so is everything below it.
        if (const auto child = Of(object->Child(index))) child->PlaceAndMark();
    }
    return isResized;
}

void RectTransform::PlaceAndMark() {
    if (Place()) Layout::MarkDirty(this);
}

}  // namespace engine
