/*
 * Numbers the members of the energy records: spending energy answers with a whole EnergyData,
 * while a purchase request holds only a price type.
 */
#include "data/records/shop/energy.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(EnergyData, WIRE(1, Amount), WIRE(2, LastTimeGetEnergy), WIRE(3, MaxEnergy));
DESCRIBE(ConsumeEnergyRequest, WIRE(1, MapIndex), WIRE(2, RaceIndex), WIRE(3, EnergyRecoverTime), WIRE(4, IsLocal),
         WIRE(5, LastTimeGetEnergy));
DESCRIBE(ConsumeEnergyResponse, WIRE(1, EnergyData));
DESCRIBE(BuyEnergyRequest, WIRE(1, PriceType));

}  // namespace data
