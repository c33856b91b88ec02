// From the finish through the results to the next race, against the stand-in server.

#include <cstdlib>

#include <gmock/gmock.h>

#include "app/campaign_race.h"
#include "common/events/static_event_broker.h"
#include "common/variables/variable_object.h"
#include "data/config/campaign_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/rank_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/gui/text/text.h"
#include "engine/platform/device.h"
#include "engine/platform/screen.h"
#include "menu/campaign/open.h"
#include "net/offline/cached_records.h"
#include "net/offline/local_database.h"
#include "net/offline/pending_calls.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "net/store/progress/rank.h"
#include "net/store/social/profile.h"
#include "race/items/vehicle_ability.h"
#include "race/items/weapons/rocket_mode_event.h"
#include "race/results/end_game_manager.h"
#include "race/results/screen/race_standings.h"
#include "race/session/game_play_manager.h"
#include "race/session/modes/rocket_mode_manager.h"
#include "race/session/race_scenes.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "tests/driver/driver.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/support/built_bundles.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/campaign_progress.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class ResultsJourney : public testing::Test {
protected:
    ResultsJourney() {
        Log::SetLevel(LogLevel::Silent);
        Launch();
    }
    void TearDown() override { Game.Finish(); }

    void Launch() {
        Game.Restart();
        StartGame();
        WaitForStage(Game);
        WaitForNextRace();
    }
    void Enter(int level, int map = 0) {
        StartCampaignStage(map, level);
        WaitForNextRace();
    }
    void EnterNonLinear() {
        SelectCampaignStage(0, 0);
        UserData::SelectStage({0, 0, CampaignModeType::NonLinear});
        UserData::HandOverRace();
        Scenes::LoadAsync(std::string(RaceScenes::Preparation));
        WaitForNextRace();
    }
    void WaitForNextRace() {
        Game.WaitUntil("the next race", [&] {
            const auto race = GamePlayManager::Instance();
            return !CurrentRace && race && race->IsCompleteInit && !Driver::Visible("LoadingScreen");
        });
        CurrentRace = GamePlayManager::Instance();
    }

    /// From the menu into the stage that the map turns to after a race.
    void GoOnFromTheMap() {
        Game.WaitUntil("the menu", IsInMenu);
        menu::ShowCampaignHorizontalLayer();
        Game.RunSeconds(6);  // It lights the road to the next stage.
        EnterRaceFromMenu(Game, UserData::MapSelectedOnSectionIndex(), UserData::LevelSelectedOnSection());
        CurrentRace = GamePlayManager::Instance();
    }

    /// Cuts the race short, with the player home in that place and 24 seconds of nitro, which are worth 120 points.
    void FinishIn(int place) {
        WaitForStartSignal(Game);
        Player::CurrentCar()->ActionTracker->RecordAction("NITRO", 24);
        driver::FinishIn(Game, place);
    }
    static void HoldBackThe(bool isPlayer) {
        for (const auto& car : GamePlayManager::Instance()->Cars) {
            if (car->IsPlayerCar == isPlayer) HoldBack(car);
        }
    }
    /// By place or, where the mode has one, by its goal.
    void Decide(bool wins) {
        WaitForStartSignal(Game);
        const auto seconds = Content::Load<VariableObject<float>>("RaceTimer");
        switch (GameStatic::Mode()) {
            case ModePlay::Elimination: HoldBackThe(!wins); break;
            case ModePlay::Rocket:
                for (int hit = 0; wins && hit < 9; ++hit) RocketModeEvent::PlayerRocketHit_RocketMode(3);
                seconds->SetValue(1);
                break;
            case ModePlay::CheckPoint:
            case ModePlay::TimeTrial: seconds->SetValue(wins ? 500 : 1); break;
            default: return FinishIn(wins ? 1 : GamePlayManager::Instance()->Cars.Count());
        }
        FinishRace(Game);
    }

    void JoinMatch(bool isRanked) {
        const auto lobby = New<Lobby>();
        lobby->SettingData()->MaxVehicle = 2;
        for (const auto* name : {"Me", "Rival"}) {
            const auto client = New<Client>(String(name));
            client->Id = lobby->Members().Count() + 1;
            client->ChangeProfile(New<NetProfileData>({.Name = name, .AvatarId = 1, .RegionId = 3, .RankId = 1}));
            client->ChangeCar(
                New<NetVehicleInfo>({.MaxSpeed = 50, .MaxAcceleration = 10, .BaseModel = "Sport_Kestrel"}));
            lobby->Add(client);
        }
        lobby->IsRanked = isRanked;
        PrepareOnlineRace(lobby, 0);
    }
    void WinMatch() {
        Scenes::LoadAsync(std::string(RaceScenes::Preparation));
        WaitForNextRace();

        // As the match server would.
        Broker().OnStartRevPhase.Raise();
        WaitForStartSignal(Game);
        for (float time = 60; const auto& car : GamePlayManager::Instance()->Cars) {
            car->ActionTracker->FinishRaceTime.SetValue(time++, 1000);
            car->StopRacing();
            if (car->IsPlayerCar) Game.WaitUntil("the call, while others race", [] { return Driver::Shows("1ST!"); });
        }
        Broker().OnFinishRace.Raise();
    }

    void WinThirdRankedRaceBeforeTheOthers() {
        const auto id = DataManagerStatic::AccountID().Str();
        JoinMatch(true);
        Server.AddRankedMatch(id, 2);
        const auto winTwo = [](data::PlayerData& player) {
            Rules::SetRankedWins(player, DataManagerStatic::GetPVPSeasonId(), 2);
        };
        winTwo(*DataManagerStatic::PlayerData());
        Server.Change(id, [&](auto& account) { winTwo(*account.Player); });
        Scenes::LoadAsync(std::string(RaceScenes::Preparation));
        WaitForNextRace();
        Broker().OnStartRevPhase.Raise();
        WaitForStartSignal(Game);
        Player::CurrentCar()->ActionTracker->FinishRaceTime.SetValue(60, 1000);
        Player::CurrentCar()->StopRacing();
        Game.WaitUntil("the call, while others race", [] { return Driver::Shows("1ST!"); });
    }

    void OpenResults() {
        Game.WaitUntil("the prompt", [] { return Driver::Shows("TAP TO CONTINUE"); });
        Game.Tap("CutSceneLayer");
    }
    void WaitForContinue() {
        Game.PlaceOf("ContinueBtn");
        Game.RunSeconds(1);
    }
    void Continue() {
        WaitForContinue();
        Game.Tap("ContinueBtn");
        Game.RunSeconds(1);
    }
    void WinUpToStandings() {
        FinishIn(1);
        OpenResults();
        Continue();
        WaitForContinue();
    }

    /// Watches the clip, turns the cards, looks at one and goes on.
    void OpenChest(std::string_view wayOut = "TabToContinuteButton") {
        Game.Tap("FlipCardsButton");
        Game.PlaceOf("TabToContinuteButton");
        EXPECT_TRUE(Driver::Visible("AccessoryCard/IconAccessory") || Driver::Visible("BlueprintCard/IconCar"));
        if (Driver::Visible("AccessoryCard")) {
            Game.Tap("AccessoryCard");
            Game.RunSeconds(1);  // The details open over the middle.
            Game.Tap("PopupPackDetailAccessory/Outside");
            Game.RunSeconds(1);
        }
        Game.Tap(wayOut);
    }

    static std::string TextAt(std::string_view target) { return Driver::Visible(target)->Find<Text>()->GetText(); }
    int CallsOf(std::string_view route) const { return static_cast<int>(std::ranges::count(Server.Routes, route)); }
    /// Today's, as the server counts it.
    float MissionProgress(QuestKeyType kind) {
        const auto design = ConfigData::GetQuestConfigItemsByKeyID(static_cast<int>(kind), QuestType::DailyQuest)[0];
        const auto held =
            Server.Account(DataManagerStatic::AccountID())->Quests->DailyQuestDatas.Find([&](const auto& quest) {
                return quest->ID == design->QuestId;
            });
        return held ? held->CurrentProgress : 0;
    }
    void ExpectCash(int cash) {
        EXPECT_EQ(DataManagerStatic::CurrentCash(), cash);
        const auto kept = Server.Account(DataManagerStatic::AccountID())->Player;
        EXPECT_EQ(kept->Cash, cash);
        EXPECT_EQ(kept->Gold, DataManagerStatic::CurrentGold());
        EXPECT_EQ(kept->Exp, DataManagerStatic::CurrentExp());
        EXPECT_EQ(kept->AccessoryDatas.Count(), DataManagerStatic::PlayerData()->AccessoryDatas.Count());
    }

    std::vector<OutGameLayer> Returns;
    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 30}};
    test::LocalServer Server;
    Weak<GamePlayManager> CurrentRace;
};

