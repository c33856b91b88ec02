#pragma once

#include "menu/stand/model/camera_garage_state_car.h"
#include "menu/stand/model/car_gara_body_shake.h"
#include "race/model/decals/vehicle_painter.h"
#include "race/model/kit/car_transformer.h"
#include "race/model/meshes/mesh_registries.h"
#include "race/model/paint/car_material_property_setup.h"
#include "race/model/paint/vehicle_colorables.h"

namespace menu {

/// On the template of a garage car: where its other components are. Any of them may be absent.
class CarGarageHolderData : public Component {
public:
    DESCRIBED(CarGarageHolderData);

    Weak<race::CarAppearance> CarAppearance() const { return carAppearance; }
    Weak<race::CarTransformer> CarTransformer() const { return carTransformer; }
    Weak<race::CarBodySetup> CarBodySetup() const { return carBodySetup; }
    Weak<menu::CameraGarageStateCar> CameraGarageStateCar() const { return cameraGarageStateCar; }
    Weak<race::CarMaterialSetup> CarMaterialSetup() const { return carMaterialSetup; }
    Weak<menu::CarGaraBodyShakeManager> CarGaraBodyShakeManager() const { return carGaraBodyShakeManager; }
    Weak<race::CarMaterialPropertySetup> CarMaterialPropertySetup() const { return carMaterialPropertySetup; }
    Weak<race::VehiclePainter> VehiclePainter() const { return vehiclePainter; }
    Weak<race::VehicleColorManager> VehicleColorManager() const { return vehicleColorManager; }

private:
    Weak<race::CarAppearance> carAppearance;
    Weak<race::CarTransformer> carTransformer;
    Weak<race::CarBodySetup> carBodySetup;
    Weak<menu::CameraGarageStateCar> cameraGarageStateCar;
    Weak<race::CarMaterialSetup> carMaterialSetup;
    Weak<menu::CarGaraBodyShakeManager> carGaraBodyShakeManager;
    Weak<race::CarMaterialPropertySetup> carMaterialPropertySetup;
    Weak<race::VehiclePainter> vehiclePainter;
    Weak<race::VehicleColorManager> vehicleColorManager;
};

}  // namespace menu
