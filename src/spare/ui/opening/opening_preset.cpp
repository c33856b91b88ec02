/*
 * Opens a popup with two routines on the host: one fades the dim in and, half way, starts the
 * other, which grows the panel and lets it settle. AnimUIObject adds an event that is raised once
 * the dim is done. The routines hold their own copy of the motion, so a later change does not
 * touch a run under way.
 */
#include "spare/ui/opening/opening_preset.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"

namespace ui {

DESCRIBE(OpeningMotion, FIELD(scaleValueUp), FIELD(scaleValueDown), FIELD(AlphaValue), FIELD(DurationAlpha),
         FIELD(DurationScaleUP), FIELD(DurationScaleDOWN));
DESCRIBE(AnimUIObject, FIELD(Motion), FIELD(onDoneAnim));

namespace {

Routine ScaleSmoothly(Weak<RectTransform> panel, Vector3 from, Vector3 to, float seconds) {
    for (float elapsed = 0; elapsed < seconds;) {
        panel->SetLocalScale(Lerp(from, to, Math::SmoothStep(0, 1, elapsed / seconds)));
        elapsed += Time::Delta();
        co_await NextFrame();
    }
    // Lands exactly on the end scale, also when `seconds` is 0 and the loop never runs.
    panel->SetLocalScale(to);
}

Routine ShowPopup(OpeningMotion motion, Weak<RectTransform> panel) {
    const Vector3 up(motion.scaleValueUp, 1);
    co_await ScaleSmoothly(panel, {}, up, motion.DurationScaleUP);
    co_await ScaleSmoothly(panel, up, Vector3(motion.scaleValueDown, 1), motion.DurationScaleDOWN);
}

Routine OnShowPopupAnim(OpeningMotion motion, Weak<Component> host, Weak<RectTransform> panel, Weak<CanvasGroup> dim,
                        Action<> dimDone) {
    dim->SetAlpha(0);
    panel->SetLocalScale({});
    bool isGrowing = false;
    for (float elapsed = 0; elapsed < motion.DurationAlpha;) {
        // Blends from the present alpha, not from 0, so the dim rises faster than a straight line:
        // towards 1, the fractions 0, 0.25 and 0.5 give 0, 0.25 and 0.625.
        dim->SetAlpha(Math::Lerp(dim->Alpha(), motion.AlphaValue, elapsed / motion.DurationAlpha));
        elapsed += Time::Delta();
        if (elapsed >= motion.DurationAlpha / 2 && !std::exchange(isGrowing, true))
            host->StartRoutine(ShowPopup(motion, panel));
        co_await NextFrame();
    }
    // Needed only when `DurationAlpha` is 0 or less, as the loop then never ran.
    if (!isGrowing) host->StartRoutine(ShowPopup(motion, panel));
    dim->SetAlpha(motion.AlphaValue);
    dimDone();
}

}  // namespace

void OpeningMotion::Play(Weak<Component> host, Weak<RectTransform> panel, Weak<CanvasGroup> dim,
                         Action<> dimDone) const {
    host->StartRoutine(OnShowPopupAnim(*this, host, panel, dim, std::move(dimDone)));
}

void AnimUIObject::OnPlayAnim(Weak<Component> host, Weak<RectTransform> scaleRect, Weak<CanvasGroup> dimCanvasGroup) {
    Motion.Play(host, scaleRect, dimCanvasGroup, Bind(this, [this] { onDoneAnim.Raise(); }));
}

}  // namespace ui
