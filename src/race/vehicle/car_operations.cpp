#include "race/vehicle/car_operations.h"

#include "engine/render/mesh.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"
#include "race/vehicle/attachments/attachment_center.h"

namespace race {

namespace BaseCarControllerExtensions {

void HandleHitObstacle(Weak<BaseCarController> vehicle, float forceBias) {
    Flicker(vehicle);

    const bool pushToRight = vehicle->Offset() < 0;
    const auto body = vehicle->Rb();
    body->SetRotation(Slerp(body->Rotation(), vehicle->Projector().Rotation(), 0.5f));
    body->AddForce(vehicle->Projector().Right() * (pushToRight ? forceBias : -forceBias), ForceMode::VelocityChange);
    PlayImpactEffect(vehicle, pushToRight);
}

void HandleHitObstacle(Weak<BaseCarController> vehicle, Vector3 force) {
    Flicker(vehicle);

    const auto body = vehicle->Rb();
    body->SetRotation(vehicle->Projector().Rotation());
    body->AddForce(force, ForceMode::VelocityChange);
    PlayImpactEffect(vehicle, Dot(force, body->TransformVector(Vectors::Right)) > 0);
}

void Flicker(Weak<BaseCarController> controller) {
    const auto center = AttachmentCenter::Instance();
    if (!center) return;

    for (const auto* key : {"Flick", "Slip"}) {
        if (const auto attachment = center->GetAttachmentTemplate(key)) attachment->AttachInstance(controller);
    }
}

void PlayImpactEffect(Weak<BaseCarController> vehicle, bool pushToRight) {
    vehicle->PlayAnimation.Raise(pushToRight ? VehicleAnimation::ImpactFrontLeft : VehicleAnimation::ImpactFrontRight);
    (pushToRight ? vehicle->OnImpactLeft : vehicle->OnImpactRight).Raise();
}

void Respawn(Weak<BaseCarController> controller, DirectionalPoint spawnPoint) {
    const auto body = controller->Rb();
    body->SetPosition(spawnPoint.Position);
    body->SetRotation(spawnPoint.Rotation());
    body->SetVelocity({});
    body->SetAngularVelocity({});
    controller->OnRespawn.Raise();
}

void Respawn(Weak<BaseCarController> controller) {
    Respawn(controller, controller->Projector());
}

DirectionalPoint GetPointOnPath(Weak<BaseCarController> controller, float distance, float clampMin, float clampMax) {
    auto point = controller->Path()->GetDirectionalPointAtDistance(controller->DistanceOnPath() + distance);
    point.Position += point.Right() * Math::Clamp(controller->Offset(), clampMin, clampMax);
    return point;
}

float SteerTowardsLane(Weak<BaseCarController> controller, float offset) {
    constexpr float LookAhead = 10;
    const auto aim = GetPointOnPath(controller, LookAhead, offset, offset);
    const auto transform = controller->GetTransform();
    const Vector3 heading = Slerp(Normalized(aim.Position - transform->Position()), aim.Tangent, 0.5f);
    return Dot(heading, transform->Right());
}

float GetSpecialStat(Weak<BaseCarController> controller, Ability::Identity id) {
    return controller->Data().GetValue(BlackboardKeys::SpecialStats).GetOrDefault(id);
}

bool IsModelNamed(Weak<BaseCarController> controller, std::string_view word) {
    const auto body = controller->BodyTrans;
    for (auto model = body ? body->Parent() : nullptr; model && model != controller->GetTransform();
         model = model->Parent()) {
        if (model->Name().find(word) != std::string::npos) return true;
    }
    return false;
}

bool IsMonsterTruck(Weak<BaseCarController> controller) {
    return IsModelNamed(controller, "Monstertruck");
}

Vector3 SizeOfMonsterTruck(Weak<BaseCarController> controller, Vector3 usual) {
    const auto mesh = controller->Data().GetValue(BlackboardKeys::ColliderMesh);
    return mesh && IsMonsterTruck(controller) ? mesh->GetBounds().Size / usual : Vectors::One;
}

}  // namespace BaseCarControllerExtensions

void IRaceEntity::Setup(Weak<Component> entity) {
    const auto track = RaceTrack::FindInScene();
    if (!track) return Log::Error("Can't find race track");
    if (!RacePathExtension::IsValid(track->Path())) return Log::Error("Path in race track is not valid");

    const RaceCoordinate coordinate(entity->GetTransform()->Position(), track->Path());
    const auto placed = entity.As<IRaceEntity>();
    if (placed->Coordinate() != coordinate) placed->SetCoordinate(coordinate);
}

}  // namespace race
