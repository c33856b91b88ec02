#include "data/config/config_store.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_index_remote.h"
#include "data/records/cars/car_tuning.h"
#include "data/records/cars/combat_power_config.h"
#include "data/records/combat/combat_info.h"
#include "data/records/customisation/decal.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "data/records/player/other_config.h"
#include "data/records/race/payload.h"
#include "data/records/roots/car_config.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "data/rules/cars/rule_sources.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

using namespace CombatPowerHelper;
using namespace TUtilitis;
using Accessories = List<Shared<AccessoryData>>;

/// One car that carries 100 and one accessory that weighs 60.
class CarRules : public test::EngineTest {
protected:
    static constexpr int Rocket = 7;
    using Stats = std::vector<float>;  // Speed, acceleration, nitro, durability.

    CarRules() {
        Root->Cars = {{CarType::Sport, {Design}}};
        Root->Accessories = {
            New<Accessory>({.Id = 1,
                            .AccessoryBaseInfo = New<AccessoryBaseInfo>({{10, 20}, {1, 2}, {4, 8}, {1, 3}}),
                            .Quality = Quality::Rare,
                            .CarId = 101})};
        Root->PayloadCapacityConfig = New<PayloadCapacityConfig>(
            {.CarPayloadCapacity = {{1, {{Quality::Rare, 100}}}}, .AccessoryPayloadCapacity = {{Quality::Rare, 60}}});
        Root->Others = New<OtherConfig>({.AccessoryQualityToCombatItemLevel = {{Quality::Rare, 2}}});
        Root->CombatItemInfos = {New<CombatItemInfo>({.Id = Rocket, .WeightIndex = 2, .CPPoint = 10, .WeightDiff = 4})};
        Root->CombatPowerConfig =
            New<CombatPowerConfig>({.CarConst = 1,
                                    .SkillItemConst = 2,
                                    .CarTypeWeights = {{CarType::Sport, New<CarIndexWeight>({1, 1, 1, 1})}}});
        ConfigData::Install(Root);
        CarRuleSources::Current().GetEquippedAccessories = [](String car) {
            return car == "mine" ? Accessories{SpeedPart(0)} : nullptr;
        };
    }

    static Shared<AccessoryData> SpeedPart(float roll) {
        return New<AccessoryData>(
            {.itemId = 1, .speed = roll, .acceleration = -1, .durable = -1, .nitro = -1, .combatItemId = Rocket});
    }
    static Accessories StatlessParts(std::size_t count) { return Accessories(std::vector(count, SpeedPart(-1))); }
    static Stats Of(const Shared<CarBaseIndex>& stats) {
        return {stats->Speed, stats->Acceleration, stats->Nitro, stats->Durable};
    }
    static void Override(CarIndexRemote remote) {
        CarRuleSources::Current().GetCarIndexRemote = [remote](int) { return New<CarIndexRemote>(remote); };
    }

    Shared<CarConfig> Root = New<CarConfig>();
    Shared<Car> Design = New<Car>({
        .Id = 101,
        .Type = CarType::Sport,
        .TierId = 1,
        .BaseCarIndex = New<CarBaseIndex>({100, 10, 5, 50}),
        .CarUpgradeInfos = {New<CarUpgradeInfo>(
            {.Level = 2, .UpgradeCombatSkillLevel = 4, .UpgradeIndex = New<CarBaseIndex>({10, 1, 0, 0})})},
        .BaseCarMaxIndices = {{Quality::Rare, New<BaseCarMaxIndex>({.Speed = {100, 300}, .Acceleration = {20, 20}})}},
        .PayloadMultiplier = New<PayloadMultiplier>({.Speed = 50, .Durable = 10}),
    });
    Shared<CarData> Owned = New<CarData>({
        .Id = 101,
        .InstanceID = "mine",
        .Level = 1,
        .Quality = Quality::Rare,
        .CombatItemLevels = {New<CombatItemLevel>({Rocket, 3})},
        .IndexMaxValue = New<CarBaseIndex>({.Speed = 0.5f}),
    });
};