TEST_F(ResultsJourney, TwoRacesPayOnceEachAndAnAdvertDoublesOne) {
    Enter(0);
    int cash = DataManagerStatic::CurrentCash();
    WaitForStartSignal(Game);
    Player::CurrentCar()->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Shield, 0));
    Player::CurrentCar()->OnUseAbility.Raise();
    FinishIn(1);
    Broker().OnFinishRace.Raise();
    OpenResults();
    WaitForContinue();
    EXPECT_EQ(MissionProgress(QuestKeyType::UseItem), 1) << "It counts, though nothing came for it to stop";

    // 90 for the place and 120 for the nitro are 10 above the last star, at 2 cash each.
    EXPECT_TRUE(Driver::Shows("First place") && Driver::Shows("Nitro"));
    EXPECT_EQ(TextAt("TotalScoreText"), "210");
    EXPECT_TRUE(Driver::Visible("Star3/StarOn") && Driver::Visible("Progress"));
    EXPECT_EQ(TextAt("QuantityText"), "20");
    Continue();
    WaitForContinue();
    EXPECT_TRUE(Driver::Shows("+ 210") && Driver::Shows("1,150"));
    ExpectCash(cash += 1150 + 20);

    Game.Tap("AdsBtn");
    Game.Tap("WatchAd");
    Game.WaitUntil("the doubled reward", [] { return Driver::Shows("2,300"); });
    EXPECT_FALSE(Driver::Visible("AdsBtn"));
    ExpectCash(cash += 1150 + 20);

    Continue();
    Game.WaitUntil("the chest's progress", [] { return Driver::Shows("33%"); });
    GoOnFromTheMap();
    ASSERT_EQ(UserData::LevelSelectedOnSection(), 1);

    // Second place loses a duel, so it earns what a fourth place does: two fifths of 1,300.
    FinishIn(2);
    OpenResults();
    WaitForContinue();
    EXPECT_TRUE(Driver::Shows("Not qualified"));
    Continue();
    GoOnFromTheMap();
    EXPECT_EQ(UserData::LevelSelectedOnSection(), 1);
    ExpectCash(cash += 520);
    EXPECT_EQ(CallsOf(ApiList::BUpdateRaceResult), 2);
    EXPECT_EQ(test::AnalyticsLines("game_end").size(), 2);
    EXPECT_EQ(test::AnalyticsLines("highest_linear_stage_id_1").size(), 1);

    Server.Stop();
    Launch();
    EXPECT_EQ(DataManagerStatic::CurrentCash(), cash);
}

