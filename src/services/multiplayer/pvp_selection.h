#pragma once

#include "services/multiplayer/pvp_enums.h"

/// The tab of the PvP menu that was selected last. It lasts through a race, and tells ranked play from a custom room.
namespace services::PvPSelection {

PVPSection SelectTab();
/// Also sets `GameStatic::IsNotPvPCustom`.
void SetSelectTab(PVPSection tab);
/// False in a local race, whatever the tab.
bool IsInLobbyTab();

}  // namespace services::PvPSelection
