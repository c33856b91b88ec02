/*
 * Maps a drag's share to steering strength and back. Evaluate goes forward; Sample inverts it with
 * the reciprocal power, so its branch test has to mirror Evaluate's.
 */
#include "race/hud/controls/response_curves.h"

#include <cmath>

namespace race {

float LatePowerCurve::Evaluate(float t) const {
    return t < _deadZone ? 0 : std::pow(t - _deadZone, _power);
}

float LatePowerCurve::Sample(float value) const {
    const float beyondDeadZone = std::pow(value, 1 / _power);
    return beyondDeadZone > 0 ? beyondDeadZone + _deadZone : 0;
}

// _softParam scales the soft power to meet the hard one at softZone. With 0.5, 1 and 2 it is 0.5,
// and both branches give 0.25 there.
TwoPowerCurve::TwoPowerCurve(float softZone, float softPower, float hardPower)
    : _softZone(softZone),
      _softPower(softPower),
      _hardPower(hardPower),
      _softParam(std::pow(softZone, hardPower / softPower) / softZone),
      _softSteerThreshold(std::pow(softZone, hardPower)) {}

float TwoPowerCurve::Evaluate(float t) const {
    return t < _softZone ? std::pow(_softParam * t, _softPower) : std::pow(t, _hardPower);
}

float TwoPowerCurve::Sample(float value) const {
    return value < _softSteerThreshold ? std::pow(value, 1 / _softPower) / _softParam : std::pow(value, 1 / _hardPower);
}

}  // namespace race
