#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct AccessoryData;
struct CarData;
}  // namespace data

namespace ui {
struct DynamicScrollViewPlaceHolder;
}

namespace menu {
class CarGarageItem;
class PopupDescription;
}  // namespace menu

/// Between the garage's lists and panels.
namespace services::EventManager {

inline constexpr Multicast<Weak<menu::CarGarageItem>, bool> OnSelectCarGarageItem;
inline constexpr Multicast<Shared<CarData>, Shared<ui::DynamicScrollViewPlaceHolder>> OnSelectCarItemEquipped;
inline constexpr Multicast<> OnUnEquipCarSelectItem;
inline constexpr Provider<> OnUpdateCarGarageSelectPostion;
inline constexpr Multicast<CarGarageViewState> OnGarageSelectChangeViewState;
inline constexpr Multicast<CarGarageViewState> OnGaragePackChangeViewState;
inline constexpr Provider<> OnUpdateAllTabToggleNotify;
inline constexpr Multicast<> OnLoadAccessoryTypeDefault;
inline constexpr Multicast<List<Shared<AccessoryData>>> ConfirmAccessoryNew;
inline constexpr Provider<Weak<menu::PopupDescription>()> GetPopupDescriptionPackPanel;

}  // namespace services::EventManager
