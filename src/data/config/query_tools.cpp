#include "data/config/query_tools.h"

#include <cstdio>

#include "data/records/race/battle_config.h"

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

void PrintFailure(const Error& error) {
    std::puts(error.what());
}

}  // namespace data::ConfigData
