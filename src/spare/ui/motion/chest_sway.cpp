/*
 * Animates a chest in two ways. ChestCampaignAnim notes the rest positions once and then works out
 * each pose anew from the game time, so nothing adds up from frame to frame. ChestCampaignAnim2
 * instead joins tweens into one endless sequence and has no work of its own per frame.
 */
#include "spare/ui/motion/chest_sway.h"

#include <cmath>

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace ui {

DESCRIBE(ChestCampaignAnim, FIELD(ruong), FIELD(nap), FIELD(anhSang), FIELD(rotaAmplitude), FIELD(rotaSpeed),
         FIELD(ruongMoveAmplitude), FIELD(ruongMoveSpeed), FIELD(napMoveAmplitude), FIELD(napMoveSpeed),
         FIELD(lightScaleAmplitude), FIELD(lightScaleSpeed));
DESCRIBE(ChestCampaignAnim2, FIELD(chest).Optional(), FIELD(chestUp), FIELD(chestDown), FIELD(timeChest),
         FIELD(lib).Optional(), FIELD(libUp), FIELD(libDown), FIELD(timeLib), FIELD(chestLight).Optional(),
         FIELD(scaleMin), FIELD(scaleMax), FIELD(timeScale), FIELD(rotaParent).Optional(), FIELD(minRota),
         FIELD(maxRota), FIELD(timeRota), FIELD(ease), FIELD(loopType), METHOD(PlayAnim));

void ChestCampaignAnim::WhenStarted() {
    // Kept in the parent's space, so that the body goes along when a layout or a list moves the chest.
    ruongPosition = ruong->LocalPosition();
    napLocalPosition = nap->LocalPosition();
}

void ChestCampaignAnim::EachFrame() {
    const float now = Time::Now();
    // Maps the sine from -1..1 to low..high: for 2 and 3, a sine of 0 gives 2.5.
    const auto wave = [now](float speed, float low, float high) {
        return Remap(std::sin(now * speed), -1, 1, low, high);
    };

    GetTransform()->SetEulerAngles({0, 0, rotaAmplitude * std::sin(now * rotaSpeed)});
    // With a positive amplitude, the absolute cosine keeps the body at or above its rest position
    // and lifts it twice in each period.
    ruong->SetLocalPosition(ruongPosition +
                            Vectors::Up * (ruongMoveAmplitude * std::abs(std::cos(now * ruongMoveSpeed))));
    nap->SetLocalPosition(napLocalPosition + Vectors::Up * wave(napMoveSpeed, 0, napMoveAmplitude));
    Vector3 lightScale = anhSang->LocalScale();
    lightScale.x = wave(lightScaleSpeed, lightScaleAmplitude.x, lightScaleAmplitude.y);
    anhSang->SetLocalScale(lightScale);
}

void ChestCampaignAnim2::PlayAnim() {
    // Without this, a second call would leave two endless sequences moving the same parts.
    sequence.Kill();
    sequence = Tweens::Sequence(this).With(ease).Repeat(Tween::Forever, loopType);
    // Half the time goes to one way, as a yoyo loop spends the other half coming back.
    AddBob(chest, chestDown, chestUp, timeChest / 2);
    AddBob(lib, libDown, libUp, timeLib / 2);
    if (chestLight) sequence.Join(Tweens::Scale(chestLight, scaleMax, timeScale / 2).From(scaleMin).With(ease));
    if (rotaParent) {
        // Set at once, because the tween is given only its end.
        rotaParent->SetLocalEulerAngles({0, 0, minRota});
        sequence.Join(Tweens::RotateLocal(rotaParent, Vector3(0, 0, maxRota), timeRota / 2).With(ease));
    }
}

void ChestCampaignAnim2::AddBob(Weak<RectTransform> part, Vector3 down, Vector3 up, float seconds) {
    if (!part) return;
    part->SetAnchoredPosition(Vector2(down));
    sequence.Join(Tweens::MoveLocal(part, up, seconds).With(ease));
}

}  // namespace ui
