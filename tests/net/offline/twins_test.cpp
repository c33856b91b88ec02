#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/rules/economy/purchases.h"
#include "net/api/accessory_calls.h"
#include "net/api/car_calls.h"
#include "net/api/currency_calls.h"
#include "net/api/customisation_calls.h"
#include "net/api/profile_calls.h"
#include "net/offline/accessory_twins.h"
#include "net/offline/progress_twins.h"
#include "net/offline/shop_twins.h"
#include "tests/net/support/offline_test.h"

namespace net::LocalDatabaseManager {
namespace {

using TwinsTest = test::OfflineTest;

TEST_F(TwinsTest, APurchaseIsQueuedOnlyWhenThePlayerCanPayAndTheStoreChargesIt) {
    using namespace ApiManager;
    using enum ReturnCode;
    constexpr auto Gold = PriceType::Gold;
    constexpr auto Cash = PriceType::Cash;
    const int paint = ConfigData::GetBodySurfaceIds().Last();
    const int decal = ConfigData::GetDecalIds().Last();
    *ConfigData::GetBodySurfacePrice(paint) = {.Cash = 5};
    *ConfigData::GetDecalPrice(decal) = {.Gold = 5};
    *ConfigData::GetAccessoryGuideById(1014)->Price = {.Gold = 5};
    ConfigData::GetCarPackById(102)->UnlockRequirement = nullptr;
    Player()->ChangeRegionTimes = 2;

    const struct {
        std::function<Shared<ReplyStatus>()> Buy;
        ReturnCode WhenPoor;
        ReturnCode WhenRich = OK;
    } purchases[] = {
        {[&] { return Await(BuyCarBodySurface(New<BuyCarBodySurfaceRequest>({paint, Cash}))); }, NotEnoughCash},
        {[&] { return Await(BuyCarBodySurface(New<BuyCarBodySurfaceRequest>({paint, PriceType::Ads}))); },
         InvalidArguments, InvalidArguments},
        {[&] { return Await(OnBuyRimSurface(New<BuyCarRimSurfaceRequest>({-5, Cash}))); }, NotFound, NotFound},
        {[&] { return Await(BuyCarDecal(New<BuyDecalRequest>({decal, Gold}))); }, NotEnoughGold},
        {[&] { return Await(UpgradeCar(New<UpgradeCarRequest>({CarId(), 2, Cash}))); }, NotEnoughCash},
        {[&] { return Await(UpgradeCar(New<UpgradeCarRequest>({CarId(), 1, Cash}))); }, PurchaseCancel, PurchaseCancel},
        {[&] { return Await(OnBuyCarPack(New<BuyCarPackRequest>({102, Cash}))); }, NotEnoughCash},
        {[&] { return Await(ApiManager::BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({Gold, 1014, CarId()}))); },
         NotEnoughGold},
        {[&] { return Await(OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({Gold}))); }, NotEnoughGold},
        {[&] { return Await(SellAccessories(New<SellAccessoriesRequest>({{"unknown"}}))); }, NotFound, NotFound},
        {[&] { return Await(ApiManager::MergeCarFragment(New<MergeCarFragmentRequest>({New<CarData>({.Id = 102})}))); },
         NotEnoughMaterial, NotEnoughMaterial},
        {[&] { return Await(BuyEnergy(New<BuyEnergyRequest>({Gold}))); }, NotEnoughGold, FullEnergy},
        {[&] {
             Player()->EnergyData->Amount = 5;
             return Await(BuyEnergy(New<BuyEnergyRequest>({Gold})));
         },
         NotEnoughGold},
        {[&] {
             return Await(
                 ApiManager::BuyDecorateItem(New<BuyDecorateItemRequest>({ProfileDecorateType::Region, Gold, 2})));
         },
         NotEnoughGold},
        {[&] { return LocalDatabaseManager::UpdateCash(New<UpdateCashRequestData>({-5})); }, NotFound, NotFound},
        {[&] { return OnFinishQuest(New<FinishQuestRequest>({-5})); }, NotFound, NotFound},
    };
    for (const auto& purchase : purchases) {
        SCOPED_TRACE(&purchase - purchases);
        for (const int balance : {0, 1'000'000}) {
            Player()->Gold = Player()->Cash = balance;
            const int queued = Queue().Count();
            const auto expected = balance == 0 ? purchase.WhenPoor : purchase.WhenRich;
            EXPECT_EQ(purchase.Buy()->returnCode, expected);
            EXPECT_EQ(Queue().Count() - queued, expected == OK ? 1 : 0);
            EXPECT_EQ(Player()->Gold + Player()->Cash, 2 * balance);
        }
    }
}

