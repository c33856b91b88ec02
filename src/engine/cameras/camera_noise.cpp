#include "engine/cameras/camera_noise.h"

#include "engine/core/describe.h"
#include "engine/math/noise.h"

namespace engine {

DESCRIBE(CameraNoise, FIELD(AmplitudeGain), FIELD(FrequencyGain), FIELD(Shift), FIELD(Degrees), FIELD(Frequency));

Vector3 NoiseVector(float time, int channel) {
    // Between whole rows, where the noise does not return to its middle at every whole time.
    const auto row = [&](int axis) {
        return Math::PerlinNoise(time, static_cast<float>(channel * 3 + axis) * 7 + 0.37f);
    };
    return Vector3(row(0), row(1), row(2)) * 2.0f - 1.0f;
}

CameraJolt CameraNoise::Advance(float seconds) {
    if (AmplitudeGain == 0) return {};

    _phase += seconds * Frequency * FrequencyGain;
    return {NoiseVector(_phase, 0) * Shift * AmplitudeGain, NoiseVector(_phase, 1) * Degrees * AmplitudeGain};
}

}  // namespace engine
