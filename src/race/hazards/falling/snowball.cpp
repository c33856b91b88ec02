/*
 * Rolls a snowball along a list of legs once a car enters its zone, and breaks it at the second
 * touch. The zone starts the ball, and the ball's hit count tells the zone whether it may still do
 * so. Resetting the ball clears the count, so the zone can start it again.
 */
#include "race/hazards/falling/snowball.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/hazards/falling/car_body.h"

namespace race {

DESCRIBE(SnowballPhase, FIELD(Point), FIELD(MoveSpeed), FIELD(RotateSpeed));
DESCRIBE(SnowBallController, FIELD(_snowballPhases), FIELD(_distanceThreshold), FIELD(_snowBallBreak),
         FIELD(_snowBallColliderEvent), FIELD(_parentPathPoint), METHOD(StartMove), METHOD(Reset));
DESCRIBE(SnowBallColliderEvent, FIELD(_snowBallController), FIELD(noticeBoard));

void SnowBallController::Reset() {
    GetTransform()->SetPosition(currentPosition);
    currentStateIndex = 0;
    _isMoving = false;
    _hitCount = 0;
}

void SnowBallController::WhenTriggerEntered(Weak<Collider> other) {
    if (!CarOfBody(other)) return;

    _isMoving = false;
    // The first touch makes the count 1 and only stops the ball; the second makes it 2 and breaks
    // it.
    if (++_hitCount > 1) Shatter();
}

void SnowBallController::EachFrame() {
    // The turn below is a fixed step for each frame, so without the check for zero time the ball
    // would spin on the spot during a pause.
    if (!_isMoving || currentStateIndex >= _snowballPhases.size() || Time::Delta() == 0) return;

    const auto& leg = _snowballPhases[currentStateIndex];
    const auto ball = GetTransform();
    ball->SetPosition(MoveTowards(ball->Position(), leg.Point->Position(), leg.MoveSpeed * Time::Delta()));
    ball->Rotate({0, leg.RotateSpeed, 0});
    // The next leg starts in the next frame. After the last leg the index equals the size, and the
    // ball stays there.
    if (Distance(ball->Position(), leg.Point->Position()) < _distanceThreshold) ++currentStateIndex;
}

void SnowBallController::Shatter() {
    _snowBallBreak->SetPosition(GetTransform()->Position());
    _snowBallBreak->GetObject()->SetActive(true);
    for (const auto& object :
         {_snowBallColliderEvent->GetObject(), _snowBallColliderEvent->NoticeBoard(), _parentPathPoint, GetObject()})
        object->SetActive(false);
}

void SnowBallColliderEvent::WhenTriggerEntered(Weak<Collider> other) {
    // Once a car has touched the ball, another one entering the zone must not set it rolling
    // again.
    if (!CarOfBody(other) || _snowBallController->HitCount() > 0) return;

    _snowBallController->StartMove();
    noticeBoard->SetActive(true);
}

}  // namespace race
