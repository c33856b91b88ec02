/*
 * Measures each tick how far the car's side is from the track's edge, and keeps a coloured wall
 * with a collider there while it is close. Process picks the side by the sign of the offset, then
 * either takes the pair from the pool and places it, or gives it back. Renderer and collider are
 * borrowed and returned together, so one null check covers both.
 */
#include "race/effects/vehicle_boundary.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "race/effects/boundary_renderer.h"
#include "race/track/race_boundary.h"
#include "race/track/race_path_extension.h"

namespace race {

DESCRIBE(BoundaryCollider, FIELD(_collider));
DESCRIBE(VehicleBoundary, FIELD(_controller), FIELD(_halfVehicleWidth), FIELD(_boundaryOffset),
         FIELD(_warningDistanceRange), FIELD(_warningColor), FIELD(_hittingColor), FIELD(_rendererPrefab),
         FIELD(_colliderPrefab));

void BoundaryCollider::SetPositionAndRotation(Vector3 position, Quaternion rotation, bool isRight) {
    GetTransform()->SetPositionAndRotation(position, rotation);
    _collider->SetLocalRotation(isRight ? NoRotation : Euler(0, 180, 0));
}

void VehicleBoundary::Process(float) {
    if (!_boundary) return;

    const float offset = _controller->Offset();
    const Vector2 range = _boundary->GetRange(_controller->TimeOnPathData());
    // This test uses the fixed offset without the car's width; only the wall follows the track's
    // own range.
    _controller->HittingBorder = std::abs(offset) > _boundaryOffset;

    const bool isRight = offset > 0;
    // A positive gap means the side is past the edge. At offset 8 with an edge at 10 the side is
    // at 9.25, so the gap is -0.75, which lies 0.625 of the way from the warning colour to the
    // hitting one.
    const float gap = isRight ? offset + _halfVehicleWidth - range.y : range.x - (offset - _halfVehicleWidth);
    if (gap <= _warningDistanceRange.x) return ReturnWall();

    if (!_renderer) TakeWall();
    _renderer->SetColor(
        Lerp(_warningColor, _hittingColor, Math::InverseLerp(_warningDistanceRange.x, _warningDistanceRange.y, gap)));
    PlaceWall(isRight);
}

void VehicleBoundary::WhenEnabled() {
    _boundary = RaceBoundary::Instance();
    _boundary ? GameLoop::Add(this) : SetEnabled(false);
}

void VehicleBoundary::WhenDisabled() {
    // A component that found no boundary never joined the loop and so has nothing to leave.
    if (_boundary) GameLoop::Remove(this);
    ReturnWall();
}

void VehicleBoundary::TakeWall() {
    _renderer = Pool::GetFromPool(_rendererPrefab);
    _renderer->SetActive(true);
    _collider = Pool::GetFromPool(_colliderPrefab);
    _collider->GetObject()->SetActive(true);
}

void VehicleBoundary::PlaceWall(bool isRight) {
    constexpr float SharpAngle = 45;
    const auto boundaryAt = [&](int index) {
        auto sample = _controller->Path()->GetDirectionalPointAtIndex(index);
        const Vector2 range = _boundary->GetRange(TimeOnPathData{index, index});
        sample.Position += sample.Right() * (isRight ? range.y : range.x);
        return sample;
    };
    const auto behind = boundaryAt(_controller->TimeOnPathData().previousIndex);
    const auto ahead = boundaryAt(_controller->TimeOnPathData().nextIndex);
    const auto& projector = _controller->Projector();

    const Vector3 along = ahead.Position - behind.Position;
    // The wall sits at the point ahead when the car's tangent runs along the edge, and moves back
    // as the two diverge: 22.5 degrees puts it midway.
    const Vector3 position = Lerp(ahead.Position, behind.Position, Angle(along, projector.Tangent) / SharpAngle);
    const Quaternion rotation = LookRotation(along, behind.Normal + ahead.Normal);
    _renderer->SetPositionAndRotation(position + projector.Normal * _controller->Height(), rotation);
    _collider->SetPositionAndRotation(position, rotation, isRight);
}

void VehicleBoundary::ReturnWall() {
    // Emptying the field first makes repeated calls do nothing; Process comes here each tick while
    // the car is far from the edge.
    if (const auto renderer = std::exchange(_renderer, nullptr)) {
        renderer->SetActive(false);
        Pool::ReturnToPool(renderer);
    }
    if (const auto collider = std::exchange(_collider, nullptr)) {
        collider->GetObject()->SetActive(false);
        Pool::ReturnToPool(collider);
    }
}

}  // namespace race
