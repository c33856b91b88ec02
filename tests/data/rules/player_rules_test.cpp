#include <set>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/workshop_queries.h"
#include "data/display/profile_views.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/combat/combat_info.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/cars/accessories.h"
#include "data/rules/cars/accessory_draw.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/garage.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/economy/energy.h"
#include "data/rules/economy/fusing.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/decorations.h"
#include "data/rules/player/new_account.h"
#include "data/rules/player/quests.h"
#include "data/rules/race/campaign_results.h"
#include "engine/math/random.h"
#include "tests/support/game/sample_design.h"

namespace data::Rules {
namespace {

class PlayerRulesTest : public test::GameTest {
protected:
    PlayerRulesTest() { Random::Seed(7); }

    Shared<OpenChestResponseData> Open(String chestId, int amount, DateTime now = {}) {
        const OpenChestRequestData request{.ChestAmount = amount, .ChestId = chestId};
        return RecordChestOpening(*Player, request, GenerateChestRewards(*Player, request, "device"), now);
    }

    /// Carries out a write, and says why if it is refused.
    template <class Rule, class Request>
    ReturnCode CodeOf(Rule rule, const Request& request) {
        try {
            Apply(rule, Player, request, Noon);
            return ReturnCode::OK;
        } catch (const Refusal& refusal) {
            return refusal.Code;
        }
    }

    const DateTime Noon{2025, 3, 10, 12};
    Shared<PlayerData> Player = MakeNewAccount("device", Noon);
};

TEST_F(PlayerRulesTest, EnergyRecoversByWholePoints) {
    const struct {
        int Elapsed, Interval, Amount, Waited;
    } rows[] = {{1000, 300, 6, 100}, {9000, 300, 10, 0}, {50, 0, 3, 50}, {-900, 300, 3, 0}};
    for (const auto& row : rows) {
        EnergyData energy{3, Noon.AddSeconds(-row.Elapsed), 10};
        RecoverEnergy(energy, row.Interval, Noon);
        EXPECT_EQ(energy.Amount, row.Amount) << row.Elapsed;
        EXPECT_EQ(energy.LastTimeGetEnergy, Noon.AddSeconds(-row.Waited)) << row.Elapsed;
    }
}

TEST_F(PlayerRulesTest, TheWorkshopIsPricedInTwentieths) {
    EXPECT_EQ(WorkshopUpgradePrice({.Level = 1, .Exp = 50}).Gold, 50);
    ConfigData::GetWorkShopInfoByLevel(1)->PriceUpgrade->Gold = 1010;
    EXPECT_EQ(WorkshopUpgradePrice({.Level = 1}).Gold, 1020);
    Player->WorkShop = New<WorkShop>({.Level = ConfigData::GetMaxLevelWorkShop()});
    EXPECT_EQ(CodeOf(UpgradeWorkShop, UpgradeWorkShopRequest{PriceType::Gold}), ReturnCode::MaxUpgrade);

    // The second level costs 4000 in cash, less what has been earned.
    Player->Cash = 2000;
    Player->WorkShop = New<WorkShop>({.Level = 2, .Exp = 80});
    EXPECT_EQ(CodeOf(UpgradeWorkShop, UpgradeWorkShopRequest{PriceType::Cash}), ReturnCode::NotEnoughCash);
    EXPECT_EQ(CodeOf(UpgradeWorkShop, UpgradeWorkShopRequest{PriceType::Gold}), ReturnCode::InvalidArguments);
    Player->WorkShop->Exp = 100;
    EXPECT_EQ(CodeOf(UpgradeWorkShop, UpgradeWorkShopRequest{PriceType::Cash}), ReturnCode::OK);
    EXPECT_EQ(std::tuple(Player->Cash, Player->WorkShop->Level, Player->WorkShop->Exp), std::tuple(0, 3, 0));
}

TEST_F(PlayerRulesTest, ADecorationIsPaidAsThePlayerChoosesAndWornOnceItIsEarned) {
    const auto avatar = ConfigData::GetAvatars().Last();
    avatar->Price = New<Price>({.Gold = 100, .Ads = 3});
    avatar->LevelUnlock = 2;
    const auto buyFor = [&](PriceType paidWith) {
        return CodeOf(BuyNewDecorateItem, BuyDecorateItemRequest{ProfileDecorateType::Avatar, paidWith, avatar->Id});
    };
    EXPECT_TRUE(QuorUtils::DecorateDataOf(*Player).LockObtainIdAvatars.Contains(avatar->Id));
    EXPECT_EQ(buyFor(PriceType::Gold), ReturnCode::LockedItem);

    Player->Level = 2;
    EXPECT_FALSE(QuorUtils::DecorateDataOf(*Player).LockObtainIdAvatars.Contains(avatar->Id));
    EXPECT_EQ(buyFor(PriceType::Ads), ReturnCode::OK);
    EXPECT_NE(Player->AvatarId, avatar->Id) << "two more ads are to be watched";
    EXPECT_EQ(buyFor(PriceType::Gold), ReturnCode::OK);
    EXPECT_EQ(std::pair(Player->AvatarId, Player->Gold), std::pair(avatar->Id, std::int64_t{0}));
    EXPECT_TRUE(Player->AdUnlocks.IsEmpty());
}

TEST_F(PlayerRulesTest, ThePartsOnSaleRaiseAnyCarsItemsByAllThatTheyPromise) {
    Player->Cash = 1000;
    for (const auto& design : ConfigData::GetCarList()) {
        const auto car = CarHelper::GenerateCarDataByCarID(design->Id);
        car->Level = design->LevelMaxUpgrade();
        Player->CarDatas.Add(car);
        auto fitted = List<Shared<AccessoryData>>::New();
        for (const auto& guide : ConfigData::GetAccessoryGuidesByCar(design->Id)) {
            *guide->Price = {.Cash = 1};
            const BuyAccessoryGuideRequest request{PriceType::Cash, guide->Id, car->InstanceID, false,
                                                   std::to_string(guide->Id)};
            fitted.AddRange(BuyAccessoryGuide(Player, request, Noon).NewAccessories);
        }
        // Four items at their first level, and four rare parts, three epic ones and a legendary one.
        const auto items = TUtilitis::GetCombatItemLevelByCarData(car, fitted, true);
        EXPECT_EQ(items.Sum(&CombatItemLevel::Level), 4 + 4 * 2 + 3 * 3 + 4) << design->Id;
    }
}

TEST_F(PlayerRulesTest, IngredientsRaiseTheChanceOfAFusionUpToItsLimit) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(1);
    const auto common = ConfigData::GetAccessoryById(10141);
    const int tier = ConfigData::GetCarById(common->CarId)->TierId;
    level->BaseFuseRateByQualityTier = {New<QualityTierFloat>({Quality::Common, tier, 40})};
    level->MaxFuseRateByQualityTier = {New<QualityTierFloat>({Quality::Common, tier, 60})};
    level->FuseBonusRateByQualityTier = {New<QualityTierFuseBonus>(
        {Quality::Common, tier, {New<WSFuseBonus>({.Quality = Quality::Common, .BonusRate = 7.5f})}})};

