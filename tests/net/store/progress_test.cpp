#include "data/config/chest_queries.h"
#include "data/config/game_flags.h"
#include "net/api/tapped_calls.h"
#include "net/store/economy/battle_chests.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/energy.h"
#include "net/store/economy/market.h"
#include "net/store/economy/rewards.h"
#include "net/store/economy/won_chests.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/race_results.h"
#include "net/store/progress/tutorials.h"
#include "net/store/social/mail.h"
#include "net/store/social/showroom.h"
#include "services/events/player_events.h"
#include "services/time/server_clock.h"
#include "spare/net/store/event_reshow.h"
#include "tests/net/support/store_test.h"
#include "tests/support/game/analytics_lines.h"

namespace test {
namespace {

using namespace net;
using StoreProgressTest = StoreTest;

TEST_F(StoreProgressTest, RewardsAnnounceOneTotalForEachCurrency) {
    List<std::string> heard;
    EventManager::OnGoldChange +=
        [&](int change, std::int64_t total, bool) { heard.Add(fmt::format("gold {} {}", change, total)); };
    EventManager::OnCashChange +=
        [&](int change, std::int64_t total, bool) { heard.Add(fmt::format("cash {} {}", change, total)); };
    const auto currency = [](int id, int amount) { return RewardItem::Granted(RewardType::Currency, id, amount); };

    Store::AddItemProcess({currency(2, 10), currency(1, 100), nullptr, currency(3, 9), currency(1, 50)}, false, "test",
                          "");
    EXPECT_EQ(heard, (List<std::string>{"cash 10 10010", "gold 150 1150"}));
    EXPECT_EQ(PlayerAfterOfflineRestart()->Gold, 1150);
}

TEST_F(StoreProgressTest, ARaceAdvancesTheCampaignAndTheQuestsAtOnce) {
    constexpr int FinishThreeRaces = 2;
    Player->CampaignProcess = nullptr;
    const auto race = New<RaceInfo>({.RaceResultValue = 1, .RaceTime = 61, .HasWonLevel = true, .NumberOfLaps = 2});
    const auto report = Store::UpdateRaceResult(New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true}));
    EXPECT_EQ(Store::CampaignProcessDataByChapter(1).First()->MatchProcessData.First()->RaceTime, 61);
    EXPECT_EQ(
        Store::GetQuestDataByType(Await(Store::GetQuestData())->DailyQuestDatas, FinishThreeRaces)->CurrentProgress, 1);
    Await(report);
    RunFrames(20);
    EXPECT_EQ(AnalyticsLines("highest_linear_stage_id_1").size(), 1U);
}

TEST_F(StoreProgressTest, MissionsAreFetchedAgainOnTheServersNextDay) {
    Await(Store::GetQuestData());
    EXPECT_TRUE(Server.TakeRequests().empty());
    RequestResponeHandler::SetServerTime(RequestResponeHandler::UtcNow().AddDays(1));
    Await(Store::GetQuestData());
    EXPECT_EQ(Server.TakeRequests().size(), 1);
}

TEST_F(StoreProgressTest, AnEventsPopupReturnsByTimeAndByProgress) {
    EventData event{.Parameters = {0, 202}, .ShowEventConfig = New<ShowEventConfig>({60, {1}, 1})};
    const auto twice = [&] { return std::pair(Store::AllowReshow(event), Store::AllowReshow(event)); };
    EXPECT_EQ(twice(), std::pair(false, true)) << "One check passes before the first showing";
    RunSeconds(61);
    EXPECT_EQ(twice(), std::pair(true, false));
    Player->CampaignProcess = {New<MapProcessData>({.MatchProcessData = {New<MatchProcessData>()}})};
    EXPECT_EQ(twice(), std::pair(true, false));
    event.IsNew = true;
    EXPECT_EQ(twice(), std::pair(true, true));
}

TEST_F(StoreProgressTest, EnergyIsRefusedBeforeTheServerCanCharge) {
    Player->Gold = 19;
    Player->EnergyData = New<data::EnergyData>({.Amount = 8, .MaxEnergy = 10});
    const auto request = New<BuyEnergyRequest>({PriceType::Gold});
    EXPECT_EQ(Await(Store::BuyEnergy(request))->returnCode, ReturnCode::NotEnoughGold);
    EXPECT_TRUE(Server.TakeRequests().empty());

    Player->Gold = 20;
    EXPECT_EQ(Await(Store::BuyEnergy(request))->returnCode, ReturnCode::OK);
    EXPECT_EQ(Player->Gold, 0);
    EXPECT_EQ(Player->EnergyData->Amount, 10);
}

