#pragma once

#include <utility>

#include "data/records/enums/progression_enums.h"
#include "data/records/values/reward_item.h"
#include "engine/content/asset_reference.h"
#include "engine/math/vector.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

namespace menu {

/// One stage as the campaign map shows it.
struct MatchItemData {
    int MatchIndex{};  ///< The stage on its map, or the difficulty in the non-linear campaign.
    int MapIndex{};
    int MatchIndexDisplay{};  ///< The number that the player sees.
    Vector2 AnchoredPosition{};
    AssetReference MapImagePreview{};
    services::MatchState MatchState{};
    data::CampaignModeType CampaignModeType{};
    data::ModePlay ModePlay{};
    int TotalMissionComplete{};  ///< Stars.
    float RaceTime{};            ///< The best, in seconds.
    bool IsWon{};
    int NumberTimesPlayed{};
    float BestRankScore{};
    bool IsMatchSelected{};       ///< When its page opens.
    bool HasMoreEndgameReward{};  ///< Shows the chest marker.
    List<Shared<RewardItem>> RewardItems{};
    std::pair<int, int> PowerRequirement{};  ///< The player's power, and what the stage asks for.
    bool HasJustBeenPassed{};                ///< For the first time, by the race that has just ended.
    bool HasChangeRootState{};               ///< That race unlocked it.
};

}  // namespace menu
