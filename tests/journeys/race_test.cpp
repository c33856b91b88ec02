#include <gmock/gmock.h>

#include "app/campaign_race.h"
#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/device/config.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/nitro_item.h"
#include "data/records/race/race_level.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/belongings.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/physics/physics.h"
#include "engine/platform/device.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/transform.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/items/weapons/rocket_mode_event.h"
#include "race/loop/core_updaters.h"
#include "race/session/game_play_manager.h"
#include "race/session/modes/tool_object.h"
#include "race/session/preparation/vehicle_information.h"
#include "race/session/race_manager.h"
#include "race/session/race_scenes.h"
#include "race/session/session_slots.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/cache/game_cache.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "tests/driver/race_run.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// The stages of every map.
enum Stage { StandardStage, SoloStage, EliminationStage, RocketStage, CheckPointStage, TimeTrialStage };

class RaceJourney : public testing::Test {
protected:
    RaceJourney() {
        Log::SetLevel(LogLevel::Silent);
        Device::SetNetworkReachability(Reachability::None);
        const auto loading = LoadLocalGame();
        Game.WaitUntil("the player", [&] { return loading.IsDone(); });
        Broker().OnFinishRace += [this] { ++Finishes; };
        ChannelCenter::AddListener("Win", [this] { ++Wins; });
    }
    void TearDown() override { Game.Finish(); }

    static Shared<RaceLevel> Design(Stage stage) { return ConfigData::GetRaceLevel(0, stage); }
    static List<Weak<BaseCarController>> Cars() { return GamePlayManager::Instance()->Cars; }
    template <class T>
    static T Variable(const char* key) {
        return Content::Load<VariableObject<T>>(key)->Value();
    }

    void Start(Stage stage) {
        EnterRace(Game, 0, stage);
        WaitForStartSignal(Game);
    }

    /// Plays on for long enough that a second finish would come.
    RaceReport FinishOnce() {
        const auto report = FinishRace(Game);

        Game.RunSeconds(10);
        EXPECT_EQ(std::exchange(Finishes, 0), 1);
        EXPECT_EQ(std::exchange(Wins, 0), report.Qualified ? 1 : 0);
        return report;
    }

    static void HoldBackBots() {
        for (const auto& car : Cars().Slice(1, Cars().Count())) HoldBack(car);
    }

    void ExpectWayBack(Stage stage, const char* error) {
        Config::Current().IsPlayed = true;
        Game.ExpectError(error);
        StartCampaignStage(0, stage);
        Game.RunSeconds(3);
        EXPECT_TRUE(Scenes::Named(RaceScenes::Menu));
        Game.CheckLog();
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 30}};
    int Finishes = 0;
    int Wins = 0;
};

TEST_F(RaceJourney, TheSpecialCarFliesForAWhileAndLands) {
    constexpr int flyingCar = 110;
    auto& player = *DataManagerStatic::PlayerData();
    Rules::AddCar(player, CarHelper::CreateCarData(*ConfigData::GetCarById(flyingCar), Quality::Common, "flyer"));
    Rules::RaceWith(player, Rules::FindCar(player, "flyer"));
    DataManagerStatic::GetCarDataEquipped(true);
    player.HasCompletedTutorialOne = true;
    StartCampaignStage(0, StandardStage);
    Game.WaitUntil("the race", [] { return RaceManager::Instance() && GamePlayManager::Instance(); });
    WaitForStartSignal(Game);

    const auto car = Cars()[0];
    const auto heightOverRoad = [&] {
        const Ray down{car->GetTransform()->Position() + Vectors::Up, Vectors::Down};
        const auto road =
            Physics::Raycast(down, 100, {.Mask = LayerMask::Of({*Layers::Find("Road")}), .Triggers = Triggers::Ignore});
        return road ? road->Distance - 1 : 0;
    };
    Game.RunSeconds(4);
    EXPECT_LT(heightOverRoad(), 0.5f);

    car->OnUseSkill.Raise();
    float highest = 0;
    Game.WaitUntil("the car to be down again", [&] {
        highest = std::max(highest, heightOverRoad());
        return highest > 1 && !car->UsingFictionSkill;
    });
    EXPECT_GT(highest, 2);
    Game.RunSeconds(1);
    EXPECT_LT(heightOverRoad(), 0.5f);
}

