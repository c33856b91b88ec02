#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/math/curve.h"
#include "engine/tasks/routine.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"
#include "race/vehicle/rev/rev_settings.h"

namespace race {

/// Animates the light on the nitro button through its shader: `_Anim` picks the look and `_Slider` is its progress.
/// It follows the car that the player has when it is enabled.
class NitroEffectButton : public BaseCarEffect {
public:
    DESCRIBED(NitroEffectButton);

    // For the how-to-play popup; these run on real time.
    void ShowButtonTutorial();
    void PlayUseAnimTut() { Use(true); }
    void PlayStopAnimTut() { Stop(true); }
    void SetAlpha(float alpha) { ImageIngame->SetAlpha(alpha); }

private:
    enum class Look { Tutorial, Receive, Use };

    void WhenEnabled() override;
    void Listen(CarEvents& car) override;
    void PlayUseAnim();
    void PlayReceiveAnim();
    void PlayStopAnim() { Stop(false); }
    void PlayInterrupt();

    void Use(bool isTut);
    void Stop(bool isTut);
    void Begin(Look look);
    void SetSlider(float value);
    Routine PlayUseNitro(bool isTut);
    Routine UpdateTime(float duration, Curve curve, bool isTut);

    Weak<StartRevRemoveConfig> startRevRemoveConfig;
    Weak<Image> ImageIngame;
    Weak<Image> ImageStartgame;  ///< Shown until the first use, when there is no rev minigame.
    float ReceiveAnimDuration = 0.5f;
    Curve ReceiveAnimCurve;
    float StopAnimDuration = 0.3f;
    Curve StopAnimCurve;
    bool _isStopped = false;  ///< The stop animation runs.
    bool _isUsingNitro = false;
};

}  // namespace race
