#pragma once

#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace engine {
class SceneObject;
}

namespace data {
struct CarData;
}

namespace ui {
struct DynamicScrollViewPlaceHolder;
}

namespace race {
class CarMaterialSetup;
class VehiclePainter;
}  // namespace race

namespace menu {
class CameraGarageStateCar;
class CarGarageItem;
}  // namespace menu

/// Garage: cars and car model.
namespace services::EventManager {

inline constexpr Provider<void(String)> OnRequestUpgradeCarEquiped;
inline constexpr Provider<void(Shared<CarData>)> OnRequestChangeCar;
inline constexpr Provider<> OnPlayAnywayClick;
inline constexpr Multicast<int> OnEquipedCarPowerChange;
inline constexpr Provider<> ResetRaceDataOnQuit;
inline constexpr Multicast<String> OnSellCarDone;
inline constexpr Multicast<int> OnMergeCarFragment;
inline constexpr Multicast<Shared<CarData>> OnMergeCarFragmentDone;
inline constexpr Multicast<Shared<CarData>> OnChangeCar;
inline constexpr Multicast<int, int> OnAddBlueprintFragmentValue;
inline constexpr Multicast<> OnSetupCarModelSuccess;
inline constexpr Multicast<> OnChangeCarSuccess;
inline constexpr Provider<Task<Weak<SceneObject>>(Shared<CarData>)> GetCarModel;
inline constexpr Multicast<String, int, GarageTurningTab> OnChangeCarByCarModel;
inline constexpr Provider<Task<>(String, int, GarageTurningTab)> OnChangeCarByCarModelAsync;
inline constexpr Provider<Task<>(int)> OnChangeCarAsync;
inline constexpr Multicast<> OnChangeCarModel;
inline constexpr Multicast<String, bool> OnResetCarCamera;
inline constexpr Multicast<bool> ActiveGaraCarContainer;
inline constexpr Multicast<String, GarageTurningTab> OnChangeCarAndLoadAccessoryTabDone;
inline constexpr Provider<Weak<menu::CameraGarageStateCar>(String)> GetCarGarageCameraState;
inline constexpr Provider<bool()> CanChangeCarColor;
inline constexpr Provider<Weak<race::CarMaterialSetup>(String)> GetCarMaterialSetup;
inline constexpr Multicast<int> OnChangeCarSurfaceDone;
inline constexpr Provider<> ResetCarColor;
inline constexpr Multicast<int> OnEquipCarBodyKitDone;
inline constexpr Multicast<String> OnEquipCarDone;
inline constexpr Provider<Weak<race::VehiclePainter>(String)> GetVehiclePainter;
inline constexpr Multicast<Weak<menu::CarGarageItem>, bool> OnSelectCarGarageItem;
inline constexpr Provider<void(int)> OnApplyCarMaterialBody;
inline constexpr Provider<> ResetCarDecal;
inline constexpr Multicast<Shared<CarData>, Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectCarItemEquipped;
inline constexpr Multicast<> OnUnEquipCarSelectItem;
inline constexpr Multicast<String> ReloadScreenShotImg;
inline constexpr Provider<> OnUpdateCarGarageSelectPostion;

}  // namespace services::EventManager
