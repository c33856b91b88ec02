#include "race/results/scoring.h"

#include <algorithm>

#include "data/config/race_reward_queries.h"
#include "data/records/enums/combat_items.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_limits.h"
#include "engine/core/log.h"
#include "engine/math/scalar.h"
#include "race/tracking/vehicle_action.h"
#include "ui/icons/assets_manager.h"

namespace race::EndGameManagerSharedProperties {

namespace {

RaceStandingItemData RowOf(const Shared<PersonalResult>& result) {
    RaceStandingItemData row;
    row.SetRankNumber(result->FinishPosition);
    row.Name = result->Name;
    row.Time = result->Time;
    row.Score = CaculateTotalScore(*result);
    row.AvatarPath = AssetsManager::GetSpriteAvatarPathById(result->AvatarId);
    row.RegionPath = AssetsManager::GetSpriteRegionPathById(result->RegionId);
    row.BorderPath = AssetsManager::GetSpriteFramePathById(result->BorderId);
    row.IsPlayer = result->IsPlayer;
    row.Qualified = result->Qualified;
    row.Eliminated = result->ResultStats.Eliminated;
    row.FinishedCurrentRace = result->ResultStats.FinishedCurrentRace;
    row.RankId = result->RankId;
    return row;
}

}  // namespace

Shared<PersonalResult> FindPlayer(const List<Shared<PersonalResult>>& personalResults) {
    const auto player = personalResults.Find(&PersonalResult::IsPlayer);
    if (!player) Log::Write(LogLevel::Error, personalResults.IsNull() ? "null personal results!" : "Cant find player!");
    return player;
}

RaceStandingItemData FindPlayerRaceStandingItemData(const List<RaceStandingItemData>& raceStandingDatas) {
    auto row = raceStandingDatas.Find(&RaceStandingItemData::IsPlayer);
    if (!row.IsPlayer && !raceStandingDatas.IsNull()) Log::Error("Player not found, damnit!");
    return row;
}

int CaculateTotalScore(const PersonalResult& result) {
    const int points =
        result.AchivementResults.Sum([](const auto& achievement) { return Rules::GetAchivementPoint(*achievement); });
    return std::clamp(points, 0, Rules::MostAchievementPoints);  // A rival's are their own word.
}

float GetAchievementResultByID(std::string_view id, const List<Shared<AchivementResult>>& results) {
    const auto found = results.Find([&](const auto& result) { return result->Id == id; });
    return found ? found->Units : 0;
}

int GetTotalAchievement(const List<Shared<AchivementResult>>& results) {
    int total = 0;
    for (const auto id : VehicleAction::KillIds) total += Math::TruncateToInt(GetAchievementResultByID(id, results));
    return total;
}

int GetAbilityIdByIdentity(Ability::Identity identity) {
    if (identity == Ability::Identity::Nitro) return -1;
    const auto* const item = FindCombatItem(identity);
    return item ? item->Id : 0;
}

Dictionary<int, int> GetItemUseSuccessfully(const List<Shared<ItemUsedInGame>>& items) {
    auto uses = Dictionary<int, int>::New();
    for (const auto& item : items) {
        if (item->ItemCount != 0) uses.GetOrAdd(item->ItemType) += item->ItemCount;
    }
    return uses;
}

List<RaceStandingItemData> InitRaceStandingData(const List<Shared<PersonalResult>>& personalResults) {
    return personalResults.OrderBy(&PersonalResult::FinishPosition).Select(RowOf);
}

List<AchivementData> InitAchivementPlayerData(const List<Shared<AchivementResult>>& results) {
    return results.Where([](const auto& result) { return result->Units != 0; }).Select([](const auto& result) {
        return AchivementData{.Id = result->Id,
                              .Unit = result->Units,
                              .Point = Rules::GetAchivementPoint(*result),
                              .UnitType = ConfigData::GetAchivementConfigById(result->Id)->UnitType};
    });
}

}  // namespace race::EndGameManagerSharedProperties
