#include "services/multiplayer/pvp_selection.h"

#include "engine/core/global.h"
#include "services/race/game_static.h"

namespace services::PvPSelection {
namespace {

struct Selected {
    PVPSection Tab = PVPSection::Rank;
};

}  // namespace

PVPSection SelectTab() {
    return Global<Selected>().Tab;
}

void SetSelectTab(PVPSection tab) {
    Global<Selected>().Tab = tab;
}

bool IsInLobbyTab() {
    return GameStatic::Network() == GameMode::PvP && SelectTab() == PVPSection::Lobby;
}

}  // namespace services::PvPSelection
