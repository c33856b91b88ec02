/*
 * Keeps a car model from sitting too low over the road. Each frame takes back the previous lift,
 * casts a ray under both axles and raises the model when the smaller gap is too small. Start-up
 * finds the model below the parent and collects its wheels, and until that succeeds the per-frame
 * step returns at once.
 */
#include "race/model/model_pusher.h"

#include <algorithm>

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/physics/physics.h"
#include "race/model/car_model_controller.h"
#include "race/model/car_wheel_model.h"

namespace race {

DESCRIBE(ModelPusher);

void ModelPusher::WhenStarted() {
    const auto parent = GetObject()->Parent();
    if (!parent) return Log::Warning("Parent transform is null. ModelPusher will not work.");
    const auto model = parent->FindInChildren<CarModelController>();
    if (!model) return Log::Warning("Model transform is null. ModelPusher will not work.");

    for (const auto& wheel : model->FindAllInChildren<CarWheelModel>()) _modelWheels.push_back(wheel->GetTransform());
    if (_modelWheels.empty()) return Log::Warning("Model wheels is null. ModelPusher will not work.");
    // Set last, so that an early return above leaves it null and `Process` idle.
    _model = model->GetTransform();
}

void ModelPusher::Process(float /*dt*/) {
    if (!_model) return;

    // Undone in local space, since the car has turned since then.
    _model->SetLocalPosition(_model->LocalPosition() - _adjustment);
    _adjustment = Vectors::Zero;
    // The axles are read from indices 0 to 3, so with fewer wheels the model stays unlifted.
    if (_modelWheels.size() < 4) return Log::Warning("Model wheels are not properly initialized.");

    // A gap of 0.25 is under 0.3, so the model rises by 0.33 - 0.25 = 0.08. A gap of 0.31 is left
    // alone.
    constexpr float minDistance = 0.3f, preciseDistance = 0.33f;
    const float clearance = std::min(ClearanceAt(0), ClearanceAt(2));
    if (clearance >= minDistance) return;

    const Vector3 rest = _model->LocalPosition();
    _model->Translate((preciseDistance - clearance) * GetTransform()->Up());
    _adjustment = _model->LocalPosition() - rest;
}

float ModelPusher::ClearanceAt(int firstWheel) const {
    constexpr float rayHeight = 0.5f, rayLength = 1.5f;
    const Vector3 middle = (_modelWheels[firstWheel]->Position() + _modelWheels[firstWheel + 1]->Position()) / 2.0f;
    const auto hit =
        Physics::Raycast({middle + Vectors::Up * rayHeight, -GetTransform()->Up()}, rayLength, {GameLayers::RoadMask});
    // Infinity lets the other axle decide in `std::min`, and means no lift when both rays miss.
    return hit ? Distance(middle, hit->Point) : Math::Infinity;
}

}  // namespace race