TEST_F(ResultsJourney, SkippingShowsTheFinalPlacesAndRewardsAndAReplayPaysNothing) {
    Enter(0);
    FinishIn(2);
    OpenResults();
    Game.Tap("SkipAnimationBtn");
    EXPECT_EQ(TextAt("TotalScoreText"), "180");
    EXPECT_TRUE(Driver::Visible("Star2/StarOn") && !Driver::Visible("Star3/StarOn"));
    Game.Tap("ContinueBtn");
    Game.Tap("SkipAnimationBtn");
    Game.RunFrames();

    std::vector<std::pair<float, std::string>> rows;
    for (const auto& row : Driver::Visible("RaceStading")->FindAllInChildren<RaceStandingItem>())
        rows.emplace_back(-row->GetTransform()->Position().y, row->FindInChildren<Text>()->GetText());
    ASSERT_EQ(rows.size(), 6);
    std::ranges::sort(rows);
    for (int place = 1; const auto& row : rows) EXPECT_EQ(row.second, fmt::format("{:02}", place++));
    EXPECT_TRUE(Driver::Shows("920") && Driver::Visible("AdsBtn"));
    Game.RunSeconds(2);  // A double tap on the skipping must not reach the ad.
    Device::SetNetworkReachability(Reachability::None);
    Game.Tap("AdsBtn");
    Game.Tap("NoInternet/OkButton");
    Device::SetNetworkReachability(Reachability::Lan);
    EXPECT_TRUE(Driver::Visible("AdsBtn"));

    const int cash = DataManagerStatic::CurrentCash();
    Enter(0);
    WinUpToStandings();
    EXPECT_FALSE(Driver::Visible("AdsBtn"));
    ExpectCash(cash);
}

