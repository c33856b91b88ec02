#include <algorithm>
#include <limits>
#include <vector>

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/shop_queries.h"
#include "data/config/unlock_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "data/records/race/race_result.h"
#include "data/records/roots/scheduler_config.h"
#include "data/records/shop/shop_cash.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/cars/garage.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/economy/fusing.h"
#include "data/rules/economy/market_fees.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/economy/resident_prices.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_rewards.h"
#include "data/wire/protobuf_serializer.h"
#include "tests/support/game/sample_design.h"

namespace data {
namespace {

using SampleEconomy = test::GameTest;

/// Wins each stage once, in second place and without a point to spare, and watches no ad. What the next stage asks for
/// is bought first; when the money is short, the player repeats a race.
class Saver {
public:
    struct MapRow {
        int Repeats = 0, Cars = 0, Power = 0, AskedPower = 0;
        std::int64_t Cash = 0, Gold = 0;
    };

    MapRow PlayMap(int map) {
        _row = {};
        for (int stage = 0; stage < ConfigData::GetMaxMatchOnMap(map); ++stage) {
            _row.AskedPower = ConfigData::GetRaceLevel(map, stage)->EntranceRequirement->GetPower(0);
            TakeAllowedCar(ConfigData::GetCarIDRequiresByMapIndex(map, stage));
            while (Power() < _row.AskedPower) Strengthen();
            Race(map, stage, CampaignModeType::Normal);
        }
        _row.Power = Power();
        Collect(map + 1 < ConfigData::GetTotalMap() ? PriceOfCarFor(map + 1) : 0);
        _row.Cars = _player->CarDatas.Count();
        _row.Cash = _player->Cash;
        _row.Gold = _player->Gold;
        return _row;
    }

private:
    Shared<CarData> Car() const { return Rules::FindEquippedCar(*_player); }
    List<Shared<AccessoryData>> Worn() const {
        return _player->AccessoryDatas.Where(
            [id = Car()->InstanceID](const auto& part) { return part->carDataEquipId == id; });
    }
    int Power() const { return CombatPowerHelper::CalculateCombatPower(Car(), Worn(), true); }
    bool Owns(int carId) const {
        return _player->CarDatas.Any([&](const auto& car) { return car->Id == carId; });
    }

    static PriceType CurrencyOf(const Price& price) { return price.Cash > 0 ? PriceType::Cash : PriceType::Gold; }

    bool CanBuy(const CarPack& pack) const {
        const auto& lock = pack.UnlockRequirement;
        const bool hasKeys = lock->ItemKeyIds.All([&](int id) { return _player->CarPackOwned.Contains(id); });
        return !Owns(pack.CarData->Id) && pack.Price->Ads == 0 && hasKeys && ConfigData::IsUnlocked(lock, _player) &&
               Rules::CheckBalance(*_player, *pack.Price, CurrencyOf(*pack.Price)) == ReturnCode::OK;
    }

    void Buy(const CarPack& pack) {
        Rules::BuyCarPack(_player, {pack.Id, CurrencyOf(*pack.Price), false, fmt::format("car-{}", pack.Id)}, {});
    }

    void TakeAllowedCar(const List<int>& allowed) {
        while (!allowed.Contains(Car()->Id)) {
            const auto isAllowed = [&](const auto& car) { return allowed.Contains(car->Id); };
            const auto owned = _player->CarDatas.Find(isAllowed);
            if (owned) return Rules::RaceWith(*_player, owned);
            const auto pack = ConfigData::GetListCarPackIap().Find(
                [&](const auto& each) { return allowed.Contains(each->CarData->Id) && CanBuy(*each); });
            if (pack) Buy(*pack);
            if (!pack) Repeat();
        }
    }

    /// Buys the next level, or a part by its guide when the car has its last one.
    void Strengthen() {
        const auto car = Car();
        const auto design = ConfigData::GetCarById(car->Id);
        if (car->Level >= design->LevelMaxUpgrade()) return FitPart(*car);

        const UpgradeCarRequest upgrade{car->InstanceID, car->Level + 1, PriceType::Cash};
        const int price = design->GetPriceUpgradeToLevel(car->Level, upgrade.LevelUpgrade)->Cash;
        if (price < 1 || _player->Cash < price) return Repeat();
        Rules::UpgradeCar(_player, upgrade);
    }

    void FitPart(const CarData& car) {
        const auto worn = Worn();
        const auto guide = ConfigData::GetAccessoryGuidesByCar(car.Id).Find([&](const auto& each) {
            const auto isSameSlot = [&](const auto& part) { return part->Type == each->AccessoryData->Type; };
            return each->Price->Cash > 0 && !worn.Any(isSameSlot);
        });
        if (!guide) throw RangeError(fmt::format("car {} cannot reach a power of {}", car.Id, _row.AskedPower));
        if (Rules::CheckBalance(*_player, *guide->Price, PriceType::Cash) != ReturnCode::OK) return Repeat();
        _player->Cash -= guide->Price->Cash;
        const auto id = fmt::format("part-{}", guide->Id);
        _player->AccessoryDatas.Add(Rules::MakeGuideAccessory(guide->AccessoryData, id, car.InstanceID));
    }

