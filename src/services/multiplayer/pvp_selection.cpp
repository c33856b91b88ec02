/*
 * Keeps the tab in one global value that both functions share; before the first set it is Rank.
 */
#include "services/multiplayer/pvp_selection.h"

#include "engine/core/global.h"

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

}  // namespace services::PvPSelection
