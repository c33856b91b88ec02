// Energy, currencies and the daily gift.

#include <algorithm>

#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "data/records/shop/shop_cash.h"
#include "data/rules/economy/cash_packs.h"
#include "data/rules/economy/energy.h"
#include "data/rules/economy/free_gold.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/daily_gifts.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

ConsumeEnergyResponse ConsumeEnergy(Account& account, const ConsumeEnergyRequest& request) {
    const auto energy = account.Player->EnergyData;
    // A replayed race is paid for as of the time when it was run, so that what came back since is not lost.
    const auto now = DateTime::UtcNow();
    const auto lastGain = std::min(energy->LastTimeGetEnergy, now);
    const auto raceTime = request.IsLocal ? std::clamp(request.LastTimeGetEnergy, lastGain, now) : now;
    Rules::RecoverEnergy(*energy, ConfigData::GetEnergyRecoveryTime(request.EnergyRecoverTime), raceTime);
    Rules::SpendRaceEnergy(*energy, request.MapIndex, request.RaceIndex);
    return {energy};
}

UpdateCashResponseData BuyCash(Account& account, const UpdateCashRequestData& request) {
    return {account.Keep(Rules::UpdateCash(account.Player, request)).Rewards.First()->Quantity};
}

GetFreeGoldResponseData GetFreeGold(Account& account) {
    const auto now = DateTime::UtcNow();
    return {account.Keep(Rules::GetFreeGold(account.Player, now)).Rewards, now};
}

Shared<Bytes> GetAdOffers(Account& account) {
    return Wire(account.AdOffers);
}

void TakeAdOffer(Account& account, const GetMoreCurrencyRequestData& request) {
    const auto offer = Found(ConfigData::GetMoreCurrencyDailyData(request.CurrencyType));
    Require(request.RequireAmount <= offer->CurrencyLimit, ReturnCode::AmountOutOfBounds);

    Rules::TakeAdOffer(*account.AdOffers, request.CurrencyType, DateTime::UtcNow());
    Rules::AddCurrency(*account.Player, static_cast<int>(request.CurrencyType), offer->CurrencyLimit);
    account.CountForQuests(QuestKeyType::WatchAdsReward);
}

Shared<GetDailyGiftResponseData> GetDailyGift(Account& account) {
    return Rules::DailyGiftState(*account.Player, ConfigData::GetTotalDay());
}

/// Later calls of the same replay name a gift by the id that the device gave it.
void AdoptGiftIds(const List<Shared<RewardItem>>& gifts, const List<Shared<RewardItem>>& onDevice) {
    for (int index = 0; index < std::min(gifts.Count(), onDevice.Count()); ++index) {
        const auto gift = gifts[index];
        gift->ObjectID = onDevice[index]->ObjectID;
        if (gift->AccessoryData && onDevice[index]->AccessoryData)
            gift->AccessoryData->instanceId = onDevice[index]->AccessoryData->instanceId;
    }
}

GetDailyGiftResponseData ClaimDailyGift(Account& account, const ClaimDailyGiftsRequestData& request) {
    auto& claimedDays = account.Player->DailyGiftRewardDay;
    const int today = ConfigData::GetTotalDay();
    const int firstDay = today - (DateTime::UtcNow().Date() - account.FirstPlayed().Date()).Days();
    // Only a claim that was made offline brings its gifts, and counts for the day that it names.
    const bool wasOffline = request.Day != 0 && !request.rewardItems.IsEmpty();
    const int day = wasOffline ? request.Day : today;
    Require(day >= firstDay && day <= today, ReturnCode::InvalidArguments);
    Require(day > claimedDays.LastOrDefault(), ReturnCode::AlreadyClaimRewards);

    const auto gifts = Rules::NextDailyGift(*account.Player, account.Id());
    Require(!gifts.IsNull(), ReturnCode::NotFound);
    AdoptGiftIds(gifts, request.rewardItems);
    const auto now = DateTime::UtcNow();
    account.SettleEnergy(wasOffline ? std::clamp(request.Date, now.Date().AddDays(day - today), now) : now);
    account.Grant(gifts);
    claimedDays.Add(day);
    return {.RewardDay = claimedDays.Count() - 1, .Claimed = true, .Rewards = gifts, .Day = day};
}

}  // namespace

Routes ShopRoutes() {
    return {
        On(ApiList::ConsumeEnergy, ConsumeEnergy),
        On(ApiList::BuyEnergy, Rules::BuyEnergy),
        On(ApiList::UpdateCash, BuyCash),
        On(ApiList::GetFreeGold, GetFreeGold),
        On(ApiList::GetRoutineTriggerAll, GetAdOffers),
        On(ApiList::GetMoreCurrencyByAds, TakeAdOffer),
        On(ApiList::GetDailyGiftData, GetDailyGift),
        On(ApiList::ClaimDailyGift, ClaimDailyGift),
    };
}

}  // namespace standin
