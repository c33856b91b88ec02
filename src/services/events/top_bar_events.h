#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

/// Top bar, currencies and effects.
namespace services::EventManager {

inline constexpr Multicast<> OnCashGoldClick;
inline constexpr Multicast<BottomBarTabType, bool> SetBottomTglOn;
inline constexpr Multicast<> OnChangeTextCash;
inline constexpr Multicast<> OnChangeTextGold;
inline constexpr Multicast<Action<>> OnTriggerCashEffector;
inline constexpr Multicast<Action<>> OnTriggerGoldEffector;
inline constexpr Multicast<bool> OnCheckTopbarLayer;
inline constexpr Multicast<TopBarButtonType> InvokeButtonActionByType;
inline constexpr Multicast<> OnChangeTextGoldShowRoom;
inline constexpr Multicast<> OnChangeTextMSR;
inline constexpr Multicast<Action<>> OnTriggerChestEffector;
inline constexpr Multicast<Action<>> OnTriggerInventoryEffector;
inline constexpr Multicast<> OnLoadLeaderBoardNotification;

}  // namespace services::EventManager
