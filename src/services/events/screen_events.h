#pragma once

#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct RankTypeConverter;
}

namespace ui {
struct PopupOkData;
struct ShowLayerData;
}  // namespace ui

/// Screens, popups and the back key.
namespace services::EventManager {

inline constexpr Provider<> OnShowOnlyCameraBase;
inline constexpr Multicast<bool> OnPointDownRotaCamGara;
inline constexpr Provider<Task<>()> OnClickToCarMainMenu;
inline constexpr Provider<void(Shared<RankTypeConverter>, Action<>)> OpenUpRankLayer;
inline constexpr Provider<void(const ui::PopupOkData&)> OpenPopupOkLayerInGame;
inline constexpr Multicast<> OnBackPlayMatchLayer;
inline constexpr Multicast<> OnBackPopupRewardLayer;
inline constexpr Multicast<> HidePopupCarDetail;
inline constexpr Multicast<> OnBackPopupRating;
/// One frame after the show.
inline constexpr Multicast<Shared<ui::ShowLayerData>> OnShowLayerComplete;
/// The layer stack is about to close an entry.
inline constexpr Multicast<Shared<ui::ShowLayerData>> OnPrepareHideLayer;
inline constexpr Multicast<> OnHidePopupPackInfo;

}  // namespace services::EventManager