TEST_F(RaceJourney, EveryModeEndsOnceWithTheCarsInOrder) {
    DataManagerStatic::PlayerData()->RaceHistory = List<StringPair>::New();
    // One after another in one run, so that nothing of a race may spoil the next.
    const std::vector<std::pair<ModePlay, int>> modes{{ModePlay::Standard, 6},    {ModePlay::Solo, 2},
                                                      {ModePlay::Elimination, 6}, {ModePlay::Rocket, 5},
                                                      {ModePlay::CheckPoint, 6},  {ModePlay::TimeTrial, 6}};
    for (int race = 0; const auto& [mode, cars] : modes) {
        SCOPED_TRACE(EnumName(mode));
        const int map = race++ % 3;
        EnterRace(Game, map, LevelOf(map, mode));
        auto home = List<std::string>::New();
        for (const auto& car : Cars()) {
            car->OnChangeLap += [home, name = car->Name()](int lap) mutable {
                if (lap == GameStatic::LapCount() + 1) home.Add(name);
            };
        }
        const auto report = FinishOnce();

        EXPECT_EQ(report.Mode, EnumName(mode));
        ASSERT_EQ(std::ssize(report.Standings), cars);
        EXPECT_TRUE(report.Standings[report.Place - 1].IsPlayer);
        for (int place = 0; place < std::min(home.Count(), report.Place); ++place)
            EXPECT_EQ(report.Standings[place].Name, home[place]);
        for (int place = 1; place < cars; ++place) {
            const auto& [ahead, behind] = std::tie(report.Standings[place - 1], report.Standings[place]);
            if (ahead.State == "Race") EXPECT_GT(ahead.Distance, behind.Distance - 2);
        }
    }
    EXPECT_EQ(DataManagerStatic::PlayerData()->RaceHistory.Count(), 6);
    EXPECT_EQ(test::AnalyticsLines("game_start").size(), 6);
    EXPECT_EQ(test::AnalyticsLines("ingame_go").size(), 6);

    // The race's clock has run on for ten seconds, but the player was home in time.
    ASSERT_EQ(GameStatic::Mode(), ModePlay::TimeTrial);
    const float finish = Player::CurrentCar()->ActionTracker->FinishRaceTime;
    for (const auto [margin, isWon] : {std::pair{0.01f, true}, {-0.01f, false}}) {
        Content::Load<FloatVariable>("RaceTimer")->SetValue(finish + margin);
        EXPECT_EQ(RaceManager::Instance()->IsQualified(Player::CurrentCar()), isWon);
    }
}

TEST(RaceSeed, DecidesTheResult) {
    const auto play = [](std::uint64_t seed) {
        const test::TemporaryFolder data;
        Driver game({.Game = {.DataFolder = data.Path()}, .Seed = seed, .FramesPerSecond = 30});
        return PlayRace(game, {}).Standings;
    };
    EXPECT_EQ(play(7), play(7));
    EXPECT_NE(play(7), play(8));
}

TEST_F(RaceJourney, ARaceThatCannotStartSaysSoOnceAndGoesBack) {
    const int errorsBefore = Log::ErrorCount();
    Design(StandardStage)->Scene = "NoSuchMap";
    ExpectWayBack(StandardStage, "NoSuchMap");
    Design(SoloStage)->Layout = "NoSuchLayout";
    ExpectWayBack(SoloStage, "NoSuchLayout");
    Design(RocketStage)->Enemies = List<Shared<CarEnemy>>::New();
    ExpectWayBack(RocketStage, "The race cannot start");
    EXPECT_EQ(Log::ErrorCount() - errorsBefore, 3);

    Start(TimeTrialStage);
}

TEST_F(RaceJourney, EliminationSparesTheWinningPlaces) {
    Design(EliminationStage)->EliminationRoundConfig->WinningPositions = 3;
    Design(EliminationStage)->EliminationRoundConfig->CarsEliminatedPerRound = 2;
    Start(EliminationStage);
    HoldBackBots();
    int eliminated = 0;
    RaceManager::Instance()->LeaderBoard->ElimilateAParticipant += [&](auto) { ++eliminated; };
    const auto report = FinishOnce();

    // Rounds of 30 and 20 seconds take two cars and one, and the race ends two seconds later.
    EXPECT_EQ(eliminated, 3);
    EXPECT_NEAR(report.SimulatedSeconds, 52, 0.2);
    EXPECT_EQ(report.Place, 1);
    EXPECT_TRUE(report.Qualified);
}

