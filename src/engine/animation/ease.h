#pragma once

#include "engine/core/described.h"

namespace engine {

/// How a motion gathers and loses speed. `In` starts slowly, `Out` ends slowly; `Back` and `Elastic` overshoot.
enum class Ease {
    // clang-format off
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
    InFlash, OutFlash, InOutFlash,  ///< There, back and there again.
    // clang-format on
};
DESCRIBED_ENUM(Ease);

/// Makes the `Back` eases pass their end by a tenth.
inline constexpr float DefaultOvershoot = 1.70158f;

/// How far a motion has come after the fraction `time` of its length: exactly 0 at 0 and before, 1 at 1 and after.
float Eased(Ease ease, float time, float overshoot = DefaultOvershoot);

}  // namespace engine
