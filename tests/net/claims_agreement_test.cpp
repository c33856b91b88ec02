// What the store and the stand-in server each make of a claim, be it answered by the server or by its offline twin.

#include "data/config/car_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/quest/quest_config.h"
#include "data/records/rank/player_rank.h"
#include "data/records/workshop/workshop.h"
#include "data/rules/chests/chest_opening.h"
#include "engine/core/copy.h"
#include "engine/json/json_convert.h"
#include "net/offline/pending_calls.h"
#include "net/store/account/player_lookups.h"
#include "net/store/account/progress_reports.h"
#include "net/store/economy/market.h"
#include "net/store/operation.h"
#include "net/store/progress/rank.h"
#include "net/store/social/emotes.h"
#include "net/store/social/mail.h"
#include "net/store/social/showroom.h"
#include "net/store/state.h"
#include "standin/ladder.h"
#include "standin/mailbox.h"
#include "tests/net/support/agreement_test.h"

namespace net::DataManagerStatic {
namespace {

using testing::ElementsAre;

// Each test of this suite runs once online and once offline, with the same expectations unless the
// body asks GetParam(). LogInRich comes before SetOnline, so the parameter governs only the claims
// that follow and both runs begin from the same kind of login.
class EitherWayTest : public ServerAgreementTest, public testing::WithParamInterface<bool> {
protected:
    void SetUp() override {
        ServerAgreementTest::SetUp();
        LogInRich();
        SetOnline(GetParam());
    }
};

// testing::Bool() yields false and true, and the lambda names those runs Offline and Online in
// place of an index. The empty first argument leaves the suite without a prefix.
INSTANTIATE_TEST_SUITE_P(, EitherWayTest, testing::Bool(),
                         [](const auto& isOnline) { return isOnline.param ? "Online" : "Offline"; });

// The reply says what was drawn, and the player's lists say what was granted. The two are compared
// as totals, so a second grant or a second charge would show as a doubled number.
TEST_P(EitherWayTest, AChestIsChargedAndGrantedOnce) {
    // The price is fixed here so that the charge can be worked out below: 40 chests at 5 gold cost
    // 200.
    ConfigData::GetChestItemById("7")->Price = 5;
    OpenChests("7", 40);

    const auto drawn = Account().OpenChestResponseData->data->ChestReward;
    const int fragments =
        drawn.Sum([](const auto& each) { return each->CarBlueprint ? each->CarBlueprint->FragmentAmount : 0; });
    // Without this, a draw that held no fragments would let the next comparison pass as 0 against
    // 0.
    EXPECT_GT(fragments, 0);
    EXPECT_EQ(CarBlueprintOwned().Sum(&CarBlueprint::FragmentAmount), fragments);
    EXPECT_EQ(AccessoryDataOwnerList().Count(),
              drawn.Sum([](const auto& each) { return each->AccessoryDatas.Count(); }));
    // 100'000 less 200 leaves 99'800. Charging twice would leave 99'600.
    EXPECT_EQ(PlayerData()->Gold, 100'000 - 40 * 5);
    ExpectAgreementOnceOnline();
}

/// Or players could look into it on a second device first, without a network.
TEST_P(EitherWayTest, AFreeChestHoldsTheSameWhoeverDrawsIt) {
    // Reduces the first chest to what must match between two draws: instance ids are blanked,
    // because each grant makes its own, and the rest is compared as JSON text.
    const auto contentsOf = [](const List<Shared<ChestReward>>& chests) {
        // The chest is a shared object, so the blanking is done on a deep copy and the reward
        // passed in keeps its ids.
        const auto contents = DeepCopy(chests.First());
        for (const auto& accessory : contents->AccessoryDatas) {
            accessory->instanceId = "";
            accessory->Quality = {};  // Only the store notes it.
        }
        // A chest without a car has no CarData, hence the check before the id is cleared.
        if (contents->CarData) contents->CarData->InstanceID = "";
        return ToJson(contents);
    };
    // Draws straight from the rule, with neither store nor server, under a different last argument
    // than the real opening. It is done before OpenChests because the rule reads the player, whom
    // an opening changes.
    const auto drawn = Rules::DrawOpenedChest(*PlayerData(), {.ChestAmount = 1, .ChestId = "6"}, "another device");
    OpenChests("6", 1);
    EXPECT_EQ(contentsOf(Account().OpenChestResponseData->data->ChestReward), contentsOf(drawn));
}

// Both prices are set to three ads. The first two must only be counted in AdUnlocks and grant
// nothing, and the third must grant the thing and clear the count.
TEST_P(EitherWayTest, AGuideAndACarPackComeWithTheirLastAd) {
    ConfigData::GetAccessoryGuideById(1011)->Price = New<Price>({.Ads = 3});
    ConfigData::GetCarPackByCarID(201)->Price = New<Price>({.Ads = 3});
    // The id is taken once at the start, since the car pack changes which car is equipped. In the
    // third round the guide's accessory is looked up on the old car after car 201 has become the
    // equipped one.
    const auto car = CarDataEquip()->InstanceID;
    const auto watchForGuide = [&] {
        return BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({PriceType::Ads, 1011, car}));
    };
    const auto watchForCar = [] { return OnBuyCarPack(New<BuyCarPackRequest>({201, PriceType::Ads})); };

    // Each entry is what must be owned after that round: nothing after the first and second ad,
    // one of each after the third. The player begins with one car, so the car count goes 1, 1, 2.
    for (const int owned : {0, 0, 1}) {
        Accepted(watchForGuide());
        Accepted(watchForCar());
        EXPECT_EQ(GetListAccessoryEquipOnCar(car).Count(), owned);
        EXPECT_EQ(PlayerData()->CarDatas.Count(), 1 + owned);
        EXPECT_EQ(PlayerData()->AdUnlocks.IsEmpty(), owned == 1);
    }
    // The guide is owned by now, so one more ad for it has to be refused and must not begin a new
    // count.
    EXPECT_FALSE(Await(watchForGuide())->IsSuccess());
    EXPECT_EQ(CarDataEquip()->Id, 201);
    ExpectAgreementOnceOnline();
}

// One ad of three is watched for the guide, and then the full 1500 cash is paid for it. The result
// must be a single accessory and a single charge, with the begun ads adding nothing.
TEST_P(EitherWayTest, PayingInFullEndsTheAdsThatWereBegun) {
    ConfigData::GetAccessoryGuideById(1011)->Price = New<Price>({.Cash = 1500, .Ads = 3});
    ConfigData::GetCarPackByCarID(302)->Price = New<Price>({.Gold = 450});
    // The order matters: the ad goes first, so that the cash purchase finds a count already under
    // way.
    for (const auto paidWith : {PriceType::Ads, PriceType::Cash})
        Accepted(BuyAccessoryGuide(New<BuyAccessoryGuideRequest>({paidWith, 1011, CarDataEquip()->InstanceID})));
    Accepted(OnBuyCarPack(New<BuyCarPackRequest>({302, PriceType::Gold})));

    EXPECT_EQ(AccessoryDataOwnerList().Count(), 1);
    EXPECT_EQ(PlayerData()->Cash, 100'000 - 1500);
    EXPECT_EQ(PlayerData()->Gold, 100'000 - 450);
    ExpectAgreementOnceOnline();
}

TEST_P(EitherWayTest, TheDailyGiftComesOnceADay) {
    EXPECT_FALSE(Accepted(GetDailyGiftData())->Claimed);
    // The store's claim returns the rewards without adding them to the player. Collect does that,
    // as the popup would, and without it the cash below would still be 100'000.
    Collect(Accepted(ClaimDailyGift())->Rewards);
    const auto state = Accepted(GetDailyGiftData());
    EXPECT_EQ(std::pair(state->RewardDay, state->Claimed), std::pair(1, true));
    EXPECT_FALSE(Await(ClaimDailyGift())->IsSuccess());
    // The first day's gift is 500 cash on top of the 100'000 of the rich player. The refused
    // second claim must leave that sum alone.
    EXPECT_EQ(PlayerData()->Cash, 100'500);
    ExpectAgreementOnceOnline();
}

// Completing the section and receiving its reward are two steps: the call records the section, and
// RewardGarageTut puts the accessory into the player's list. Repeating the call must answer
// AlreadyClaimRewards and bring no second accessory.
TEST_P(EitherWayTest, TheGarageTutorialGivesAnAccessoryThatCanBeFitted) {
    Accepted(OnCompleteGarageTutorialSection(1));
    RewardGarageTut(1);
    EXPECT_EQ(Await(OnCompleteGarageTutorialSection(1))->returnCode, ReturnCode::AlreadyClaimRewards);
    // This is an ASSERT because the next line takes element 0, which an empty list does not have.
    ASSERT_EQ(AccessoryDataOwnerList().Count(), 1);
    Accepted(OnEquipCarAccessory(AccessoryDataOwnerList()[0]->instanceId, CarDataEquip()->InstanceID));
    ExpectAgreementOnceOnline();
}

// GetParam() is itself the expected value where only the server may grant: true online, false
// offline. Quest 4, finished by a skip, is accepted in both runs, while quest 1 and the milestone
// are accepted only online.
TEST_P(EitherWayTest, OnlyTheServerGrantsMilestonesAndQuestsThatAreNotSkipped) {
    const auto milestone = [&](int id) {
        return Await(OnClaimQuestMilestoneReward(New<ClaimQuestMilestoneRequest>({id})));
    };
    // No quest has been finished yet, so the milestone is refused even with a server.
    EXPECT_FALSE(milestone(1));
    EXPECT_TRUE(Await(OnFinishQuest(New<FinishQuestRequest>({.QuestID = 4, .IsFinishBySkip = true}))));
    EXPECT_EQ(Await(OnFinishQuest(New<FinishQuestRequest>({.QuestID = 1}))), GetParam());
    EXPECT_EQ(milestone(1), GetParam());
    // The rewards are added only where the claim went through. Adding them offline would make the
    // device richer than the server, and the agreement check at the end would fail.
    if (GetParam()) Collect(ConfigData::GetMilestoneConfig(QuestType::DailyQuest)[0]->Rewards);
    EXPECT_FALSE(milestone(1));
    ExpectAgreementOnceOnline();
}

// Lists that can be empty come back empty in both runs, so a screen can show them without asking
// whether there is a network. Calls that answer with a record or a report give a false result
// offline instead.
TEST_P(EitherWayTest, ReadsOfEmptyFeaturesAreEmptyAndReportsNeedTheServer) {
    const bool isOnline = GetParam();
    const auto own = New<GetShowRoomDataRequest>({PlayerData()->AccountId});
    EXPECT_TRUE(Await(GetMarketSellData(MarketItemType::Accessory)).IsEmpty());
    EXPECT_TRUE(Await(GetMarketLiveHistory()).IsEmpty());
    EXPECT_TRUE(Await(GetMarketBuyHistory())->MarketBillDatas.IsEmpty());
    EXPECT_TRUE(Await(QuorUtils::GetMyUnclaimedBills()).IsEmpty());
    EXPECT_EQ(Await(QuorUtils::GetAccountNickName("nobody")).Str(), "");
    EXPECT_TRUE(Await(GetFriendShowRoomData()).IsEmpty());

    // Turns whatever a call returns into a plain yes or no, so that replies of different types can
    // be held against isOnline.
    const auto answers = [&](auto call) { return static_cast<bool>(Await(call)); };
    EXPECT_EQ(answers(GetMySellData()), isOnline);
    EXPECT_EQ(answers(GetShowRoomData(own)), isOnline);
    EXPECT_EQ(answers(GetShowRoomIncome()), isOnline);
    EXPECT_EQ(answers(GetShowRoomRanks()), isOnline);
    EXPECT_EQ(answers(GetShowRoomVisitorDatas()), isOnline);
    EXPECT_EQ(answers(GetPVPLeaderBoard(New<GetPVPLeaderBoardRequest>(), true)), isOnline);
    EXPECT_TRUE(answers(GetPVPSeasonInfo(true)));  // Offline it is the one from the login.
    EXPECT_EQ(answers(LogLoadingStep(7)), isOnline);
    EXPECT_EQ(answers(LogMatchProgress(0, 1)), isOnline);
    EXPECT_EQ(answers(LogTutStep(2, 100)), isOnline);
    EXPECT_EQ(Errors.CountMessages("LogLoadingStep: 7"), isOnline ? 1 : 0);
    // The reports that failed offline are dropped, not kept for later: none of the calls above may
    // leave the local database saying that it needs an update.
    EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
}

// The 500 points belong to the season that ends before the race is reported. The race must count
// from zero in the new season, giving 30 on both sides and not 530.
TEST_F(ServerAgreementTest, ARankedRaceAfterTheSeasonsEndCountsForTheNextOne) {
    LogIn();
    UpdateRankScore(500);
    // The season ends on the server alone, after the device has its 500 points, so the device
    // still holds the old season when it reports the race.
    standin::Ladder::EndSeason(Server->Store());
    Server.AddRankedMatch(OnlyAccountId(), 6);
    const auto race = New<RaceInfo>({.RaceResultValue = 1, .RaceTime = 80});
    Accepted(UpdateRaceResultPvP(New<UpdateRaceResultRequestPvP>({.RaceInfo = race, .FinishPosition = 1})));

    Await(GetPVPSeasonInfo(true));
    EXPECT_EQ(PlayerRankScore(), 30);
    EXPECT_EQ(Comparable(PlayerData()->PvPRankData), Comparable(OnServer()->Player->PvPRankData));
}

// The server counts the race but its replies are lost, so the device has an open report while it
// fetches a player in whom the race is already included. Adding the open report on top would give
// 2.
TEST_F(ServerAgreementTest, APlayerFetchedDuringARacesReportDoesNotCountItTwice) {
    LogIn();
    Server.AddRankedMatch(OnlyAccountId(), 6);
    Server.LoseRepliesOf = ApiList::UpdateRaceResultPvP;
    const auto race = New<RaceInfo>({.RaceResultValue = 1, .RaceTime = 80});
    // The report is held and not awaited here, so that the fetch on the next line happens while it
    // is still under way. It is awaited only after the totals have been compared.
    const auto report = UpdateRaceResultPvP(New<UpdateRaceResultRequestPvP>({.RaceInfo = race, .FinishPosition = 1}));
    Await(GetPlayerDataAndOverride());
    EXPECT_EQ(OnServer()->Player->TotalPvPRaceFinished, 1);
    EXPECT_EQ(PlayerData()->TotalPvPRaceFinished, 1);
    EXPECT_TRUE(Await(report)->IsSuccess());
    Errors.Expect("Lỗi cập nhật end game");
}

// Free gold is claimed six times at 10 gold each. The first claim is outside the ad count and the
// other five fill it, after which the day's limit refuses more.
TEST_F(ServerAgreementTest, FreeGoldIsCountedAlikeUpToItsLimit) {
    LogIn();
    EXPECT_TRUE(HasFreeGold());
    Collect(Accepted(GetFreeGold())->rewardItems);
    EXPECT_FALSE(HasFreeGold());
    Collect(Accepted(GetFreeGold())->rewardItems);
    // This refusal comes from the interval between two ads, although it carries the same code as
    // the daily limit. Setting the interval to 0 below leaves the limit as the only reason to
    // refuse.
    EXPECT_EQ(Await(GetFreeGold())->returnCode, ReturnCode::LimitReceivedPerDay) << "so soon";
    ConfigData::GetAdMobConfig()->RewardFreeGold->IntervalReceiveHour = 0;
    // The second claim above was the first with an ad, so the loop adds four more, for ad 1 to 4,
    // and reaches five.
    for (int ad = 1; ad < 5; ++ad) Collect(Accepted(GetFreeGold())->rewardItems);
    EXPECT_EQ(Await(GetFreeGold())->returnCode, ReturnCode::LimitReceivedPerDay);
    SetOnline(false);
    // Offline there is no reply at all, unlike at the limit, where a reply comes with a code that
    // says so.
    EXPECT_FALSE(Await(GetFreeGold()));

    // The times differ by as long as a reply takes.
    for (const auto& player : {PlayerData(), OnServer()->Player}) {
        // 100 gold at the start and six claims of 10 make 160, while the ad count stands at 5.
        EXPECT_EQ(player->Gold, 100 + 6 * 10);
        EXPECT_EQ(player->FreeGoldHaveAds->TotalRewardClaimed, 5);
    }
}

TEST_F(ServerAgreementTest, AnAdOfferHasACooldownAndItsCountOutlastsARestart) {
    LogIn();
    const auto take = [] { return UpdateMoreCurrencyByAds(New<GetMoreCurrencyRequestData>({CurrencyId::Gold, 5})); };
    Await(LoadRoutineTriggerDataAsync(false));
    Accepted(take());
    EXPECT_EQ(Await(take())->returnCode, ReturnCode::LimitReceivedPerDay);
    EXPECT_EQ(MoreCurrencyGoldTrigger()->Amount, 1);
    // The gold is expected to grow by the configured CurrencyLimit, not by the 5 that the request
    // names.
    EXPECT_EQ(OnServer()->Player->Gold, 100 + ConfigData::GetMoreCurrencyDailyData(CurrencyId::Gold)->CurrencyLimit);

    RunFrames(2);
    RestartGame();
    // The offline round goes first, so after the restart the count has to come from what the
    // device kept. The online round then checks that asking the server does not change it, and the
    // cash offer stays at 0 in both.
    for (const bool isOnline : {false, true}) {
        SetOnline(isOnline);
        Await(LoadRoutineTriggerDataAsync(true));
        EXPECT_EQ(MoreCurrencyGoldTrigger()->Amount, 1) << isOnline;
        EXPECT_EQ(MoreCurrencyCashTrigger()->Amount, 0) << isOnline;
    }
}

// The login happens without a network, so the account is made on the device and has to reach the
// server before an emote can be bought for it. Owned emotes start as 1 to 4, and the fifth must
// join them on both sides.
TEST_F(ServerAgreementTest, AnEmoteWonByAdsJoinsThoseOfAnAccountMadeOnTheDevice) {
    SetOnline(false);
    LogIn();
    SetOnline(true);
    ConfigData::GetEmoteByID(5)->Price = New<Price>({.Ads = 2});
    EXPECT_FALSE(Await(EquipEmote(5, 1))->IsSuccess());
    // The price is two ads: after the first the emote is not owned yet, after the second it is.
    for (const bool isOwned : {false, true}) {
        Accepted(UnlockEmote(New<BuyEmoteRequestData>({5, PriceType::Ads})));
        EXPECT_EQ(GetOwnedEmotes().Contains(5), isOwned);
    }
    EXPECT_THAT(GetOwnedEmotes(), ElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(OnServer()->Player->OwnedEmoteIDs, ElementsAre(1, 2, 3, 4, 5));
    // Slots count from 0, so putting 5 into slot 1 turns 1, 2, 3, 4 into 1, 5, 3, 4.
    // EquipListEmotes replaces the whole selection instead, which leaves just 5 and 2.
    EXPECT_THAT(Accepted(EquipEmote(5, 1)), ElementsAre(1, 5, 3, 4));
    EXPECT_THAT(Accepted(EquipListEmotes({5, 2})), ElementsAre(5, 2));
}

// A screen may hold the list while it is fetched again. The test keeps one handle throughout and
// expects new mails, claims and removals to show through it, which works only while the store
// refills the same list and keeps the same mail objects.
TEST_F(ServerAgreementTest, AMailBoxInUseGoesOnWithItsMailsWhenTheyAreFetchedAgain) {
    LogIn();
    auto box = Await(GetMailBoxData());
    const auto mail = box.Find([](const auto& each) { return !each->reward.IsEmpty(); });
    standin::Mailbox::Send(Server->Store(), OnlyAccountId(), {.title = "a sale"});
    Await(RegainMailDataOnServer());
    EXPECT_TRUE(box.Any(Having(&MailData::title, "a sale")));

    Await(ClaimMail(New<ReadMailRequestData>({mail->mailObjectID, mail->mailType})));
    EXPECT_TRUE(mail->wasClaimed);
    // Removing through the held handle must be visible to the next reader, which shows that
    // GetMailBoxData hands out the list itself and not a copy.
    box.Remove(mail);
    EXPECT_FALSE(Await(GetMailBoxData()).Contains(mail));
}

TEST_F(ServerAgreementTest, QuestProgressMadeOfflineComesBackFromTheServerAfterARestart) {
    LogIn();
    SetOnline(false);
    WinRace(0);
    // Taken in comparable form before the restart, because the live quest objects do not outlast
    // it.
    const auto counted = Comparable(Await(GetQuestData()));

    RestartGame();
    LogIn();
    // A fixed number is checked as well, since two quest lists that had both lost their progress
    // would still equal each other.
    EXPECT_EQ(GetQuestDataByType(Await(GetQuestData())->DailyQuestDatas, 3)->CurrentProgress, 10);
    EXPECT_EQ(Comparable(Await(GetQuestData())), counted);
}

TEST_F(ServerAgreementTest, LookupsReadTheLoadedPlayer) {
    // Nobody is logged in at this point, so these lookups have to cope without a player: an empty
    // list of chests, and nothing for an index.
    EXPECT_TRUE(QuorUtils::GetPlayerBattleChestInfo()->ChestItems.IsEmpty());
    EXPECT_FALSE(QuorUtils::GetBattleChestItemFromIndex(0));

    // Asking for the token makes the account known to the server, so it can be changed there
    // before the login loads it. Changes made after LogIn would not be in the loaded player.
    Await(ApiManager::GetAccessToken());
    Server.Change(OnlyAccountId(), [](auto& account) {
        account.Profile->FirstPlaceCount = 7;
        account.Player->BattleChestInfo->ChestItems[2]->ChestId = "3101";
    });
    LogIn();
    EXPECT_THAT(QuorUtils::GetCarIntOwnedList(), ElementsAre(101));
    EXPECT_EQ(QuorUtils::GetBattleChestItemFromIndex(2)->ChestId, "3101");
    const auto profile = QuorUtils::GetPlayerProfileData();
    EXPECT_EQ(profile->AccountId, OnlyAccountId());
    EXPECT_EQ(profile->FirstPlaceCount, 7);
    EXPECT_EQ(profile->RegisteredDate, OnServer()->Profile->RegisteredDate);
}

}  // namespace
}  // namespace net::DataManagerStatic
