#pragma once

#include "data/records/api/http_response.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
struct BuyAccessoryGuideResponse;
struct Car;
struct CarData;
}  // namespace data

namespace ui {
struct DynamicScrollViewPlaceHolder;
}

namespace race {
struct CarSurface;
struct CarTransformData;
}  // namespace race

namespace menu {
class DecalItem;
class PaintItem;
}  // namespace menu

/// Garage: upgrades, surfaces, decals and accessories.
namespace services::EventManager {

inline constexpr Multicast<Shared<CarData>> OnUpgradeCarSuccess;
inline constexpr Multicast<GarageTurningTab, bool> OnChangeTabGara;
inline constexpr Multicast<Weak<menu::PaintItem>, bool> OnSelectCarPaint;
inline constexpr Multicast<> OnSelectPaintEquip;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectPaintItemEquipped;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectDecalItemEquipped;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectGlassItemEquipped;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectRimSurfaceItemEquipped;
inline constexpr Provider<void(bool)> OnLockRotaCamGara;
inline constexpr Multicast<bool> OnPointDownRotaCamGara;
inline constexpr Provider<void(bool)> OnActiveCamGara;
inline constexpr Multicast<Shared<race::CarSurface>> OnBuyCarSurfaceDone;
inline constexpr Provider<Task<ReplyStatus>()> OnRemoveAllAccessory;
inline constexpr Provider<Task<ReplyStatus>()> OnRemoveAllBodyKit;
inline constexpr Multicast<> ResetCarModel;
inline constexpr Multicast<Weak<menu::DecalItem>, bool> OnSelectCarDecalItem;
inline constexpr Multicast<int> OnBuyDecalDone;
inline constexpr Multicast<int> OnEquipDecalDone;
inline constexpr Multicast<> OnSelectDecalEquip;
inline constexpr Multicast<String, String> OnChangeCarSubNameDone;
inline constexpr Multicast<String> OnNewSessionGarage;
inline constexpr Multicast<int, int> OnNotifyBodySurfaceChange;
inline constexpr Multicast<int, int> OnNotifyRimSurfaceChange;
inline constexpr Multicast<int, int> OnNotifyGlassSurfaceChange;
inline constexpr Multicast<int, int> OnNotifyDecalChange;
inline constexpr Multicast<int> OnCarCustomizeNotifyChange;
inline constexpr Multicast<> HideCarGarage;
inline constexpr Multicast<Shared<AccessoryData>, String> OnEquipAccessorySuccessDone;
inline constexpr Multicast<List<std::pair<int, String>>> OnSellAccessorySuccessDone;
inline constexpr Multicast<String, bool> OnLockAccessorySuccess;
inline constexpr Multicast<CarGaraShakeCategory> OnShakeCarModel;
inline constexpr Multicast<Shared<Car>, float> OnLowerCarModel;
inline constexpr Multicast<Shared<Car>, const race::CarTransformData&> OnCarBodyTransform;
inline constexpr Multicast<> CheckNotifyNewAccessory;
inline constexpr Multicast<AccessoryType, String> OnUnEquipAccessoryDone;
inline constexpr Multicast<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuideDone;
inline constexpr Multicast<PriceType> OnBuyAccessoryGuildClick;
inline constexpr Multicast<> OnConfirmTuningTab;
inline constexpr Multicast<> OnPlayMatchClickBack;

}  // namespace services::EventManager
