#include "race/model/vehicle_interesting_component.h"

#include "engine/core/describe.h"
#include "engine/render/mesh.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(VehicleInterestingComponent, FIELD(_animator), FIELD(_shieldMeshRenderer).Optional(), FIELD(_wheelModels));

void VehicleInterestingComponent::Init() {
    const auto car = FindInParents<BaseCarController>();
    if (_shieldMeshRenderer) {
        car->Data().SetValue(BlackboardKeys::ShieldTransform, _shieldMeshRenderer);
        car->Data().SetValue(BlackboardKeys::ColliderMesh, _shieldMeshRenderer->SharedMesh());
    }
    car->SubComponents.Add(_animator);
    for (const auto& wheel : _wheelModels) wheel->LinkCar(car);
}

}  // namespace race