/// A phone is folded, or another app opens beside the game.
TEST_F(ResultsJourney, TheBoardsFollowANewWidth) {
    const auto rightEdge = [](std::string_view target) {
        return RectTransform::Of(Driver::Visible(target))->ScreenRect().Max().x;
    };
    Enter(0);
    FinishIn(1);
    OpenResults();
    WaitForContinue();
    const auto before = Screen::Size();
    const float starOfWide = rightEdge("Star3");
    Screen::Resize(440, 960);
    Game.RunFrames(3);
    EXPECT_LT(rightEdge("Star3"), 440);

    Continue();
    WaitForContinue();
    const float rowOfNarrow = rightEdge("RaceStading/ContentRect");
    EXPECT_LT(rightEdge("ScoreText"), 440);
    Screen::Resize(static_cast<int>(before.x), static_cast<int>(before.y));
    Game.RunFrames(3);
    EXPECT_GT(rightEdge("ScoreText"), rowOfNarrow);
    EXPECT_LT(rightEdge("ScoreText"), before.x);
    EXPECT_GT(starOfWide, 440);
}

TEST_F(ResultsJourney, AChestStageOffersItsChestOnlineAndOffline) {
    for (const int map : {0, 1}) {
        test::PassStagesBefore(Server, map, 2);
        if (map == 1) Device::SetNetworkReachability(Reachability::None);
        Enter(2, map);
        WaitForStartSignal(Game);
        HoldBackThe(false);
        ASSERT_TRUE(FinishRace(Game).Qualified);
        Continue();  // The results of an elimination race open without a tap.
        EXPECT_EQ(QuorUtils::PlayerRank(), 1);
        Continue();
        Game.PlaceOf("ClaimButton");
        Game.Tap("ClaimButton");
        OpenChest(map == 0 ? "TabToContinuteButton" : "TurningButton");
        EXPECT_EQ(std::ssize(test::AnalyticsLines("crate_open")), map + 1);
        Game.WaitUntil("the menu", IsInMenu);
    }

    // The result and the chest that were won offline arrive with the next call.
    const int cash = DataManagerStatic::CurrentCash();
    Device::SetNetworkReachability(Reachability::Lan);
    Enter(0);
    ExpectCash(cash);
}

TEST_F(ResultsJourney, WithoutAChestToShowTheStandingsLeadOut) {
    const auto stages = ConfigData::GetMapConfig(0)->RaceConfig->RaceLevels;
    for (const bool isUnknown : {false, true}) {
        for (const auto& map : ConfigData::GetAllCampaignConfig()) {
            for (const auto& stage : map->RaceConfig->RaceLevels) stage->ChestReward = nullptr;
        }
        if (isUnknown) {
            stages[1]->ChestReward = RewardItem::Granted(RewardType::Chest, 9999, 1);
            Game.ExpectError("Không tìm thấy chest có id: 9999");
        }
        Enter(isUnknown ? 1 : 0);
        WinUpToStandings();
        EXPECT_FALSE(Broker().HasChest());
        Game.Tap("ContinueBtn");
        Game.WaitUntil("the menu", IsInMenu);
    }
    EXPECT_TRUE(test::AnalyticsLines("crate_open").empty());
}

