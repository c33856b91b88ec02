#include "race/vehicle/body/springs.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "race/track/race_path_extension.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/body/wheel_raycast_batcher.h"

namespace race {

DESCRIBE(BaseSpring, FIELD(_suspensionDistance), FIELD(_radius), FIELD(_spring), FIELD(_damper));
DESCRIBE(RaycastSpring, FIELD(_offset));
DESCRIBE(NonRaycastSpring);

void BaseSpring::Init(Weak<Transform> wheel) {
    _transform = wheel;
    _maxDistance = RestingTravel();
    _body = wheel->FindInParents<VirtualBody>();
    _controller = wheel->FindInParents<BaseCarController>();
}

void BaseSpring::Tick(float deltaTime) {
    GatherData();
    if (!OnGround) return;

    const float push = Displacement * _spring * deltaTime + _damper * (Displacement - _previousDisplacement);
    _body->AddForceAtPosition(_transform->Up() * push, HitPoint, ForceMode::VelocityChange);
    _previousDisplacement = Displacement;
}

void BaseSpring::SetMaxDistance(float distance) {
    _maxDistance = distance;
    WheelRaycastBatcher::SetMaxDistance(distance);
}

void RaycastSpring::Init(Weak<Transform> wheel) {
    BaseSpring::Init(wheel);
    _isFrontWheel = wheel->Name().find('F') != std::string::npos;
    WheelRaycastBatcher::AddRaycastSpring(this);
    WheelRaycastBatcher::SetMaxDistance(_maxDistance);
}

void RaycastSpring::CastRay(float length) {
    if (_transform && _transform->IsActiveAndEnabled())
        Hit = Physics::Raycast(Down(), length, {GameLayers::RoadMask}).value_or(RayHit());
}

void RaycastSpring::GatherData() {
    if (_controller && _controller->UsingFictionSkill) CheckGround();

    OnGround = Hit.Distance > 0 && Hit.Distance < _maxDistance;
    Displacement = _maxDistance - Hit.Distance;
    HitPoint = Hit.Point;
}

void RaycastSpring::CheckGround() {
    constexpr float SearchDepth = 50;
    const auto isSolidRoad = [](const RayHit& hit) {
        return hit.Collider && !hit.Collider->ExcludedLayers().Contains(GameLayers::Road);
    };
    if (isSolidRoad(Hit)) return;

    Physics::RaycastAll(_hits, Down(), SearchDepth, {GameLayers::RoadMask, Triggers::Ignore});
    if (const auto found = std::ranges::find_if(_hits, isSolidRoad); found != _hits.end()) Hit = *found;
}

void NonRaycastSpring::GatherData() {
    constexpr float Window = 2;
    const auto& path = *_controller->Path();
    const float distance = _controller->DistanceOnPath();
    const Vector3 position = _transform->Position();
    const auto projector = path.GetDirectionalPoint(
        RacePathExtension::CalculateClosestPointOnPathData(path, position, distance - Window, distance + Window));

    const Vector3 away = position - projector.Position;
    HitPoint = projector.Position + projector.Right() * Dot(away, projector.Right());
    Displacement = _maxDistance - Dot(away, _transform->Up());
    OnGround = Displacement >= 0;
}

Weak<BaseSpring> SpringFactory::CreateSpring(Mode mode) {
    switch (mode) {
        case Mode::Raycast: return Asset::Create<RaycastSpring>();
        case Mode::NonRaycast: return Asset::Create<NonRaycastSpring>();
    }
    throw RangeError("There is no such kind of spring");
}

}  // namespace race
