#include "menu/stand/model/car_garage_holder_data.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(CarGarageHolderData, FIELD(carAppearance).Optional(), FIELD(carTransformer).Optional(),
         FIELD(carBodySetup).Optional(), FIELD(cameraGarageStateCar).Optional(), FIELD(carMaterialSetup).Optional(),
         FIELD(carGaraBodyShakeManager).Optional(), FIELD(carMaterialPropertySetup).Optional(),
         FIELD(vehiclePainter).Optional(), FIELD(vehicleColorManager).Optional());

}  // namespace menu
