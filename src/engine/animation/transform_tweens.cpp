/*
 * Makes tweens that move, scale and turn a transform, by joining its getters and setters into a
 * property for `Tweens::To` or a track of its own. Positions and scales go straight through. A
 * rotation goes one of three ways: as plain Euler angles, as angles whose end is shifted once the
 * start is known, or as a private value that runs from zero and is composed with the rotation
 * found at the start. The last way depends on the track reading its property once as it begins,
 * since that read stores the rotation.
 */
#include "engine/animation/tween_track.h"
#include "engine/animation/tweens.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {

namespace {

/// A transform's rotation, in the world or in its parent.
struct RotationAccess {
    Quaternion Get() const { return IsLocal ? Of->LocalRotation() : Of->Rotation(); }
    void Set(Quaternion rotation) const { IsLocal ? Of->SetLocalRotation(rotation) : Of->SetRotation(rotation); }

    TweenProperty Angles() const {
        return IsLocal ? TweenProperty::Of(Of, &Transform::LocalEulerAngles, &Transform::SetLocalEulerAngles)
                       : TweenProperty::Of(Of, &Transform::EulerAngles, &Transform::SetEulerAngles);
    }

    Weak<Transform> Of;
    bool IsLocal = false;
};

class ShortestTurnTrack : public ValueTrack {
public:
    using ValueTrack::ValueTrack;

private:
    void Begin() override {
        ValueTrack::Begin();
        // This has to wait until the base has set the start. From 350 to 10, the end becomes 370,
        // a turn of 20 instead of 340. A relative end is left alone, as the caller asked for that
        // much turn: 270 must not become -90.
        if (!IsRelative) _end = _end.NearestTurnTo(_start);
    }
};

/// Tweens a value of its own from zero, and works out the rotation from that and the one that it found at its start.
template <class Compose>
Tween TurnFromStart(RotationAccess rotation, TweenValue end, float seconds, Compose compose) {
    // Both accessors, and copies of them, must see the same rotation, hence the shared pointer. It
    // is filled now because `Tween::From` writes at once and keeps the track from reading later.
    const auto start = std::make_shared<Quaternion>(rotation.Of ? rotation.Get() : NoRotation);
    // Keeps the target, by which the track notices that the transform is gone; both accessors are
    // replaced.
    TweenProperty property = rotation.Angles();
    property.Read = [=] {
        *start = rotation.Get();
        return TweenValue(0);
    };
    property.Write = [=](const TweenValue& value) { rotation.Set(compose(*start, value)); };
    return Tweens::To(std::move(property), end, seconds);
}

// With `Turn::Full` the angles are tweened as plain numbers, so 720 makes two turns. In the last
// case the degrees are added to the right of the start rotation, so they turn about the object's
// own axes.
Tween TurnBy(RotationAccess rotation, Vector3 degrees, float seconds, Turn turn) {
    if (turn == Turn::Full) return Tweens::To(rotation.Angles(), degrees, seconds);
    if (turn == Turn::Shortest) {
        return StartTrack(std::make_shared<ShortestTurnTrack>(rotation.Angles(), degrees, seconds));
    }
    return TurnFromStart(rotation, degrees, seconds,
                         [](Quaternion start, const TweenValue& added) { return start * Euler(added.As<Vector3>()); });
}

// Tweens a share from 0 to 1 between the two rotations. The slerp is unclamped so that an ease
// which overshoots, say to 1.1, swings past `to` and comes back.
Tween TurnTo(RotationAccess rotation, Quaternion to, float seconds) {
    return TurnFromStart(rotation, 1, seconds, [to](Quaternion start, const TweenValue& part) {
        return SlerpUnclamped(start, to, part.As<float>());
    });
}

}  // namespace

TweenProperty Tweens::PositionOf(Weak<Transform> transform) {
    return TweenProperty::Of(transform, &Transform::Position, &Transform::SetPosition);
}

TweenProperty Tweens::LocalPositionOf(Weak<Transform> transform) {
    return TweenProperty::Of(transform, &Transform::LocalPosition, &Transform::SetLocalPosition);
}

TweenProperty Tweens::ScaleOf(Weak<Transform> transform) {
    return TweenProperty::Of(transform, &Transform::LocalScale, &Transform::SetLocalScale);
}

TweenProperty Tweens::LocalAnglesOf(Weak<Transform> transform) {
    return RotationAccess{transform, true}.Angles();
}

Tween Tweens::Move(Weak<Transform> transform, Vector3 to, float seconds) {
    return To(PositionOf(transform), to, seconds);
}

Tween Tweens::Move(Weak<Transform> transform, Along axis, float to, float seconds) {
    return To(PositionOf(transform).Only(axis), to, seconds);
}

Tween Tweens::MoveLocal(Weak<Transform> transform, Vector3 to, float seconds) {
    return To(LocalPositionOf(transform), to, seconds);
}

Tween Tweens::MoveLocal(Weak<Transform> transform, Along axis, float to, float seconds) {
    return To(LocalPositionOf(transform).Only(axis), to, seconds);
}

Tween Tweens::Scale(Weak<Transform> transform, Vector3 to, float seconds) {
    return To(ScaleOf(transform), to, seconds);
}

Tween Tweens::Scale(Weak<Transform> transform, float to, float seconds) {
    return To(ScaleOf(transform), to, seconds);
}

Tween Tweens::Scale(Weak<Transform> transform, Along axis, float to, float seconds) {
    return To(ScaleOf(transform).Only(axis), to, seconds);
}

Tween Tweens::Rotate(Weak<Transform> transform, Vector3 degrees, float seconds, Turn turn) {
    return TurnBy({transform, false}, degrees, seconds, turn);
}

Tween Tweens::RotateLocal(Weak<Transform> transform, Vector3 degrees, float seconds, Turn turn) {
    return TurnBy({transform, true}, degrees, seconds, turn);
}

Tween Tweens::Rotate(Weak<Transform> transform, Quaternion to, float seconds) {
    return TurnTo({transform, false}, to, seconds);
}

Tween Tweens::RotateLocal(Weak<Transform> transform, Quaternion to, float seconds) {
    return TurnTo({transform, true}, to, seconds);
}

}  // namespace engine
