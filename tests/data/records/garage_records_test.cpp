#include <gtest/gtest.h>

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/workshop/workshop.h"

namespace data {
namespace {

/// Speed, acceleration, nitro, durability.
std::vector<float> StatsOf(const Shared<CarBaseIndex>& stats) {
    return {stats->Speed, stats->Acceleration, stats->Nitro, stats->Durable};
}

Shared<Car> ThreeLevelCar() {
    const auto level = [](int number, float bonus, int cash) {
        return New<CarUpgradeInfo>({.Level = number,
                                    .UpgradeIndex = New<CarBaseIndex>({bonus, bonus, bonus, bonus}),
                                    .Price = New<Price>({.Cash = cash, .Gold = 1})});
    };
    return New<Car>({
        .BaseCarIndex = New<CarBaseIndex>({100, 10, 5, 50}),
        .CarUpgradeInfos = {level(1, 0, 7), level(3, 4, 300), level(2, 2, 20)},
        .BaseCarMaxIndices = {{Quality::Rare, New<BaseCarMaxIndex>({.Speed = {100, 200},
                                                                    .Acceleration = {10, 20},
                                                                    .Durable = {40, 80},
                                                                    .Nitro = {4, 8}})}},
    });
}

TEST(CarRecord, StatsAreTheBaseOrItsOverridePlusTheLevelsBonus) {
    const auto car = ThreeLevelCar();
    EXPECT_EQ(StatsOf(car->GetBaseIndexByLevel(3, 0)), (std::vector<float>{104, 14, 9, 54}));
    EXPECT_EQ(StatsOf(car->GetBaseIndexByLevel(9, 120)), (std::vector<float>{120, 10, 5, 50}));
    EXPECT_EQ(StatsOf(car->GetBaseIndexByLevelRemote(2, New<CarBaseIndex>({250.9f, 0, 6, 70}))),
              (std::vector<float>{252, 12, 8, 72}));
}

TEST(CarRecord, AnUpgradeCostsTheStepsAboveTheCurrentLevel) {
    const auto car = ThreeLevelCar();
    EXPECT_EQ(car->GetPriceUpgradeToLevel(1, 2)->Cash, 20);
    EXPECT_EQ(car->GetPriceUpgradeToLevel(3, 1)->Cash, 0);
    EXPECT_EQ(car->GetPriceUpgradeAll(1)->Cash, 320);
    EXPECT_EQ(car->GetPriceUpgradeAll(1)->Gold, 2);
    EXPECT_EQ(car->LevelMaxUpgrade(), 3);
}

TEST(CarDataRecord, RollsPlaceTheMaximumStatsWithinTheQualitysRanges) {
    CarData owned{.Quality = Quality::Rare, .IndexMaxValue = New<CarBaseIndex>({0, 1, 0.25f, 0.5f})};
    EXPECT_EQ(StatsOf(owned.GetCarMaxIndexValue(ThreeLevelCar())), (std::vector<float>{100, 20, 5, 60}));
    owned.Quality = Quality::Epic;
    EXPECT_EQ(StatsOf(owned.GetCarMaxIndexValue(ThreeLevelCar())), (std::vector<float>{0, 0, 0, 0}));
}

TEST(OwnedRecords, ClonesShareNothingAndKeepNullListsNull) {
    const CarData car{.CombatItemLevels = {New<CombatItemLevel>({4, 2})}, .IndexMaxValue = New<CarBaseIndex>()};
    const auto carClone = car.Clone();
    carClone->CombatItemLevels[0]->Level = 9;
    EXPECT_EQ(car.CombatItemLevels[0]->Level, 2);
    EXPECT_NE(carClone->IndexMaxValue, car.IndexMaxValue);
    EXPECT_TRUE(CarData().Clone()->CombatItemLevels.IsNull());

    const AccessoryData accessory{.disadvantageEffectForItem = {New<ItemPassiveEffectData>({1, 0.5f})}};
    const auto clone = accessory.Clone();
    EXPECT_TRUE(clone->advantageEffectForItem.IsNull());
    EXPECT_NE(clone->disadvantageEffectForItem[0], accessory.disadvantageEffectForItem[0]);
}

TEST(AccessoryRecord, ANegativeRollMeansNoStatAndAHighOneIsNotCapped) {
    const Accessory design{.AccessoryBaseInfo = New<AccessoryBaseInfo>({{2, 4}, {2, 4}, {8, 4}, {1, 3}})};
    const auto stats =
        design.GetAccessoryIndex(New<AccessoryData>({.speed = -1, .acceleration = 0, .durable = 0.25f, .nitro = 2}));
    EXPECT_EQ((std::vector{stats->Speed, stats->Acceleration, stats->Durable, stats->NitroTime}),
              (std::vector<float>{0, 2, 7, 5}));
}

TEST(AccessoryDataRecord, IsBetterWhenAnyStatIsWithDurabilityByMagnitude) {
    const auto sturdy = New<AccessoryData>({.durable = -0.9f});
    const auto quick = New<AccessoryData>({.speed = 0.1f, .durable = 0.5f});
    EXPECT_EQ(sturdy->CompareTo(quick), -1);
    EXPECT_EQ(quick->CompareTo(sturdy), -1);
    EXPECT_EQ(quick->CompareTo(quick), 1);
}

TEST(WorkShopInfoRecord, TheFirstEntryOfATierAndQualityCounts) {
    using enum Quality;
    const WorkShopInfo info{
        .BaseFuseRateByQualityTier = {New<QualityTierFloat>({Rare, 2, 10}), New<QualityTierFloat>({Rare, 1, 30}),
                                      New<QualityTierFloat>({Rare, 1, 99})},
        .FuseBonusRateByQualityTier = {New<QualityTierFuseBonus>({Rare, 1, {New<WSFuseBonus>({Common, 5})}})},
        .FuseIngredientPriceByQualityTier = {New<QualityTierPrice>({Rare, 1, New<Price>({.Cash = 40})})},
    };
    EXPECT_EQ(info.GetBaseFuseRateByTierQuality(1, Rare), 30);
    EXPECT_EQ(info.GetMaxFuseRateByTierQuality(1, Rare), 0);
    EXPECT_EQ(info.GetFuseBonusRateByTierQuality(1, Rare, Common), 5);
    EXPECT_EQ(info.GetFuseBonusRateByTierQuality(1, Rare, Epic), 0);
    EXPECT_EQ(info.GetFuseIngredientPriceByTierQuality(1, Rare)->Cash, 40);
    EXPECT_EQ(info.GetFuseIngredientPriceByTierQuality(3, Rare)->Cash, 0);
    EXPECT_FALSE(WorkShopInfo().GetFuseIngredientPriceByTierQuality(1, Rare));
}

}  // namespace
}  // namespace data
