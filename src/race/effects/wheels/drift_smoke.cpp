/*
 * Blows tyre smoke back along the path its emitter has just travelled. Process turns the change in
 * position and the car's share of speed into one local velocity, and Steer, hooked in as the
 * particle system's step callback, writes that over the velocity of each particle. WhenStarted
 * sets the hook and the first position.
 */
#include "race/effects/wheels/drift_smoke.h"

#include <cmath>
#include <utility>

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/transform.h"
#include "race/effects/speed_share.h"

namespace race {

DESCRIBE(DriftSmoke, FIELD(_particleSystem), FIELD(_speedRange), FIELD(_gravityScale), FIELD(_randomStrength));
DESCRIBE(DriftSmokeOpaque);

void DriftSmoke::Process(float) {
    constexpr float Gravity = 9.8f;
    const Vector3 position = GetTransform()->Position();
    // Taken before the check below, so that the stored position stays current while the smoke is
    // off and a restart does not measure the whole pause.
    const Vector3 travel = position - std::exchange(_previousPosition, position);
    if (!_particleSystem->IsPlaying()) return;

    const float share = _controller ? SpeedShareOf(*_controller->Machine) : 0;
    const Vector3 back = GetTransform()->InverseTransformDirection(Normalized(MathKit::WithY(-travel, 0)));
    _localVelocity =
        back * Math::LerpUnclamped(_speedRange.x, _speedRange.y, share) + Vectors::Up * (Gravity * _gravityScale);
}

void DriftSmoke::WhenStarted() {
    const auto parent = GetObject()->Parent();
    _controller = parent ? parent->Find<BaseCarController>() : nullptr;
    if (!_controller)
        Log::Error("Không lấy được controller do drift vfx không phải con của transform BaseCarController");
    _previousPosition = GetTransform()->Position();
    _particleSystem->EachStep = Bind(this, &DriftSmoke::Steer);
}

void DriftSmoke::Steer(std::span<Particle> particles) const {
    // Neighbouring particles differ by one radian, about 57 degrees, which spreads them round a
    // circle without random numbers.
    float angle = 0;
    for (Particle& particle : particles) {
        particle.Velocity = _localVelocity + Vector3(std::cos(angle), std::sin(angle), 0) * _randomStrength;
        ++angle;
    }
}

DriftSmokeOpaque::DriftSmokeOpaque() {
    _gravityScale = 0.283f;
    _randomStrength = 0.425f;
}

}  // namespace race
