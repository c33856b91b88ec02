#pragma once

#include <cstdint>
#include <vector>

#include "engine/animation/tween.h"

namespace engine {

class Transform;

/// How a turn gets to its Euler angles.
enum class Turn {
    Shortest,
    Full,        ///< By the whole difference, so that 360 or 720 spins.
    AddedLocal,  ///< The angles are added to the rotation, about the object's own axes.
};

/// A jolt away and back that swings out.
struct PunchStyle {
    int Vibrato = 10;      ///< Swings a second.
    float Elasticity = 1;  ///< How far it swings to the other side: from 0, not at all, to 1, just as far.
};

struct ShakeStyle {
    int Vibrato = 10;       ///< Jolts a second.
    float Randomness = 90;  ///< Degrees by which a jolt may stray from going straight back.
    bool FadesOut = true;
};

enum class PathShape { Straight, Smooth };

/// Starts tweens. Each takes its object, where to go and the seconds to take; `Tween` has the settings. A handle that
/// was never set throws `MissingError`. gui_tweens.h, material_tweens.h and sound_tweens.h add more.
namespace Tweens {

/// An empty sequence, to be filled in the same frame. It has no object of its own unless it is given an `owner`.
Tween Sequence(Weak<Tracked> owner = nullptr);

/// Calls back later. A bound callback's object is the tween's target.
Tween Delay(float seconds, Action<> callback);

/// Moves any property.
Tween To(TweenProperty property, TweenValue end, float seconds);

/// Hands `apply` the value at every step: `Tweens::Value(0, 1, 0.5f, Bind(this, &Portal::SetGlow))`. A bound handler's
/// object is the tween's target.
Tween Value(float from, float to, float seconds, Action<float> apply);
Tween Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> apply);
Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> apply);
Tween Value(Color from, Color to, float seconds, Action<Color> apply);
/// The same for a whole number, which stays exact where a float would not.
Tween Count(std::int64_t from, std::int64_t to, float seconds, Action<std::int64_t> apply);

Tween Punch(TweenProperty property, Vector3 by, float seconds, PunchStyle style = {});
/// `strength` is the largest offset on each axis.
Tween Shake(TweenProperty property, Vector3 strength, float seconds, ShakeStyle style = {});
/// From where the property is, through the points, at an even speed before easing.
Tween Path(TweenProperty property, std::vector<Vector3> points, float seconds, PathShape shape = PathShape::Smooth);

// A transform's properties, for `To`, `Punch`, `Shake` and `Path`.
TweenProperty PositionOf(Weak<Transform> transform);
TweenProperty LocalPositionOf(Weak<Transform> transform);
TweenProperty ScaleOf(Weak<Transform> transform);
TweenProperty LocalAnglesOf(Weak<Transform> transform);

Tween Move(Weak<Transform> transform, Vector3 to, float seconds);
Tween Move(Weak<Transform> transform, Along axis, float to, float seconds);
Tween MoveLocal(Weak<Transform> transform, Vector3 to, float seconds);
Tween MoveLocal(Weak<Transform> transform, Along axis, float to, float seconds);
Tween Scale(Weak<Transform> transform, Vector3 to, float seconds);
Tween Scale(Weak<Transform> transform, float to, float seconds);
Tween Scale(Weak<Transform> transform, Along axis, float to, float seconds);
Tween Rotate(Weak<Transform> transform, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween RotateLocal(Weak<Transform> transform, Vector3 degrees, float seconds, Turn turn = Turn::Shortest);
Tween Rotate(Weak<Transform> transform, Quaternion to, float seconds);
Tween RotateLocal(Weak<Transform> transform, Quaternion to, float seconds);

// These act on every tween that moves `target` or is owned by it, but not on steps of a sequence.
void Kill(Weak<Tracked> target);
void Complete(Weak<Tracked> target);
bool IsTweening(Weak<Tracked> target);

void KillAll();

}  // namespace Tweens

}  // namespace engine
