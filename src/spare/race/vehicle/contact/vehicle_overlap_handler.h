#pragma once

#include "race/basics/interactable_entity.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

/// Slides a car aside for as long as it stays in this car's trigger.
class VehicleOverlapHandler : public Component, public IStayInteractable {
public:
    DESCRIBED(VehicleOverlapHandler);

    void HandleStay(Weak<BaseCarController> vehicle) override;

private:
    Weak<VirtualBody> _body;
    float _force = 20;  ///< In m/s.
};

}  // namespace race
