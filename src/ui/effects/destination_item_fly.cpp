/*
 * Raises the target of flying icons above other canvases, pulses its icon on arrivals and lowers
 * it again. The calls belong in the order `SetHightLight`, `PingPongIcon` per arrival,
 * `DeHightLight`; without the last the target stays raised and takes no touches.
 */
#include "ui/effects/destination_item_fly.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(DestinationItemFly, FIELD(_canvas), FIELD(_destinationTrans), FIELD(_effector), FIELD(_iconRect).Optional(),
         FIELD(_canvasGroupParent).Optional(), FIELD(_timePingPong), FIELD(_disableCanvas), METHOD(SetHightLight),
         METHOD(PingPongIcon), METHOD(DeHightLight));

namespace {

constexpr float ArrivalScale = 1.3f;
constexpr float LoweringDelay = 0.5f;
constexpr int LiftedOrder = 17'900;  // Above every screen, and beneath the icons in flight.

}  // namespace

void DestinationItemFly::PingPongIcon() {
    if (!_iconRect) return;

    // Arrivals can come faster than a pulse lasts, and two sequences would fight over the scale.
    // At 0.2 seconds, growing and shrinking take 0.1 each.
    _tweenPingPong.Kill();
    _tweenPingPong = Tweens::Sequence(this)
                         .Append(Tweens::Scale(_iconRect, ArrivalScale, _timePingPong / 2).With(Ease::Linear))
                         .Append(Tweens::Scale(_iconRect, 1, _timePingPong / 2).With(Ease::Linear));
}

void DestinationItemFly::DeHightLight() {
    _effector->OnTakeItem(
        Bind(this, [this] { Tweens::Delay(LoweringDelay, Bind(this, &DestinationItemFly::SetFalseOverrideSorting)); }));
}

void DestinationItemFly::Lift(bool isLifted) {
    if (_canvasGroupParent) _canvasGroupParent->SetEnabled(!isLifted);
    // Without `_disableCanvas` the canvas keeps its enabled state.
    if (_disableCanvas) _canvas->SetEnabled(isLifted);
    _canvas->SetSortingOrder(LiftedOrder);
    _canvas->SetOverridesSorting(isLifted);
    _canvas->SetReceivesTouches(!isLifted);
}

}  // namespace ui