TEST_F(StoreProgressTest, AReplyFromBeforeWhatIsKnownUndoesNothing) {
    Server.Script(ApiList::GetShowRoomData, {Answer::Wire(New<GetShowRoomDataReponse>({New<data::ShowRoomData>()}))});
    Await(Store::GetShowRoomData(New<GetShowRoomDataRequest>({"alice"})));
    const struct {
        std::string_view Route;
        std::function<Answer(int number)> Reply;
        std::function<void()> Call;
        std::function<int()> Held;
    } records[]{
        {ApiList::ConsumeEnergy,
         [](int number) {
             const auto energy = New<data::EnergyData>({.Amount = number});
             return Answer::Code(ReturnCode::OK, New<ConsumeEnergyResponse>({energy}));
         },
         [&] { Await(Store::ConsumeEnergy(New<ConsumeEnergyRequest>())); }, [&] { return Player->EnergyData->Amount; }},
        {ApiList::UpdateBattleChestStatus,
         [](int number) {
             const auto chests = New<BattleChestInfo>({.RewardedCounts = number});
             return Answer::Wire(New<UpdateBattleChestResponseData>({.NewBattleChestInfo = chests}));
         },
         [&] { Await(Store::UpdateBattleChestStatus(0, BattleChestState::InProgress, false)); },
         [&] { return Player->BattleChestInfo->RewardedCounts; }},
        {ApiList::CancelShowRoomSlot,
         [](int number) {
             auto slots = List<Shared<ShowRoomSlot>>::New();
             while (slots.Count() < number) slots.Add(New<ShowRoomSlot>());
             return Answer::Wire(New<CancelShowRoomSlotResponse>({.ShowRoomSlots = slots}));
         },
         [&] { Await(Store::CancelShowRoomSlot(New<CancelShowRoomSlotRequest>())); },
         [] { return Store::ShowRoomData()->ShowRoomCarSlots.Count(); }}};

    int changes = 0;
    for (const auto& record : records) {
        SCOPED_TRACE(record.Route);
        changes += 10;
        const auto reply = [&](int number, int before) {
            auto answer = record.Reply(number);
            answer.Headers["Account-Changes"] = fmt::format("{}-{}", before, before + 1);
            return answer;
        };
        Server.Script(record.Route, {reply(4, changes + 1), reply(9, changes)});
        for (int call = 0; call < 2; ++call) record.Call();
        EXPECT_EQ(record.Held(), 4);
        EXPECT_TRUE(ApiManager::TappedCalls::IsChangeLost());
    }
}

TEST_F(StoreProgressTest, AnOfflineChestChargesAndGrantsOnceAndIsSaved) {
    const auto chest = ConfigData::GetChestItemById(ConfigData::GetChestFreeOtherIds().First());
    chest->Price = 30;
    chest->DefaultRewardItems = {New<ChestReward>({.CarBlueprint = New<CarBlueprint>({OwnCar->Id, 4})})};
    SetOnline(false);
    Await(Store::OpenChest(New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = chest->ChestId}),
                           New<Price>({.Gold = 30})));

    const auto player = PlayerAfterOfflineRestart();
    EXPECT_EQ(player->Gold, 970);
    EXPECT_EQ(player->CarBlueprints.Sum(&CarBlueprint::FragmentAmount), 4);
}

TEST_F(StoreProgressTest, WonChestsWhoseScreensHaveGoneAreLeftToTheMenu) {
    const auto chest = ConfigData::GetChestItemById(ConfigData::GetChestFreeOtherIds().First());
    chest->DefaultRewardItems = {New<ChestReward>({.CarBlueprint = New<CarBlueprint>({OwnCar->Id, 4})})};
    SetOnline(false);
    for (int win = 0; win < 2; ++win) {
        const auto opening = Store::OpenWonChests({{chest->ChestId, 1}});
        Store::ShowLater(chest->ChestId, opening);
        Await(opening);
    }
    EXPECT_EQ(Store::OwedChestId(), chest->ChestId);
    EXPECT_EQ(Await(Store::OpenOwedChests())->data->ChestReward.Count(), 2);
    EXPECT_TRUE(Store::OwedChestId().IsNullOrEmpty());
    EXPECT_EQ(Player->CarBlueprints.First()->FragmentAmount, 8) << "They were opened twice";
}

TEST_F(StoreProgressTest, ABattleChestIsWonAndOpenedForTheServersPrice) {
    const auto chestId = ConfigData::GetChestFreeOtherIds().First();
    const auto won = New<BattleChestItem>({.State = BattleChestState::Locked, .ChestId = chestId});
    Server.Script(ApiList::UpdateBattleChestProgress, {Answer::Wire(New<BattleChestInfo>({.ChestItems = {won, won}}))});
    const auto prize = New<ChestReward>({.CarBlueprint = New<CarBlueprint>({OwnCar->Id, 3})});
    Server.Script(ApiList::OpenNowBattleChest,
                  {Answer::Wire(New<OpenBattleChestResponseData>({{prize}, 40, New<BattleChestInfo>()}))});

    Await(Store::UpdateBattleChestProgress(0, 0));
    EXPECT_EQ(AnalyticsLines("crate_nonlinear_claim").size(), 1U);
    Await(Store::OpenBattleChestAsync(1));
    EXPECT_EQ(Player->Gold, 960);
    EXPECT_EQ(Player->CarBlueprints.First()->FragmentAmount, 3);
    EXPECT_TRUE(Player->BattleChestInfo->ChestItems.IsEmpty());
}

