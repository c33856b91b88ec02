#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "race/vehicle/player.h"

namespace race {

class BaseCarMachine;

/// Moves its object by an offset that changes every frame, taking the last one back first.
class TransformOffset : public Component {
public:
    DESCRIBED(TransformOffset);

protected:
    void EachFrame() override;

    virtual Vector3 NextTranslate() const = 0;
    /// Euler degrees.
    virtual Vector3 NextRotate() const = 0;

private:
    Vector3 _lastTranslate;
    Vector3 _lastRotate;
};

/// Shakes by the square of its trauma, which wears off.
class Shaker : public TransformOffset {
public:
    DESCRIBED(Shaker);

    /// From -1 to 1.
    static float PerlinNoise(float seed, float time);

    void AddTrauma(float addition) { _trauma = std::min(_trauma + addition, 1.0f); }

private:
    void EachFrame() override;
    Vector3 NextTranslate() const override;
    Vector3 NextRotate() const override;
    Vector3 Wobble(float firstSeed, Vector3 amplitudes, Vector3 speeds) const;

    float _trauma = 0;
    float _traumaReduceRate = 1;  ///< A second.

    // Despite their names these move it, along x, y and z.
    float _yaw = 0;
    float _pitch = 0;
    float _roll = 0;
    float _yawSpeed = 1;
    float _pitchSpeed = 1;
    float _rollSpeed = 1;

    Vector3 _offset;  ///< Degrees about each axis.
    Vector3 _offsetSpeed{1, 1, 1};
};

/// Turns the collisions of its object into a shaker's trauma.
class ImpactShaker : public Component {
public:
    DESCRIBED(ImpactShaker);

    void CollisionResponse(const Collision& other);
    void WhenCollisionEntered(const Collision& collision) override { CollisionResponse(collision); }

private:
    Weak<Shaker> _shakeTarget;
    float _impulseToTraumaRatio = 0;
};

struct NoiseParams {
    DESCRIBED(NoiseParams);

    float GetValueAt(float time, float timeOffset) const;

    float Frequency = 0;
    float Amplitude = 0;    ///< From the lowest value to the highest.
    bool Constant = false;  ///< A cosine in place of noise.
};

/// Sways by sums of noise channels.
class TransformNoise : public TransformOffset {
public:
    DESCRIBED(TransformNoise);

    float Weight = 1;

private:
    Vector3 NextTranslate() const override;
    Vector3 NextRotate() const override;

    std::vector<NoiseParams> _positionNoiseX;
    std::vector<NoiseParams> _positionNoiseY;
    std::vector<NoiseParams> _positionNoiseZ;
    std::vector<NoiseParams> _orientationNoiseX;
    std::vector<NoiseParams> _orientationNoiseY;
    std::vector<NoiseParams> _orientationNoiseZ;
};

/// Makes a noise grow with the speed of the player's car. It is disabled until `Init`.
class CarNoiseObserver : public CarDependant {
public:
    DESCRIBED(CarNoiseObserver);

    void Init(Weak<BaseCarController> player) override;

private:
    void EachFrame() override;

    Weak<TransformNoise> _noise;
    Weak<BaseCarMachine> _machine;
};

/// Keeps its object's local position where it was while the game is paused.
class FixDeviatedVC : public Component {
public:
    DESCRIBED(FixDeviatedVC);

private:
    void WhenEnabled() override { _cache = GetTransform()->LocalPosition(); }
    void LateInFrame() override;

    Vector3 _cache;
};

}  // namespace race