TEST_F(RaceJourney, AnEliminatedPlayerLosesFourSecondsLater) {
    Design(EliminationStage)->EliminationRoundConfig->CarsEliminatedPerRound = 2;
    Start(EliminationStage);
    HoldBack(Player::CurrentCar());
    const auto report = FinishOnce();

    EXPECT_NEAR(report.SimulatedSeconds, 34, 0.2);
    EXPECT_FALSE(report.Qualified);
    EXPECT_EQ(report.Standings[4].State, "Eliminated");
    EXPECT_EQ(report.Standings[5].State, "Eliminated");
    EXPECT_GE(report.Place, 5);
}

TEST_F(RaceJourney, TimeGatesAddTimeForThePlayerAndRunningOutLoses) {
    Design(CheckPointStage)->CheckPointLapConfig->DefaultTimer = 55;
    Design(CheckPointStage)->CheckPointLapConfig->CheckPoints[0]->CheckPointBonusTime = 50;
    Start(CheckPointStage);
    HoldBackBots();
    EXPECT_TRUE(FinishOnce().Qualified);
    EXPECT_GT(Variable<float>("RaceTimer"), 55);

    // A clock in the player's way adds five seconds.
    Start(CheckPointStage);
    const auto car = Player::CurrentCar()->GetTransform();
    Instantiate(Content::Load<SceneObject>("race/ClockItem"), car->Position() + car->Up(), car->Rotation());
    Game.RunSeconds(0.5);
    EXPECT_NEAR(Variable<float>("RaceTimer"), 55 + 5 - 0.5, 0.2);

    // One that the player blinks over has been passed.
    const auto player = Player::CurrentCar();
    const auto isNearGate = [&] {
        return Distance(player->Projector().Position, Scenes::FindByName("TimeGate")->GetTransform()->Position()) < 25;
    };
    Game.WaitUntil("the gate", isNearGate, 50);
    constexpr float Jump = 45;
    player->Blink(BaseCarControllerExtensions::GetPointOnPath(player, Jump, -6, 6));
    player->OnCarBlinkSuccess.Raise(Jump);
    Game.RunSeconds(2);
    EXPECT_EQ(Variable<int>("CurrentRound"), 1);

    // A gate stays where it is until the player has been through, whoever else has.
    Design(CheckPointStage)->CheckPointLapConfig->NumberOfCheckPoints = 1;
    Design(CheckPointStage)->CheckPointLapConfig->DefaultTimer = 5;
    Start(CheckPointStage);
    const auto gate = Scenes::FindByName("TimeGate")->GetTransform();
    const Vector3 place = gate->Position();
    Content::Load<ToolObject>("RaceTools")->GetThroughTimeGate(Cars()[1]);
    Game.RunSeconds(1);
    EXPECT_EQ(gate->Position(), place);
    const auto report = FinishOnce();
    EXPECT_NEAR(report.SimulatedSeconds, 8, 0.2);
    EXPECT_FALSE(report.Qualified);
}

TEST_F(RaceJourney, RocketHitsAddTimeAndDestroyedBotsAreReplaced) {
    Design(RocketStage)->RocketModeConfig->RocketHitRequired = 2;
    Start(RocketStage);
    const auto straggler = Cars()[3];
    HoldBack(straggler);
    Game.RunSeconds(5);
    for (const int index : {1, 2}) {
        Cars()[index]->OnRocketHit_RocketMode.Raise(Player::CurrentCar());
        RocketModeEvent::PlayerRocketHit_RocketMode(3);
    }
    EXPECT_NEAR(Variable<float>("RaceTimer"), 45 - 5 + 2 * 3, 0.2);
    EXPECT_EQ(Variable<int>("RaceScore"), 4);

    // Two come into play: a new car for the player's place in the list, and the first wreck.
    Game.RunSeconds(4);
    ASSERT_EQ(Cars().Count(), 6);
    for (const int index : {1, 5}) {
        EXPECT_EQ(Cars()[index]->CurrentState, RacerState::Race);
        EXPECT_TRUE(Cars()[index]->IsBoostering());
        EXPECT_NEAR(Cars()[index]->CurrentDistance(), Player::CurrentCar()->CurrentDistance(), 150);
    }
    EXPECT_LT(Cars()[2]->ForwardSpeed(), 1) << "A wreck stays behind";
    EXPECT_LT(Player::CurrentCar()->CurrentDistance() - straggler->CurrentDistance(), 150);
    EXPECT_TRUE(Cars()[5]->FindAttachment<UtilityCarAI>());

    // One that has stood for a while comes back at the player's speed, too.
    for (const int index : {1, 5}) Cars()[index]->OnRocketHit_RocketMode.Raise(Player::CurrentCar());
    Game.WaitUntil("the wreck's return", [] { return Cars()[2]->CurrentState == RacerState::Race; });
    EXPECT_GT(Cars()[2]->ForwardSpeed(), Player::CurrentCar()->ForwardSpeed() / 2) << "A brake could still hold it";
    Game.RunSeconds(0.2);
    EXPECT_GT(Cars()[2]->ForwardSpeed(), Player::CurrentCar()->ForwardSpeed() / 2);
    EXPECT_GT(Distance(Cars()[2]->GetTransform()->Position(), Cars()[1]->GetTransform()->Position()), 4);
    const float raceTime = Player::CurrentCar()->ActionTracker->CurentRaceTime();
    for (const auto& back : {Cars()[2], straggler}) EXPECT_FLOAT_EQ(back->ActionTracker->CurentRaceTime(), raceTime);
    EXPECT_FALSE(FinishOnce().Qualified);

    Start(StandardStage);
    const auto infos = Content::Load<RaceInformation>("RaceInformation")->VehicleInfos;
    EXPECT_NE(infos[1]->Name, infos[2]->Name);
}