TEST_F(StoreProgressTest, TutorialProgressOnlyGrows) {
    const auto& done = Player->MenuTutorialCompleted;
    for (const int section : {3, 2}) Await(Store::SetCompleteMenuTutorial(MenuTutorialType::Gara, section, false));
    EXPECT_EQ(done[2], (List<int>{1, 2, 3}));

    for (const auto type : {MenuTutorialType::WorkShop, MenuTutorialType::Gara}) {
        Await(Store::SetCompleteAllSectionMenuTutorial(type, false));
    }
    EXPECT_EQ(done.Keys(), (List<int>{0, 2, 4}));
    EXPECT_EQ(done[2].Count(), 15);
}

TEST_F(StoreProgressTest, AStageEndsItsTourWhereTheToursGoByStages) {
    ConfigData::Flags().CheckTutorialByLevel = false;
    const auto race = New<RaceInfo>({.LevelIndex = 1, .RaceResultValue = 1, .HasWonLevel = true, .NumberOfLaps = 2});
    Await(Store::UpdateRaceResult(New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true})));
    RunFrames(20);
    EXPECT_EQ(Player->MenuTutorialCompleted.Keys(), (List<int>{0, 2}));
}

TEST_F(StoreProgressTest, OnlyTheOwnShowroomIsKeptAndAClaimRestartsItsSlot) {
    const auto car = Player->CarDatas.First()->InstanceID;
    const auto room = [car](ShowRoomSlotState state) {
        const auto item = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = car});
        return New<data::ShowRoomData>(
            {.ShowRoomCarSlots = {New<ShowRoomSlot>({.Id = 1, .State = state, .Data = item})}});
    };
    Server.Script(ApiList::GetShowRoomData,
                  {Answer::Wire(New<GetShowRoomDataReponse>({room(ShowRoomSlotState::Claimable)}))});
    Server.SetDefault(Answer::Wire(New<ClaimShowRoomIncomeResponse>({nullptr, room(ShowRoomSlotState::Equiped)})));

    Await(Store::GetShowRoomData(New<GetShowRoomDataRequest>({"bob"})));
    EXPECT_FALSE(Store::ShowRoomData());
    const auto shown = Await(Store::GetShowRoomData(New<GetShowRoomDataRequest>({"alice"})))->ShowRoomCarSlots.First();

    Await(Store::ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({{1}})));
    EXPECT_EQ(shown->State, ShowRoomSlotState::Actived);
    EXPECT_EQ(Store::ShowRoomData()->ShowRoomCarSlots.First()->State, ShowRoomSlotState::Equiped);
}

// The stand-in server has no market, showroom or mail to write to.
TEST_F(StoreProgressTest, MarketAndShowroomMoveGoodsOnlyWhenTheServerAgrees) {
    const auto gold = [](int amount) { return New<Price>({.Gold = amount}); };
    const auto sale =
        New<MarketSellRequestData>({.Price = gold(100), .ReceiveAmount = gold(90), .ListingDuration = 120});
    Player->ShowRoomMoney = 1000;
    const auto won = New<ChestReward>(
        {.CarBlueprint = New<CarBlueprint>({102, 3}), .RewardItem = RewardItem::Granted(RewardType::Currency, 1, 7)});
    const std::tuple<const char*, std::function<void()>, Answer, int> cases[]{
        {"proceeds", [&] { Await(Store::OnClaimCurrencyFromSoldItem(sale)); }, Answer::Wire(New<MarketBillData>()), 90},
        {"new price", [&] { Await(Store::ModifyListedItem(sale)); },
         Answer::Wire(New<MarketSellResponseData>({New<MarketSellData>()})), -10},
        {"showroom chest",
         [&] { Await(Store::OpenShowroomChest(New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = "5003"}))); },
         Answer::Wire(New<OpenChestResponseData>({{won}})), 7}};

    for (const auto& [name, run, accepted, change] : cases) {
        const auto before = Player->Gold;
        Server.SetDefault(Answer::Code(ReturnCode::NotAllowed));
        run();
        EXPECT_EQ(Player->Gold, before) << name;

        Server.SetDefault(accepted);
        run();
        EXPECT_EQ(Player->Gold, before + change) << name;
    }
    EXPECT_EQ(Store::CarBlueprintOwned().Sum(&CarBlueprint::FragmentAmount), 3);
}

TEST_F(StoreProgressTest, ClaimingAllMailMarksWhatHasRewardsAndOnlyAfterASuccess) {
    const auto gift = New<MailData>({.reward = {RewardItem::Granted(RewardType::Currency, 1, 5)}});
    const auto news = New<MailData>();
    Store::SaveMailDataOverride({gift, news});
    for (const auto code : {ReturnCode::NotAllowed, ReturnCode::OK}) {
        Server.SetDefault(Answer::Code(code));
        Await(Store::ClaimAllMail(New<UpdateMailRequestData>()));
        EXPECT_EQ(gift->wasClaimed, code == ReturnCode::OK);
    }
    EXPECT_FALSE(news->wasOpened);
    EXPECT_EQ(Player->Gold, 1000);  // The reward popup grants it.
}

}  // namespace
}  // namespace test
