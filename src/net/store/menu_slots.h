#pragma once

#include "engine/core/string.h"
#include "net/layer.h"
#include "services/events/slots.h"

/// What the store asks of the screens and the menu's features. It skips a slot that nobody has filled.
namespace net::MenuSlots {

// The pictures of the player's cars.
/// Takes a car's instance id.
inline constexpr Provider<void(String)> LoadCarImage;
inline constexpr Provider<> ClearCarImages;

// Mark something as not yet seen. They take the car's design id, then the item's.
inline constexpr Provider<void(int, int)> AddDecalSurfaceNotify;
inline constexpr Provider<void(int, int)> AddBodySurfaceNotify;
inline constexpr Provider<void(int, int)> AddGlassSurfaceNotify;
inline constexpr Provider<void(int, int)> AddRimSurfaceNotify;
inline constexpr Provider<void(int)> AddBlueprintNotify;

/// Switches the running comparison of the balances with the server's.
inline constexpr Provider<void(bool)> SetCashGoldCheckActive;
/// Publishes the observable "ShowRoomTotalDecorationPoint".
inline constexpr Provider<void(int)> SetShowRoomTotalDecorationPoint;
/// The loading screen counts the steps that the server has taken.
inline constexpr Provider<> CountLoggedLoadingStep;

}  // namespace net::MenuSlots
