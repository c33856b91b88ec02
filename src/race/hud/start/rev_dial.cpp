/*
 * Turns revs into needle angles, arc fills and colours. Positions all go through one mapping, from
 * 0 to TotalRPM onto the pointer's angle range, so zones and needle agree. ShowValue is the
 * per-frame part and moves the tremble clock, while the colour methods pick a look by state.
 */
#include "race/hud/start/rev_dial.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "engine/text/format.h"

namespace race {

DESCRIBE(RevStateVisual, FIELD(Message), FIELD(Tint), FIELD(NumberGradient), FIELD(NumberGlow),
         FIELD(GlowRing).Optional());
DESCRIBE(RevDial, FIELD(_message), FIELD(revCount), FIELD(yellowArc), FIELD(greenArc), FIELD(redArc),
         FIELD(greenDynamicLimitUI), FIELD(redDynamicLimitUI), FIELD(_pointerRoot), FIELD(_pointerTrail),
         FIELD(revGlowOutSideImage), FIELD(_pointerAngleRange), FIELD(pointerShakingAnimCurve), FIELD(_normal),
         FIELD(_perfect), FIELD(_over));

void RevDial::ShowZones(Vector2 yellow, Vector2 green, Vector2 red) const {
    ShowZone(yellowArc, yellow, nullptr);
    ShowZone(greenArc, green, greenDynamicLimitUI);
    ShowZone(redArc, red, redDynamicLimitUI);
}

void RevDial::ShowValue(float value, float maxValue) {
    constexpr float DeltaRevValue = 6;
    // At the limiter the value itself is pulled back, so needle and number shake together. With
    // the default range and a tremble of 0, the cut is 4 / 6, and 8 shows as about 7.3.
    if (value >= maxValue) value -= (Tremble(0.5f) + _pointerAngleRange.x) / DeltaRevValue;

    // At the default range, 4 revs give 90 degrees, and the trail fills a quarter of its circle.
    // At rest the tremble is added straight to the angle, so the number stays still.
    const float angle = MathKit::Remap(value, {0, TotalRPM}, _pointerAngleRange) + (value <= 0 ? Tremble(1) : 0);
    _pointerRoot->SetLocalEulerAngles({0, 0, -angle});
    _pointerTrail->SetFillAmount(angle / 360);
    revCount->SetText(Format("{0:00.0}", value));
}

void RevDial::ShowColors(RevState state) const {
    constexpr float GlowWidth = 5;
    const auto& visual = VisualOf(state);
    revCount->SetGradient(visual.NumberGradient);
    revCount->SetOutline(GlowWidth, visual.NumberGlow);
    revGlowOutSideImage->SetSprite(visual.GlowRing);
    revGlowOutSideImage->SetEnabled(static_cast<bool>(visual.GlowRing));
}

void RevDial::ShowState(RevState state) const {
    const auto& visual = VisualOf(state);
    ShowColors(state);
    _message->SetTerm(visual.Message.Key);
    _message->SetColor(visual.Tint);
    _pointerTrail->SetColor(visual.Tint);
}

const RevStateVisual& RevDial::VisualOf(RevState state) const {
    return state == RevState::Perfect ? _perfect : state == RevState::Over ? _over : _normal;
}

void RevDial::ShowZone(Weak<Image> arc, Vector2 range, Weak<Transform> limit) const {
    // A zone from 4 to 6 spans 2 / 8 of 172, which is 43 degrees. Its upper end lies 133 degrees
    // from the left, so the arc is turned to 47 and fills up to 90, which is where 4 revs lie. The
    // limit, turned by the same 43, marks that lower end.
    const float degrees = std::abs(range.y - range.x) / TotalRPM * Span();
    arc->SetFillAmount(degrees / 360);
    arc->GetTransform()->SetLocalEulerAngles({0, 0, 180 - MathKit::Remap(range.y, {0, TotalRPM}, _pointerAngleRange)});
    if (limit) limit->SetLocalEulerAngles({0, 0, degrees});
}

float RevDial::Tremble(float speed) {
    // Each call moves the shared clock on, so a second call in one frame would speed up the
    // shaking.
    revCurveTimer = Math::Repeat(revCurveTimer + Time::Delta() * speed, pointerShakingAnimCurve.EndTime());
    return pointerShakingAnimCurve.Evaluate(revCurveTimer);
}

}  // namespace race
