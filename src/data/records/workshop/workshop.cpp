#include "data/records/workshop/workshop.h"

#include "data/records/accessories/accessory_data.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(WorkShop, WIRE(1, Level), WIRE(2, Exp));
DESCRIBE(WSFuseBonus, WIRE(1, Quality), WIRE(2, BonusRate));
DESCRIBE(QualityTierFloat, WIRE(1, Quality), WIRE(2, Tier), WIRE(3, Value));
DESCRIBE(QualityTierFuseBonus, WIRE(1, Quality), WIRE(2, Tier), WIRE(3, Value));
DESCRIBE(QualityTierPrice, WIRE(1, Quality), WIRE(2, Tier), WIRE(3, Value));
DESCRIBE(WorkShopInfo, WIRE(1, BaseFuseRate), WIRE(2, MaxFuseRate), WIRE(3, FuseBonusRate),
         WIRE(4, FuseIngredientPrice), WIRE(5, FusePriceSupportPercent), WIRE(6, FusePaidFailPercent),
         WIRE(7, PriceUpgrade), WIRE(8, ExpUpgrade), WIRE(9, ExpReward), WIRE(10, FuseQualityUnlocked),
         WIRE(11, BaseFuseRateByQualityTier), WIRE(12, MaxFuseRateByQualityTier), WIRE(13, FuseBonusRateByQualityTier),
         WIRE(14, FuseIngredientPriceByQualityTier));
DESCRIBE(AccessoryRecipe, WIRE(1, Id), WIRE(2, AccessoryData), WIRE(3, Ingredients));
DESCRIBE(AccessoryGuide, WIRE(1, Id), WIRE(2, AccessoryData), WIRE(3, Price));

namespace {

template <class Entry>
Shared<Entry> FindByTierQuality(const List<Shared<Entry>>& table, int tier, Quality quality) {
    return table.Find([&](const auto& entry) { return entry->Tier == tier && entry->Quality == quality; });
}

}  // namespace

float WorkShopInfo::GetBaseFuseRateByTierQuality(int tier, Quality quality) const {
    const auto entry = FindByTierQuality(BaseFuseRateByQualityTier, tier, quality);
    return entry ? entry->Value : 0;
}

float WorkShopInfo::GetMaxFuseRateByTierQuality(int tier, Quality quality) const {
    const auto entry = FindByTierQuality(MaxFuseRateByQualityTier, tier, quality);
    return entry ? entry->Value : 0;
}

float WorkShopInfo::GetFuseBonusRateByTierQuality(int tier, Quality qualityBase, Quality qualityIngredient) const {
    const auto entry = FindByTierQuality(FuseBonusRateByQualityTier, tier, qualityBase);
    if (!entry) return 0;

    const auto bonus = entry->Value.Find([&](const auto& other) { return other->Quality == qualityIngredient; });
    return bonus ? bonus->BonusRate : 0;
}

Shared<Price> WorkShopInfo::GetFuseIngredientPriceByTierQuality(int tier, Quality quality) const {
    if (FuseIngredientPriceByQualityTier.IsNull()) return nullptr;

    const auto entry = FindByTierQuality(FuseIngredientPriceByQualityTier, tier, quality);
    return entry ? entry->Value : New<Price>();
}

}  // namespace data
