/*
 * Releases a set of rocks and blows them away from a point when a car enters a zone. TriggerRock
 * hands its target point, range, laps and force to the zone as it is created, and the zone passes
 * the target on to its obstacle rocks. From then on each entering car can set off the blast, while
 * a LapWatch decides when the whole hazard is switched off.
 */
#include "race/hazards/falling/rockfall.h"

#include "engine/core/describe.h"
#include "race/hazards/falling/car_body.h"

namespace race {

DESCRIBE(RockSet, FIELD(_colliderControllers), FIELD(_colliderObstacleControllers), FIELD(explosionRadius));
DESCRIBE(RockColliderEvent, FIELD(noticeBoard), FIELD(_targetTrans));
DESCRIBE(TriggerRock, FIELD(_targetPoint), FIELD(_radius), FIELD(_lapActive), FIELD(_lapDisable),
         FIELD(_rockColliderEvent), FIELD(ExplosionForce), METHOD(ApplyExplosionForce));

void RockSet::Blast(Vector3 centre, float force) const {
    for (const auto& rock : _colliderControllers) rock->Blast(centre, force, explosionRadius);
    for (const auto& rock : _colliderObstacleControllers) rock->Blast(centre, force, explosionRadius);
}

void RockColliderEvent::SetData(Vector3 targetPos, float range, int lapActive, int lapDisable, float explosionForce) {
    constexpr float BoardHeight = 3;
    _lapActive = lapActive;
    _lapDisable = lapDisable;
    _explosionForce = explosionForce;
    for (const auto& rock : _colliderObstacleControllers) {
        rock->TargetPosition = targetPos;
        rock->Range = range;
        rock->Notice = noticeBoard;
    }
    noticeBoard->GetTransform()->SetPosition(targetPos + Vectors::Up * BoardHeight);
}

void RockColliderEvent::WhenTriggerEntered(Weak<Collider> other) {
    const auto car = CarOfBody(other);
    // With `_lapActive` at 2, a car on lap 1 passes without a blast. Later entries blast the same
    // rocks again.
    if (!car || car->CurrentLap < _lapActive) return;

    Blast(_targetTrans->Position(), _explosionForce);
    noticeBoard->SetActive(true);
}

void RockColliderEvent::WhenEnabled() {
    // The lap and the centre are read through functions when they are needed, so a `SetData` that
    // comes after this still counts.
    _laps->Start(this, {.Nearest = 15,
                        .Furthest = 50,
                        .LastLap = [this] { return _lapDisable; },
                        .Hazard = [this] { return _targetTrans; },
                        .OnPassed = Bind(this, &RockColliderEvent::HideObstacle)});
}

void TriggerRock::WhenCreated() {
    _rockColliderEvent->SetData(_targetPoint->Position(), _radius, _lapActive, _lapDisable, ExplosionForce);
}

}  // namespace race
