#pragma once

#include "services/multiplayer/pvp_enums.h"

/// The tab of the PvP menu that was selected last, on which it opens again.
namespace services::PvPSelection {

PVPSection SelectTab();
void SetSelectTab(PVPSection tab);

}  // namespace services::PvPSelection
