#pragma once

#include "data/config/campaign_queries.h"
#include "data/rules/race/campaign_results.h"
#include "net/store/player.h"
#include "tests/support/game/local_server.h"

namespace test {

/// Wins every stage before that one.
inline void PassStagesBefore(data::PlayerData& player, int lastMap, int lastLevel) {
    for (int map = 0; map <= lastMap; ++map) {
        const int levels = map < lastMap ? data::ConfigData::GetMaxMatchOnMap(map) : lastLevel;
        for (int level = 0; level < levels; ++level)
            data::Rules::RecordCampaignRace(player, {.MapIndex = map, .LevelIndex = level, .RaceResultValue = 1}, 0, 3,
                                            true);
    }
}

/// The same for the player on the device and on the server, who would refuse a race out of reach.
inline void PassStagesBefore(LocalServer& server, int lastMap, int lastLevel) {
    const auto pass = [&](data::PlayerData& player) { PassStagesBefore(player, lastMap, lastLevel); };
    const auto player = net::DataManagerStatic::PlayerData();
    pass(*player);
    server.Change(player->AccountId, [&](auto& account) { pass(*account.Player); });
}

}  // namespace test
