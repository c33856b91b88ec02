/*
 * Moves a garage row between its compact and detailed measures, either in one step or as parallel
 * tweens. The base class handles the place of the power and the fade of the skill group, and
 * subclasses add their own numbers through Measures. Each measure carries both end values, its
 * present value and the setter, so the same list serves both ways.
 */
#include "menu/shared/items/cars/car_row_views.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(CarItemView, FIELD(powerRect), FIELD(combatSkillGroup), FIELD(_powerLessPosY), FIELD(_powerFullPosY));
DESCRIBE(CarPackItemView, FIELD(bgLayout), FIELD(bgRect), FIELD(_bgLessPaddingTop), FIELD(_bgFullPaddingTop),
         FIELD(_bgLessSizeY), FIELD(_bgFullSizeY));
DESCRIBE(CarSelectItemView, FIELD(selectorLG), FIELD(contentRect), FIELD(_lessPaddingTop), FIELD(_fullPaddingTop),
         FIELD(_lessInfoHeight), FIELD(_fullInfoHeight));

void CarItemView::ChangeStateView(CarGarageViewState state, bool isReset) {
    constexpr float GrowSeconds = 0.4f;
    constexpr float FadeOutSeconds = 0.2f;
    // Comes before the measures are read, so that `Now` is where the row stands once the old
    // sequence has stopped moving it.
    _sequence.Kill();

    const bool isFull = state == CarGarageViewState::FullInfo;
    auto measures = Measures();
    measures.push_back({_powerLessPosY, _powerFullPosY, Bind(powerRect, &RectTransform::SetAnchoredY),
                        powerRect->AnchoredPosition().y});
    // Settles whether the skill group is active, as the last step: called directly on a reset, and
    // through the sequence's OnKill otherwise.
    const Action<> finish = Bind(this, [this, isFull] { TUtilitis::SetActive(combatSkillGroup, isFull); });
    if (isReset) {
        for (const auto& measure : measures) measure.Apply(isFull ? measure.Full : measure.Less);
        return finish();
    }

    const auto sequence = Tweens::Sequence(this);
    for (const auto& measure : measures)
        sequence.Join(Tweens::Value(measure.Now, isFull ? measure.Full : measure.Less, GrowSeconds, measure.Apply));
    // Shrinking fades the skill out in 0.2 s, halfway through the 0.4 s resize; growing fades it
    // in over the full time.
    sequence.Join(Tweens::Fade(combatSkillGroup, isFull ? 1 : 0, isFull ? GrowSeconds : FadeOutSeconds));
    _sequence = sequence.OnKill(finish);
}

CarItemView::Measure CarItemView::TopInset(Weak<LayoutGroup> layout, float less, float full) {
    // The padding is read afresh at each step and only its top is changed, so the other sides keep
    // their values. The tween's fractions are rounded, so 430.4 becomes 430.
    const auto apply = [layout](float top) {
        auto padding = layout->Padding();
        padding.Top = Math::Round(top);
        layout->SetPadding(padding);
    };
    return {less, full, Bind(layout, apply), layout->Padding().Top};
}

CarItemView::Measure CarItemView::Height(Weak<RectTransform> rect, float less, float full) {
    return {less, full, Bind(rect, &RectTransform::SetHeight), rect->Height()};
}

// With the default values the inset grows by 125, from 400 to 525, and the height by 130, from 617
// to 747.
std::vector<CarItemView::Measure> CarPackItemView::Measures() const {
    return {TopInset(bgLayout, static_cast<float>(_bgLessPaddingTop), static_cast<float>(_bgFullPaddingTop)),
            Height(bgRect, _bgLessSizeY, _bgFullSizeY)};
}

std::vector<CarItemView::Measure> CarSelectItemView::Measures() const {
    return {TopInset(selectorLG, static_cast<float>(_lessPaddingTop), static_cast<float>(_fullPaddingTop)),
            Height(contentRect, _lessInfoHeight, _fullInfoHeight)};
}

}  // namespace menu
