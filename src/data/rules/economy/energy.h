#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/shop/energy.h"
#include "data/rules/change.h"

/// Race energy.
namespace data::Rules {

/// Adds the points that have come since `LastTimeGetEnergy`, and keeps the time already waited for the next. They
/// stop at the maximum; what a reward has given beyond it stays.
void RecoverEnergy(EnergyData& energy, int secondsPerPoint, DateTime now);

/// Takes the race's cost, or what is left.
void SpendRaceEnergy(EnergyData& energy, int mapIndex, int raceIndex);

/// When it is full, a refill would cost something and add nothing, so it is refused with `FullEnergy`.
inline bool IsEnergyFull(const EnergyData& energy) {
    return energy.Amount >= energy.MaxEnergy;
}

/// The points that a refill brings: ten for cash or gold and one for an ad, up to the maximum.
int RefillOf(const EnergyData& energy, PriceType payment);
Change BuyEnergy(const Shared<PlayerData>& player, const BuyEnergyRequest& request, DateTime now);

}  // namespace data::Rules
