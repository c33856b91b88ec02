#pragma once

#include "services/events/slots.h"

namespace menu {
class BottomBarReference;
class BottomBarShowRoomRef;
class TopBarShowRoomRef;
class TopBarUiReference;
}  // namespace menu

/// The top and bottom bars, and the values that they show.
namespace services::EventManager {

inline constexpr Multicast<> OnUpLevelComplete;
inline constexpr Provider<Weak<menu::TopBarUiReference>()> GetTopBarUiReference;
inline constexpr Provider<Weak<menu::BottomBarReference>()> GetBottomBarReferece;
inline constexpr Provider<Weak<menu::TopBarShowRoomRef>()> GetTopBarShowRoomRef;
inline constexpr Provider<Weak<menu::BottomBarShowRoomRef>()> GetBottomBarShowRoomRef;
inline constexpr Multicast<> OnChangeTextCash;
inline constexpr Multicast<> OnChangeTextGold;
inline constexpr Multicast<bool> OnCheckTopbarLayer;
inline constexpr Multicast<> OnChangeTextMSR;

}  // namespace services::EventManager
