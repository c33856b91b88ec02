// The real client against the stand-in server, over sockets.

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/customisation_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/race_level.h"
#include "data/records/roots/car_config.h"
#include "engine/platform/preferences.h"
#include "net/api/account_term.h"
#include "net/api/startup_calls.h"
#include "net/offline/local_database.h"
#include "net/offline/pending_calls.h"
#include "net/store/economy/battle_chests.h"
#include "net/store/economy/currency.h"
#include "net/store/garage/customisation.h"
#include "net/store/garage/workshop.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/live_events.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

TEST_F(ServerAgreementTest, StartUpGetsTheVersionsAndTheFilesWithoutAToken) {
    const auto request = ApiManager::MakeVersionRequest();
    const auto versions = Accepted(GetVersion(request))->versionData;
    EXPECT_EQ(versions->battleVersion, ConfigData::GetConfigData()->BattleConfig->Version);
    EXPECT_EQ(versions->androidVersion, Config::GameVersion);  // Otherwise every start downloads all three files.
    EXPECT_EQ(*Await(GetShareDataByte(request, {})), test::SampleDesignFile("shared_data.bytes"));
    EXPECT_EQ(*Await(GetBattleDataByte(request, {})), test::SampleDesignFile("battle_data.bytes"));
    EXPECT_EQ(*Await(GetMetaFileCollection(request, {})), test::SampleDesignFile("meta_collection.bytes"));
}

TEST_F(ServerAgreementTest, BothSidesAgreeAfterPlayAndAfterTheClientsFilesAreDeleted) {
    LogInRich();
    const auto starter = CarDataEquip()->InstanceID;
    const auto bought = Accepted(OnBuyCarPack(New<BuyCarPackRequest>({102, PriceType::Cash})))->CarData->InstanceID;
    Accepted(UpgradeCar(New<UpgradeCarRequest>({bought, 3, PriceType::Cash})));
    Accepted(EquipCar(starter));
    OpenChests("2001", 30);
    OpenChests("1001", 1);
    const auto parts = AccessoryDataOwnerList().Where([design = ConfigData::GetCarById(101)](const auto& each) {
        const auto part = ConfigData::GetAccessoryById(each->itemId);
        return part->CarId == design->Id && design->GetLevelUnlockSlot(part->Type) <= 1;
    });
    Accepted(OnEquipCarAccessory(parts[0]->instanceId, starter));
    WinRace(0);
    EXPECT_TRUE(Await(OnFinishQuest(New<FinishQuestRequest>({.QuestID = 3}))));
    EXPECT_FALSE(Await(OnFinishQuest(New<FinishQuestRequest>({.QuestID = 2}))));
    ExpectAgreement();
    EXPECT_EQ(PlayerData()->Gold, 100'000 - 30 * 30 - 300);

    const auto played = Progress(*PlayerData());
    for (const auto& file : Files::InFolder(DataFolder.Path())) {
        if (file.extension() == ".dat") Files::Delete(file);
    }
    Preferences::DeleteAll();
    RestartGame();
    LogIn();
    EXPECT_EQ(Progress(*PlayerData()), played);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, BothSidesAgreeAfterTheOtherPurchasesAndClaims) {
    LogInRich();
    const auto car = CarDataEquip()->InstanceID;
    const auto paidWith = [](const Shared<Price>& price) {
        return price->Ads ? PriceType::Ads : price->Gold ? PriceType::Gold : PriceType::Cash;
    };
    Accepted(SetDoneFirstTutorial(false, true));
    Accepted(SetCompleteMenuTutorial(MenuTutorialType::Gara, 3, true));
    Accepted(OnCompleteGarageTutorialSection(2));
    RewardGarageTut(2);
    Accepted(ChangeNickName("Vera"));
    Accepted(BuyNewDecorateItem(New<BuyDecorateItemRequest>({ProfileDecorateType::Region, PriceType::Gold, 2})));
    Accepted(OnBuyCarBodySurface(
        New<BuyCarBodySurfaceRequest>({10101, paidWith(ConfigData::GetBodySurfacePrice(10101)), car})));
    Accepted(OnBuyDecal(New<BuyDecalRequest>({10101, paidWith(ConfigData::GetDecalPrice(10101)), car})));
    Accepted(OnEquipCarBodySurface(10100, car));
    Accepted(BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({PriceType::Gold, 1015, car})));
    Accepted(OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({PriceType::Gold})));
    Accepted(ConsumeEnergy(New<ConsumeEnergyRequest>()));
    Accepted(ConsumeEnergy(New<ConsumeEnergyRequest>()));
    Accepted(BuyEnergy(New<BuyEnergyRequest>({PriceType::Ads})));
    Collect(Accepted(ClaimDailyGift())->Rewards);

    OpenChests("2001", 40);
    const auto common = AccessoryDataOwnerList()
                            .Where([](const auto& each) { return each->Quality == Quality::Common; })
                            .Select(&AccessoryData::instanceId);
    Accepted(OnFuseAccessory(New<FuseAccessoryRequest>({common[0], common.Slice(1, 3)})));
    Accepted(SellAccessories(common.Slice(4, 2)));
    Accepted(OnLockAccessory(common[6], true));
    const auto bought = Accepted(OnBuyCar(New<BuyCarPackRequest>({102, PriceType::Cash})))->CarData->InstanceID;
    Accepted(EquipCar(car));
    Accepted(SellCars(New<SellCarsRequest>({{bought}})));
    Collect(Await(ClaimAllCollectionCarRewardsAsync()).second);
    Collect(Await(ClaimAllRewardCollectionAccessoryAsync()).second);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, WhatALoginMissesComesOnceTheNetworkIsBack) {
    Await(ApiManager::GetAccessToken());
    Server.Change(OnlyAccountId(), [](auto& account) {
        const auto part = ConfigData::GetAccessoryByCarId(101).First();
        account.AddAccessory({.itemId = part->Id, .carDefaultId = 101, .Type = part->Type});
    });
    Await(GetAccount());
    SetOnline(false);
    Await(GetOtherPlayerData());
    EXPECT_TRUE(Await(LoadCollectionDataAsync())->AccessoriesCollected.IsEmpty());
    EXPECT_FALSE(Await(GetQuestData()));
    Await(UpdateQuestData({QuestKeyType::Login}));

    SetOnline(true);
    OpenChests("2001", 1);  // A mission counts it once.
    ExpectAgreement();
    EXPECT_FALSE(GetCollectionData()->AccessoriesCollected.IsEmpty());
}

