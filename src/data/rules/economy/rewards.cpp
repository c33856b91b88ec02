#include "data/rules/economy/rewards.h"

#include <algorithm>
#include <limits>

#include "data/config/customisation_queries.h"
#include "data/config/progression_queries.h"
#include "data/records/shop/energy.h"
#include "data/rules/economy/currencies.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

constexpr int RaceEnergyItemId = 1;
constexpr int LevelsOfAReachedLevelReward = 10;

constexpr FinishReward FinishRewards[]{
    {RewardType::BodySurface, &PlayerData::BodySurfaceOwned, ConfigData::GetBodySurfacePrice},
    {RewardType::RimSurface, &PlayerData::RimSurfaceOwned, ConfigData::GetRimSurfacePrice},
    {RewardType::GlassSurface, &PlayerData::GlassSurfaceOwned, ConfigData::GetGlassSurfacePrice},
    {RewardType::Decal, &PlayerData::DecalOwned, ConfigData::GetDecalPrice},
};

/// A finish that the player has already comes as the money that it costs.
Shared<RewardItem> OfUseTo(const PlayerData& player, const Shared<RewardItem>& reward) {
    const auto* const finish = FindFinishReward(reward->RewardType);
    if (!finish || !(player.*finish->Owned).Contains(reward->ItemId)) return reward;

    const auto price = finish->PriceOf(reward->ItemId);
    if (!price || price->Ads > 0) return reward;
    return RewardItem::Granted(RewardType::Currency, static_cast<int>(price->GetCurrencyId()), price->GetIntPrice());
}

}  // namespace

const FinishReward* FindFinishReward(RewardType type) {
    const auto* const found = std::ranges::find(FinishRewards, type, &FinishReward::Type);
    return found == std::end(FinishRewards) ? nullptr : found;
}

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

LevelGain LevelsDue(const PlayerData& player) {
    LevelGain gain{.Level = player.Level, .Exp = player.Exp};
    auto rewards = List<Shared<RewardItem>>::New();
    for (auto next = ConfigData::GetLevelUpRewardByLevel(gain.Level);
         next && gain.Exp >= next->Exp && !next->Rewards.IsNull();
         next = ConfigData::GetLevelUpRewardByLevel(gain.Level)) {
        rewards.AddRange(next->Rewards.Select([&](const auto& reward) { return OfUseTo(player, reward); }));
        gain.Exp -= next->Exp;
        ++gain.Level;
    }
    gain.Rewards = MergeRewards(rewards);
    return gain;
}

void ReachLevel(PlayerData& player, const LevelGain& gain) {
    player.Level = gain.Level;
    player.Exp = gain.Exp;
    player.IsUpLevel = false;
}

void TripleCash(const List<Shared<RewardItem>>& rewards) {
    for (const auto& reward : rewards) {
        if (reward->RewardType == RewardType::Currency && reward->ItemId == static_cast<int>(CurrencyId::Cash))
            reward->Quantity *= 3;
    }
}

List<Shared<RewardItem>> MergeRewards(const List<Shared<RewardItem>>& rewards) {
    auto merged = List<Shared<RewardItem>>::New();
    for (const auto& reward : rewards) {
        auto line = merged.Find([&](const auto& other) {
            return other->RewardType == reward->RewardType && other->ItemId == reward->ItemId;
        });
        if (!line) {
            line = New<RewardItem>({.RewardType = reward->RewardType, .ItemId = reward->ItemId});
            merged.Add(line);
        }
        line->QuantityMin += reward->QuantityMin;
        line->QuantityMax += reward->QuantityMax;
        line->Quantity += reward->Quantity;
    }
    return merged;
}

void AddCurrency(PlayerData& player, int currencyId, std::int64_t amount) {
    for (const auto& currency : Currencies) {
        if (static_cast<int>(currency.Id) == currencyId) currency.BalanceOf(player) += amount;
    }
}

void AddBlueprint(PlayerData& player, const CarBlueprint& blueprint) {
    if (const auto held = player.CarBlueprints.Find([&](const auto& each) { return each->CarId == blueprint.CarId; })) {
        held->FragmentAmount += blueprint.FragmentAmount;
    } else {
        player.CarBlueprints.Add(blueprint.Clone());
    }
}

void GrantReward(PlayerData& player, const RewardItem& reward) {
    if (const auto* const finish = FindFinishReward(reward.RewardType)) {
        auto& owned = player.*finish->Owned;
        if (!owned.Contains(reward.ItemId)) owned.Add(reward.ItemId);
        return;
    }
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
        default: break;
    }
}

}  // namespace data::Rules
