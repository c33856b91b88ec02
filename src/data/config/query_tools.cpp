/*
 * Gives the queries short paths into the installed configuration, each helper building on an
 * earlier one, from the root down to a single race. The references point into the shared records,
 * so a write through one changes the configuration itself.
 */
#include "data/config/query_tools.h"

#include <cstdio>

#include "data/records/campaign/campaign_config.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/race_level.h"

namespace data::ConfigData {

CarConfig& Root() {
    return *GetConfigData();
}
PVEConfig& Pve() {
    return *Root().BattleConfig->PVEConfig;
}
PvPConfig& Pvp() {
    return *Root().BattleConfig->PvPConfig;
}

List<Shared<CampaignConfig>> MapsOf(CampaignModeType mode) {
    // Any mode other than `NonLinear` reads the normal campaign.
    return mode == CampaignModeType::NonLinear ? Pve().NonLinearCampaignConfig : Pve().CampaignConfig;
}
RaceConfig& RacesOf(int mapIndex, CampaignModeType mode) {
    return *MapsOf(mode)[mapIndex]->RaceConfig;
}
RaceLevel& RaceAt(int mapIndex, int matchIndex, CampaignModeType mode) {
    return *RacesOf(mapIndex, mode).RaceLevels[matchIndex];
}

void PrintFailure(const Error& error) {
    std::puts(error.what());
}

}  // namespace data::ConfigData
