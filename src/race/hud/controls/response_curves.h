#pragma once

#include "race/layer.h"

namespace race {

/// Turns a drag's share of its range, from 0 to 1, into the strength of the steering.
class ICurve {
public:
    virtual ~ICurve() = default;

    virtual float Evaluate(float t) const = 0;
    /// The inverse of `Evaluate`.
    virtual float Sample(float value) const = 0;
};

/// Nothing within a dead zone, then a power of the rest. A lower power makes small drags steer harder.
class LatePowerCurve final : public ICurve {
public:
    LatePowerCurve(float deadZone, float power) : _deadZone(deadZone), _power(power) {}

    float Evaluate(float t) const override;
    float Sample(float value) const override;
    void ChangePower(float power) { _power = power; }

private:
    float _deadZone;
    float _power;
};

/// One power near the centre and another beyond it; the two meet at `softZone`.
class TwoPowerCurve final : public ICurve {
public:
    TwoPowerCurve(float softZone, float softPower, float hardPower);

    float Evaluate(float t) const override;
    float Sample(float value) const override;

private:
    float _softZone;
    float _softPower;
    float _hardPower;
    float _softParam;
    float _softSteerThreshold;
};

}  // namespace race