TEST_F(ServerAgreementTest, ALiveryFittedOfflineReplacesThePaintOnBothSides) {
    LogInRich();
    const auto car = CarDataEquip();
    const int livery =
        ConfigData::GetDecalIds().Find([&](int id) { return id / 100 == car->Id && ConfigData::GetDecalExtend(id); });
    *ConfigData::GetDecalPrice(livery) = {.Gold = 5};
    Accepted(OnBuyDecal(New<BuyDecalRequest>({livery, PriceType::Gold, car->InstanceID})));
    Accepted(OnEquipCarBodySurface(10100, car->InstanceID));
    EXPECT_EQ(car->DecalId, -1);

    SetOnline(false);
    Accepted(EquipDecal(New<EquipDecalRequest>({car->InstanceID, livery})));
    EXPECT_EQ(car->BodySurfaceId, -1);
    ExpectAgreementOnceOnline();
}

TEST_F(ServerAgreementTest, AFusedAccessoryStaysOnItsCar) {
    LogInRich();
    OpenChests("2001", 30);
    for (const auto& rate : ConfigData::GetWorkShopInfoByLevel(1)->MaxFuseRateByQualityTier) rate->Value = 100;
    for (const auto& rate : ConfigData::GetWorkShopInfoByLevel(1)->BaseFuseRateByQualityTier) rate->Value = 100;
    const auto car = CarDataEquip()->InstanceID;
    const auto common = AccessoryDataOwnerList().Where(
        [](const auto& each) { return each->carDefaultId == 101 && each->Quality == Quality::Common; });
    const auto worn = common.Find([](const auto& each) {  // The car's other slots open at a higher level.
        const auto type = ConfigData::GetAccessoryById(each->itemId)->Type;
        return ConfigData::GetCarById(101)->GetLevelUnlockSlot(type) <= CarDataEquip()->Level;
    });
    const auto ingredient = common.Find([&](const auto& each) { return each != worn; });
    Accepted(OnEquipCarAccessory(worn->instanceId, car));
    const auto request = New<FuseAccessoryRequest>({worn->instanceId, {ingredient->instanceId}});
    const auto fused = Accepted(OnFuseAccessory(request))->AccessoryData;
    EXPECT_EQ(fused->carDataEquipId, car);
    EXPECT_EQ(fused->Quality, Quality::Rare);
    EXPECT_EQ(GetListAccessoryEquipOnCar(car).Count(), 1);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, AStageGivesItsChestForItsFirstWin) {
    LogIn();
    const auto open = [&](const auto& stage) {
        const auto id = std::to_string(stage->ChestReward->ItemId);
        const auto request = New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = id});
        return Await(OpenChest(request, New<Price>()))->returnCode;
    };
    const auto stages = ConfigData::GetMapConfig(0)->RaceConfig->RaceLevels;
    const auto lastWithChest =
        stages.Where([](const auto& stage) { return static_cast<bool>(stage->ChestReward); }).Last();
    EXPECT_EQ(open(lastWithChest), ReturnCode::LimitReceivedPerDay);
    for (int level = 0; level < stages.Count(); ++level) {
        if (stages[level]->ChestReward) EXPECT_EQ(open(stages[level]), ReturnCode::OK);
        WinRace(level);
    }
    EXPECT_EQ(open(lastWithChest), ReturnCode::LimitReceivedPerDay);
    EXPECT_EQ(PlayerData()->CarDatas.Count(), 2);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, ABattleChestCountsDownAloneAndGetsCheaper) {
    LogInRich();
    const auto states = [] {
        return PlayerData()->BattleChestInfo->ChestItems.Select(&BattleChestItem::State).Items();
    };
    using enum BattleChestState;

    // The first win earns one, and then every third. An easy chest takes an hour, or 10 gold.
    for (int win = 0; win < 4; ++win) Accepted(UpdateBattleChestProgress(0, 0));
    Accepted(UpdateBattleChestStatus(0, InProgress, false));
    EXPECT_THAT(states(), testing::ElementsAre(InProgress, Locked, None, None));

    const double frame = std::exchange(FrameSeconds, 45 * 60);
    RunFrames();
    FrameSeconds = frame;
    EXPECT_EQ(Accepted(OpenBattleChestAsync(0))->FinalOpenChestPrice, 3);
    EXPECT_THAT(states(), testing::ElementsAre(None, ReadyToUnlock, None, None));
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, ABattleChestThatFindsNoFreeSlotWaitsForOne) {
    LogInRich();
    const auto winsAndChests = [] {
        const auto& chests = *PlayerData()->BattleChestInfo;
        return std::pair(chests.Progress["1"][1]->Current, chests.RewardedCounts);
    };
    // The first win fills one slot, and every third one of the others.
    for (int win = 0; win < 14; ++win) Accepted(UpdateBattleChestProgress(1, 1));
    EXPECT_EQ(winsAndChests(), std::pair(3, 4));

    Accepted(OpenBattleChestAsync(2));
    EXPECT_EQ(winsAndChests(), std::pair(0, 5));
    EXPECT_EQ(PlayerData()->BattleChestInfo->ChestItems[2]->ChestId, "3103");  // The better one of the two.
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, AWeekendsEventHasOneMoreShowingAfterItsEndAndComesBack) {
    const auto kinds = [] { return LiveEvents().Select(&EventData::EventType); };
    LogIn();  // On a Wednesday.
    EXPECT_EQ(kinds(), List<EventType>());
    PassHours(48);
    RunSeconds(30);
    ASSERT_EQ(kinds(), List{EventType::CarEvent});
    EXPECT_TRUE(LiveEvents().First()->IsNew);
    ReportLastShows();

    PassHours(48);
    RunSeconds(30);
    EXPECT_EQ(kinds(), (List{EventType::GoldEvent, EventType::CarEvent}));
    EXPECT_FALSE(LiveEvents().Last()->IsNew);
    SetOnline(false);
    ReportLastShows();
    SetOnline(true);
    Await(GetPlayerDataAsync());
    Await(GetEvents());
    EXPECT_EQ(kinds(), List{EventType::GoldEvent});

    PassHours(5 * 24);
    RunSeconds(30);
    EXPECT_TRUE(kinds().Contains(EventType::CarEvent));
}

