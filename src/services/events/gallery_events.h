#pragma once

#include <any>

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

/// Collection gallery.
namespace services::EventManager {

inline constexpr Multicast<> OnCollectionDataChanged;
inline constexpr Multicast<std::any, TypeSkillItem> ShowDetailSkillAndItem;
inline constexpr Provider<> ShowPopupComingSoon;
inline constexpr Provider<void(bool)> ShowPopupUnlockDescription;
inline constexpr Provider<void(FilterTier)> OnSelectTierTab;
inline constexpr Provider<void(FilterOwn)> OnSelectOwnTab;
inline constexpr Provider<> ReloadDataGallery;
inline constexpr Provider<List<bool>()> CheckNotifyGalleryCar;
inline constexpr Provider<List<bool>()> CheckNotifyGalleryAccessory;
inline constexpr Provider<> CheckNotifyGalleryOnChangeTab;
inline constexpr Provider<> ReloadPopupGalleryCarDetailPreview;
inline constexpr Provider<> ReloadFilterGallery;
inline constexpr Provider<void(bool)> SetActiveScrollrectGallery;
inline constexpr Multicast<> ReloadDataAndNotifyCollection;
inline constexpr Multicast<> ReloadNotifyCollection;

}  // namespace services::EventManager
