/*
 * Race energy comes back with time, is spent on races and can be refilled for money or an ad.
 * `LastTimeGetEnergy` is what the waiting is measured from, so the code that adds points by time
 * or fills the energy up also moves that time.
 */
#include "data/rules/economy/energy.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/config/shop_queries.h"
#include "data/rules/economy/purchases.h"

namespace data::Rules {

void RecoverEnergy(EnergyData& energy, int secondsPerPoint, DateTime now) {
    // A clock that went back must not take energy away.
    const auto elapsed = std::max<std::int64_t>(0, (now - energy.LastTimeGetEnergy).Ticks() / TimeSpan::TicksPerSecond);
    // At 300 seconds per point, 750 seconds bring 2 points. The time below then moves on by 600,
    // so the other 150 still count towards the next point.
    const auto gained = secondsPerPoint > 0 ? elapsed / secondsPerPoint : 0;
    if (energy.Amount + gained >= energy.MaxEnergy) {
        energy.Amount = std::max(energy.Amount, energy.MaxEnergy);
        energy.LastTimeGetEnergy = now;
        return;
    }
    energy.Amount += static_cast<int>(gained);
    // After a clock went back the stored time lies ahead of `now`. Taking the earlier one lets the
    // waiting start again at once.
    energy.LastTimeGetEnergy =
        std::min(energy.LastTimeGetEnergy, now).AddSeconds(static_cast<double>(gained * secondsPerPoint));
}

void SpendRaceEnergy(EnergyData& energy, int mapIndex, int raceIndex) {
    const auto race = ConfigData::GetRaceLevel(mapIndex, raceIndex);
    energy.Amount = std::max(0, energy.Amount - (race ? race->EnergyConsumed : 1));
}

int RefillOf(const EnergyData& energy, PriceType payment) {
    constexpr int PaidRefill = 10;
    constexpr int RefillForAnAd = 1;
    // At 95 of 100 a paid refill brings 5, and above the maximum it brings 0 instead of taking
    // points away.
    return std::clamp(energy.MaxEnergy - energy.Amount, 0, payment == PriceType::Ads ? RefillForAnAd : PaidRefill);
}

Change BuyEnergy(const Shared<PlayerData>& player, const BuyEnergyRequest& request, DateTime now) {
    const bool isAd = request.PriceType == PriceType::Ads;
    const auto price = ConfigData::GetEnergyPrice();
    auto& energy = *player->EnergyData;
    if (!isAd) RequireOk(CheckBalance(*player, *price, request.PriceType));
    Require(!IsEnergyFull(energy), ReturnCode::FullEnergy);

    Change change(player);
    if (!isAd) change.Pay(*price, request.PriceType, "null");
    if (isAd) change.Count(QuestKeyType::WatchAdsReward);
    change.Count(QuestKeyType::BuyEnergy);
    energy.Amount += RefillOf(energy, request.PriceType);
    // Waiting starts anew from a full stock, as in `RecoverEnergy`.
    if (energy.Amount == energy.MaxEnergy) energy.LastTimeGetEnergy = now;
    return change;
}

}  // namespace data::Rules
