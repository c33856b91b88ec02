#include "race/effects/scenery/collision_reactions.h"

#include <algorithm>

#include "common/math/math_extend.h"
#include "common/math/math_kit.h"
#include "data/device/config_helper.h"
#include "data/records/race/handling.h"
#include "data/records/roots/car_config.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(CollisionReaction, FIELD(_minDuration), FIELD(_maxDuration), FIELD(_duration));
DESCRIBE(ForceReaction, FIELD(_intensity), FIELD(_minForce), FIELD(_maxForce), FIELD(_maxSpeed));
DESCRIBE(PushBack);
DESCRIBE(LiftUpTail);
DESCRIBE(RotateYAxisWithPersistenceVelocity, FIELD(_sameDirection), FIELD(_downForce));
DESCRIBE(PushBackByDistance, FIELD(_compareValue), FIELD(_distance));
DESCRIBE(RotateByDegree, FIELD(_degree), FIELD(_spinDuration));
DESCRIBE(CombineReaction, FIELD(_reactions));

float CollisionReaction::MeasureImpact(const Rigidbody& rb, float fullSpeed) {
    const float share = Math::InverseLerp(0, fullSpeed, Length(rb.Velocity()));
    _duration = Math::Lerp(_minDuration, _maxDuration, share);
    return share;
}

void PushBack::CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint&) {
    rb.AddForce(other.Contacts.front().Normal * ForceFor(rb), ForceMode::Impulse);
}

void LiftUpTail::CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint&) {
    rb.SetAngularVelocity(rb.AngularVelocity() + MathExtend::ConvertForceToAngularVelocity(
                                                     Vectors::Down * ForceFor(rb), other.Contacts.front().Point, &rb));
}

void RotateYAxisWithPersistenceVelocity::CollisionReact(Rigidbody& rb, const Collision& other,
                                                        const DirectionalPoint&) {
    const float side = Math::Sign(other.Contacts.front().Point.x - rb.WorldCenterOfMass().x);
    rb.SetAngularVelocity(Vectors::Up * ((_sameDirection ? side : -side) * ForceFor(rb)));
    rb.AddForce(Vectors::Down * _downForce);
}

void PushBackByDistance::CollisionReact(Rigidbody& rb, const Collision&, const DirectionalPoint& roadCenter) {
    MeasureImpact(rb, _compareValue);
    rb.SetVelocity(MathExtend::ConvertDistanceToVelocity(_distance, _duration,
                                                         MathKit::WithY(roadCenter.Position - rb.Position(), 0)));
}

void RotateByDegree::CollisionReact(Rigidbody& rb, const Collision&, const DirectionalPoint&) {
    _duration = _spinDuration;
    rb.SetAngularVelocity(
        MathExtend::ConvertRotaAngleToAngularVelocity(_degree * Math::Deg2Rad, _spinDuration, Vectors::Up));
}

void CombineReaction::CollisionReact(Rigidbody& rb, const Collision& other, const DirectionalPoint& roadCenter) {
    for (const auto& reaction : _reactions) {
        reaction->CollisionReact(rb, other, roadCenter);
        _duration = std::max(_duration, reaction->Duration());
    }
}

void CollisionDataSetter::SetCollisionData(std::string_view path) {
    CarConfig config;
    config.CollisionData = New<CollisionData>(CollisionData{
        .DynamicSlowDownRatio = {{0, 15}, {1, 20}, {2, 30}},
        .KinematicSlowDownRatio = {{0, 25}, {1, 30}, {2, 40}},
        .DecorationSlowDownRatio = {{0, 19}, {1, 10}, {2, 5}},
        .CarSlowDownRatio = 20,
        .BarrierSlowDownRatio = 10,
        .CarPushAwayDistance = {{30, 5}, {60, 7}, {100, 10}},
        .CarPushToRoadCenterDistance = 10,
        .SpinSpeedBoundary = 30,
        .RollSpeedBoundary = 50,
        .CarPushAwayMultiplier = 2.5f,
        .CarPushToSideDistance = {{30, 5}, {60, 7}, {100, 10}},
        .BoostSpeedRatio = 20,
        .RubAngle = 30,
        .PushAwayDistanceAfterRub = 5,
        .CarSideSlowRatio = 10,
        .CarRubDuration = 0.5f,
        .HighSpeedThreshold = 50,
        .CarSidePushAwayAngle = 30,
    });
    ConfigHelper::InstanceToJson(config, path);
}

}  // namespace race
