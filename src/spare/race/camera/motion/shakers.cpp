/*
 * Shakes a transform with smooth noise and holds another still while the game is paused.
 * Collisions add trauma in proportion to their impulse, each frame takes some away, and the
 * offsets for moving and turning both scale with what is left.
 */
#include "spare/race/camera/motion/shakers.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/noise.h"
#include "engine/physics/collision.h"

namespace race {

DESCRIBE(Shaker, FIELD(_trauma), FIELD(_traumaReduceRate), FIELD(_yaw), FIELD(_pitch), FIELD(_roll), FIELD(_yawSpeed),
         FIELD(_pitchSpeed), FIELD(_rollSpeed), FIELD(_offset), FIELD(_offsetSpeed), METHOD(AddTrauma));
DESCRIBE(ImpactShaker, FIELD(_shakeTarget), FIELD(_impulseToTraumaRatio));
DESCRIBE(FixDeviatedVC);

float Shaker::PerlinNoise(float seed, float time) {
    return 2 * Math::PerlinNoise(seed, time) - 1;
}

void Shaker::EachFrame() {
    TransformOffset::EachFrame();
    // The floor of 0 matters because a negative trauma would shake again once squared.
    _trauma = std::max(_trauma - _traumaReduceRate * Time::Delta(), 0.0f);
}

Vector3 Shaker::NextTranslate() const {
    return Wobble(0, {_yaw, _pitch, _roll}, {_yawSpeed, _pitchSpeed, _rollSpeed});
}

Vector3 Shaker::NextRotate() const {
    return Wobble(3, _offset, _offsetSpeed);
}

Vector3 Shaker::Wobble(float firstSeed, Vector3 amplitudes, Vector3 speeds) const {
    const Vector3 times = speeds * Time::Now();
    // Each axis has its own seed, 0 to 2 for moving and 3 to 5 for turning, so the axes don't
    // wobble in step.
    const Vector3 noise(PerlinNoise(firstSeed, times.x), PerlinNoise(firstSeed + 1, times.y),
                        PerlinNoise(firstSeed + 2, times.z));
    // A trauma of 0.5 gives a quarter of the amplitude.
    return amplitudes * noise * (_trauma * _trauma);
}

void ImpactShaker::CollisionResponse(const Collision& other) {
    _shakeTarget->AddTrauma(Length(other.Impulse) * _impulseToTraumaRatio);
}

void FixDeviatedVC::LateInFrame() {
    // The cache isn't refreshed at a time scale of 0, so a move made during the pause is undone.
    if (Time::Scale() == 0) return GetTransform()->SetLocalPosition(_cache);
    _cache = GetTransform()->LocalPosition();
}

}  // namespace race
