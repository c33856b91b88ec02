#pragma once

#include "data/records/enums/car_enums.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace engine {
class RenderTexture;
class Transform;
}  // namespace engine

namespace data {
struct Accessory;
struct Car;
struct CarData;
}  // namespace data

namespace race {
class CarMaterialSetup;
struct CarTransformData;
class VehiclePainter;
}  // namespace race

namespace menu {
class CameraGarageStateCar;
}

/// What the car stand does, and what the screens ask of it.
namespace services::EventManager {

inline constexpr Multicast<Weak<RenderTexture>> OnShowCamGarage;
inline constexpr Multicast<Weak<RenderTexture>> SetCarOnlyCameraTexture;
inline constexpr Multicast<bool> ShowCarOnlyCameraTexture;
inline constexpr Chain<> ShowBothCameraTexture;
inline constexpr Multicast<AccessoryType> OnPlayGarageSparkEffect;
inline constexpr Multicast<> OnPlayGarageSparkleEffect;
inline constexpr Multicast<AccessoryType, Weak<Transform>> OnSetupGarageSparkleEffect;
inline constexpr Multicast<Shared<CarData>> OnChangeCar;
inline constexpr Multicast<> OnChangeCarSuccess;
inline constexpr Multicast<String, bool> OnResetCarCamera;
inline constexpr Multicast<bool> ActiveGaraCarContainer;
inline constexpr Multicast<String, GarageTurningTab> OnChangeCarAndLoadAccessoryTabDone;
inline constexpr Provider<Weak<menu::CameraGarageStateCar>(String)> GetCarGarageCameraState;
inline constexpr Provider<Weak<race::CarMaterialSetup>(String)> GetCarMaterialSetup;
inline constexpr Provider<> ResetCarColor;
inline constexpr Provider<Weak<race::VehiclePainter>(String)> GetVehiclePainter;
inline constexpr Provider<void(int)> OnApplyCarMaterialBody;
inline constexpr Multicast<Shared<CarData>> OnUpgradeCarSuccess;
inline constexpr Multicast<GarageTurningTab, bool> OnChangeTabGara;
inline constexpr Provider<void(bool)> OnActiveCamGara;
inline constexpr Multicast<int> OnBuyDecalDone;
inline constexpr Multicast<int> OnEquipDecalDone;
inline constexpr Multicast<> HideCarGarage;
inline constexpr Multicast<CarGaraShakeCategory> OnShakeCarModel;
inline constexpr Multicast<Shared<Car>, const race::CarTransformData&> OnCarBodyTransform;
inline constexpr Provider<void(Shared<Accessory>)> OnCarGaragePreviewAccessory;
inline constexpr Multicast<AccessoryType> OnResetCarGarageEquipAccessory;
inline constexpr Multicast<> OnResetRimSurface;
inline constexpr Multicast<> OnResetGlassSurface;
inline constexpr Multicast<String, int> OnEquipGlassSurfaceDone;
inline constexpr Multicast<String, int> OnEquipRimSurfaceDone;

}  // namespace services::EventManager
