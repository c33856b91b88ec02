#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

struct AccessoryData;

/// A player's progress in the workshop.
struct WorkShop {
    DESCRIBED(WorkShop);

    int Level = 1;
    int Exp{};  ///< Gathered at this level; an upgrade resets it.
};

/// The percentage that one ingredient of a quality adds to a fusion's chance.
struct WSFuseBonus {
    DESCRIBED(WSFuseBonus);

    data::Quality Quality{};
    float BonusRate{};
};

/// A rate for accessories of one quality and car tier.
struct QualityTierFloat {
    DESCRIBED(QualityTierFloat);

    data::Quality Quality{};
    int Tier{};
    float Value{};
};

/// The ingredient bonuses for fusing an accessory of one quality and car tier.
struct QualityTierFuseBonus {
    DESCRIBED(QualityTierFuseBonus);

    data::Quality Quality{};
    int Tier{};
    List<Shared<WSFuseBonus>> Value{};
};

/// The price of an ingredient of one quality and car tier.
struct QualityTierPrice {
    DESCRIBED(QualityTierPrice);

    data::Quality Quality{};
    int Tier{};
    Shared<Price> Value{};
};

/// The settings of one workshop level. The game reads the rates by quality and tier, not the four plain maps.
struct WorkShopInfo {
    DESCRIBED(WorkShopInfo);

    Dictionary<Quality, float> BaseFuseRate{};
    Dictionary<Quality, float> MaxFuseRate{};
    Dictionary<Quality, List<Shared<WSFuseBonus>>> FuseBonusRate{};
    Dictionary<Quality, Shared<Price>> FuseIngredientPrice{};
    float FusePriceSupportPercent{};  ///< The share of a fusion's price that the workshop covers.
    float FusePaidFailPercent{};
    Shared<Price> PriceUpgrade{};  ///< The full price of leaving this level.
    int ExpUpgrade{};              ///< The experience that this level needs.
    int ExpReward{};
    List<Quality> FuseQualityUnlocked{};  ///< What can be fused from this level on.
    List<Shared<QualityTierFloat>> BaseFuseRateByQualityTier{};
    List<Shared<QualityTierFloat>> MaxFuseRateByQualityTier{};
    List<Shared<QualityTierFuseBonus>> FuseBonusRateByQualityTier{};
    List<Shared<QualityTierPrice>> FuseIngredientPriceByQualityTier{};

    // Rates are percentages, and 0 without an entry.
    float GetBaseFuseRateByTierQuality(int tier, Quality quality) const;
    float GetMaxFuseRateByTierQuality(int tier, Quality quality) const;
    float GetFuseBonusRateByTierQuality(int tier, Quality qualityBase, Quality qualityIngredient) const;
    /// A zero price without an entry; absent without the table.
    Shared<Price> GetFuseIngredientPriceByTierQuality(int tier, Quality quality) const;
};

/// A schematic: the accessory that it makes, and how many ingredients of each quality it takes.
struct AccessoryRecipe {
    DESCRIBED(AccessoryRecipe);

    int Id{};
    Shared<data::AccessoryData> AccessoryData{};
    Dictionary<Quality, int> Ingredients{};
};

/// A ready-made accessory that can be bought once.
struct AccessoryGuide {
    DESCRIBED(AccessoryGuide);

    int Id{};
    Shared<data::AccessoryData> AccessoryData{};  ///< Exactly what is bought, rolls included.
    Shared<data::Price> Price{};
};

}  // namespace data