    const WorkShop workshop{.Level = 1};
    EXPECT_EQ(ChanceToFuse(workshop, *common, {common, common}).Capped(), 55);
    const auto full = ChanceToFuse(workshop, *common, {common, common, common, nullptr});
    EXPECT_EQ(full.Rate, 62.5f);
    EXPECT_EQ(full.Capped(), 60);
    EXPECT_TRUE(full.IsFull());
}

TEST_F(PlayerRulesTest, FreeClaimsComeBackAtFiveInTheMorning) {
    const OpenChestRequestData request{.ChestAmount = 1, .ChestId = "6"};
    for (const auto now : {DateTime(2025, 3, 10, 4, 59), DateTime(2025, 3, 10, 5, 1), DateTime(2025, 3, 11, 5, 1)}) {
        for (int claim = 0; claim < 4; ++claim) {  // One free, three for ads.
            ASSERT_EQ(CheckChestOpening(*Player, request, now), ReturnCode::OK);
            Open("6", 1, now);
        }
        EXPECT_EQ(CheckChestOpening(*Player, request, now.AddSeconds(30)), ReturnCode::LimitReceivedPerDay);
    }
}

TEST_F(PlayerRulesTest, TheGuaranteeFallsOnTheRequiredOpening) {
    ConfigData::GetGachaConfigByChestId("1001")->CarUnlockRateByQuality = {{Quality::Common, 1},
                                                                           {Quality::Epic, 1e-9f}};
    Player->OpenChestAttemptsById.Set("1001", 18);
    const auto opened = Open("1001", 5);
    using enum Quality;
    EXPECT_THAT(opened->ChestReward.Select([](const auto& reward) { return reward->CarData->Quality; }).Items(),
                testing::ElementsAre(Common, Epic, Common, Common, Common));
    EXPECT_EQ(opened->OpenChestAttemptsById, 3);

    for (const auto& reward : opened->ChestReward) {
        std::set<int> items;
        for (const auto& item : reward->CarData->CombatItemLevels) items.insert(item->CombatItemId);
        EXPECT_EQ(items.size(), 4U);
    }
}

TEST_F(PlayerRulesTest, DrawsFollowTheOdds) {
    const auto rewards = Open("7", 1000)->ChestReward;
    EXPECT_NEAR(rewards.Count([](const auto& reward) { return !!reward->CarBlueprint; }), 200, 50);

    const auto tables = ConfigData::GetGachaConfigByChestId("7");
    tables->StatTypeUnlockRate = {{StatType::Acceleration, 1}};
    tables->StatTypeUnlockRateWhenFirstUnlockIsSpeed = {{StatType::Speed, 40}};
    int speeds = 0;
    for (int draw = 0; draw < 1000; ++draw)
        speeds += GetStatsType(*tables, 2, Quality::Legendary)[1] == StatType::Speed;
    EXPECT_NEAR(speeds, 500, 50);
}

// A server refuses a whole chest for one placeholder, and the device answers 500 for a table that falls short.
TEST_F(PlayerRulesTest, EverySampleChestDrawsRealGoodsOnEveryMapWithEveryCar) {
    for (int maps = 1; maps <= ConfigData::GetTotalMap(); ++maps) {
        while (Player->CampaignProcess.Count() < maps) Player->CampaignProcess.Add(New<MapProcessData>());
        for (const auto& car : ConfigData::GetCarList()) {
            FindEquippedCar(*Player)->Id = car->Id;
            for (const auto& chest : ConfigData::GetChestConfig()->ChestItems) {
                SCOPED_TRACE(fmt::format("chest {}, {} maps, car {}", chest->ChestId.Str(), maps, car->Id));
                const auto rewards = GenerateChestRewards(*Player, {.ChestAmount = 10, .ChestId = chest->ChestId}, "");
                ASSERT_FALSE(rewards.IsEmpty());
                for (const auto& reward : rewards) {
                    for (const auto& part : reward->AccessoryDatas)
                        ASSERT_NE(part->itemId, 0) << part->instanceId.Str();
                }
            }
        }
    }
}

TEST_F(PlayerRulesTest, DefaultRewardsComeOnceAndWithNewIds) {
    ConfigData::GetChestItemById("5")->DefaultRewardItems = {New<ChestReward>({.CarData = New<CarData>({.Id = 102})})};
    const auto first = Open("5", 10)->ChestReward;
    ASSERT_EQ(first.Count(), 1);
    EXPECT_NE(first[0]->CarData->InstanceID, Open("5", 1)->ChestReward[0]->CarData->InstanceID);
}

TEST_F(PlayerRulesTest, RewardsAreGrantedAndALevelIsReachedOnce) {
    for (int time = 0; time < 2; ++time) {
        AddBlueprint(*Player, {102, 4});
        GrantReward(*Player, *RewardItem::Granted(RewardType::Currency, 1, 5));
    }
    EXPECT_EQ(Player->Gold, 110);
    EXPECT_EQ(Player->CarBlueprints.Last()->FragmentAmount, 8);

    GrantReward(*Player, *RewardItem::Granted(RewardType::Exp, 0, ConfigData::GetLevelUpExpOfLevel(1) + 3));
    EXPECT_TRUE(Player->IsUpLevel);
    ReachLevel(*Player, LevelsDue(*Player));
    EXPECT_EQ(std::pair(Player->Level, Player->Exp), std::pair(2, 3));
    EXPECT_EQ(LevelsDue(*Player).Level, 2);
}

TEST_F(PlayerRulesTest, SeveralLevelsComeAtOnceWithTheirRewardsMerged) {
    const auto isCash = [](const auto& reward) {
        return reward->RewardType == RewardType::Currency && reward->ItemId == 2;
    };
    int cash = 0;
    Player->Exp = 50;
    for (const int level : {1, 2, 3}) {
        Player->Exp += ConfigData::GetLevelUpExpOfLevel(level);
        cash += ConfigData::GetLevelUpRewardByLevel(level)->Rewards.Find(isCash)->Quantity;
    }

    const auto gain = LevelsDue(*Player);
    EXPECT_EQ(std::pair(gain.Level, gain.Exp), std::pair(4, 50));
    EXPECT_EQ(gain.Rewards.Count(isCash), 1);
    TripleCash(gain.Rewards);
    EXPECT_EQ(gain.Rewards.Find(isCash)->Quantity, 3 * cash);
}

TEST_F(PlayerRulesTest, NobodyIsSoldTheCarThatEverybodyBeginsWithWhileTheyHaveIt) {
    const BuyCarPackRequest kestrel{101, PriceType::Cash};
    Player->Cash = 10'000;
    EXPECT_EQ(CodeOf(BuyCarPack, kestrel), ReturnCode::PurchaseCancel);

    Player->CarDatas.First()->Id = 201;
    EXPECT_EQ(CodeOf(BuyCarPack, kestrel), ReturnCode::OK);
}

TEST_F(PlayerRulesTest, ALevelPaysForAFinishThatThePlayerHasBought) {
    const auto gives = [&](RewardType type, int id) {
        const auto gift = LevelsDue(*Player).Rewards.Find(
            [&](const auto& reward) { return reward->RewardType == type && reward->ItemId == id; });
        return gift ? gift->Quantity : 0;
    };
    constexpr int paint = 10111, gold = 1;
    Player->Level = 3;
    Player->Exp = ConfigData::GetLevelUpExpOfLevel(3) + ConfigData::GetLevelUpExpOfLevel(4);
    const int goldBefore = gives(RewardType::Currency, gold);
    EXPECT_EQ(gives(RewardType::BodySurface, paint), 1);

    Player->BodySurfaceOwned.Add(paint);
    EXPECT_EQ(gives(RewardType::BodySurface, paint), 0);
    EXPECT_EQ(gives(RewardType::Currency, gold), goldBefore + ConfigData::GetBodySurfacePrice(paint)->Gold);
}

TEST_F(PlayerRulesTest, RacesKeepTheBestResultsAndAdvanceQuests) {
    const RaceInfo won{.RaceResultValue = 1, .RaceTime = 70, .HasWonLevel = true};
    EXPECT_TRUE(RecordCampaignRace(*Player, won, 0, 2, true));
    EXPECT_FALSE(RecordCampaignRace(*Player, {.RaceResultValue = 5, .RaceTime = 60}, 0, 1, false));
    const auto match = Player->CampaignProcess[0]->MatchProcessData.Last();
    EXPECT_EQ(
        std::tuple(match->TotalMissionComplete, match->RaceTime, match->RaceResultValue, match->NumberTimesPlayed),
        std::tuple(2, 70.0f, 1, 1))
        << "the time of a defeat is no best time";

    const auto& rank = *Player->PlayerRank;
    EXPECT_EQ(std::pair(rank.CurrentRankScore, rank.CurrentRankType), std::pair(30, 1)) << "only the race that counted";
    for (int race = 0; race < 3; ++race) RecordCampaignRace(*Player, won, 0, 2, true);
    EXPECT_EQ(std::pair(rank.BestRankScore, rank.BestRankType), std::pair(30 * 3 + 12, 2)) << "from 80 on";

    const auto quest =
        ConfigData::GetQuestConfigItemsByKeyID(static_cast<int>(QuestKeyType::FinishRace), QuestType::DailyQuest)
            .First();
    GetQuestsResponseData quests;
    for (int race = 0; race < 2; ++race) {
        for (const auto& action : QuestActionsOf(won, CampaignModeType::Normal)) AdvanceQuests(quests, action);
    }
    EXPECT_EQ(
        quests.DailyQuestDatas.Find([&](const auto& each) { return each->ID == quest->QuestId; })->CurrentProgress, 2);
}

TEST_F(PlayerRulesTest, ARaceCountsAsWhatItWasAndForWhatWasUsedInIt) {
    constexpr int nitro = -1, oil = 7;
    const auto countsAs = [](int place, CampaignModeType mode) {
        const RaceInfo race{.RaceResultValue = place,
                            .ItemsUsedInGame = {New<ItemUsedInGame>({nitro, 2}), New<ItemUsedInGame>({oil, 3})}};
        std::string text;
        for (const auto& [key, amount, type, target] : QuestActionsOf(race, mode))
            text += fmt::format("{} {}{} ", EnumName(key), amount, target ? fmt::format(" of {}", target) : "");
        return text;
    };
    const std::string uses = "UseNitro 2 UseItemRandom 3 of 7 UseItem 3 ";
    EXPECT_EQ(countsAs(3, CampaignModeType::Normal), "FinishRace 1 WinNormalMode 1 " + uses);
    EXPECT_EQ(countsAs(1, CampaignModeType::NonLinear), "FinishRace 1 WinNonLinearMode 1 " + uses);
    EXPECT_EQ(countsAs(4, CampaignModeType::Normal), "FinishRace 1 " + uses);
}

}  // namespace
}  // namespace data::Rules