TEST_F(ServerAgreementTest, AFirstStartWithoutAServerPlaysAndThenHandsItsAccountOver) {
    Server.Stop();
    LogIn();
    PlayOffline();
    const auto played = Progress(*PlayerData());

    RestartGame();
    Server.Start();
    LogIn();
    EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
    EXPECT_EQ(PlayerData()->AccountId, OnlyAccountId());
    EXPECT_EQ(Progress(*PlayerData()), played);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, OfflineCallsSurviveARestartAndArriveOnceInOrder) {
    LogIn();
    SetOnline(false);
    PlayOffline();
    const auto played = Progress(*PlayerData());
    const auto queued = LocalDatabaseManager::Database().Queue->LocalAPIDatas().Select(
        [](const auto& call) { return call->apiName.Str(); });
    ASSERT_GE(queued.Count(), 7);

    Server.Routes.clear();
    for (int start = 0; start < 2; ++start) {
        RestartGame();
        LogIn();
    }
    std::erase_if(Server.Routes, [&](const auto& route) { return !queued.Contains(route); });
    EXPECT_EQ(Server.Routes, queued.Items());
    EXPECT_EQ(Progress(*PlayerData()), played);
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, EachAccountOfADeviceKeepsItsOwnQueueAcrossASwitchAndADeletion) {
    LogIn();
    const auto first = OnlyAccountId();
    const std::string second = "second";
    Server->Store().Save(standin::Account::Create(second, {}));
    Server->Store().Link(Config::Current().DeviceId, second);
    const auto switchTo = [&](const std::string& id) {
        Accepted(SelectAccount(New<SelectAccountRequestData>({.AccountId = id})));
        ApiManager::PlayAccount(id);
        RestartGame();
        LogIn();
        EXPECT_EQ(PlayerData()->AccountId, id);
    };
    const auto gifts = [&](const std::string& id) { return Server.Account(id)->Player->DailyGiftRewardDay.Count(); };

    SetOnline(false);
    Collect(Accepted(ClaimDailyGift())->Rewards);
    SetOnline(true);
    switchTo(second);
    EXPECT_EQ(Await(GetUserInfos()).Count(), 2);
    EXPECT_EQ(gifts(first) + gifts(second), 0);

    const auto signIn = New<LinkDeviceToSocialRequestData>({.SocialID = "vera", .ConnectSocialType = 2});
    EXPECT_EQ(Accepted(LinkDeviceToSocial(signIn))->AccountId, second);
    switchTo(first);
    EXPECT_EQ(gifts(first), 1);
    const auto taken = Await(LinkDeviceToSocial(signIn));
    EXPECT_EQ(taken->returnCode, ReturnCode::AlreadyLinked);
    EXPECT_EQ(taken->data->AccountId, second);

    switchTo(second);
    Accepted(DeleteAccount());
    RestartGame();
    LogIn();
    EXPECT_EQ(PlayerData()->AccountId, first);
    Accepted(LinkDeviceToSocial(signIn));
    ExpectAgreement();
}

