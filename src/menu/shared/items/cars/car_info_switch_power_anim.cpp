/*
 * Switches a car panel between two views with one tween sequence per call, whose targets all
 * follow from a single flag. The seats of the two blocks are recorded at creation, and a switch
 * hands them out either as they were or swapped. The first switch also takes the columns out of
 * their layout groups, because a running layout would compete with the slides. A sequence still in
 * progress is killed before the next one is built.
 */
#include "menu/shared/items/cars/car_info_switch_power_anim.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(CarInfoSwitchPowerAnim, FIELD(combatItemCanvasGroup), FIELD(powerIndexCanvasGroup), FIELD(combatSkillRect),
         FIELD(powerRect), FIELD(swapTransform), FIELD(combatItemLeftRect), FIELD(combatItemRightRect),
         FIELD(powerIndexLeft), FIELD(powerIndexRight), FIELD(combatSkillInfoBtnRect), FIELD(powerIndexHG),
         FIELD(combatItemHG), FIELD(yellowGlowImg), FIELD(blueGlowImg), FIELD(powerBorderImg),
         FIELD(combatSkillBorderImg));

// Has to run before the first switch: afterwards the blocks may be in each other's places, and the
// seats read here would no longer be those of the template.
void CarInfoSwitchPowerAnim::WhenCreated() {
    const auto seatOf = [](const RectTransform& rect) {
        return Seat{rect.AnchoredPosition(), rect.GetObject()->SiblingIndex()};
    };
    _top = seatOf(*combatSkillRect);
    _below = seatOf(*powerRect);
}

/// The columns slide by themselves, so the layouts let go of them. Each keeps to its half of the panel.
void CarInfoSwitchPowerAnim::ReleaseColumns() {
    // The exchange returns the old flag while setting it, so the work below is done on the first
    // call only.
    if (std::exchange(_initSkillLayoutDone, true)) return;

    powerIndexHG->SetEnabled(false);
    combatItemHG->SetEnabled(false);
    const auto pin = [](RectTransform& column, float left, float right) {
        // The width is read before the anchors change and written back after, so the column keeps
        // its size however the new anchors stretch it.
        const float width = column.Width();
        column.SetAnchors({left, 1}, {right, 1});
        column.SetWidth(width);
        column.SetAnchoredX(0);
    };
    for (const auto& column : {powerIndexLeft, combatItemLeftRect}) pin(*column, 0, 0.5f);
    for (const auto& column : {powerIndexRight, combatItemRightRect}) pin(*column, 0.5f, 1);
}

Task<> CarInfoSwitchPowerAnim::OnSwitchPowerAnim(AccessoryViewState state, bool isReset) {
    constexpr float FlipSeconds = 0.4f;
    constexpr Vector2 InfoButtonShift{64, 64};
    co_await NextFrame(DestructionToken());
    switchPowerSequence.Kill();

    // Flips the stored target, not the present angle, so a turn that was cut short still ends at
    // exactly 0 or -180.
    _swapAngleTarget = _swapAngleTarget == 0 ? -180.0f : 0.0f;
    const bool isSkill = state == AccessoryViewState::CombatSkill;
    const auto allowTouches = [](CanvasGroup& group, bool allowed) {
        group.SetInteractable(allowed);
        group.SetBlocksTouches(allowed);
    };
    // Touches change hands at once, before the fade, so the view that is leaving takes no taps on
    // its way out.
    allowTouches(*combatItemCanvasGroup, isSkill);
    allowTouches(*powerIndexCanvasGroup, !isSkill);
    ReleaseColumns();

    // Shifts count in column widths, and 0 is the shown place. With columns 300 wide, the hidden
    // set ends at 300 on the left and -300 on the right.
    const float itemShift = isSkill ? 0 : 1;
    const float statShift = isSkill ? 1 : 0;
    const auto slide = [](Weak<RectTransform> column, float widths) {
        return Tweens::Slide(column, Along::X, widths * column->Width(), FlipSeconds);
    };
    const auto fade = [](Weak<Image> image, bool isShown) { return Tweens::Fade(image, isShown ? 1 : 0, FlipSeconds); };

    // The sibling order changes in one step, while the positions glide to their new seats in the
    // sequence below.
    TakeSeats(isSkill);
    switchPowerSequence =
        Tweens::Sequence(this)
            .Join(Tweens::Slide(combatSkillRect, isSkill ? _below.Position : _top.Position, FlipSeconds))
            .Join(Tweens::Slide(powerRect, isSkill ? _top.Position : _below.Position, FlipSeconds))
            .Join(Tweens::Fade(combatItemCanvasGroup, isSkill ? 1 : 0, FlipSeconds))
            .Join(Tweens::Fade(powerIndexCanvasGroup, isSkill ? 0 : 1, FlipSeconds))
            .Join(slide(combatItemLeftRect, itemShift))
            .Join(slide(combatItemRightRect, -itemShift))
            .Join(slide(powerIndexLeft, statShift))
            .Join(slide(powerIndexRight, -statShift))
            .Join(Tweens::Slide(combatSkillInfoBtnRect, isSkill ? InfoButtonShift : Vector2(), FlipSeconds))
            .Join(fade(yellowGlowImg, !isSkill))
            .Join(fade(blueGlowImg, isSkill))
            .Join(fade(powerBorderImg, !isSkill))
            .Join(fade(combatSkillBorderImg, isSkill))
            .Join(Tweens::Rotate(swapTransform, Vector3(0, 0, _swapAngleTarget), FlipSeconds));
    // A reset builds the same sequence and jumps to its end, so both ways share one set of
    // targets.
    if (isReset) switchPowerSequence.Complete();
}

void CarInfoSwitchPowerAnim::TakeSeats(bool isSkill) {
    combatSkillRect->GetObject()->SetSiblingIndex(isSkill ? _below.Index : _top.Index);
    powerRect->GetObject()->SetSiblingIndex(isSkill ? _top.Index : _below.Index);
}

}  // namespace menu
