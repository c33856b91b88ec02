#include "menu/stand/model/camera_garage_state_car.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE_ENUM(CarboType, None, Hood, Spoiler, Boot, Custom);
DESCRIBE(CustomCarbo, FIELD(CarboTrans).Optional(), FIELD(ClosePosition), FIELD(OpenPosition), FIELD(CloseRotate),
         FIELD(OpenRotate));
DESCRIBE(CameraGaraState, FIELD(Tab), FIELD(RotationParent), FIELD(PositionParent), FIELD(PositionCamera),
         FIELD(MinRotaY), FIELD(MaxRotaY), FIELD(FOV), FIELD(isLock));
DESCRIBE(CameraGarageStateCar, FIELD(carboType), FIELD(customCarbo), FIELD(cameraGaraStates));

}  // namespace menu
