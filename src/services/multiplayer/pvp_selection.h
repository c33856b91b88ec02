#pragma once

#include "services/multiplayer/pvp_enums.h"

/// The tab of the PvP menu that was selected last. It tells ranked play from custom rooms; a race knows its own kind.
namespace services::PvPSelection {

PVPSection SelectTab();
void SetSelectTab(PVPSection tab);
/// False while the menu is on local races, whatever the tab.
bool IsInLobbyTab();

}  // namespace services::PvPSelection