TEST_F(ResultsJourney, TheServerPaysAndOpensAsMuchAsTheGameOnEveryStage) {
    test::MountBuiltBundles();
    const int maps = std::getenv("TESSALOON_LONG_TESTS") ? ConfigData::GetTotalMap() : 1;
    for (int stage = 0; stage < maps * ConfigData::GetMaxMatchOnMap(0); ++stage) {
        const int map = stage / ConfigData::GetMaxMatchOnMap(0), level = stage % ConfigData::GetMaxMatchOnMap(0);
        for (const bool wins : {false, true}) {
            SCOPED_TRACE(fmt::format("map {} level {} {}", map, level, wins ? "won" : "lost"));
            Enter(level, map);
            const int cash = DataManagerStatic::CurrentCash();
            Decide(wins);
            Game.RunSeconds(3);

            EXPECT_GT(DataManagerStatic::CurrentCash(), cash);
            ExpectCash(DataManagerStatic::CurrentCash());
            const auto player = DataManagerStatic::PlayerData();
            for (const auto& side : {player, Server.Account(player->AccountId)->Player}) {
                EXPECT_EQ(Rules::IsWinningPlace(Rules::BestPlaceSoFar(*side, map, level)), wins);
                EXPECT_EQ(ConfigData::IsMatchPassed(side, stage + 1), wins);
            }
        }
    }
}

TEST_F(ResultsJourney, MissingTheGoalInFirstPlaceLeavesTheStageToBeWon) {
    constexpr int RocketStage = 3;
    test::PassStagesBefore(Server, 0, RocketStage);
    Enter(RocketStage);
    WaitForStartSignal(Game);
    HoldBackThe(false);
    ASSERT_FALSE(FinishRace(Game).Qualified);
    OpenResults();
    WaitForContinue();
    const auto player = DataManagerStatic::PlayerData();
    EXPECT_EQ(Rules::BestPlaceSoFar(*player, 0, RocketStage), 4);
    EXPECT_EQ(player->CampaignProcess[0]->MatchProcessData[RocketStage]->NumberTimesPlayed, 0) << "Only wins count";
    EXPECT_EQ(Server.Account(DataManagerStatic::AccountID())->Player->RaceHistory.Last().Value, "Lost");
    Continue();

    GoOnFromTheMap();
    EXPECT_EQ(UserData::LevelSelectedOnSection(), RocketStage);
    EXPECT_FALSE(UserData::HasWonCurrentLevel());
}

TEST_F(ResultsJourney, ARaceIsKeptFromItsFinishOnAndShownAsSoonWhateverTheLineDoes) {
    using namespace LocalDatabaseManager;
    const std::pair<const char*, std::function<void()>> lines[]{
        {"all is well", [] {}},
        {"no reply comes", [&] { Server.Fault = test::LocalServer::Loss::EveryReply; }},
        {"there is no network", [] { Device::SetNetworkReachability(Reachability::None); }}};
    const auto id = DataManagerStatic::AccountID().Str();
    const auto folder = Database().Disk->PathOf(DataFile::User).parent_path();
    int frame = 0, shownAt = 0, usually = 0;
    Broker().OnInitDataEndGameComplete += [&] { shownAt = frame; };
    Game.ExpectError("Lỗi cập nhật end game");
    for (const auto& [line, happen] : lines) {
        SCOPED_TRACE(line);
        Enter(0);
        WaitForStartSignal(Game);
        const int races = DataManagerStatic::PlayerData()->TotalRaceFinished + 1;
        const int wins = DataManagerStatic::GetProfileResponse().Result()->FirstPlaceCount + 1;
        happen();
        Player::CurrentCar()->StopRacing();
        for (frame = 1; frame <= 60; ++frame) {
            SCOPED_TRACE(frame);
            Game.RunFrames(1);
            DataFiles disk(folder);  // As a kill would leave it.
            ASSERT_EQ(disk.LoadTData<Shared<PlayerData>>(DataFile::User)->TotalRaceFinished, races);
            ASSERT_EQ(disk.LoadTData<Shared<GetProfileResponseData>>(DataFile::Profile)->FirstPlaceCount, wins);
            const bool isQueued =
                disk.LoadTData<List<Shared<LocalAPIData>>>(DataFile::LocalAPI).Any([](const auto& call) {
                    return call->apiName == ApiList::UpdateRaceResult;
                });
            ASSERT_TRUE(isQueued || Server.Account(id)->Player->TotalRaceFinished == races);
        }
        if (usually == 0) usually = shownAt;
        EXPECT_LE(shownAt, usually);
        Server.Fault = test::LocalServer::Loss::None;
        Device::SetNetworkReachability(Reachability::Lan);
    }
}

