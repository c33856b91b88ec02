#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "ui/items/accessory_data_item_origin.h"

namespace menu {

/// The accessory on the anvil. It pulses as the ingredients go in, and comes out of a flash of light as its next
/// quality.
class AccessoryFuseSuccessAnim : public Component {
public:
    DESCRIBED(AccessoryFuseSuccessAnim);

    /// Shows it as it was.
    void SetupData(Shared<AccessoryData> dataFuseAccessory, Shared<AccessoryData> dataResultAccessory);
    /// The pulses go on for so many seconds. `onChanged` runs when the new accessory appears.
    void PlayAnim(float delayBegin, float shakeDuration, Action<> onChanged);
    /// It withstands the hammer, and stays as it is.
    void PlayFailure();
    void StopAnim();

private:
    void Show(const Shared<AccessoryData>& accessory) const;
    Tween ScaleSequence(int pulses) const;
    Tween LightAnim(int pulses, Action<> onChanged) const;

    Weak<RectTransform> rectTransform;
    Weak<AccessoryDataItemOrigin> accessoryFuseItem;
    Weak<AccessoryTitleInfo> accessoryTitleInfo;
    std::vector<Weak<CanvasGroup>> lightCanvases;
    Weak<RectTransform> shine;  ///< Sweeps across the new accessory.
    Weak<CanvasGroup> failGlow;
    Weak<ParticleSystem> changeFx;
    Weak<ParticleSystem> failFx;
    Weak<AudioClip> upgradeSuccessSound;
    Weak<AudioClip> failSound;
    float scaleMax1 = 1.1f;
    float scaleMax2 = 1.3f;
    Ease ease = Ease::Linear;
    float stepDuration = 0.12f;
    float scaleDecrease = 0.02f;
    float scaleBaseMin = 0.8f;
    float scaleMinLimit = 0.7f;
    float scaleLaseDurationMultiplier = 1.5f;
    float shinnySpeed = 1;

    Shared<AccessoryData> _dataFuseAccessory;
    Shared<AccessoryData> _dataResultAccessory;
    Tween _mainSequence;
};

}  // namespace menu
