/*
 * Builds an endless turn lasting |TargetAngle / RotateSpeed| seconds, such as 180 / 90 = 2, in
 * unscaled time. A speed near 0 is refused before the division; its sign does not affect the
 * direction.
 */
#include "ui/motion/loops.h"

#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(LoadingIconAnimation, FIELD(TargetAngle), FIELD(RotateSpeed));

Tween LoadingIconAnimation::RotateTween() {
    if (Math::Approximately(RotateSpeed, 0)) {
        Log::Error("RotateSpeed không thể bằng 0!");
        return nullptr;
    }
    return Tweens::RotateLocal(GetTransform(), Vector3(0, 0, TargetAngle), std::abs(TargetAngle / RotateSpeed),
                               Turn::AddedLocal)
        .With(Ease::Linear)
        .Repeat(Tween::Forever)
        .Unscaled();
}

}  // namespace ui
