#include "engine/animation/ease.h"

#include <cmath>
#include <numbers>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
              InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
              InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
              InOutBounce, InFlash, OutFlash, InOutFlash);

namespace {

// After `Linear`, the eases come in threes: a family's in, out and in-out.
enum class EaseFamily { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce, Flash };
enum class EaseEnd { In, Out, Both };

/// A ball dropped at 0 that comes to rest at 1, each bounce a quarter as high as the one before.
float DroppedBall(float t) {
    const float x = t * 2.75f;
    const auto arc = [x](float peakAt, float peak) { return (x - peakAt) * (x - peakAt) + peak; };
    if (x < 1) return arc(0, 0);
    if (x < 2) return arc(1.5f, 0.75f);
    return x < 2.5f ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

float EasedIn(EaseFamily family, float t, float overshoot) {
    constexpr float halfTurn = std::numbers::pi_v<float>;
    constexpr float elasticPeriod = 0.3f;
    switch (family) {
        case EaseFamily::Sine: return 1 - std::cos(t * halfTurn / 2);
        case EaseFamily::Quad: return t * t;
        case EaseFamily::Cubic: return t * t * t;
        case EaseFamily::Quart: return t * t * t * t;
        case EaseFamily::Quint: return t * t * t * t * t;
        case EaseFamily::Expo: return std::exp2(10 * (t - 1));
        case EaseFamily::Circ: return 1 - std::sqrt(1 - t * t);
        case EaseFamily::Elastic: return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * halfTurn / elasticPeriod);
        case EaseFamily::Back: return t * t * ((overshoot + 1) * t - overshoot);
        case EaseFamily::Bounce: return 1 - DroppedBall(1 - t);
        case EaseFamily::Flash: return std::pow(std::remainder(3 * t, 2.0f), 2.0f);
    }
    return t;
}

}  // namespace

float Eased(Ease ease, float time, float overshoot) {
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (ease == Ease::Linear) return time;

    const int index = static_cast<int>(ease) - 1;
    const auto family = static_cast<EaseFamily>(index / 3);
    const auto end = static_cast<EaseEnd>(index % 3);
    if (end == EaseEnd::In) return EasedIn(family, time, overshoot);
    if (end == EaseEnd::Out) return 1 - EasedIn(family, 1 - time, overshoot);

    overshoot *= 1.525f;  // Each half covers half of the way, and should still overshoot by a tenth of all of it.
    return time < 0.5f ? EasedIn(family, 2 * time, overshoot) / 2 : 1 - EasedIn(family, 2 - 2 * time, overshoot) / 2;
}

}  // namespace engine
