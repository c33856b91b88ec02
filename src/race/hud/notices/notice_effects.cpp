/*
 * Plays the flourishes around the kill banner. PlayerCombatNoti_Effect chooses types by the length
 * of the streak and looks each up among the effects that content has wired to it. The effects
 * share one interface but run on different means: a sprite sheet stepped per frame, tweens, or a
 * particle system. InFrontOfCamera stands apart and places its object relative to the main camera.
 */
#include "race/hud/notices/notice_effects.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/render/camera.h"
#include "race/hud/notices/kill_streak.h"

namespace race {

DESCRIBE_ENUM(NotiEffectType, Flare, WhiteParticle, YellowParticle, FireWall, Transition);
DESCRIBE(PlayerCombatNoti_Effect, FIELD(_effectSources), METHOD(PlayEffect));
DESCRIBE(SpriteSheetAnimation, FIELD(sprites), FIELD(animationTime), FIELD(spriteRenderer), METHOD(PlayAnim),
         METHOD(StopAnim));
DESCRIBE(FlareEffect, FIELD(_type), FIELD(_glowCVG));
DESCRIBE(FireWallEffect, FIELD(_type), FIELD(_fireImage), FIELD(_canvasGroup));
DESCRIBE(TransitionEffect, FIELD(_type), FIELD(_straightSections2), FIELD(_startXPos), FIELD(_randomDuration));
// The type is set in content, which lets this one class serve both the white and the yellow
// particles.
DESCRIBE(WhiteParticleEffect, FIELD(_type), FIELD(_particle));
DESCRIBE(InFrontOfCamera, FIELD(_offset));

void PlayerCombatNoti_Effect::PlayEffect(int attackCount) {
    using enum NotiEffectType;
    // Five kills or more replace the transition with the flare, the fire wall and the yellow
    // particles. Below that the transition plays, joined by white particles at 2 and 3.
    if (attackCount >= KillStreakAnnouncementsController::MAX_COMBO_COUNT) {
        for (const auto type : {Flare, FireWall, YellowParticle}) PlayNotiEffect(type);
        return;
    }
    PlayNotiEffect(Transition);
    if (attackCount == 2 || attackCount == 3) PlayNotiEffect(WhiteParticle);
}

void PlayerCombatNoti_Effect::PlayNotiEffect(NotiEffectType type) const {
    // A type that content has not wired is passed over. The null callback means that nobody waits
    // for the end.
    if (const auto effect = EffectOf(type)) effect->PlayEffect(nullptr);
}

void PlayerCombatNoti_Effect::StopNotiEffect(NotiEffectType type) const {
    if (const auto effect = EffectOf(type)) effect->StopEffect();
}

Weak<INotiCombatPlayerEffect> PlayerCombatNoti_Effect::EffectOf(NotiEffectType type) const {
    const auto found = std::ranges::find(_effectSources, type, [](const auto& effect) { return effect->Type(); });
    return found == _effectSources.end() ? nullptr : *found;
}

void SpriteSheetAnimation::PlayAnim() {
    currentFrame = 0;
    timer = 0;
    // An empty sheet keeps the image off and EachFrame idle, so its division never meets a count
    // of zero.
    isPlaying = !sprites.empty();
    spriteRenderer->GetObject()->SetActive(isPlaying);
}

void SpriteSheetAnimation::StopAnim() {
    isPlaying = false;
    spriteRenderer->GetObject()->SetActive(false);
}

void SpriteSheetAnimation::EachFrame() {
    if (!isPlaying) return;
    timer += Time::Delta();
    // Each picture gets an equal share: 20 sprites in 1 s stay 0.05 s each. A frame moves on by
    // one picture at most.
    if (timer < animationTime / static_cast<float>(sprites.size())) return;

    timer = 0;
    // Stepping past the last sprite switches the image off.
    ++currentFrame < std::ssize(sprites) ? spriteRenderer->SetSprite(sprites[currentFrame]) : StopAnim();
}

void FlareEffect::PlayEffect(Action<> onCompleted) {
    PlayAnim();
    _tweener.Kill();
    // The glow takes animationTime to rise and as long again to fall, so at 1 s it lasts 2 s,
    // while the callback comes after the first.
    _tweener = Tweens::Sequence(this)
                   .Append(Tweens::Fade(_glowCVG, 1, animationTime).From(0.0f))
                   .Append(Tweens::Fade(_glowCVG, 0, animationTime));
    if (onCompleted) Helper::Delay(this, animationTime, onCompleted);
}

void FireWallEffect::PlayEffect(Action<>) {
    // StopEffect hides the fire through the image's alpha, so that must be restored here; the
    // fade-in works on the group instead.
    _fireImage->SetAlpha(1);
    Tweens::Fade(_canvasGroup, 1, 0.5f).From(0.0f);
    // Unscaled, the wait goes on while game time is slowed or stopped.
    Tweens::Delay(1.5f, Bind(this, &FireWallEffect::StopEffect)).Unscaled();
}

void TransitionEffect::PlayEffect(Action<>) {
    _sequence.Kill();
    _sequence = Tweens::Sequence(this);
    for (const auto& streak : _straightSections2) {
        const auto rect = streak->GetRectTransform();
        const float seconds = Random::Range(_randomDuration.x, _randomDuration.y);
        rect->SetSizeDelta({static_cast<float>(Random::Range(10, 150)), 5});
        rect->SetAnchoredX(_startXPos);
        streak->SetAlpha(1);
        _sequence.Insert(0, Tweens::Slide(rect, Along::X, -_startXPos, seconds));
        // The fade fills the last 40 percent of the slide: a streak that takes 0.5 s fades from
        // 0.3 s to 0.5 s and vanishes as it arrives.
        _sequence.Insert(0.6f * seconds, Tweens::Fade(streak, 0, 0.4f * seconds));
    }
}

void InFrontOfCamera::LateInFrame() {
    if (!Camera::Main()) return;

    const auto eye = Camera::Main()->GetTransform();
    // The offset is in the camera's own axes, so the object turns with the view. Without a main
    // camera it stays where it was.
    GetTransform()->SetPositionAndRotation(eye->TransformPoint(_offset), eye->Rotation());
}

}  // namespace race