TEST_F(ResultsJourney, LeavingBeforeTheFinishIsALossWithoutAReport) {
    Enter(0);
    WaitForStartSignal(Game);
    Broker().OnReturnMainMenu.Raise(false);
    Game.WaitUntil("the menu", IsInMenu);
    EXPECT_TRUE(DataManagerStatic::PlayerData()->RaceHistory.Any([](auto race) { return race.Value == "Lost"; }));
    EXPECT_EQ(test::AnalyticsLines("game_end").size(), 1);
    EXPECT_EQ(CallsOf(ApiList::BUpdateRaceResult), 0);
}

TEST_F(ResultsJourney, TheFirstNonLinearWinFillsTheBattleChest) {
    EnterNonLinear();
    const int cash = DataManagerStatic::CurrentCash();
    FinishIn(1);
    OpenResults();
    WaitForContinue();
    EXPECT_FALSE(Driver::Visible("StarOff"));
    Continue();
    WaitForContinue();
    EXPECT_TRUE(DataManagerStatic::PlayerData()->BattleChestInfo->HasWonFirstMatch);
    EXPECT_TRUE(Driver::Visible("HaloObj"));
    ExpectCash(cash + 500);
}

TEST_F(ResultsJourney, ABattleChestWithoutAFreeSlotSaysThatItWaits) {
    Server.Change(DataManagerStatic::AccountID(), [](auto& account) {
        auto& chests = *account.Player->BattleChestInfo;
        chests.HasWonFirstMatch = true;
        for (const auto& slot : chests.ChestItems)
            *slot = {.State = BattleChestState::ReadyToUnlock, .ChestId = "3102"};
        chests.Progress.Set("0", {New<BattleChestProgress>({.Difficulty = DifficultType::Easy, .Current = 2})});
    });
    EnterNonLinear();
    FinishIn(1);
    OpenResults();
    WaitForContinue();
    EXPECT_TRUE(Driver::Visible("NoFreeSlotNote"));
    Continue();
    WaitForContinue();
    EXPECT_FALSE(Driver::Visible("HaloObj"));
}

TEST_F(ResultsJourney, OfflineTheBattleChestSaysSoAndCountsNothing) {
    EnterNonLinear();
    Device::SetNetworkReachability(Reachability::None);
    FinishIn(1);
    OpenResults();
    WaitForContinue();
    EXPECT_TRUE(Driver::Visible("NoInternetGO"));
    Continue();
    WaitForContinue();
    EXPECT_FALSE(Driver::Visible("HaloObj"));
}

TEST_F(ResultsJourney, ALobbysRacePaysNothingAndLeavesWithoutAPress) {
    const int cash = DataManagerStatic::CurrentCash();
    JoinMatch(false);
    WinMatch();
    Broker().OnReturnMainMenu += [this](bool) { Returns.push_back(MenuEntry::Current().LayerToShowOnExit); };
    OpenResults();
    Game.RunSeconds(7);
    EXPECT_TRUE(Driver::Shows("Rival"));
    EXPECT_TRUE(Returns.empty());

    Game.WaitUntil("the way out", [&] { return !Returns.empty(); });
    EXPECT_EQ(Returns, std::vector{OutGameLayer::LobbyRoomLayer});
    EXPECT_EQ(test::AnalyticsLines("game_end_pvp_custom").size(), 1);
    EXPECT_EQ(test::AnalyticsLines("game_end_pvp_custom_local").size(), 1);
    ExpectCash(cash);
}

