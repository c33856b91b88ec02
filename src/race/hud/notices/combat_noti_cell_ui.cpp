/*
 * Animates and fills one kill notice. Show slides the notice in while it fades up, starts the
 * arrow movement, waits, and fades out; End then tells the owner that the cell is free. _maxAlpha
 * is the ceiling for both fades and may change while they run. SetInfo only fills in the content
 * and leaves the animation alone.
 */
#include "race/hud/notices/combat_noti_cell_ui.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/rich_text.h"
#include "engine/tasks/wait.h"
#include "race/hud/standings/car_overlay.h"
#include "race/items/ability_core.h"

namespace race {

DESCRIBE(CombatNoti_Animation, FIELD(_combatNotiCell), FIELD(_RectTrans), FIELD(_CanvasGroup), FIELD(_moveArrow),
         FIELD(_backArrow), FIELD(DurationRectAlpha), FIELD(DurationAlphaHide), FIELD(DelayHideTime),
         METHOD(StartAnimation));
DESCRIBE(CombatNotiCellUI, FIELD(combatNotiAnimation), FIELD(combatSkillIconSO), FIELD(_attackerName),
         FIELD(_attackerSkill), FIELD(_shieldSkill), FIELD(_deffenderName));

void CombatNoti_Animation::StartAnimation() {
    // An earlier run may have left the arrow stretched, so it goes back to its original width
    // first.
    SetArrowOffset(_arrowWidth);
    StartRoutine(Show());
}

// Doesn't report the hiding, so a cell stopped for reuse stays with its new notice.
void CombatNoti_Animation::StopAnimation() {
    _CanvasGroup->SetAlpha(0);
    StopRoutines();
    _sequence.Kill();
}

// Applies at once and also limits the frames still to come in Show.
void CombatNoti_Animation::SetOpacity(float opacity) {
    _maxAlpha = opacity;
    _CanvasGroup->SetAlpha(opacity);
}

void CombatNoti_Animation::PlayArowAnim() {
    _sequence.Kill();
    _backArrow->SetAnchoredX(-350);
    // Takes 0.4 + 0.05 + 0.2 = 0.65 seconds. Show doesn't wait for it, so DelayHideTime counts
    // from its start.
    _sequence = Tweens::Sequence(this)
                    .Append(Tweens::Slide(_backArrow, Along::X, 12, 0.4f))
                    .Wait(0.05f)
                    .Append(Tweens::Value(_arrowWidth, 45.0f, 0.2f, Bind(this, &CombatNoti_Animation::SetArrowOffset)));
}

void CombatNoti_Animation::WhenCreated() {
    // The original width and x are kept here, before any animation changes them, as the start
    // values of each run.
    _arrowWidth = _moveArrow->OffsetMax().x;
    RectTransValue = _RectTrans->AnchoredPosition().x;
    _moveArrow->GetObject()->SetActive(true);
}

Routine CombatNoti_Animation::Show() {
    // Not tweens: a newer notice may dim this one at any moment.
    for (float time = 0; time < DurationRectAlpha; time += Time::Delta()) {
        // Halfway from 200 the notice stands at 100; with a ceiling of 0.7 its alpha is then 0.35.
        _RectTrans->SetAnchoredX(Math::Lerp(RectTransValue, 0, time / DurationRectAlpha));
        _CanvasGroup->SetAlpha(time / DurationRectAlpha * _maxAlpha);
        co_await NextFrame();
    }
    // The loop ends without drawing its final step, so the end values are set here. This also
    // covers a duration of 0, which skips the loop.
    _RectTrans->SetAnchoredX(0);
    _CanvasGroup->SetAlpha(_maxAlpha);
    PlayArowAnim();
    co_await WaitSeconds(DelayHideTime);

    for (float time = 0; time < DurationAlphaHide; time += Time::Delta()) {
        _CanvasGroup->SetAlpha(Math::Lerp(_maxAlpha, 0, time / DurationAlphaHide));
        co_await NextFrame();
    }
    End();
}

void CombatNoti_Animation::SetArrowOffset(float offset) {
    // Moves only the right edge; the other offsets are written back unchanged.
    _moveArrow->SetOffsets(_moveArrow->OffsetMin(), {offset, _moveArrow->OffsetMax().y});
}

void CombatNoti_Animation::End() {
    // This stops the very routine that called End, so End has to remain the last step of Show.
    StopAnimation();
    if (_combatNotiCell) _combatNotiCell->OnHideCompleted();
}

void CombatNotiCellUI::SetInfo(const std::string& attackerName, const std::string& targetName,
                               Ability::Identity attackItemType, bool isDefend) {
    // Escaped so that markup characters in a name appear as text instead of acting as tags.
    _attackerName->SetText(EscapeRichText(attackerName));
    _deffenderName->SetText(ShortCarName(targetName));
    if (const auto icon = combatSkillIconSO->GetIconSource(AbilityCore::ConvertToCombatItemType(attackItemType)))
        _attackerSkill->SetSprite(icon);
    // Set either way, because a reused cell may still show the shield of its last notice.
    _shieldSkill->GetObject()->SetActive(isDefend);
}

}  // namespace race
