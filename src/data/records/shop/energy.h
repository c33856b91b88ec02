#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

/// A player's race energy.
struct EnergyData {
    DESCRIBED(EnergyData);

    int Amount{};
    DateTime LastTimeGetEnergy{};  ///< The moment from which the next point is counted.
    int MaxEnergy{};
};

/// Pays for the race that starts.
struct ConsumeEnergyRequest {
    DESCRIBED(ConsumeEnergyRequest);

    int MapIndex{};
    int RaceIndex{};
    int EnergyRecoverTime{};  ///< Seconds for a point; 0 means the configured time.
    bool IsLocal{};           ///< Whether it was answered offline.
    DateTime LastTimeGetEnergy{};
};

struct ConsumeEnergyResponse {
    DESCRIBED(ConsumeEnergyResponse);

    Shared<data::EnergyData> EnergyData{};
};

/// Cash or gold buys 10 points, anything else 1.
struct BuyEnergyRequest {
    DESCRIBED(BuyEnergyRequest);

    data::PriceType PriceType{};
};

}  // namespace data
