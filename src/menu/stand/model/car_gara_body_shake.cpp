#include "menu/stand/model/car_gara_body_shake.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/stand/events.h"

namespace menu {

DESCRIBE_ENUM(CarGaraBodyShakeType, Type1, Type2);
DESCRIBE(CarGaraBodyShake, FIELD(Category), FIELD(ShakeType), FIELD(bodyParts), FIELD(heightRange),
         FIELD(rotationRange), FIELD(shakeEase), FIELD(shakeDuration), FIELD(shakePositionCurve),
         FIELD(shakeRotationCurve));
DESCRIBE(CarGaraBodyShakeManager, FIELD(carGaraBodyShakes));

void CarGaraBodyShake::WhenCreated() {
    for (const auto& part : bodyParts) _origins.push_back({part->LocalPosition(), part->LocalEulerAngles()});
}

void CarGaraBodyShake::Shake() {
    if (!GetObject()->IsActiveInHierarchy()) return;
    if (ShakeType == CarGaraBodyShakeType::Type1) {
        GetShakeSequence();
    } else {
        StartRoutine(ShakeByCurves());
    }
}

Tween CarGaraBodyShake::GetShakeSequence() {
    _shakeSequence.Kill();
    if (!GetObject()->IsActiveInHierarchy()) return {};

    constexpr int Steps = 7;
    const float stepSeconds = shakeDuration / Steps;
    const Vector3 high{0, heightRange.y, 0};
    const Vector3 low{0, heightRange.x, 0};
    const Vector3 tilt{-rotationRange.x, 0, 0};
    const Vector3 otherTilt{-rotationRange.y, 0, 0};

    _shakeSequence = Tweens::Sequence(this)
                         .With(shakeEase)
                         .Append(Step(high * 0.5f, otherTilt, stepSeconds))
                         .Append(Step(high, {}, shakeDuration / 8))  // It is level again before it is at the top.
                         .Append(Step({}, tilt, stepSeconds))
                         .Append(Step(low, {}, stepSeconds))
                         .Append(Step({}, otherTilt, stepSeconds))
                         .Append(Step(high * 0.5f, tilt * 0.5f, stepSeconds))
                         .Append(Step({}, {}, stepSeconds));
    return _shakeSequence;
}

Tween CarGaraBodyShake::Step(Vector3 position, Vector3 angles, float turnSeconds) const {
    constexpr int Steps = 7;
    const auto step = Tweens::Sequence();
    for (const auto& part : bodyParts) {
        step.Join(Tweens::MoveLocal(part, position + _lowered, shakeDuration / Steps));
        step.Join(Tweens::RotateLocal(part, angles, turnSeconds));
    }
    return step;
}

Routine CarGaraBodyShake::ShakeByCurves() {
    for (float time = 0; time < 1; time += Time::Delta() / shakeDuration) {
        for (const auto& part : bodyParts) {
            const auto position = part->LocalPosition();
            const auto angles = part->LocalEulerAngles();
            part->SetLocalPosition({position.x, shakePositionCurve.Evaluate(time) + _lowered.y, position.z});
            part->SetLocalEulerAngles({shakeRotationCurve.Evaluate(time), angles.y, angles.z});
        }
        co_await NextFrame();
    }
}

void CarGaraBodyShake::LowerCar(const CarTransformData& offset) {
    for (std::size_t index = 0; index < _origins.size(); ++index) {
        bodyParts[index]->SetLocalPosition(_origins[index].Position + offset.position);
        bodyParts[index]->SetLocalEulerAngles(_origins[index].Angles + offset.rotation);
    }
}

void CarGaraBodyShakeManager::WhenCreated() {
    if (carGaraBodyShakes.empty()) carGaraBodyShakes = FindAllInChildren<CarGaraBodyShake>(Inactive::Include);
    EventManager::OnShakeCarModel += Bind(this, &CarGaraBodyShakeManager::Shake);
    EventManager::OnCarBodyTransform += Bind(this, &CarGaraBodyShakeManager::LowerCar);
}

void CarGaraBodyShakeManager::DisableShake() {
    EventManager::OnShakeCarModel -= Bind(this, &CarGaraBodyShakeManager::Shake);
    EventManager::OnCarBodyTransform -= Bind(this, &CarGaraBodyShakeManager::LowerCar);
}

Weak<CarGaraBodyShake> CarGaraBodyShakeManager::FindShake(CarGaraShakeCategory category) const {
    if (!GetObject()->IsActiveInHierarchy()) return nullptr;
    for (const auto& shake : carGaraBodyShakes) {
        if (shake->Category == category) return shake;
    }
    return nullptr;
}

void CarGaraBodyShakeManager::Shake(CarGaraShakeCategory category) {
    if (const auto shake = FindShake(category)) shake->Shake();
}

Task<> CarGaraBodyShakeManager::ShakeCarAsync(CarGaraShakeCategory category) {
    if (const auto shake = FindShake(category)) co_await shake->GetShakeSequence();
}

void CarGaraBodyShakeManager::LowerCar(Shared<data::Car> car, const CarTransformData& offset) {
    if (Car && car && Car->Id != car->Id) return;
    for (const auto& shake : carGaraBodyShakes) shake->RestAt(offset.position);
    if (!carGaraBodyShakes.empty()) carGaraBodyShakes.front()->LowerCar(offset);
}

}  // namespace menu