TEST_F(ServerAgreementTest, AMapPaysOnceForAllItsStarsAndTheHistoryKeepsEachRacesLastResult) {
    LogIn();
    const auto races = ConfigData::GetMapConfig(0)->RaceConfig;
    const auto claim = [&] { return Await(OnClaimCampaignReward(New<ClaimCampaignRewardRequestData>()))->returnCode; };
    Server.Change(OnlyAccountId(), [&](auto& account) {
        const auto allStars = [](const auto&) { return New<MatchProcessData>({.TotalMissionComplete = 3}); };
        account.Player->CampaignProcess = {
            New<MapProcessData>({.MatchProcessData = races->RaceLevels.Select(allStars)})};
    });
    races->Rewards = {RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Gold), 7)};
    EXPECT_EQ(claim(), ReturnCode::OK);
    EXPECT_EQ(claim(), ReturnCode::AlreadyClaimRewards);
    EXPECT_EQ(OnServer()->Player->Gold, 107);

    Accepted(UpdateRaceHistory("Map 1 & 2", "Lose", "false"));
    Accepted(UpdateRaceHistory("Map #3", "Lose", "false"));
    Accepted(UpdateRaceHistory("Map #3", "Win", "true"));
    EXPECT_EQ(ToJson(PlayerData()->RaceHistory), ToJson(List<StringPair>{{"Map 1 & 2", "Lose"}, {"Map #3", "Win"}}));
}

TEST_F(ServerAgreementTest, AnOlderPlayerFromTheServerDoesNotReplaceTheDevices) {
    LogIn();
    const auto account = OnlyAccountId();
    SetOnline(false);
    WinRace(0);
    const auto played = Progress(*PlayerData());
    const auto loginWith = [&](std::string_view lostReplies) {
        RunSeconds(1);
        RestartGame();
        Server.LoseRepliesOf = lostReplies;
        LogIn();
        EXPECT_EQ(PlayerData()->AccountId, account);
        EXPECT_EQ(Progress(*PlayerData()), played);
    };
    loginWith(ApiList::UpdateRaceResult);
    EXPECT_TRUE(LocalDatabaseManager::IsNeedUpdate());
    loginWith("");
    EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());

    Server->Store().Delete(account);
    loginWith("");
    Accepted(UpgradeCar(New<UpgradeCarRequest>({CarDataEquip()->InstanceID, 2, PriceType::Cash})));
    EXPECT_TRUE(LocalDatabaseManager::IsNeedUpdate()) << "The game did not go on offline";
}

TEST_F(ServerAgreementTest, ARaceWhoseRepliesAreLostCountsOnceAndARestartedServerIsNoticed) {
    LogIn();
    Server.LoseRepliesOf = ApiList::BUpdateRaceResult;
    WinRace(0);
    Errors.Expect("Lỗi cập nhật end game");
    EXPECT_EQ(std::ranges::count(Server.Routes, ApiList::BUpdateRaceResult), 2);
    RunSeconds(5);  // By then the game has found the server again.
    EXPECT_EQ(std::ranges::count(Server.Routes, ApiList::UpdateRaceResult), 1);

    Server.LoseRepliesOf.clear();
    Server.Start();
    WinRace(0);
    EXPECT_EQ(OnServer()->Player->TotalRaceFinished, 2);
    ExpectAgreement();
}

}  // namespace
}  // namespace net::DataManagerStatic
