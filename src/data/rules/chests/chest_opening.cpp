/*
 * Covers a chest opening from the check to the bookkeeping, together with the daily free claims.
 * `CheckChestOpening` and the drawing leave the player unchanged; `RecordChestOpening` then uses
 * up the claim and updates the counters. It has to come after the draw, because the draw starts
 * from the stored counters. Drawing advances its own copies of them to place the guarantees within
 * a batch, and recording works them out again from the rewards alone, so both must agree on what
 * counts as a reward of the highest quality.
 */
#include "data/rules/chests/chest_opening.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/chest_queries.h"
#include "data/rules/chests/chest_draw.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "data/rules/player/own_chance.h"
#include "engine/core/copy.h"

namespace data::Rules {
namespace {

constexpr int ChestResetHour = 5;
constexpr int FreeClaimsPerDay = 1;

using ChestRewards = List<Shared<ChestReward>>;

Shared<ChestClaimInfo> FindChestClaims(const PlayerData& player, const ChestItem& chest) {
    return player.ChestClaimInfos.Find([&](const auto& claims) { return claims->ChestId == chest.ChestId; });
}

bool HasFreeClaim(const PlayerData& player, const ChestItem& chest, DateTime now) {
    const auto claims = FreeClaimsAt(player, chest, now);
    return claims.RemainingClaimCount + claims.RemainingClaimAdsCount > 0;
}

// A car chest is judged by its car and an accessory chest by any one of its accessories. Other
// chests never count as having given the best.
bool IsHighestQualityReward(const String& chestId, const ChestReward& reward) {
    if (GivesWholeCars(chestId))
        return reward.CarData && reward.CarData->Quality == ConfigData::GetHighestQualityCarChestById(chestId);
    return ConfigData::IsAccessoryChest(chestId) && reward.AccessoryDatas.Any([&](const auto& accessory) {
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        // The quality comes from the design, so an accessory whose design is not found does not
        // count.
        return design && design->Quality == ConfigData::GetHighestQualityAccessoryChestById(chestId);
    });
}

void ValidateInstanceId(const ChestReward& reward, std::string_view deviceId) {
    for (const auto& accessory : reward.AccessoryDatas) {
        // Only empty ids are filled in; one that is already there stays.
        if (accessory->instanceId.IsNullOrEmpty()) accessory->instanceId = NewInstanceId(deviceId);
    }
    if (reward.CarData && reward.CarData->InstanceID.IsNullOrEmpty())
        reward.CarData->InstanceID = NewInstanceId(deviceId);
}

/// In depth, or the ids would stay in the configuration and every opening would give the same ones.
ChestRewards CopyDefaultRewards(const ChestItem& chest, std::string_view deviceId) {
    const auto rewards = chest.DefaultRewardItems.Select(&DeepCopy<ChestReward>);
    for (const auto& reward : rewards) ValidateInstanceId(*reward, deviceId);
    return rewards;
}

// The banner's car in a lower quality does not count, so it leaves the special counter running.
bool IsSpecialReward(const ChestItem& chest, const ChestReward& reward) {
    return chest.SpecialRewardId != 0 && reward.CarData && reward.CarData->Id == chest.SpecialRewardId &&
           IsHighestQualityReward(chest.ChestId, reward);
}

/// How many openings there have been since the last one that brought such a reward. When none of these has, they add to
/// those before.
template <class IsWanted>
int CountSinceLast(const ChestRewards& rewards, int attemptsBefore, int opened, IsWanted isWanted) {
    const int last = rewards.FindLastIndex([&](const auto& reward) { return isWanted(*reward); });
    // If the last such reward is at index 6 of 10, 3 openings follow it. With none among them, 4
    // attempts before make 14. `opened` is passed separately because a chest with default rewards
    // gives them once for any amount.
    return last < 0 ? attemptsBefore + opened : rewards.Count() - 1 - last;
}

ChestRewards DrawPremiumRewards(ChestDraw& draw, const ChestItem& chest, int amount, const PlayerData& player) {
    auto rewards = ChestRewards::New();
    // Local copies, since the player stays unchanged here. They let a guarantee fall in the middle
    // of a batch.
    int attempts = player.OpenChestAttemptsById.GetOrDefault(chest.ChestId);
    int specialAttempts = player.OpenChestAttemptsForSpecialRewardById.GetOrDefault(chest.ChestId);
    for (int opening = 0; opening < amount; ++opening) {
        // Counted before the comparison: with 9 attempts stored and 10 required, the very next
        // opening is the guaranteed one. A requirement of 0 never matches, as the count is at
        // least 1 by then.
        const bool isBest = ++attempts == chest.RequiredAttemptsForHighestQuality;
        const bool isSpecial = ++specialAttempts == chest.RequiredAttemptsForSpecialReward;
        // Has to be set before the draw, which picks its car table by it. With a minimum of 5, the
        // sixth attempt is the first with a chance.
        draw.SetSpecialRewardPossible(specialAttempts > chest.MinAttemptsBeforeSpecialRewardChance);
        // When both guarantees fall on one opening, the special one wins.
        const auto reward = isSpecial ? draw.GenerateSpecialReward(chest.SpecialRewardId)
                            : isBest  ? draw.GenerateHighestQualityRewardAsync()
                                      : draw.GenerateRandomRewardAsync();
        // Goes by what came, not by why: a lucky draw restarts the count just as a guarantee does.
        if (IsHighestQualityReward(chest.ChestId, *reward)) attempts = 0;
        if (IsSpecialReward(chest, *reward)) specialAttempts = 0;
        rewards.Add(reward);
    }
    return rewards;
}

}  // namespace

ReturnCode CheckChestOpening(const PlayerData& player, const OpenChestRequestData& request, DateTime now) {
    const auto chest = ConfigData::GetChestItemById(request.ChestId);
    if (request.ChestAmount < 1) return ReturnCode::InvalidArguments;
    // Only the free chests of the shop are bound to daily claims.
    if (ConfigData::IsFreeChestInShop(request.ChestId) && !HasFreeClaim(player, *chest, now))
        return ReturnCode::LimitReceivedPerDay;
    // Multiplied in 64 bits, as the price of a large amount can exceed an int: 50000 chests at
    // 50000 gold cost 2500000000.
    return player.Gold < std::int64_t{chest->Price} * request.ChestAmount ? ReturnCode::NotEnoughGold : ReturnCode::OK;
}

ChestRewards GenerateChestRewards(const PlayerData& player, const OpenChestRequestData& request,
                                  std::string_view deviceId) {
    const auto chest = ConfigData::GetChestItemById(request.ChestId);
    // Comes before the draw is set up, so such a chest needs no draw tables.
    if (!chest->DefaultRewardItems.IsEmpty()) return CopyDefaultRewards(*chest, deviceId);

    ChestDraw draw(player, request.ChestId, std::string(deviceId));
    if (!ConfigData::IsFreeChest(request.ChestId)) return DrawPremiumRewards(draw, *chest, request.ChestAmount, player);

    auto rewards = ChestRewards::New();
    for (int opening = 0; opening < request.ChestAmount; ++opening) {
        // A free chest without draw tables gives no reward, and the list then stays empty. No
        // guarantees are applied on this path.
        if (const auto reward = draw.GenerateRandomRewardAsync()) rewards.Add(reward);
    }
    return rewards;
}

ChestRewards DrawOpenedChest(const PlayerData& player, const OpenChestRequestData& request, std::string_view deviceId) {
    if (!ConfigData::IsFreeChest(request.ChestId)) return GenerateChestRewards(player, request, deviceId);

    // Made from the player, the chest and the attempts counted so far, and kept until the rewards
    // are drawn. The count has to be the one from before this opening, or the results would differ
    // between device and server.
    const OwnChance chance(player, request.ChestId.Str(), player.OpenChestAttemptsById.GetOrDefault(request.ChestId));
    return GenerateChestRewards(player, request, deviceId);
}

Shared<OpenChestResponseData> RecordChestOpening(PlayerData& player, const OpenChestRequestData& request,
                                                 const ChestRewards& rewards, DateTime now) {
    const auto chest = ConfigData::GetChestItemById(request.ChestId);
    if (ConfigData::IsFreeChestInShop(request.ChestId)) UseFreeClaim(player, *chest, now);

    int& attempts = player.OpenChestAttemptsById.GetOrAdd(request.ChestId);
    attempts = CountSinceLast(rewards, attempts, request.ChestAmount, [&](const ChestReward& reward) {
        return IsHighestQualityReward(request.ChestId, reward);
    });
    // Keeps the count below the requirement when no best reward came: 8 before and 3 opened make
    // 11, and with 10 required, 1 is left.
    if (attempts >= chest->RequiredAttemptsForHighestQuality) attempts -= chest->RequiredAttemptsForHighestQuality;

    int& specialAttempts = player.OpenChestAttemptsForSpecialRewardById.GetOrAdd(request.ChestId);
    specialAttempts = chest->SpecialRewardId == 0
                          ? 0
                          : CountSinceLast(rewards, specialAttempts, request.ChestAmount,
                                           [&](const ChestReward& reward) { return IsSpecialReward(*chest, reward); });

    // The reply gets its own records, so later changes to the rewards given to the player do not
    // show in it.
    return New<OpenChestResponseData>({
        .ChestReward = rewards.Select(&DeepCopy<ChestReward>),
        .OpenChestAttemptsById = attempts,
        .OpenChestAttemptsForSpecialRewardById = specialAttempts,
    });
}

// Works on a copy and stores nothing, so it can be asked for any time. A refill lasts only once
// `UseFreeClaim` writes it back.
ChestClaimInfo FreeClaimsAt(const PlayerData& player, const ChestItem& chest, DateTime now) {
    const auto stored = FindChestClaims(player, chest);
    auto claims = stored ? *stored : ChestClaimInfo{.ChestId = chest.ChestId};
    if (now >= GetNextClaimTime(claims.LastTimeClaim)) {
        // The free claim is added to what is left, while the claims for ads are set back to the
        // chest's number. Several missed days still bring a single refill.
        claims.RemainingClaimCount += FreeClaimsPerDay;
        claims.RemainingClaimAdsCount = chest.RemainingFreeAdsCount;
    }
    return claims;
}

void UseFreeClaim(PlayerData& player, const ChestItem& chest, DateTime now) {
    auto claims = FreeClaimsAt(player, chest, now);
    // At least one claim has to be left, as the caller checks beforehand; the count does not stop
    // at 0.
    --(claims.RemainingClaimCount != 0 ? claims.RemainingClaimCount : claims.RemainingClaimAdsCount);
    // Stored together with the refilled counts, so the same refill is not given again before the
    // next reset.
    claims.LastTimeClaim = now;
    if (const auto stored = FindChestClaims(player, chest)) {
        *stored = claims;
    } else {
        player.ChestClaimInfos.Add(New<ChestClaimInfo>(claims));
    }
}

DateTime GetNextClaimTime(DateTime lastClaimTime) {
    const auto reset = lastClaimTime.Date().AddHours(ChestResetHour);
    // A claim at 03:00 is followed by the reset at 05:00 that day; one at 05:00 or 14:00 by the
    // reset of the next day.
    return lastClaimTime < reset ? reset : reset.AddDays(1);
}

DateTime EarliestClaimTime(const PlayerData& player, const String& chestId, DateTime firstPlayed, DateTime now) {
    const auto chest = ConfigData::GetChestItemById(chestId);
    const auto stored = FindChestClaims(player, *chest);
    const auto last = stored ? std::max(stored->LastTimeClaim, firstPlayed) : firstPlayed;
    // The claims are looked at as of `last`, not `now`. If none was left after a claim at 14:00,
    // the answer is 05:00:01 the next day, or `now` if that is earlier.
    return std::min(now, HasFreeClaim(player, *chest, last) ? last : GetNextClaimTime(last).AddSeconds(1));
}

}  // namespace data::Rules
