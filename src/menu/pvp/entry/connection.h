#pragma once

#include "engine/core/handler.h"
#include "menu/layer.h"

/// The one way to reach the matchmaking server. Whoever leads the player into online play starts an attempt here.
namespace menu::PvpConnection {

/// Covers the menu and connects. When the server has accepted, `onConnected` runs, still covered: the PvP menu uncovers
/// itself. Otherwise `onFailed` runs, and one popup says why, unless the player has given up waiting meanwhile. An
/// attempt replaces the one before it.
void Start(Action<> onConnected, Action<> onFailed = {});
bool IsConnecting();

// Each takes the cover away and says why there is no connection.

void ShowPopupServerFull();
void ShowPopupHasLogin();
/// The server is closed or out of reach.
void ShowPopupNoInternet();

}  // namespace menu::PvpConnection