TEST_F(ResultsJourney, AThirdRankedWinOpensItsChestAndItsRankWhateverStageIsSelected) {
    SelectCampaignStage(0, 0);
    JoinMatch(true);
    Device::SetNetworkReachability(Reachability::None);  // No matchmaker has started this match.
    DataManagerStatic::SetTotalWinsByGameModePVP(DataManagerStatic::GetPVPSeasonId(), 2);
    const int oldScore = ConfigData::GetRankTypeConverterByScore(0)->RankScore - 1;
    DataManagerStatic::UpdateRankScore(oldScore);
    WinMatch();
    OpenResults();
    Continue();
    WaitForContinue();
    EXPECT_FALSE(Driver::Visible("AdsBtn"));
    Continue();
    WaitForContinue();
    Continue();
    OpenChest();
    EXPECT_TRUE(LocalDatabaseManager::LoadOwedChests().IsEmpty());
    Game.WaitUntil("the promotion", [] { return Driver::Shows("YOU HAVE BEEN PROMOTED"); });
    EXPECT_EQ(DataManagerStatic::PlayerRankScore(), oldScore + ConfigData::GetRankBonusPoints(1) + 90);
}

TEST_F(ResultsJourney, AThirdRankedWinKeepsItsChestWhenTheGameEndsWhileOthersRace) {
    WinThirdRankedRaceBeforeTheOthers();
    Game.Restart();
    LaunchIntoMenu(Game);
    Game.WaitUntil("the chest", [] { return Driver::Shows("FLIP ALL"); });
}

TEST_F(ResultsJourney, AThirdRankedWinShowsItsChestInTheMenuWhenThePlayerLeavesTheOthers) {
    WinThirdRankedRaceBeforeTheOthers();
    Broker().OnReturnMainMenu.Raise(true);
    Game.WaitUntil("the chest", [] { return Driver::Shows("FLIP ALL"); });
    EXPECT_TRUE(LocalDatabaseManager::LoadOwedChests().IsEmpty());
    ExpectCash(DataManagerStatic::CurrentCash());
}

TEST_F(ResultsJourney, ARankedResultCountsOnceWhateverGoesWrong) {
    using Loss = test::LocalServer::Loss;
    const std::vector<std::pair<const char*, std::function<void()>>> mishaps{
        {"the report is lost", [&] { Server.Fault = Loss::FirstRequest; }},
        {"its reply is lost", [&] { Server.Fault = Loss::FirstReply; }},
        {"all its replies are lost", [&] { Server.LoseRepliesOf = ApiList::UpdateRaceResultPvP; }},
        {"there is no network", [] { Device::SetNetworkReachability(Reachability::None); }},
        {"the player leaves",
         [] { Broker().OnInitDataEndGameComplete += [] { Destroy(Scenes::Find<EndGameManager>()->GetObject()); }; }}};
    const auto id = DataManagerStatic::AccountID().Str();
    JoinMatch(true);
    Game.ExpectError("Lỗi cập nhật end game");
    for (int races = 0; const auto& [mishap, happen] : mishaps) {
        SCOPED_TRACE(mishap);
        Server.AddRankedMatch(id, 2);
        WinMatch();
        happen();
        Game.RunSeconds(2);

        Server.Fault = Loss::None;
        Server.LoseRepliesOf.clear();
        Device::SetNetworkReachability(Reachability::Lan);
        const auto replay = LocalDatabaseManager::SendLocalData2();
        Game.WaitUntil("the replay", [&] { return replay.IsDone(); });
        const auto player = DataManagerStatic::PlayerData(), kept = Server.Account(id)->Player;
        EXPECT_EQ(ToJson(player->PvPRankData), ToJson(kept->PvPRankData));
        EXPECT_EQ(player->RankWinStreak, kept->RankWinStreak);
        EXPECT_EQ(player->TotalPvPRaceFinished, ++races);
        EXPECT_EQ(kept->TotalPvPRaceFinished, races);
    }
}

}  // namespace
}  // namespace driver
