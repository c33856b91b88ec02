/*
 * Poses a pendulum and its cabin on every Process call from sines of the game time, using a path
 * tangent and a sign that WhenCreated works out once.
 */
#include "race/hazards/props/wrecking_ball.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/hazards/placement.h"

namespace race {

DESCRIBE(WreckingBallControl, FIELD(_pendulum), FIELD(_cabin), FIELD(_pendulumRoot), FIELD(_speed),
         FIELD(_maxPedulumAngle), FIELD(_maxCabinAngle), FIELD(_pendulumDelay), FIELD(_rotationCurve));

void WreckingBallControl::Process(float) {
    _pendulumRoot->SetRotation(LookRotation(_tangent));
    OscillateWithCurve(_maxPedulumAngle, _maxCabinAngle);
}

void WreckingBallControl::WhenCreated() {
    const auto& path = HazardPath();
    _tangent = path.GetRawDirectionPoint(path.CalculateClosestPointOnPathData(_pendulumRoot->Position())).Tangent;
    // A cabin that faces against the tangent gets its twist mirrored.
    ReverseCabinValue = Math::Sign(Dot(_cabin->Forward(), _tangent));
    GameLoop::Add(this);
}

void WreckingBallControl::OscillateWithCurve(float maxPendulumAngle, float maxCabinAngle) {
    const float swing = _rotationCurve.Evaluate(std::sin(Time::Now() * _speed));
    // The delay comes off the time before the speed multiplies it: at speed 2, a delay of 0.1 s is
    // 0.2 radians of phase.
    const float twist = std::sin((Time::Now() - _pendulumDelay) * _speed);
    _pendulum->SetLocalEulerAngles({0, 0, swing * maxPendulumAngle});
    _cabin->SetLocalEulerAngles({0, ReverseCabinValue * twist * maxCabinAngle, 0});
}

}  // namespace race