    /// The easy race of the last map that has opened its own.
    void Repeat() {
        constexpr int tooMany = 50;
        if (++_row.Repeats > tooMany)
            throw RangeError(fmt::format("stuck with car {} at power {} of {}, {} cash and {} gold", Car()->Id, Power(),
                                         _row.AskedPower, _player->Cash, _player->Gold));
        for (int map = _player->CampaignProcess.Count(); map-- > 0;) {
            const auto race = ConfigData::GetNonLinearRaceLevel(map, 0);
            const int passed = _player->CampaignProcess[map]->MatchProcessData.Count();
            if (passed >= race->EntranceRequirement->MatchUnlockAmounts[0]) {
                return Race(map, 0, CampaignModeType::NonLinear);
            }
        }
        throw RangeError("there is no race to repeat yet");
    }

    void Race(int map, int level, CampaignModeType mode) {
        constexpr int secondPlace = 2;
        const auto race = New<RaceInfo>({.MapIndex = map, .LevelIndex = level, .RaceResultValue = secondPlace});
        if (ConfigData::GetMissionModePlay(map, level) == ModePlay::Solo) race->RaceResultValue = 1;
        const UpdateRaceResultRequest report{
            .RaceInfo = race, .CampaignModePlay = static_cast<int>(mode), .Qualified = true};
        for (const auto& reward : Rules::RaceRewards(*_player, Rules::OutcomeOf(*_player, report))) {
            Rules::GrantReward(*_player, *reward);
        }
        Rules::RecordCampaignRace(*_player, *race, report.CampaignModePlay, 1, true);
        const auto gain = Rules::LevelsDue(*_player);
        Rules::ReachLevel(*_player, gain);
        for (const auto& reward : gain.Rewards) Rules::GrantReward(*_player, *reward);
    }

    /// The cash that the player has to save for a car which a map lets in; 0 for the owner of one.
    std::int64_t PriceOfCarFor(int map) const {
        const auto allowed = ConfigData::GetCarIDRequiresByMapIndex(map, 0);
        if (allowed.Any([&](int car) { return Owns(car); })) return 0;
        std::int64_t least = std::numeric_limits<std::int64_t>::max();
        for (const auto& pack : ConfigData::GetListCarPackIap()) {
            if (allowed.Contains(pack->CarData->Id) && pack->Price->Cash > 0)
                least = std::min<std::int64_t>(least, pack->Price->Cash);
        }
        return least;
    }

    /// With what is left after a map, the player buys cars that will not be missed from the savings.
    void Collect(std::int64_t saved) {
        for (const auto& pack : ConfigData::GetListCarPackIap()) {
            constexpr int kept = 2;
            const Price twice{.Cash = pack->Price->Cash * kept, .Gold = pack->Price->Gold};
            const bool isSpare = Rules::CheckBalance(*_player, twice, CurrencyOf(twice)) == ReturnCode::OK &&
                                 _player->Cash - pack->Price->Cash >= saved;
            const bool isSecond = _player->CarDatas.Count() == 1;
            if (CanBuy(*pack) && (isSpare || isSecond)) Buy(*pack);
        }
    }

    Shared<PlayerData> _player = Rules::MakeNewAccount("phone", DateTime::UtcNow());
    MapRow _row;
};

TEST_F(SampleEconomy, TheWholeCampaignCanBePlayedWithoutAdsAndFewRepeats) {
    Saver player;
    std::string table = "\nmap  repeats  cars  power  asked    cash  gold\n";
    std::vector<Saver::MapRow> rows;
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        const auto row = rows.emplace_back(player.PlayMap(map));
        table += fmt::format("{:3}{:9}{:6}{:7}{:7}{:8}{:6}\n", map + 1, row.Repeats, row.Cars, row.Power,
                             row.AskedPower, row.Cash, row.Gold);
    }
    EXPECT_THAT(rows, testing::Each(testing::Field(&Saver::MapRow::Repeats, testing::Le(3)))) << table;
    EXPECT_GE(rows.front().Cars, 2) << "the second car comes with the first map" << table;
    EXPECT_THAT(rows.back().Cars, testing::AllOf(testing::Ge(6), testing::Le(8))) << "about half of them" << table;
    Log::Info("{}", table);
}

/// Gold at the rate of the shop's best offer of cash.
float InCash(const Price& price) {
    float cashPerGold = 0;
    for (const auto& pack : ConfigData::GetCashPackShop()) {
        cashPerGold = std::max(cashPerGold, float(pack->RewardDatas[0]->Quantity) / float(pack->Price->Gold));
    }
    return float(price.Cash) + cashPerGold * float(price.Gold);
}

/// What goods bring at best, in cash: from the game, or from the market's residents after the fee. The deposit does not
/// count, since a car can take many parts along for one.
class Resale {
public:
    float Of(const MarketSellData& goods) const {
        const auto gamePrice = goods.CarData
                                   ? ConfigData::GetCarById(goods.CarData->Id)->CarPrices[goods.CarData->Quality]
                                   : ConfigData::GetAccessoryById(goods.AccessoryData->itemId)->Price;
        const int paid = Rules::MostResidentsPay(*_plan, goods);
        const int received = QuorUtils::GetMarketListingFinalResultUpdate(paid, true).ReceiveAmount;
        return std::max(InCash(*gamePrice), InCash({.Gold = received}));
    }

