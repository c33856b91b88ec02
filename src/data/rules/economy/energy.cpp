#include "data/rules/economy/energy.h"

#include <algorithm>

#include "data/config/campaign_queries.h"

namespace data::Rules {

void RecoverEnergy(EnergyData& energy, int secondsPerPoint, DateTime now) {
    // A clock that went back must not take energy away.
    const auto elapsed = std::max<std::int64_t>(0, (now - energy.LastTimeGetEnergy).Ticks() / TimeSpan::TicksPerSecond);
    const auto gained = secondsPerPoint > 0 ? elapsed / secondsPerPoint : 0;
    if (energy.Amount + gained >= energy.MaxEnergy) {
        energy.Amount = std::max(energy.Amount, energy.MaxEnergy);
        energy.LastTimeGetEnergy = now;
        return;
    }
    energy.Amount += static_cast<int>(gained);
    energy.LastTimeGetEnergy = now.AddSeconds(static_cast<double>(gained * secondsPerPoint - elapsed));
}

void SpendRaceEnergy(EnergyData& energy, int mapIndex, int raceIndex) {
    const auto race = ConfigData::GetRaceLevel(mapIndex, raceIndex);
    energy.Amount = std::max(0, energy.Amount - (race ? race->EnergyConsumed : 1));
}

void RefillEnergy(EnergyData& energy, PriceType paidWith, DateTime now) {
    constexpr int PaidRefill = 10;
    constexpr int RefillForAnAd = 1;
    const bool isPaid = paidWith == PriceType::Cash || paidWith == PriceType::Gold;
    energy.Amount = std::min(energy.MaxEnergy, energy.Amount + (isPaid ? PaidRefill : RefillForAnAd));
    if (energy.Amount == energy.MaxEnergy) energy.LastTimeGetEnergy = now;
}

}  // namespace data::Rules
