#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

namespace menu {

/// The part of a car that the garage opens to show the engine.
enum class CarboType { None, Hood, Spoiler, Boot, Custom };
DESCRIBED_ENUM(CarboType);

/// For a car whose engine lies under none of the usual parts. Angles are Euler degrees.
struct CustomCarbo {
    DESCRIBED(CustomCarbo);

    Weak<Transform> CarboTrans;
    Vector3 ClosePosition;
    Vector3 OpenPosition;
    Vector3 CloseRotate;
    Vector3 OpenRotate;
};

/// Where the garage's camera stands for one tab. The camera hangs on a pivot, and looks along it.
struct CameraGaraState {
    DESCRIBED(CameraGaraState);

    GarageTurningTab Tab{};
    Vector3 RotationParent;  ///< Of the pivot, in Euler degrees.
    Vector3 PositionParent;
    Vector3 PositionCamera;
    float MinRotaY = 0;  ///< How far a drag may turn the pivot, from 0 to 360. With no room between the two it cannot.
    float MaxRotaY = 0;
    float FOV = 60;
    bool isLock = false;  ///< Holds a drag to those limits.
};

/// The garage's views of one car model.
class CameraGarageStateCar : public Component {
public:
    DESCRIBED(CameraGarageStateCar);

    CarboType carboType = CarboType::None;
    CustomCarbo customCarbo;
    std::vector<CameraGaraState> cameraGaraStates;  ///< Empty: the camera's own.
};

}  // namespace menu
