#include "net/store/garage/garage.h"

#include "data/config/accessory_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/workshop_queries.h"
#include "net/store/economy/market.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/garage/customisation.h"
#include "net/store/garage/workshop.h"
#include "net/store/progress/collection.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"
#include "tests/net/support/store_test.h"

namespace test {
namespace {

using namespace net;

class StoreGarageTest : public StoreTest {
protected:
    /// Gives the player a spoiler for their car.
    Shared<AccessoryData> AddSpoiler(String instanceId) {
        const int design = ConfigData::GetCarAccessories(OwnCar->Id, AccessoryType::Spoiler).First()->Id;
        const auto spoiler =
            New<AccessoryData>({.instanceId = instanceId, .itemId = design, .speed = 0.5f, .nitro = 0.5f});
        Store::AddAccessoryData({spoiler});
        return spoiler;
    }
};

TEST_F(StoreGarageTest, FittingSwapsTheSlotAndRaisesThePower) {
    const auto first = AddSpoiler("first");
    const auto second = AddSpoiler("second");
    EXPECT_EQ(first->nitro, -1);
    const int barePower = Store::GetCarEquippedPower();

    Await(Store::OnEquipCarAccessory("first", OwnCar->InstanceID));
    Await(Store::OnEquipCarAccessory("second", OwnCar->InstanceID));
    EXPECT_EQ(Store::GetListAccessoryEquipOnCar(OwnCar->InstanceID), List{second});
    EXPECT_GT(Store::GetCarEquippedPower(), barePower);

    Await(Store::OnUnEquipCarAccessory(AccessoryType::Spoiler, OwnCar->InstanceID));
    EXPECT_EQ(Await(Store::OnUnEquipCarAccessory(AccessoryType::Spoiler, OwnCar->InstanceID))->returnCode,
              ReturnCode::NotFound);
    EXPECT_EQ(Store::GetCarEquippedPower(), barePower);
}

TEST_F(StoreGarageTest, ARefusalChangesNothing) {
    const auto spoiler = AddSpoiler("spoiler");
    const auto before = ProtobufSerializer::Serialize(Player);
    Server.SetDefault(Answer::Code(ReturnCode::NotAllowed));
    const auto id = OwnCar->InstanceID;

    Await(Store::UpgradeCar(New<UpgradeCarRequest>({id, 3, PriceType::Cash})));
    Await(Store::SellCars(New<SellCarsRequest>({{id}})));
    Await(Store::SellAccessories({"spoiler"}));
    Await(Store::OnBuyDecal(New<BuyDecalRequest>({OwnCar->Id * 100 + 1, PriceType::Gold, id})));
    Await(Store::OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({PriceType::Gold})));
    Await(Store::SellItemToMarket(New<MarketSellRequestData>({MarketItemType::Car, id})));
    EXPECT_EQ(ProtobufSerializer::Serialize(Player), before);
}

TEST_F(StoreGarageTest, AFailingListenerStopsNoPurchaseHalfWay) {
    const auto fail = [] { throw FormatError("a screen's fault"); };
    EventManager::OnCashChange += [=](int, std::int64_t, bool) { fail(); };
    EventManager::CheckNotifyNewAccessory += fail;
    const int level = OwnCar->Level;
    Await(Store::UpgradeCar(New<UpgradeCarRequest>({OwnCar->InstanceID, level + 1, PriceType::Cash})));
    RunFrames();
    EXPECT_EQ(Errors.Expect("a screen's fault"), 2);

    const auto saved = PlayerAfterOfflineRestart();
    EXPECT_LT(saved->Cash, 10'000);
    EXPECT_EQ(saved->CarDatas.First()->Level, level + 1);
}

TEST_F(StoreGarageTest, AnIdThatIsSoldTwicePaysOnce) {
    const auto spoiler = AddSpoiler("spoiler");
    ConfigData::GetAccessoryById(spoiler->itemId)->Price = New<Price>({.Cash = 100});
    ConfigData::GetCarById(OwnCar->Id)->CarPrices.Set(OwnCar->Quality, New<Price>({.Cash = 700}));

    OwnCar->State = CarState::None;  // The one to race with cannot be sold.
    Await(Store::SellAccessories({"spoiler", "spoiler"}));
    Await(Store::SellCars(New<SellCarsRequest>({{OwnCar->InstanceID, OwnCar->InstanceID}})));
    EXPECT_EQ(Player->Cash, 10800);
    EXPECT_TRUE(Store::GetAllAccessoryOwnedByType().IsEmpty());
    EXPECT_FALSE(Store::CarDataEquip());
}

TEST_F(StoreGarageTest, PaintAndLiveryExcludeEachOther) {
    const int livery =
        ConfigData::GetDecalIds().Find([](int id) { return static_cast<bool>(ConfigData::GetDecalExtend(id)); });
    Await(Store::OnBuyDecal(New<BuyDecalRequest>({livery, PriceType::Gold, OwnCar->InstanceID})));
    EXPECT_EQ(OwnCar->BodySurfaceId, -1);

    const int paint = OwnCar->Id * 100 + 2;
    *ConfigData::GetBodySurfacePrice(paint) = {.Cash = 800};
    Await(Store::OnBuyCarBodySurface(New<BuyCarBodySurfaceRequest>({paint, PriceType::Cash, OwnCar->InstanceID})));
    EXPECT_EQ(OwnCar->BodySurfaceId, paint);
    EXPECT_EQ(OwnCar->DecalId, -1);
    EXPECT_EQ(Player->Cash, 9200);
}

TEST_F(StoreGarageTest, PayingInFullGrantsAnItemThatWasBegunWithAds) {
    const int paint = OwnCar->Id * 100 + 2;
    ConfigData::GetBodySurfacePrice(paint)->Ads = 3;
    Await(Store::OnBuyCarBodySurface(New<BuyCarBodySurfaceRequest>({paint, PriceType::Ads, OwnCar->InstanceID})));
    EXPECT_FALSE(Player->BodySurfaceOwned.Contains(paint));

    Await(Store::OnBuyCarBodySurface(New<BuyCarBodySurfaceRequest>({paint, PriceType::Cash, OwnCar->InstanceID})));
    EXPECT_TRUE(Player->BodySurfaceOwned.Contains(paint));
}

TEST_F(StoreGarageTest, AGuideForAdsComesWithTheLastOneAlsoOffline) {
    const auto guide = ConfigData::GetAccessoryGuidesByCar(OwnCar->Id).First();
    guide->Price = New<Price>({.Ads = 3});
    const auto watchAd = [&] {
        Await(Store::BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({PriceType::Ads, guide->Id, OwnCar->InstanceID})));
    };

    watchAd();
    SetOnline(false);
    watchAd();
    EXPECT_TRUE(Player->AccessoryGuideOwned.IsEmpty());
    watchAd();
    EXPECT_EQ(Player->AccessoryGuideOwned, List{guide->Id});
    EXPECT_EQ(Store::GetListAccessoryEquipOnCar(OwnCar->InstanceID).Count(), 1);
}

TEST_F(StoreGarageTest, AMergedCarJoinsTheGarageAndTheCollection) {
    const auto design = ConfigData::GetCarList().Last();
    design->FragmentRequireAmount = 10;
    Await(Store::LoadCollectionDataAsync());
    Store::AddBlueprintData({New<CarBlueprint>({design->Id, 4}), New<CarBlueprint>({design->Id, 8})});
    EXPECT_TRUE(Store::CheckHasBlueprintCanUnlock());

    SetOnline(false);
    Await(Store::MergeCarFragment(design->Id));
    EXPECT_TRUE(Store::IsCarOwned(design->Id));
    EXPECT_TRUE(Player->RimSurfaceOwned.Contains(design->RimSurfaceIdDefault));
    EXPECT_EQ(Store::CarBlueprintOwned().First()->FragmentAmount, 2);

    const auto quality = Player->CarDatas.Last()->Quality;
    EXPECT_FALSE(Await(Store::ClaimCollectionCarRewardByRarityAsync(design->Id, quality)).second.IsEmpty());
    EXPECT_FALSE(Await(Store::ClaimCollectionCarRewardByRarityAsync(design->Id, quality)).first);
}

TEST_F(StoreGarageTest, ABlueprintGivesTheSameCarOnAllDevicesOfAnAccount) {
    SetOnline(false);
    std::vector<std::string> cars;
    for (int device = 0; device < 2; ++device) {
        Player->CarBlueprints = {New<CarBlueprint>({OwnCar->Id, 100})};
        for (int car = 0; car < 2; ++car) {
            Await(Store::MergeCarFragment(OwnCar->Id));
            cars.push_back(ToJson(Player->CarDatas.Last()->IndexMaxValue));
        }
    }
    EXPECT_EQ(cars[0], cars[2]);
    EXPECT_EQ(cars[1], cars[3]);
    EXPECT_NE(cars[0], cars[1]);
}

TEST_F(StoreGarageTest, TheWorkshopIsPricedInTwentieths) {
    ConfigData::GetWorkShopInfoByLevel(1)->PriceUpgrade = New<Price>({.Gold = 510});
    Await(Store::OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({PriceType::Gold})));
    EXPECT_EQ(Player->Gold, 480);
    EXPECT_EQ(Store::WorkShopData()->Level, 2);
}

