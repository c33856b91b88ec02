#include "data/rules/economy/rewards.h"

#include <algorithm>
#include <limits>

#include "data/config/progression_queries.h"
#include "data/records/shop/energy.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

constexpr int RaceEnergyItemId = 1;
constexpr int LevelsOfAReachedLevelReward = 10;

void OwnSurface(List<int>& owned, int surfaceId) {
    if (!owned.Contains(surfaceId)) owned.Add(surfaceId);
}

}  // namespace

void AddExp(PlayerData& player, int exp) {
    player.Exp += exp;
    const auto next = ConfigData::GetLevelUpRewardByLevel(player.Level);
    if (next && player.Exp >= next->Exp) player.IsUpLevel = true;
}

void AddLevelExp(PlayerData& player, int targetLevel) {
    const bool isAhead = player.Level < targetLevel;
    if (isAhead) player.Exp = 0;
    const int lastUncounted = isAhead ? player.Level : targetLevel - LevelsOfAReachedLevelReward;
    std::int64_t exp = player.Exp;
    for (int level = lastUncounted + 1; level <= targetLevel; ++level) exp += ConfigData::GetLevelUpExpOfLevel(level);
    player.Exp = static_cast<int>(std::min<std::int64_t>(exp, std::numeric_limits<int>::max()));
}

Shared<LevelUpReward> RaiseLevel(PlayerData& player) {
    const auto reached = ConfigData::GetLevelUpRewardByLevel(player.Level);
    if (!reached || player.Exp < ConfigData::GetLevelUpExpOfLevel(player.Level)) return nullptr;
    player.Exp -= reached->Exp;
    ++player.Level;
    player.IsUpLevel = player.Exp >= ConfigData::GetLevelUpExpOfLevel(player.Level);
    return reached;
}

void AddCurrency(PlayerData& player, int currencyId, std::int64_t amount) {
    if (currencyId == static_cast<int>(CurrencyId::Gold)) player.Gold += amount;
    if (currencyId == static_cast<int>(CurrencyId::Cash)) player.Cash += amount;
    if (currencyId == static_cast<int>(CurrencyId::ShowroomMoney)) player.ShowRoomMoney += amount;
}

void AddBlueprint(PlayerData& player, const CarBlueprint& blueprint) {
    if (const auto held = player.CarBlueprints.Find([&](const auto& each) { return each->CarId == blueprint.CarId; })) {
        held->FragmentAmount += blueprint.FragmentAmount;
    } else {
        player.CarBlueprints.Add(blueprint.Clone());
    }
}

void GrantReward(PlayerData& player, const RewardItem& reward) {
    switch (reward.RewardType) {
        case RewardType::Currency:
        case RewardType::Scale: AddCurrency(player, reward.ItemId, reward.Quantity); break;
        case RewardType::Exp: AddExp(player, reward.Quantity); break;
        case RewardType::Level: AddLevelExp(player, reward.Quantity); break;
        case RewardType::Energy:
            if (reward.ItemId == RaceEnergyItemId) player.EnergyData->Amount += reward.Quantity;
            break;
        case RewardType::SkipAds: player.SkipAdsAmount += reward.Quantity; break;
        case RewardType::Frame: player.OwnedBorder.Add(reward.ItemId); break;
        case RewardType::Decal: player.DecalOwned.Add(reward.ItemId); break;
        case RewardType::BodySurface: OwnSurface(player.BodySurfaceOwned, reward.ItemId); break;
        case RewardType::GlassSurface: OwnSurface(player.GlassSurfaceOwned, reward.ItemId); break;
        case RewardType::RimSurface: OwnSurface(player.RimSurfaceOwned, reward.ItemId); break;
        default: break;
    }
}

}  // namespace data::Rules
