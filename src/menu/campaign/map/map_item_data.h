#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/race_level.h"
#include "menu/campaign/map/map_layout.h"
#include "menu/campaign/map/match_item_data.h"

namespace menu {

/// One map as its page opens.
struct MapItemData {
    int MapIndex{};         ///< Over all chapters.
    int StartMatchIndex{};  ///< How many stages the maps before it have.
    data::CampaignModeType CurrentCampaignModeType{};
    Shared<RaceConfig> NormalRaceConfig{};
    Shared<RaceConfig> NonLinearRaceConfig{};       ///< Its races are the difficulties. Absent for a map without them.
    Shared<data::MapProcessData> MapProcessData{};  ///< An empty one without progress.
    int BattleChestState{};                         ///< 1 makes room for the chests' panel.
    int IdChapter{};
};

/// Tells what the map shows of a stage, or of a difficulty.
Shared<MatchItemData> MakeMatchItemData(int matchIndex, const MatchNodeData& node, const MapItemData& map,
                                        CampaignModeType campaignModeType);

}  // namespace menu
