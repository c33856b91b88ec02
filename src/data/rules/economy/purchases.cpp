/*
 * Answers what things cost and whether a player can have them: balances, workshop upgrades,
 * fusions, and car packs or other items that are unlocked by watching ads. Progress with ads is
 * kept in the player's `AdUnlocks`, one record for a type and id, which exists only from the first
 * ad until the last. `CountUnlockAd` writes these records, and the other functions only read them.
 */
#include "data/rules/economy/purchases.h"

#include <algorithm>
#include <cmath>

#include "data/config/car_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/unlock_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/values/unlock_object.h"
#include "data/rules/economy/currencies.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

// The upgrade price is charged in this many equal steps, and experience takes steps off.
constexpr int WorkshopPriceSteps = 20;

/// Also when the car has come from elsewhere, or has been sold since.
bool HasCarOfPack(const PlayerData& player, int packId) {
    if (player.CarPackOwned.Contains(packId)) return true;

    const auto pack = ConfigData::GetCarPackById(packId);
    return pack && player.CarDatas.Any([&](const auto& car) { return car->Id == pack->CarData->Id; });
}

}  // namespace

ReturnCode CheckBalance(const PlayerData& player, const Price& price, PriceType priceType) {
    const auto* const currency = FindCurrency(priceType);
    // Ads and real money have no balance to compare, so they pass.
    return !currency || currency->Covers(player, price) ? ReturnCode::OK : currency->Shortfall;
}

Price WorkshopUpgradePrice(const WorkShop& workshop) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
    const float earned =
        level->ExpUpgrade > 0 ? static_cast<float>(workshop.Exp) / static_cast<float>(level->ExpUpgrade) : 0;
    // With 50 of 200 experience a quarter is earned and 15 of 20 steps are missing, so a price of
    // 1000 comes to 15 times 50, or 750. Experience beyond the need makes it 0, not negative.
    const double missingSteps = std::max(0.0, std::ceil(WorkshopPriceSteps * static_cast<double>(1 - earned)));
    const int cost = static_cast<int>(missingSteps * std::ceil(level->PriceUpgrade->GetPrice() / WorkshopPriceSteps));
    // The cost stays in the currency of the design's price.
    return level->PriceUpgrade->Gold > 0 ? Price{.Gold = cost} : Price{.Cash = cost};
}

Shared<Price> FusePrice(const WorkShop& workshop, const Accessory& fused, const List<Shared<Accessory>>& ingredients) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
    const auto car = ConfigData::GetCarById(fused.CarId);
    auto price = New<Price>();
    // Without a design for the level or the car, the price is left empty.
    if (!level || !car) return price;

    for (const auto& ingredient : ingredients) {
        // Priced by the tier of the fused accessory's car and the ingredient's own quality. An
        // absent ingredient costs nothing.
        const auto part =
            ingredient ? level->GetFuseIngredientPriceByTierQuality(car->TierId, ingredient->Quality) : nullptr;
        if (part) price = price + part;
    }
    // The share is rounded up, so only full support lowers the price.
    return price * std::ceil((100 - level->FusePriceSupportPercent) / 100);
}

Shared<AdUnlock> FindAdUnlock(const PlayerData& player, AdUnlockType type, int id) {
    return player.AdUnlocks.Find([&](const auto& unlock) { return unlock->adUnlockType == type && unlock->Id == id; });
}

int AdsLeftToUnlock(const PlayerData& player, AdUnlockType type, int id, const Price& price) {
    const auto unlock = FindAdUnlock(player, type, id);
    // The stored rest never exceeds the design's price: with 5 stored and a price of 3, 3 are
    // left.
    return unlock ? std::min(unlock->Amount, price.Ads) : price.Ads;
}

bool CanWatchUnlockAd(const PlayerData& player, AdUnlockType type, int id, const Price& price, DateTime now) {
    // A limit below 1 means none. The daily count matters only if its last ad was on the same day,
    // as it is not reset at midnight.
    const auto unlock = FindAdUnlock(player, type, id);
    return price.LimitDailyAds < 1 || !unlock || unlock->LastUpdate.Date() != now.Date() ||
           unlock->DailyAmount < price.LimitDailyAds;
}

bool IsCarPackOnOffer(const Shared<PlayerData>& player, const CarPack& pack) {
    // A pack whose ads have been started stays on offer even if its rule is not met.
    if (FindAdUnlock(*player, AdUnlockType::CarPack, pack.Id)) return true;

    const auto rule = pack.UnlockRequirement;
    if (!ConfigData::IsUnlocked(rule, player)) return false;
    // A rule with item keys also asks for a car of each pack that it lists.
    return !rule || rule->UnlockMethod != UnlockMethod::ItemKey ||
           std::ranges::all_of(rule->ItemKeyIds, [&](int id) { return HasCarOfPack(*player, id); });
}

bool HasCarPack(const PlayerData& player, const CarPack& pack) {
    // For a pack with the starter car, having such a car is enough. For the others only the record
    // of owned packs counts.
    const bool isOfStarter = pack.CarData->Id == ConfigData::GetCarDefaultId();
    return isOfStarter ? HasCarOfPack(player, pack.Id) : player.CarPackOwned.Contains(pack.Id);
}

bool IsLastOfPack(const PlayerData& player, const CarData& car) {
    // The instance id leaves out the car itself, so only a second one of the same design counts as
    // another.
    const auto isOther = [&](const auto& each) { return each->Id == car.Id && each->InstanceID != car.InstanceID; };
    return player.CarPackOwned.Contains(car.Id) && !player.CarDatas.Any(isOther);
}

bool CountUnlockAd(PlayerData& player, AdUnlockType type, int id, const Price& price, DateTime now) {
    // Worked out before a record is added, because `AdsLeftToUnlock` would then read the new
    // record instead of the full price. A price of 3 ads leaves 2, 1 and then 0.
    const int adsLeft = AdsLeftToUnlock(player, type, id, price) - 1;
    if (!FindAdUnlock(player, type, id)) player.AdUnlocks.Add(New<AdUnlock>({.adUnlockType = type, .Id = id}));
    const auto unlock = FindAdUnlock(player, type, id);
    unlock->Amount = adsLeft;
    // Compares with the previous ad's day, so it has to come before `LastUpdate` is set.
    unlock->DailyAmount = unlock->LastUpdate.Date() == now.Date() ? unlock->DailyAmount + 1 : 1;
    unlock->LastUpdate = now;
    // The last ad removes the record, so a later unlock of the same item starts from the full
    // price again.
    if (adsLeft <= 0) player.AdUnlocks.Remove(unlock);
    return adsLeft <= 0;
}

}  // namespace data::Rules
