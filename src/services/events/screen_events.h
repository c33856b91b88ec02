#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace ui {
struct ShowLayerData;
}

namespace menu {
class BottomBarReference;
class BottomBarShowRoomRef;
class BottomBarUIControll;
class TopBarShowRoomRef;
class TopBarUiReference;
class TopbarUIControll;
}  // namespace menu

/// Screens, top bar and bottom bar.
namespace services::EventManager {

/// One frame after the show.
inline constexpr Multicast<Shared<ui::ShowLayerData>> OnShowLayerComplete;
/// The layer stack is about to close an entry.
inline constexpr Multicast<Shared<ui::ShowLayerData>> OnPrepareHideLayer;
inline constexpr Provider<Weak<menu::TopbarUIControll>()> GetTopBarLayer;
inline constexpr Provider<Weak<menu::BottomBarUIControll>()> GetBottomBarLayer;
inline constexpr Provider<Weak<menu::TopBarUiReference>()> GetTopBarUiReference;
inline constexpr Provider<Weak<menu::BottomBarReference>()> GetBottomBarReferece;
inline constexpr Provider<Weak<menu::TopBarShowRoomRef>()> GetTopBarShowRoomRef;
inline constexpr Provider<Weak<menu::BottomBarShowRoomRef>()> GetBottomBarShowRoomRef;
inline constexpr Provider<BottomBarTabType()> GetBottomBarTabOn;

}  // namespace services::EventManager
