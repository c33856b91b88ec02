/*
 * Holds the clock that indexed animations share and the curves that they follow. Start subscribes
 * a step to the Updater's frame event, the step has to call Advance once a frame, and Advance
 * unsubscribes it when the time is up.
 */
#include "spare/ui/motion/indexed_animation.h"

#include "common/components/updater.h"
#include "engine/animation/ease.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace ui {

DESCRIBE_ENUM(EaseType, None, Linear, InOutSine, InQuad, OutQuad, OutCubic, InOutQuad, InQuart, AnimCurve);
DESCRIBE_ENUM(PosType, Local, Global, Anchored);

namespace {

constexpr float ShortestRunSeconds = 0.01f;

}  // namespace

float EaseProgress(EaseType easeType, float time) {
    switch (easeType) {
        case EaseType::Linear: return Eased(Ease::Linear, time);
        case EaseType::InOutSine: return Eased(Ease::OutSine, time);  // Despite its name, it starts at full speed.
        case EaseType::InQuad: return Eased(Ease::InQuad, time);
        case EaseType::OutQuad: return Eased(Ease::OutQuad, time);
        case EaseType::OutCubic: return Eased(Ease::OutCubic, time);
        case EaseType::InOutQuad: return Eased(Ease::InOutQuad, time);
        case EaseType::InQuart: return Eased(Ease::InQuart, time);
        default: return 1;
    }
}

void IndexedRun::Start(float& animTime, Action<> step) {
    // Written back to the caller's own variable, so that it can divide by the time afterwards.
    if (animTime <= 0) animTime = ShortestRunSeconds;
    _countTime = 0;
    // Has to come before the new step is stored, since the old one is what must be unsubscribed.
    Updater::Instance()->OnUpdate -= _step;
    _step = std::move(step);
    Updater::Instance()->OnUpdate += _step;
}

bool IndexedRun::Advance(float animTime) {
    _countTime += Time::Delta();
    if (_countTime < animTime) return false;
    Updater::Instance()->OnUpdate -= _step;
    return true;
}

}  // namespace ui
