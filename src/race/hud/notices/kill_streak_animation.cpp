/*
 * Moves the kill banner across the screen and animates its text. One routine drives icon and text
 * by a single amount that runs from 1 through 0 to -1, and raises OnAnimationFinished when they
 * have left. The text component works beside it with tweens of its own, and borrows the routine's
 * MoveShowDuration so that its effect begins as the entrance ends.
 */
#include "race/hud/notices/kill_streak_animation.h"

#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "race/hud/notices/kill_streak.h"

namespace race {

DESCRIBE(PlayerCombatNoti_Animation, FIELD(MoveShowDuration), FIELD(MoveHideDuration), FIELD(DelayHideTime),
         FIELD(AttackSkill), FIELD(AttackSkillStatus), FIELD(AttackSkillCVG), FIELD(AttackSkillStatusCVG),
         FIELD(OnAnimationFinished), METHOD(StartShow));
DESCRIBE(GradientColor, FIELD(Top), FIELD(Bottom));
DESCRIBE(PlayerCombatNoti_TextAnimation, FIELD(_trans), FIELD(_attackSkillStatus), FIELD(_attackSkillStatusTxt),
         FIELD(_continuousNumber), FIELD(_textColors), FIELD(_combatNotiAnimation), METHOD(PlayTextAnim));

void PlayerCombatNoti_Animation::StartShow() {
    // A second routine would move the same two rects against the first.
    StopRoutines();
    StartRoutine(Show());
}

Routine PlayerCombatNoti_Animation::Show() {
    // With a duration of 0 the loop is skipped, so nothing is divided by zero.
    for (float time = 0; time < MoveShowDuration; time += Time::Delta()) {
        SetApart(1 - time / MoveShowDuration);
        co_await NextFrame();
    }
    // The last pass stops short of the target, so the exact end position is set here.
    SetApart(0);
    co_await WaitSeconds(DelayHideTime);

    for (float time = 0; time < MoveHideDuration; time += Time::Delta()) {
        SetApart(-time / MoveHideDuration);
        co_await NextFrame();
    }
    SetApart(-1);
    // This may start the next banner, which stops this routine.
    OnAnimationFinished.Raise();
}

void PlayerCombatNoti_Animation::SetApart(float amount) {
    const float screenWidth = Canvas::RootOf(this)->GetRectTransform()->Width();
    // Half of both widths puts a centred rect just outside: on a screen of 1000 an icon of 200
    // starts at x 600, with its left edge on the border at 500. The text takes the opposite sign.
    AttackSkill->SetAnchoredX(amount * (screenWidth + AttackSkill->Width()) / 2);
    AttackSkillStatus->SetAnchoredX(-amount * (screenWidth + AttackSkillStatus->Width()) / 2);
    AttackSkillCVG->SetAlpha(1 - std::abs(amount));
    AttackSkillStatusCVG->SetAlpha(1 - std::abs(amount));
}

void PlayerCombatNoti_TextAnimation::PlayTextAnim(int attackCount) {
    constexpr int longest = KillStreakAnnouncementsController::MAX_COMBO_COUNT;
    const int streak = Math::Clamp(attackCount, 1, longest);
    // A streak of 7 is clamped to 5 and reads entry 4, so content must supply five gradients; at
    // throws when the entry is missing.
    const CornerColors gradient = _textColors.at(streak - 1).GetVerticalGradientColor();
    _attackSkillStatusTxt->SetGradient(gradient);
    _continuousNumber->SetGradient(gradient);

    _tweenAnim.Kill();
    _tweenAnim = (streak < longest ? Pop() : Quake()).After(_combatNotiAnimation->MoveShowDuration);
}

Tween PlayerCombatNoti_TextAnimation::Pop() {
    // Runs when the tween is built, ahead of its delay, so the text stays invisible during the
    // entrance. The fade starts at 0.1 s and ends together with the scaling at 0.2 s.
    _attackSkillStatusTxt->SetAlpha(0);
    return Tweens::Sequence(this)
        .Append(Tweens::Scale(_attackSkillStatus, 1, 0.2f).From(Vectors::One * 1.3f).With(Ease::InOutQuart))
        .Insert(0.1f, Tweens::Fade(_attackSkillStatusTxt, 1, 0.1f));
}

Tween PlayerCombatNoti_TextAnimation::Quake() {
    return Tweens::Sequence(this)
        .Append(Tweens::Scale(_attackSkillStatus, 1.7f, 0.25f).From(Vectors::One).With(Ease::InOutQuint))
        .Append(Tweens::Shake(Tweens::LocalPositionOf(_trans), {8, 8, 0}, 0.2f).Repeat(6))
        .Append(Tweens::Scale(_attackSkillStatus, 1, 0.3f).With(Ease::InFlash));
}

}  // namespace race