    /// The least for which a resident offers them.
    float OfferOf(const MarketSellData& goods) const {
        return InCash({.Gold = Rules::MostResidentsPay(*_plan, goods)});
    }

    /// What one opening brings on average, to a player who has come to that map.
    float OfChest(const ChestItem& chest, int map) const {
        constexpr int openings = 1000;
        const auto player = Rules::MakeNewAccount("phone", DateTime::UtcNow());
        for (int reached = 0; reached <= map; ++reached) player->CampaignProcess.Add(New<MapProcessData>());
        float sum = 0;
        for (const auto& reward :
             Rules::GenerateChestRewards(*player, {.ChestAmount = openings, .ChestId = chest.ChestId}, "phone")) {
            if (reward->CarData) sum += Of({.CarData = reward->CarData});
            for (const auto& part : reward->AccessoryDatas) sum += Of({.AccessoryData = part});
        }
        return sum / openings;
    }

private:
    Shared<SchedulerConfig> _plan =
        ProtobufSerializer::Deserialize<Shared<SchedulerConfig>>(test::SampleDesignFile("scheduler_data.bytes"));
};

TEST_F(SampleEconomy, NothingSellsForAsMuchAsItCosts) {
    const Resale resale;
    for (const auto& pack : ConfigData::GetListCarPackIap()) {
        if (pack->Price->Ads == 0) EXPECT_LT(resale.Of({.CarData = pack->CarData}), InCash(*pack->Price)) << pack->Id;
    }
    for (const auto& car : ConfigData::GetCarList()) {
        for (const auto& guide : ConfigData::GetAccessoryGuidesByCar(car->Id)) {
            if (guide->Price->Ads == 0)
                EXPECT_LT(resale.Of({.AccessoryData = guide->AccessoryData}), InCash(*guide->Price)) << guide->Id;
        }
    }
    for (const auto& car : ConfigData::GetCarList()) {
        for (const auto quality : car->CarPrices.Keys()) {
            const MarketSellData goods{.CarData = New<CarData>({.Id = car->Id, .Quality = quality})};
            EXPECT_LT(resale.Of(goods), resale.OfferOf(goods)) << car->Id;
        }
        for (const auto& part : ConfigData::GetAccessoryByCarId(car->Id)) {
            const MarketSellData goods{.AccessoryData = New<AccessoryData>({.itemId = part->Id})};
            EXPECT_LT(resale.Of(goods), resale.OfferOf(goods)) << part->Id;
        }
    }
    for (const auto& chest : ConfigData::GetChestConfig()->ChestItems) {
        for (int map = 0; chest->Price > 0 && map < ConfigData::GetTotalMap(); ++map) {
            EXPECT_LT(resale.OfChest(*chest, map), InCash({.Gold = chest->Price}))
                << "chest " << chest->ChestId << " on map " << map + 1;
        }
    }
}

TEST_F(SampleEconomy, AWorkshopLevelThatOpensNoQualityRaisesTheBestChance) {
    const auto epic = ConfigData::GetAccessoryById(10143);
    const auto chance = [&](int level) {
        return Rules::ChanceToFuse({.Level = level}, *epic, {epic, epic, epic, epic}).Capped();
    };
    for (int level = 4; level <= ConfigData::GetMaxLevelWorkShop(); ++level)
        EXPECT_GT(chance(level), chance(level - 1)) << level;
}

TEST_F(SampleEconomy, FusingCostsLessThanBuyingTheSamePart) {
    const auto car = ConfigData::GetCarById(101);
    for (const auto& guide : ConfigData::GetAccessoryGuidesByCar(car->Id)) {
        const auto bought = ConfigData::GetAccessoryById(guide->AccessoryData->itemId);
        if (guide->Price->Ads > 0) continue;

        // Four parts of the quality below go into one of the same kind.
        const auto parts = ConfigData::GetCarAccessories(car->Id, bought->Type);
        const auto below = parts.Find([&](const auto& part) { return part->AccessoryUpgradeId == bought->Id; });
        const auto ingredients = List<Shared<Accessory>>{below, below, below, below};
        const WorkShop workshop{.Level = ConfigData::GetLevelUnLockWSFuse(below->Quality)};
        const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
        const float rate =
            std::min(level->GetBaseFuseRateByTierQuality(car->TierId, below->Quality) +
                         4 * level->GetFuseBonusRateByTierQuality(car->TierId, below->Quality, below->Quality),
                     level->GetMaxFuseRateByTierQuality(car->TierId, below->Quality));
        const float cost = InCash(*Rules::FusePrice(workshop, *below, ingredients)) + 5 * InCash(*below->Price);
        EXPECT_LT(cost * 100 / rate, InCash(*guide->Price)) << guide->Id;
    }
}

}  // namespace
}  // namespace data
