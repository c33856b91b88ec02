#pragma once

#include "data/records/enums/car_enums.h"
#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
struct CarData;
}  // namespace data

namespace race {
struct CarSurface;
}

namespace menu {
struct BlueprintDataObject;
}

/// Changes to the player's cars, and the stand that shows them.
namespace services::EventManager {

inline constexpr Provider<void(AccessoryType, Shared<AccessoryData>)> OnTurningCarAccessory;
inline constexpr Provider<void(Shared<menu::BlueprintDataObject>)> ShowBlueprintDetail;
inline constexpr Multicast<> OnShowOnlyCamera3D;
inline constexpr Provider<void(bool)> HideBackGroundGarage;
inline constexpr Provider<void(Shared<CarData>)> OnUpdateCarTurning;
inline constexpr Multicast<> OnActiveGarageLight;
inline constexpr Provider<void(String)> OnRequestUpgradeCarEquiped;
inline constexpr Multicast<String> OnSellCarDone;
inline constexpr Multicast<Shared<CarData>> OnMergeCarFragmentDone;
inline constexpr Provider<Task<>(String, int, GarageTurningTab)> OnChangeCarByCarModelAsync;
inline constexpr Provider<Task<>(int)> OnChangeCarAsync;
inline constexpr Multicast<int> OnChangeCarSurfaceDone;
inline constexpr Multicast<Shared<race::CarSurface>> OnBuyCarSurfaceDone;
inline constexpr Multicast<> OnConfirmTuningTab;
inline constexpr Multicast<> OnUnEquipCustomizeItem;
inline constexpr Multicast<String, int> OnBuyGlassSurfaceDone;
inline constexpr Multicast<String, int> OnBuyRimSurfaceDone;
inline constexpr Multicast<> OnBuyCarPackSuccess;

}  // namespace services::EventManager
