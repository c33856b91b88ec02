#pragma once

#include "data/records/matchmaking/lobby.h"
#include "services/events/slots.h"
#include "services/multiplayer/pvp_enums.h"

/// What the matchmaking client and the PvP screens need of each other beside `MultiplayEventManager`.
namespace services::PvPScreens {

// Filled by the menu's screens.

/// Shows the room as the current one, and takes the waiting cover away.
inline constexpr Provider<void(Shared<Lobby>)> ShowLobbyRoomLayer;
inline constexpr Provider<void(PVPSection, Action<> onDone)> ShowPVPMenuLayer;
/// Back to the home, with the notice that the connection is lost.
inline constexpr Provider<> ReturnToCampaignMenuAndShowPopupNoInternet;

/// What to do if the player cannot return to the room that they raced from. None once they are back in it.
void SetOnReconnectFail(Action<> action);
/// Does that, once.
void OnReconnectFail();
/// Whether the player waits at the loading screen for that room.
bool IsReturningToRoom();

/// Whether the countdown to a room's race runs on this device.
bool IsCountDownReady();
void SetCountDownReady(bool isRunning);

/// Whether somebody has written in the room since the player last looked at its chat.
bool HasChatInRoom();
void SetHasChatInRoom(bool hasChat);

}  // namespace services::PvPScreens