TEST_F(StoreGarageTest, AFailedFusionSpendsOnlyTheIngredients) {
    const auto kept = AddSpoiler("kept");
    AddSpoiler("spent");
    const auto row =
        New<QualityTierPrice>({kept->Quality, ConfigData::GetCarById(OwnCar->Id)->TierId, New<Price>({.Cash = 70})});
    ConfigData::GetWorkShopInfoByLevel(1)->FuseIngredientPriceByQualityTier = {row};

    Await(Store::OnFuseAccessory(New<FuseAccessoryRequest>({"kept", {"spent"}})));
    EXPECT_EQ(Store::AccessoryDataOwnerList(), List{kept});
    EXPECT_EQ(Player->Cash, 9930);
}

TEST_F(StoreGarageTest, ACarIsListedAndBoughtWithItsAccessories) {
    const auto spoiler = AddSpoiler("spoiler");
    spoiler->carDataEquipId = OwnCar->InstanceID;
    const auto listing =
        New<MarketSellData>({.Price = New<Price>({.Gold = 250}), .CarData = OwnCar, .AttachedAccessories = {spoiler}});
    Server.Script(ApiList::SellItemToMarket, {Answer::Wire(New<MarketSellResponseData>({listing}))});
    Server.Script(ApiList::BuyItemFromMarket,
                  {Answer::Wire(New<MarketBuyResponseData>({New<MarketBillData>({listing})}))});

    Player->Level = 10;
    OwnCar->State = CarState::None;
    Await(Store::SellItemToMarket(New<MarketSellRequestData>({.MarketItemType = MarketItemType::Car,
                                                              .ItemInstanceId = OwnCar->InstanceID,
                                                              .Price = listing->Price,
                                                              .ListingDuration = 120})));
    EXPECT_TRUE(Player->CarDatas.IsEmpty());
    EXPECT_TRUE(Player->AccessoryDatas.IsEmpty());

    Await(Store::BuyItemFromMarket(New<MarketBuyRequestData>()));
    EXPECT_EQ(Store::GetListAccessoryEquipOnCar(OwnCar->InstanceID).Count(), 1);
    EXPECT_EQ(Player->Gold, 1000 - 10 - 250);
}

}  // namespace
}  // namespace test
