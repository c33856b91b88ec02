/*
 * Turns the children of a wheel to match the forward speed of the linked machine. Without a
 * machine the wheel is updated but stands still. Enabling collects the children and joins the even
 * updates; disabling leaves them and drops the subscription made by `LinkCar`.
 */
#include "race/model/car_wheel_model.h"

#include <algorithm>

#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "race/model/paint/surface_renderers.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CarWheelModel, FIELD(_radius), FIELD(_rotateParam));

void CarWheelModel::LinkCar(Weak<BaseCarController> vehicle) {
    _carController = vehicle;
    _machine = vehicle->Machine;
    vehicle->OnStartDriftEndGame += Bind(this, &CarWheelModel::Disable);
}

void CarWheelModel::Process(float dt) {
    if (!_machine) return;

    constexpr float fastestShown = 13.333335f;  // Any faster, and the spokes would seem to stand or run backwards.
    constexpr float framesPerStep = 2;
    // Speed over circumference, in turns a second: with the default radius of 0.38, a speed of 10
    // gives about 4.19, or about 60 degrees for a `dt` of 0.02 doubled for the skipped frame. Only
    // the upper end is capped, so a negative speed turns the wheel backwards.
    const float turns = std::min(_machine->ForwardSpeed, fastestShown) * _rotateParam / (_radius * 2 * Math::Pi);
    const Quaternion turn = Euler({turns * 360 * dt * framesPerStep, 0, 0});
    for (const auto& child : _children) {
        const auto part = child->GetTransform();
        // Multiplied on the right, so each part turns about its own axis and keeps the rotation it
        // had.
        part->SetLocalRotation(part->LocalRotation() * turn);
    }
}

void CarWheelModel::WhenCreated() {
    if (!NameContains(*this, "Mesh")) Disable();
}

void CarWheelModel::WhenEnabled() {
    // Children that join later do not turn until the wheel is enabled again.
    _children = GetObject()->Children();
    DiscreteUpdater::AddEven(this);
}

void CarWheelModel::WhenDisabled() {
    DiscreteUpdater::RemoveEven(this);
    // The car may have gone first. Enabling the wheel again does not subscribe it; only `LinkCar`
    // does.
    if (_carController) _carController->OnStartDriftEndGame -= Bind(this, &CarWheelModel::Disable);
}

}  // namespace race