TEST_F(RaceJourney, AWatchedAdvertFillsTheTankOfAPlayerWhoIsBehind) {
    Design(StandardStage)->NitroAds = New<NitroAds>({.Progress = 3, .Position = 4});
    Start(StandardStage);
    HoldBack(Player::CurrentCar());
    int offers = 0;
    int resumes = 0;
    Broker().OnOpenNitroAds += [&] { ++offers; };
    Broker().OnNitroAdsResume += [&](bool isWatched, Action<>) { resumes += isWatched ? 1 : 100; };
    Device::SetNetworkReachability(Reachability::Lan);
    Game.WaitUntil("the offer", [&] { return offers > 0; });

    Broker().OnClickNitroAds.Raise();
    Game.Tap("WatchAd");
    Game.WaitUntil("the reward", [&] { return resumes > 0; });
    EXPECT_EQ(resumes, 1);
    EXPECT_GT(Player::CurrentCar()->NitroTankAmount(), 90);
    EXPECT_TRUE(GameplayMonitor::Current().HasWatchedNitroAd);
}

TEST_F(RaceJourney, AnOnlineRaceNeedsEveryCar) {
    const auto lobby = New<Lobby>();
    lobby->SettingData()->MaxVehicle = 6;
    for (const auto* name : {"First", "Me", "Rival"}) {
        const auto client = New<Client>(String(name));
        client->Id = lobby->Members().Count() + 1;
        client->ChangeProfile(New<NetProfileData>({.Name = name}));
        client->ChangeCar(New<NetVehicleInfo>({.MaxSpeed = 50, .MaxAcceleration = 10, .BaseModel = "Sport_Kestrel"}));
        lobby->Add(client);
    }
    lobby->IsRanked = true;
    PrepareOnlineRace(lobby, 1);
    GameStatic::Setting()->MirrorPort = 7777;
    int port = 0;
    SessionSlots::Current().StartMatchClient = [&](String, int value) { port = value; };

    GameCache::Current().FireBaseEventStartGamePvP = FirebaseManager::FirebaseEvent("game_start_pvp_rank");

    Scenes::Load(RaceScenes::Preparation);
    Game.WaitUntil("the player's car",
                   [] { return Player::CurrentCar() && GamePlayManager::Instance()->IsCompleteInit; });
    EXPECT_EQ(Cars().Count(), 3);
    EXPECT_EQ(Player::CurrentCar()->Name(), "Me");
    EXPECT_EQ(port, 7777);
    EXPECT_EQ(test::AnalyticsLines("game_start_pvp_rank").at(0)["num_player"], 3);

    lobby->Members()[0]->Data->VehicleData->BaseModel = "NoSuchCar";
    Game.ExpectError("NoSuchCar");
    Game.ExpectError("The race cannot start");
    Scenes::Load(RaceScenes::Preparation);
    Game.WaitUntil("the menu", [] { return !!Scenes::Named(RaceScenes::Menu); });
}

}  // namespace
}  // namespace driver
