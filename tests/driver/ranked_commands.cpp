// Ranked play without a race.

#include "data/config/rank_queries.h"
#include "services/events/overlay_events.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

void CelebrateRank(Driver&, Words& words) {
    EventManager::OpenUpRankLayer(ConfigData::GetRankTypeConverterById(static_cast<int>(words.Number())), {});
}

const CommandSet rankedCommands{
    {"promote", "RANK", "celebrate that rank, as after a race", CelebrateRank},
};

}  // namespace
}  // namespace driver