TEST_F(CarRules, AGivenListWinsOverTheFittedAccessories) {
    EXPECT_EQ(GetCarIndex(Owned, Accessories::New(), true, true)->Speed, 110);
    EXPECT_EQ(GetCarIndex(Owned, nullptr, false, true)->Speed, 100);
    EXPECT_EQ(GetCarIndex(Owned, {SpeedPart(0.5f)}, false, true)->Speed, 115);
    EXPECT_EQ(GetCarIndexExtend(Owned, nullptr, true)->Speed, 100);
    EXPECT_EQ(GetCarIndexExtend(Owned, {SpeedPart(0.5f)}, false)->Speed, 100);
    EXPECT_EQ(Of(GetCarIndex(nullptr, nullptr, true, true)), (Stats{0, 0, 0, 0}));
}

TEST_F(CarRules, RollsAreCappedAndNegativeOnesAddNothing) {
    const auto part =
        New<AccessoryData>({.itemId = 1, .speed = 1.7f, .acceleration = -0.2f, .durable = 0.5f, .nitro = 0});
    const auto unknown = New<AccessoryData>({.itemId = 99});
    EXPECT_EQ(Of(GetCarIndexExtend(Owned, {part, unknown}, true)), (Stats{120, 10, 6, 56}));
}

TEST_F(CarRules, OverloadCostsEachStatItsShareButNeverGoesBelowZero) {
    EXPECT_FALSE(CheckOverPayload(Owned, StatlessParts(1)));
    EXPECT_TRUE(CheckOverPayload(Owned, StatlessParts(2)));
    EXPECT_EQ(Of(GetCarIndex(Owned, StatlessParts(2), true, true)), (Stats{90, 10, 5, 49}));
    EXPECT_EQ(Of(GetCarIndex(Owned, StatlessParts(10), true, true)), (Stats{0, 10, 5, 25}));
    EXPECT_EQ(GetCarIndex(Owned, StatlessParts(10), true, false)->Speed, 100);

    // The car's own table wins even without its quality, and no capacity means no penalty.
    Root->PayloadCapacityConfig->CarPayloadByCarId = {{101, {{Quality::Epic, 500}}}};
    EXPECT_EQ(GetCarIndex(Owned, StatlessParts(10), true, true)->Speed, 100);
}

TEST_F(CarRules, StatsRoundToTwoDecimalsWithTiesToEven) {
    Design->BaseCarIndex = New<CarBaseIndex>({0.125f, 0.375f, 2.675f, 1});
    EXPECT_EQ(Of(GetCarIndex(Owned, nullptr, false, true)), (Stats{0.12f, 0.38f, 2.67f, 1}));
}

TEST_F(CarRules, ARemoteAccelerationWinsOverTheAdaptiveOne) {
    Design->AdaptiveAcceleration = New<AdaptiveAccelerationPreset>(
        {.AccelerationsConfigEachLevel = {{2, New<PhaseAccelerationPresets>({.MiddlePhaseAccel = 30})}}});
    Override({.CarBaseIndex = New<CarBaseIndex>({.Speed = 0.6f})});
    EXPECT_EQ(Of(GetBaseIndexByLevelRemote(101, 2)), (Stats{110, 30, 5, 50}));
    Override({.CarBaseIndex = New<CarBaseIndex>({.Speed = 250.9f, .Acceleration = 7})});
    EXPECT_EQ(Of(GetBaseIndexByLevelRemote(101, 2)), (Stats{260, 8, 5, 50}));
    CarRuleSources::Current().GetCarIndexRemote = [](int) -> Shared<CarIndexRemote> { throw MissingError("offline"); };
    EXPECT_EQ(Of(GetBaseIndexByLevelRemote(101, 1)), (Stats{100, 10, 5, 50}));
}

TEST_F(CarRules, RemoteRangesReplaceOnlyTheStatsThatTheyName) {
    Override({.BaseCarMaxIndices = {{Quality::Rare, New<BaseCarMaxIndex>({.Speed = {400, 500}})}}});
    EXPECT_EQ(Of(GetCarMaxIndexValueRemote(Owned)), (Stats{450, 20, 0, 0}));
}

TEST_F(CarRules, AccessoriesRaiseTheirCombatItemUpToTen) {
    const auto levelWith = [&](const Accessories& parts, bool include) {
        return GetCombatItemLevelByCarData(Owned, parts, include).First()->Level;
    };
    EXPECT_EQ(levelWith(nullptr, true), 5);
    EXPECT_EQ(levelWith(Accessories::New(), true), 3);
    EXPECT_EQ(levelWith(StatlessParts(2), true), 7);
    EXPECT_EQ(levelWith(StatlessParts(4), true), 10);
    EXPECT_EQ(levelWith(StatlessParts(4), false), 3);
}

