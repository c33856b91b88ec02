#include "race/vehicle/body/flight.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/physics/physics.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(CarFly, FIELD(_carController), FIELD(_colliders), FIELD(_pusher));
DESCRIBE(FlySupporter, FIELD(_timeInterval), FIELD(_maxPredictTime));

namespace {

// Above the centre line.
constexpr float FlyingHeight = 1.5f;
constexpr float TouchdownHeight = 0.5f;

}  // namespace

void CarFly::Process(float) {
    CheckFlying();
    if (_isHovering) CheckHovering();
}

void CarFly::WhenCreated() {
    Vector3 scale = BaseCarControllerExtensions::SizeOfMonsterTruck(_carController, DefaultMeshSize);
    scale.y = 1;
    for (const auto& box : {GetTransform(), _pusher}) box->SetLocalScale(box->LocalScale() * scale);
}

void CarFly::CheckFlying() {
    if (_carController->Height() > FlyingHeight) {
        ExcludeGround(!HasGroundWithin(1));
        _isHovering = true;
    } else if (_excludeGround) {
        ExcludeGround(false);
        _isHoveringOnContainer = false;
    }
}

void CarFly::CheckHovering() {
    const float height = _carController->Height();
    if (height < TouchdownHeight) return HoverOnGround();
    if (height <= FlyingHeight || _isHoveringOnContainer || !HasGroundWithin(0.75f)) return;

    HoverOnGround();
    _isHoveringOnContainer = true;
}

void CarFly::HoverOnGround() {
    constexpr float MostCushioned = 6.5f;
    const auto body = _carController->Rb();
    body->AddForce(Vectors::Up * Math::Clamp(-body->Velocity().y, 0, MostCushioned), ForceMode::VelocityChange);
    _isHovering = false;
}

void CarFly::ExcludeGround(bool exclude) {
    if (std::exchange(_excludeGround, exclude) == exclude) return;
    for (const auto& collider : _colliders) collider->SetExcludedLayers(exclude ? GameLayers::RoadMask : LayerMask());
}

bool CarFly::HasGroundWithin(float distance) const {
    return Physics::Raycast({GetTransform()->Position(), Vectors::Down}, distance, {GameLayers::RoadMask}).has_value();
}

float FlySupporter::PredictLanding(Vector3 offset) const {
    // The machine adds gravity once more in the air.
    const Vector3 start = _rb->Position() + _rb->Rotation() * offset;
    const auto positionAt = [&](float time) {
        return start + _rb->Velocity() * time + Physics::Gravity() * time * time;
    };
    for (float time = 0; time < _maxPredictTime && _timeInterval > 0; time += _timeInterval) {
        const Vector3 stretch = positionAt(time + _timeInterval) - positionAt(time);
        const auto hit = Physics::Raycast({positionAt(time), stretch}, Length(stretch), {GameLayers::RoadMask});
        if (hit) return time + _timeInterval * hit->Distance / Length(stretch);
    }
    return _maxPredictTime;
}

void FlySupporter::WhenEnabled() {
    _rb = _target->Find<Rigidbody>();
    _cachedAngularDrag = _rb->AngularDrag;
    _onGround = false;
}

void FlySupporter::EachFrame() {
    if (_target->CurrentState != RacerState::Race || _onGround == _target->Machine->OnGround) return;

    _onGround = !_onGround;
    _onGround ? Land() : TakeOff();
}

void FlySupporter::TakeOff() {
    constexpr float ShortestFlight = 1;
    constexpr float LandingPitch = 10;
    const float seconds = PredictLanding();
    if (seconds < ShortestFlight) return;

    _isFlying = true;
    _rb->AngularDrag = 0;
    const Vector3 euler = EulerAngles(_rb->Rotation());
    const Vector3 target = Euler(0, euler.y, 0) * Vector3(LandingPitch, 0, 0);
    const Vector3 attitude(Math::DeltaAngle(0, euler.x), 0, Math::DeltaAngle(0, euler.z));
    _rb->SetAngularVelocity((target - attitude) * Math::Deg2Rad / seconds);
}

void FlySupporter::Land() {
    if (std::exchange(_isFlying, false) && _rb) _rb->AngularDrag = _cachedAngularDrag;
}

}  // namespace race
