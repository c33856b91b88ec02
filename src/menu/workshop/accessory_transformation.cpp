#include "menu/workshop/accessory_transformation.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(AccessoryFuseSuccessAnim, FIELD(rectTransform), FIELD(accessoryFuseItem), FIELD(accessoryTitleInfo),
         FIELD(lightCanvases), FIELD(shine), FIELD(failGlow), FIELD(changeFx), FIELD(failFx),
         FIELD(upgradeSuccessSound), FIELD(failSound), FIELD(scaleMax1), FIELD(scaleMax2), FIELD(ease),
         FIELD(stepDuration), FIELD(scaleDecrease), FIELD(scaleBaseMin), FIELD(scaleMinLimit),
         FIELD(scaleLaseDurationMultiplier), FIELD(shinnySpeed));

void AccessoryFuseSuccessAnim::SetupData(Shared<AccessoryData> dataFuseAccessory,
                                         Shared<AccessoryData> dataResultAccessory) {
    _dataFuseAccessory = dataFuseAccessory;
    _dataResultAccessory = dataResultAccessory;
    StopAnim();
    Show(_dataFuseAccessory);
}

void AccessoryFuseSuccessAnim::Show(const Shared<AccessoryData>& accessory) const {
    accessoryFuseItem->Setup(accessory);
    accessoryTitleInfo->SetupData(accessory);
}

void AccessoryFuseSuccessAnim::StopAnim() {
    _mainSequence.Kill();
    Tweens::Kill(rectTransform);
    rectTransform->SetLocalScale(Vector3(1));
    rectTransform->SetLocalEulerAngles({});
    shine->SetAnchoredPosition({-rectTransform->Width(), 0});
    failGlow->SetAlpha(0);
    for (const auto& light : lightCanvases) light->SetAlpha(0);
}

void AccessoryFuseSuccessAnim::PlayAnim(float delayBegin, float shakeDuration, Action<> onChanged) {
    StopAnim();
    const int pulses = static_cast<int>(std::ceil(2 * shakeDuration));
    _mainSequence = Tweens::Sequence(this)
                        .Wait(delayBegin)
                        .Append(ScaleSequence(pulses))
                        .Join(LightAnim(pulses, std::move(onChanged)))
                        .Append(Tweens::Slide(shine, {rectTransform->Width(), 0}, shinnySpeed).With(Ease::Linear));
}

Tween AccessoryFuseSuccessAnim::ScaleSequence(int pulses) const {
    const auto scaleTo = [this](float scale, float seconds) {
        return Tweens::Scale(rectTransform, scale, seconds).With(ease);
    };
    const auto sequence = Tweens::Sequence(rectTransform);
    for (int pulse = 0; pulse < pulses; ++pulse) {
        const float trough = std::max(scaleMinLimit, scaleBaseMin - scaleDecrease * static_cast<float>(pulse));
        const float slowness = pulse == pulses - 1 ? scaleLaseDurationMultiplier : 1;
        sequence.Append(scaleTo(scaleMax1, stepDuration)).Append(scaleTo(trough, stepDuration * slowness));
    }
    return sequence.Call([sound = upgradeSuccessSound] { SoundManager::Instance()->PlayOneShotFx(sound); })
        .Append(scaleTo(scaleMax2, stepDuration))
        .Append(scaleTo(1, stepDuration));
}

Tween AccessoryFuseSuccessAnim::LightAnim(int pulses, Action<> onChanged) const {
    // The light is at its brightest at the end of the last trough, which hides the change.
    const float half = static_cast<float>(pulses) * stepDuration;
    const float brightAt = 2 * half + stepDuration * (scaleLaseDurationMultiplier - 1);
    const auto sequence = Tweens::Sequence(rectTransform);
    for (const auto& light : lightCanvases) {
        sequence.Insert(half, Tweens::Fade(light, 1, brightAt - half).With(ease));
        sequence.Insert(brightAt, Tweens::Fade(light, 0, 2 * stepDuration));
    }
    return sequence.CallAt(brightAt, Bind(this, [this, onChanged] {
                               Show(_dataResultAccessory);
                               changeFx->Play();
                               onChanged();
                           }));
}

void AccessoryFuseSuccessAnim::PlayFailure() {
    StopAnim();
    failFx->Play();
    SoundManager::Instance()->PlayOneShotFx(failSound);
    _mainSequence = Tweens::Sequence(this)
                        .Append(Tweens::Fade(failGlow, 1, 0.08f))
                        .Join(Tweens::Shake(Tweens::LocalAnglesOf(rectTransform), {0, 0, 14}, 0.7f, {.Vibrato = 18}))
                        .Append(Tweens::Fade(failGlow, 0.35f, 0.6f));
}

}  // namespace menu
