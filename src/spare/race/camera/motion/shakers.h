#pragma once

#include "engine/physics/collision.h"
#include "race/camera/motion/transform_offset.h"

namespace race {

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
