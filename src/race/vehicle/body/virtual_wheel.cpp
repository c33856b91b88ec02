#include "race/vehicle/body/virtual_wheel.h"

#include "engine/core/describe.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(VirtualWheel, FIELD(_spring).Optional());

bool VirtualWheel::AnyOnGround(std::span<const Weak<VirtualWheel>> wheels) {
    return std::ranges::any_of(wheels, [](Weak<VirtualWheel> wheel) { return wheel->OnGround(); });
}

void VirtualWheel::WhenCreated() {
    Spring = _spring ? Instantiate(_spring) : SpringFactory::CreateSpring(SpringFactory::Mode::NonRaycast);
    Spring->Init(GetTransform());
    _controller = FindInParents<BaseCarController>();
}

void VirtualWheel::WhenEnabled() {
    if (!_controller) return;

    _controller->OnChangeMaxDistanceWheel += Bind(Spring, &BaseSpring::SetMaxDistance);
    _controller->OnResetMaxDistanceWheel += Bind(Spring, &BaseSpring::ResetMaxDistance);
    _controller->OnChangeOffsetWheel += Bind(Spring, &BaseSpring::SetOffset);
}

void VirtualWheel::WhenDisabled() {
    if (!_controller) return;

    _controller->OnChangeMaxDistanceWheel -= Bind(Spring, &BaseSpring::SetMaxDistance);
    _controller->OnResetMaxDistanceWheel -= Bind(Spring, &BaseSpring::ResetMaxDistance);
    _controller->OnChangeOffsetWheel -= Bind(Spring, &BaseSpring::SetOffset);
}

}  // namespace race