TEST_F(TwinsTest, AGuideForThreeAdsComesWithTheThird) {
    const auto guide = ConfigData::GetAccessoryGuideById(1014);
    *guide->Price = {.Ads = 3};

    for (int ad = 1; ad <= 3; ++ad) {
        const auto bought = BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({PriceType::Ads, 1014, CarId()}))->data;
        EXPECT_EQ(
            Rules::CountUnlockAd(*Player(), AdUnlockType::AccessoryGuide, 1014, *guide->Price, DateTime::UtcNow()),
            ad == 3);
        EXPECT_EQ(bought->AccessoryData && bought->AccessoryData->carDataEquipId == CarId(), ad == 3);
    }
    EXPECT_EQ(Queue().Count(), 3);
    EXPECT_EQ(guide->AccessoryData->carDataEquipId, "");
}

TEST_F(TwinsTest, AChestLeavesPriceAndRewardsToTheStore) {
    const auto open = [](String id, int amount) {
        return OpenChest(New<OpenChestRequestData>({.ChestAmount = amount, .ChestId = id}));
    };
    const auto chest = ConfigData::GetChestItemById("7");
    chest->Price = 50;
    chest->GachaConfig->GachaRandomRate = {{GachaRandomType::AccessoryBlueprint, 1}, {GachaRandomType::Blueprint, 1}};

    EXPECT_EQ(open("1001", 1)->returnCode, ReturnCode::InternalServerError);
    EXPECT_EQ(open("7", 3)->returnCode, ReturnCode::NotEnoughGold);
    EXPECT_EQ(open("7", 2)->data->ChestReward.Count([](const auto& reward) { return !!reward->CarBlueprint; }), 2);
    EXPECT_EQ(Player()->Gold, 100);
    EXPECT_TRUE(Player()->CarBlueprints.IsEmpty());

    ConfigData::GetGachaConfigByChestId("6")->GachaRandomRate = {{GachaRandomType::Car, 1}};
    ConfigData::GetGachaConfigByChestId("6")->CarUnlockRateByMap = {};
    EXPECT_EQ(open("6", 1)->returnCode, ReturnCode::InternalServerError);
    Errors.Expect("not in the dictionary");
    EXPECT_TRUE(Player()->ChestClaimInfos.IsEmpty());
    EXPECT_EQ(Queue().Count(), 1);
}

TEST_F(TwinsTest, TheDailyGiftIsDueUntilTheStoreRecordsTheDay) {
    const int today = ConfigData::GetTotalDay();
    EXPECT_FALSE(GetDailyGiftData()->data->Claimed);
    EXPECT_FALSE(ClaimDailyGift(today)->data->Rewards.IsEmpty());
    Player()->DailyGiftRewardDay.Add(today);
    EXPECT_TRUE(GetDailyGiftData()->data->Claimed);
    EXPECT_EQ(ClaimDailyGift(today)->returnCode, ReturnCode::NotFound);
    EXPECT_THAT(QueuedRoutes(), testing::ElementsAre("api/Account/ClaimDailyGift"));
}

TEST_F(TwinsTest, ATabKeepsItsShownAnimationOnlyWhileItIsOpen) {
    EXPECT_EQ(UnlockTabAnim("Workshop")->returnCode, ReturnCode::NotFound);
    Player()->Level = 4;
    EXPECT_TRUE(UpdateUnlockTabs()->data["Workshop"]->IsUnlocked);
    UnlockTabAnim("Workshop");
    UnlockTabAnim("Market");
    const auto states = UpdateUnlockTabs()->data;
    EXPECT_TRUE(states["Workshop"]->IsAnimPlayed);
    EXPECT_FALSE(states["Market"]->IsUnlocked || states["Market"]->IsAnimPlayed);
}

}  // namespace
}  // namespace net::LocalDatabaseManager