TEST_F(CarRules, ACarRacesInItsLiveryButInTheRimsThatThePlayerHasChosen) {
    constexpr int None = -1, Stock = 10100, Livery = 10104;
    Design->BodySurfaceIdDefault = Design->RimSurfaceIdDefault = Design->GlassSurfaceDefaultId = Stock;
    Root->DecalExtends = {
        {Livery, New<DecalExtend>({.SurfaceId = 10107, .GlassSurfaceId = 10102, .RimSurfaceId = 10103})}};
    const struct {
        int Body, Rim, Decal, ShownBody, ShownRim;
    } cases[] = {
        {None, Stock, Livery, 10107, 10103},
        {None, 10105, Livery, 10107, 10105},
        {None, Stock, None, Stock, Stock},  // The livery has been taken off.
        {10109, 10105, 10101, 10109, 10105},
    };
    for (const auto& each : cases) {
        Owned->BodySurfaceId = each.Body;
        Owned->RimSurfaceId = each.Rim;
        Owned->DecalId = each.Decal;
        NetVehicleInfo racer;
        NetVehicleInfoSupport::ConvertCarDataToModelData(*Owned, nullptr, racer);
        EXPECT_EQ(racer.BodySurfaceId, each.ShownBody);
        EXPECT_EQ(racer.RimSurfaceId, each.ShownRim);
    }
}

TEST_F(CarRules, CarPowerIsStatsAndAbilitiesTimesItsMultipliers) {
    // Stats 100 + 100 + 25 + 50; abilities 2 * (the skill's 1 + 2 * 10 * 3 / 4).
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, false), 275 + 32);
    EXPECT_EQ(CalculateCombatPowerMax(Owned, nullptr, false), 200 + 200 + 32);
    Owned->Level = 2;
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, false), 295 + 38);

    Root->Others->CombatPowerMultiplier = {{101, 0.25f}};
    Root->Others->QualityCPMultiplier = {{Quality::Rare, 2}};
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, false), 166);  // 166.5
    Owned->Id = 999;
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, false), 0);
}

TEST_F(CarRules, EachStatTakesItsOwnTwoWeights) {
    using enum StatType;
    Root->CombatPowerConfig->CarIndexWeights = {{Speed, 2}, {Acceleration, 3}, {Durability, 4}, {Nitro, 5}};
    Root->CombatPowerConfig->CarTypeWeights.Set(
        CarType::Sport, New<CarIndexWeight>({.Speed = 1, .Acceleration = 2, .Durability = 3, .Nitro = 4}));
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, false), 200 + 60 + 600 + 100 + 32);
}

TEST_F(CarRules, AccessoriesAddTheirOwnPower) {
    // Speed 10; the item counts 2 * (2 * 10 * 2 / 4).
    EXPECT_EQ(CalculateCombatPower(SpeedPart(0)), 30);
    EXPECT_EQ(CalculateCombatPower(Owned, nullptr, true), 307 + 30);
    EXPECT_EQ(CalculateCombatPower(Owned, Accessories::New(), true), 307);
    EXPECT_EQ(CalculateCombatPowerForOtherPlayer(Owned, nullptr), 307);

    Owned->InstanceID = "";
    EXPECT_EQ(CalculateCombatPower(Owned, {SpeedPart(1)}, true), 307);
    EXPECT_EQ(CalculateCombatPowerForOtherPlayer(Owned, {SpeedPart(1)}), 307 + 40);
    EXPECT_EQ(CalculateAccessoryCombatPower({SpeedPart(0), nullptr, New<AccessoryData>({.itemId = 99})}), 29);
}

TEST_F(CarRules, AnAccessorysBestPowerFillsInOneMissingStat) {
    const auto part = New<AccessoryData>({.itemId = 1, .acceleration = -1, .combatItemId = Rocket});
    EXPECT_EQ(CalculateCombatPower(part), 10 + 2 + 10 + 20);
    EXPECT_EQ(CalculateCombatPowerMax(part), 42 + 20);
    EXPECT_EQ(part->acceleration, -1);
    EXPECT_EQ(CalculateCombatPowerMax(SpeedPart(0)), 30);
}

}  // namespace
}  // namespace data
