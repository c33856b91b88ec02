/*
 * Gives road vehicles their shared means of appearing, being hit and disappearing. SetupModelCar
 * switches only the model and its colliders, while HideObstacle deactivates the whole object, at
 * once or through HideAfterTime's delay. ReleaseBody hands the separate rigid body to the physics,
 * and ShowImpact takes it back under _rbCar.
 */
#include "race/hazards/traffic/road_vehicle.h"

#include <array>

#include "common/components/hierarchy.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(BotInteract, Kinematic, Dynamic);
DESCRIBE(RoadVehicle, FIELD(_useTimeToHide), FIELD(_timeToHide), FIELD(_modelCar), FIELD(_collider),
         FIELD(_animator).Optional(), FIELD(_type), FIELD(_particle).Optional(), FIELD(_rbCar).Optional(),
         FIELD(_rbBody).Optional());

namespace {

/// The animator's states, by `VehicleAnimation`.
constexpr auto VehicleStateNames = std::to_array<AnimatorId>({"Idle",
                                                              "Race",
                                                              "CollideMiddleForward",
                                                              "CollideLeftForward",
                                                              "CollideRightForward",
                                                              "CollideLeftMiddle",
                                                              "CollideRightMiddle",
                                                              "CollideMiddleBack",
                                                              "CollideLeftBack",
                                                              "CollideRightBack",
                                                              "Back Flip Left",
                                                              "Back Flip Right",
                                                              "Front Bounce",
                                                              "Front Flip Left",
                                                              "Front Flip Right",
                                                              "Fishtail Left",
                                                              "Fishtail Right",
                                                              "Spin Left",
                                                              "Spin Right",
                                                              "Sport_Brake_Start",
                                                              "Sport_Brake_Stop"});

}  // namespace

void RoadVehicle::SetupModelCar(bool isActive) {
    for (const auto& collider : _collider) {
        if (collider) collider->SetEnabled(isActive);
    }
    _modelCar->SetActive(isActive);
}

void RoadVehicle::HideObstacle() {
    if (_particle) _particle->Stop();
    // ReleaseBody may have detached the body, and then deactivating this object would not hide it.
    Helper::SetActive(_rbBody, false);
    GetObject()->SetActive(false);
}

void RoadVehicle::HideAfterTime() {
    // Without _useTimeToHide, a vehicle that was hit stays where it is.
    if (_useTimeToHide) Helper::Delay(this, _timeToHide, Bind(this, &RoadVehicle::HideObstacle));
}

void RoadVehicle::PlayAnimation(VehicleAnimation anim) const {
    // Kinematic vehicles play no animation, even when they have an animator.
    if (_type == BotInteract::Dynamic) CrossFadeTo(anim);
}

void RoadVehicle::CrossFadeTo(VehicleAnimation anim) const {
    constexpr float FadeSeconds = 0.25f;
    // The enum's value is the index, so the names must keep the enum's order. A value past the 21
    // names plays nothing, and a negative one turns into a huge index and is refused too.
    const auto index = static_cast<std::size_t>(anim);
    if (_animator && index < VehicleStateNames.size())
        _animator->CrossFadeInSeconds(VehicleStateNames[index], FadeSeconds);
}

void RoadVehicle::ShowImpact() {
    // The same state serves for every hit, as no direction is passed in.
    PlayAnimation(VehicleAnimation::ImpactBackRight);
    if (_particle) _particle->Play();
    if (!_rbBody) return;

    _rbBody->GetObject()->SetParent(_rbCar);
    // Once kinematic, the body follows its parent instead of forces, until ReleaseBody reverses
    // both steps.
    _rbBody->SetKinematic(true);
}

// Calling it again is harmless: BotCarController does so on each lap from its first on, and a body
// that is already loose stays so.
void RoadVehicle::ReleaseBody() {
    if (!_rbBody) return;

    // Not before this frame's move, or the hinge would be made with the body left behind.
    Helper::Delay(this, 0, [this] {
        _rbBody->GetObject()->SetParent(nullptr);
        _rbBody->SetKinematic(false);
    });
}

}  // namespace race
