#include "race/results/reward_strategies.h"

#include "data/config/campaign_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/rules/race/ranked_results.h"
#include "engine/core/global.h"
#include "net/store/economy/won_chests.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "race/results/race_kind.h"
#include "services/cache/menu_entry.h"
#include "services/user/user_data.h"
#include "ui/icons/assets_manager.h"

namespace race {

namespace {

List<Shared<RewardItem>> CreateRewardItemByChestData(const ChestRewardData& contents) {
    List<Shared<RewardItem>> lines;
    const auto add = [&](RewardType type, int id) { lines.Add(RewardItem::Granted(type, id, 1)); };
    for (const auto& accessory : contents.AccessoryDatas) add(RewardType::Accessory, accessory->itemId);
    for (const auto& blueprint : contents.BlueprintDatas) add(RewardType::Blueprint, blueprint->CarId);
    for (const auto& car : contents.CarDatas) add(RewardType::Car, car->Id);
    return lines;
}

}  // namespace

Task<> RewardEndGameStategy::AddRow(Shared<RewardItem> line, bool isBonus) {
    const auto icon = co_await AssetsManager::GetSpriteRewardIcon(line);
    RewardItemsEndGameData.Add({icon, line->Quantity, line->RewardType, line->ItemId, isBonus});
}

void RewardEndGameStategy::OpenChest(int itemId) {
    ChestItem = ConfigData::GetChestItemById(std::to_string(itemId));
    if (!ChestItem) return;
    _reply = DataManagerStatic::OpenWonChests({{ChestItem->ChestId, 1}});
    _opening = GetChestDataFromServer();
}

void RewardEndGameStategy::LeaveChestToMenu() {
    DataManagerStatic::ShowLater(std::exchange(ChestItem, nullptr)->ChestId, _reply);
}

Task<> RewardEndGameStategy::GetChestDataFromServer() {
    // An offline reply counts: the store has granted its contents like any other's. Without one, the menu opens it
    // later.
    const auto reply = co_await _reply;
    if (!ChestItem) co_return;
    if (!DataManagerStatic::IsResponseSuccess(reply, true)) {
        Log::Error("Không lấy được data chest");
        ChestItem = nullptr;
        co_return;
    }
    ChestRewardData = New<data::ChestRewardData>(GetChestRewarData(reply->data->ChestReward));
    MenuEntry::Current().Rewards.AddRange(CreateRewardItemByChestData(*ChestRewardData));
}

CampaignRewardStrategy::CampaignRewardStrategy(bool isQualified, int rank, int score, int lapCount)
    : _outcome{.MapIndex = GameStatic::Stage().Map,
               .LevelIndex = GameStatic::Stage().Level,
               .Mode = GameStatic::Stage().Mode,
               .Place = rank,
               .Score = score,
               .Laps = lapCount,
               .IsQualified = isQualified,
               .WasWonBefore = UserData::HasWonCurrentLevel()} {}

List<Shared<RewardItem>> CampaignRewardStrategy::GetRewardConfig() const {
    const auto lines = ConfigData::GetRaceRewards(_outcome.MapIndex, _outcome.LevelIndex,
                                                  _outcome.Mode == CampaignModeType::NonLinear);
    for (const auto& line : lines)
        line->Quantity = Rules::RaceRewardQuantity(*DataManagerStatic::PlayerData(), _outcome, *line);
    return lines;
}

Task<> CampaignRewardStrategy::ProcessBonusReward() {
    const auto bonus = Rules::ExcessScoreBonus(*DataManagerStatic::PlayerData(), _outcome);
    if (!bonus) co_return;
    co_await AddRow(bonus, true);
    RewardItems.Add(bonus);
}

Task<> Reward_ChestByLevel::Proccess() {
    RewardItems = GetRewardConfig();
    for (const auto& line : RewardItems.Copy()) {
        if (line->Quantity < 1) continue;
        if (line->RewardType == RewardType::Chest) OpenChest(line->ItemId);
        co_await AddRow(line);
    }
    co_await ProcessBonusReward();
}

Task<> Reward_ChestByMap::Proccess() {
    RewardItems = GetRewardConfig();
    for (const auto& line : RewardItems.Copy()) {
        if (line->RewardType == RewardType::Chest) line->Quantity = 0;
        if (line->Quantity > 0) co_await AddRow(line);
    }
    co_await ProcessBonusReward();
    ProcessChestReward();
}

void Reward_ChestByMap::ProcessChestReward() {
    if (!_outcome.IsQualified || _outcome.WasWonBefore) return;
    const auto chest = ConfigData::GetRaceLevel(_outcome.MapIndex, _outcome.LevelIndex)->ChestReward;
    if (chest) OpenChest(chest->ItemId);
}

Task<> Reward_ChestPvP::Proccess() {
    if (!RaceKind::IsRanked()) co_return;

    ChestPvPHelper::IsQualified() = _isQualified;
    RewardItems = Rules::RankedRaceRewards(_position);
    for (const auto& line : RewardItems.Copy()) co_await AddRow(line);
    const auto chest = ChestPvPHelper::HasPvPChest() ? ConfigData::GetPvPEndGameChestReward() : nullptr;
    if (chest) OpenChest(chest->ItemId);
}

bool& ChestPvPHelper::IsQualified() {
    struct LastRankedRace {
        bool IsQualified = false;
    };
    return Global<LastRankedRace>().IsQualified;
}

int ChestPvPHelper::GetWinRatio() {
    const int wins = DataManagerStatic::GetTotalWinsByGameModePVP(DataManagerStatic::GetPVPSeasonId());
    const int inCycle = wins % GetRequiredWinsForChest();
    return wins > 0 && inCycle == 0 && IsQualified() ? GetRequiredWinsForChest() : inCycle;
}

bool ChestPvPHelper::HasPvPChest() {
    return RaceKind::IsRanked() && GetWinRatio() == GetRequiredWinsForChest();
}

}  // namespace race
