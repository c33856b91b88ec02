#pragma once

#include "data/records/api/http_response.h"
#include "data/records/enums/car_enums.h"
#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct Accessory;
struct AccessoryData;
}  // namespace data

namespace ui {
struct DynamicScrollViewPlaceHolder;
}

namespace menu {
class AccessoryGuideItem;
struct FilterValue;
class GlassSurfaceItem;
class RimSurfaceItem;
class UpgradeAccessoryItem;
}  // namespace menu

/// Garage: accessory selection, inventory and filters.
namespace services::EventManager {

inline constexpr Multicast<GarageTurningTab> OnSelectCarSlotElement;
inline constexpr Multicast<Weak<menu::UpgradeAccessoryItem>> OnSelectUpgradeAccessoryItem;
inline constexpr Multicast<Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectUpgradeAccessoryItemEquipped;
inline constexpr Multicast<Weak<menu::UpgradeAccessoryItem>> OnUnSelectUpgradeAccessoryItem;
inline constexpr Provider<void(Shared<Accessory>)> OnCarGaragePreviewAccessory;
inline constexpr Provider<void(Shared<Accessory>, bool)> OnCollectionPreviewAccessory;
inline constexpr Multicast<AccessoryType> OnResetCarGarageEquipAccessory;
inline constexpr Multicast<> OnUnEquipCustomizeItem;
inline constexpr Multicast<Weak<menu::RimSurfaceItem>, bool> OnSelectRimSurfaceItem;
inline constexpr Multicast<> OnResetRimSurface;
inline constexpr Multicast<Weak<menu::GlassSurfaceItem>, bool> OnSelectGlassSurfaceItem;
inline constexpr Multicast<> OnResetGlassSurface;
inline constexpr Multicast<String, int> OnEquipGlassSurfaceDone;
inline constexpr Multicast<String, int> OnBuyGlassSurfaceDone;
inline constexpr Provider<Task<ReplyStatus>()> OnGetCarGlassSurfaceAll;
inline constexpr Multicast<String, int> OnEquipRimSurfaceDone;
inline constexpr Multicast<String, int> OnBuyRimSurfaceDone;
inline constexpr Multicast<CarGarageViewState> OnGarageSelectChangeViewState;
inline constexpr Multicast<CarGarageViewState> OnGaragePackChangeViewState;
inline constexpr Multicast<> OnCloseAccessorySelect;
inline constexpr Multicast<> OnBuyCarPackSuccess;
inline constexpr Multicast<Weak<menu::AccessoryGuideItem>> OnSelectAccessoryGuideItem;
inline constexpr Multicast<> OnHidePopupRewardCar;
inline constexpr Multicast<> OnNotifyBlueprintChange;
inline constexpr Provider<> OnUpdateAllTabToggleNotify;
inline constexpr Multicast<> OnReloadBottomBarNotify;
inline constexpr Multicast<AccessoryType> OnSelectAccessoryInventoryTab;
inline constexpr Multicast<> OnUnselectAllCarType;
inline constexpr Multicast<> OnLoadAccessoryTypeDefault;
inline constexpr Multicast<List<Shared<AccessoryData>>> ConfirmAccessoryNew;
inline constexpr Multicast<FilterType, int, bool> OnSelectFilterType;
inline constexpr Multicast<List<int>> OnFilterCarType;
inline constexpr Multicast<Shared<menu::FilterValue>> OnActiveFilterSaved;
inline constexpr Multicast<> OnResetFilterType;
inline constexpr Multicast<Shared<menu::FilterValue>> OnApplyFilterAccessory;
inline constexpr Multicast<bool> OnChangeAccessoryViewType;
inline constexpr Provider<bool()> OnGetCurrentAccessoryViewType;
inline constexpr Multicast<AccessoryViewState> OnChangeTurningItemViewState;
inline constexpr Multicast<> OnClickBackButtonWhenInPurchasePanel;

}  // namespace services::EventManager
