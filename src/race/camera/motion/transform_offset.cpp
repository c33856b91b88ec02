/*
 * Sways an object by replacing its last offset with a new one each frame, which leaves room for
 * other code to move the same transform. The noise version builds the offset from sums of
 * channels, one sum per axis, scaled by `Weight`. The car observer writes that weight every frame
 * from the car's share of speed.
 */
#include "race/camera/motion/transform_offset.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/noise.h"
#include "engine/math/rotation.h"
#include "race/effects/speed_share.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(TransformOffset);
DESCRIBE(NoiseParams, FIELD(Frequency), FIELD(Amplitude), FIELD(Constant));
DESCRIBE(TransformNoise, FIELD(Weight), FIELD(_positionNoiseX), FIELD(_positionNoiseY), FIELD(_positionNoiseZ),
         FIELD(_orientationNoiseX), FIELD(_orientationNoiseY), FIELD(_orientationNoiseZ));
DESCRIBE(CarNoiseObserver, FIELD(_noise));

namespace {

float SumOfChannels(const std::vector<NoiseParams>& channels) {
    float sum = 0;
    for (const NoiseParams& channel : channels) sum += channel.GetValueAt(Time::Now(), 0);
    return sum;
}

}  // namespace

void TransformOffset::EachFrame() {
    Transform& pose = *GetTransform();
    const Vector3 translate = NextTranslate();
    const Vector3 rotate = NextRotate();
    // Only the change is applied: with a last offset of 0.2 and a new one of 0.5 the object moves
    // by 0.3, and movement from elsewhere is kept.
    pose.SetLocalPosition(pose.LocalPosition() + translate - _lastTranslate);
    // Turning by the difference of the angles would leave a little behind each frame, and tilt a camera for good.
    pose.SetLocalRotation(Normalized(pose.LocalRotation() * Inverse(Euler(_lastRotate)) * Euler(rotate)));
    _lastTranslate = translate;
    _lastRotate = rotate;
}

float NoiseParams::GetValueAt(float time, float timeOffset) const {
    const float phase = Frequency * time + timeOffset;
    // Both forms are centred on zero and span about `Amplitude` in all, so an amplitude of 2 sways
    // between -1 and 1.
    return (Constant ? std::cos(2 * Math::Pi * phase) * 0.5f : Math::PerlinNoise(phase, 0) - 0.5f) * Amplitude;
}

Vector3 TransformNoise::NextTranslate() const {
    return Vector3(SumOfChannels(_positionNoiseX), SumOfChannels(_positionNoiseY), SumOfChannels(_positionNoiseZ)) *
           Weight;
}

Vector3 TransformNoise::NextRotate() const {
    return Vector3(SumOfChannels(_orientationNoiseX), SumOfChannels(_orientationNoiseY),
                   SumOfChannels(_orientationNoiseZ)) *
           Weight;
}

void CarNoiseObserver::Init(Weak<BaseCarController> player) {
    _machine = player->Machine;
    SetEnabled(true);
}

void CarNoiseObserver::EachFrame() {
    // Without a machine the weight is 0, which stills the noise.
    _noise->Weight = _machine ? SpeedShareOf(*_machine) : 0;
}

}  // namespace race
