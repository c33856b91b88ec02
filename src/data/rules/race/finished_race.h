#pragma once

#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/race/race_result.h"
#include "data/records/values/reward_item.h"
#include "data/rules/player/quests.h"

namespace data::Rules {

/// What a finished race has brought, beside what it has changed. The server grants it, and on the device the store.
struct FinishedRace {
    List<Shared<RewardItem>> Rewards{};  ///< Without the chest, which is opened by a call of its own.
    List<String> Chests{};               ///< Of which one was won, by id; empty when none was.
    std::vector<QuestAction> QuestActions{};
    bool IsFirstPass = false;  ///< Of a stage of the normal campaign.
};

/// Counts a campaign race in the player's campaign, totals and profile, of which the last may be absent.
FinishedRace FinishRace(PlayerData& player, const Shared<GetProfileResponseData>& profile,
                        const UpdateRaceResultRequest& report);

/// Counts a ranked race of that season, also in the player's standing.
FinishedRace FinishRace(PlayerData& player, const Shared<GetProfileResponseData>& profile,
                        const UpdateRaceResultRequestPvP& report, int seasonId);

}  // namespace data::Rules
