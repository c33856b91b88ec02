/*
 * Works out the chance of a fusion from the workshop's level, the tier of the car that the
 * accessory belongs to and the qualities of the accessory and its ingredients.
 */
#include "data/rules/economy/fusing.h"

#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/cars/car.h"

namespace data::Rules {

FuseChance ChanceToFuse(const WorkShop& workshop, const Accessory& fused, const List<Shared<Accessory>>& ingredients) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
    const auto car = ConfigData::GetCarById(fused.CarId);
    if (!level || !car) return {};

    const float base = level->GetBaseFuseRateByTierQuality(car->TierId, fused.Quality);
    const float bonus = ingredients.Sum([&](const Shared<Accessory>& ingredient) {
        return ingredient ? level->GetFuseBonusRateByTierQuality(car->TierId, fused.Quality, ingredient->Quality) : 0;
    });
    // The limit is passed on, not applied: a base of 40 with two bonuses of 15 gives a rate of 70,
    // and with a limit of 60 `Capped` returns 60.
    return {base, base + bonus, level->GetMaxFuseRateByTierQuality(car->TierId, fused.Quality)};
}

}  // namespace data::Rules
