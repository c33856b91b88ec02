/*
 * Holds the longer functions on single numbers. Those for angles reduce the problem to the
 * shortest turn with `DeltaAngle`, then use the plain versions, so their results are not wrapped
 * back into 0..360.
 */
#include "engine/math/scalar.h"

#include <algorithm>

#include "engine/math/vector.h"

namespace engine::Math {

bool Approximately(float a, float b) {
    // The second bound lets 0 equal 0, where the relative one is 0 and the strict comparison would
    // fail.
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), Epsilon * 8);
}

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return LerpUnclamped(from, to, t * t * (3 - 2 * t));
}

float MoveTowards(float current, float target, float maxStep) {
    if (std::abs(target - current) <= maxStep) return target;
    return current + Sign(target - current) * maxStep;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    // Runs the vector version along x, so `velocity` goes in and comes back through `state`.
    Vector3 state(velocity, 0, 0);
    const auto next =
        engine::SmoothDamp(Vector3(current, 0, 0), Vector3(target, 0, 0), state, smoothTime, deltaTime, maxSpeed);
    velocity = state.x;
    return next.x;
}

float Repeat(float value, float length) {
    if (length == 0) return 0;
    // -1 with length 360 gives 359. Rounding could step just outside the range, hence the clamp.
    return Clamp(value - std::floor(value / length) * length, 0, length);
}

float PingPong(float value, float length) {
    // With length 3, value 4 gives 3 - |4 - 3| = 2, on the way back.
    return length - std::abs(Repeat(value, length * 2) - length);
}

float DeltaAngle(float from, float to) {
    const float turn = Repeat(to - from, 360);
    // From 10 to 350 the turn is 340, which becomes -20.
    return turn > 180 ? turn - 360 : turn;
}

float LerpAngle(float from, float to, float t) {
    return from + DeltaAngle(from, to) * Clamp01(t);
}

float MoveTowardsAngle(float current, float target, float maxStep) {
    const float turn = DeltaAngle(current, target);
    // From 350 to 10, a step of 5 gives 355 and a step of 15 gives 365; a step of 30 returns
    // `target` itself, 10.
    return std::abs(turn) <= maxStep ? target : MoveTowards(current, current + turn, maxStep);
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    return SmoothDamp(current, current + DeltaAngle(current, target), velocity, smoothTime, deltaTime, maxSpeed);
}

double Round(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    // Scaling a huge value can overflow; it is then returned as it is.
    return std::isfinite(scaled) ? Round(scaled) / scale : value;
}

}  // namespace engine::Math
