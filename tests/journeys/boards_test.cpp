#include <gmock/gmock.h>

#include "app/campaign_race.h"
#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "common/variables/variable_object.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/device.h"
#include "engine/render/camera.h"
#include "net/store/social/emotes.h"
#include "race/blackboard/game_world.h"
#include "race/hud/chat/bot_emotes.h"
#include "race/hud/notices/combat_feed.h"
#include "race/hud/notices/kill_streak.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "race/items/pickups/game_item.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/game_play_manager.h"
#include "race/session/leader_board_controller.h"
#include "race/session/modes/rocket_mode_manager.h"
#include "race/session/modes/tool_object.h"
#include "race/session/race_scenes.h"
#include "race/snapshots/pickup_snapshots.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "spare/race/hud/minimap/mini_map_camera.h"
#include "spare/race/hud/notices/combat_noti_ui_controller.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace driver {
namespace {

/// What the HUD tells of a race.
class BoardsJourney : public testing::Test {
protected:
    enum Stage { Standard, Solo, Elimination, Rocket, CheckPoint, TimeTrial };

    BoardsJourney() {
        Log::SetLevel(LogLevel::Silent);
        Device::SetNetworkReachability(Reachability::None);
    }
    void TearDown() override { Game.Finish(); }

    void Start(Stage stage) {
        EnterRace(Game, 0, stage);
        WaitForStartSignal(Game);
        Game.RunSeconds(2);
    }

    /// Against "Rival the Great".
    void StartOnline() {
        const auto loading = LoadLocalGame();
        Game.WaitUntil("the player", [&] { return loading.IsDone(); });
        DataManagerStatic::SetEquippedEmotes({1, 2, 3});
        const auto lobby = New<Lobby>();
        lobby->SettingData()->MaxVehicle = 6;
        lobby->SetRandomMapId(1);
        for (const auto* name : {"Rival the Great", "Me"}) {
            const auto client = New<Client>(String(name));
            client->Id = lobby->Members().Count() + 1;
            client->ChangeProfile(New<NetProfileData>({.Name = name}));
            const auto car = New<NetVehicleInfo>({.MaxSpeed = 50, .MaxAcceleration = 10, .BaseModel = "Sport_Kestrel"});
            car->AdaptiveAccelerationPresets = {{0, 10}, {200, 5}};
            client->ChangeCar(car);
            lobby->Add(client);
        }
        lobby->IsRanked = true;
        PrepareOnlineRace(lobby, 1);
        Scenes::Load(RaceScenes::Preparation);
        Game.WaitUntil("the HUD", [] { return static_cast<bool>(Scenes::FindByName("Hud")); });
        Game.RunSeconds(3);
        Scenes::Load("MatchHost", LoadMode::Additive);
        WaitForStartSignal(Game);
        Game.RunSeconds(2);
    }

    static Weak<BaseCarController> Rival() {
        const auto cars = GamePlayManager::Instance()->Cars;
        return cars[0]->IsPlayerCar ? cars[1] : cars[0];
    }
    template <class T>
    static Weak<T> Part(std::string_view name) {
        return Scenes::FindByName(name)->Find<T>();
    }
    static std::string TextOf(std::string_view name) { return Part<Text>(name)->GetText(); }

    test::TemporaryFolder Folder;
    Driver Game{{.Game = {.DataFolder = Folder.Path()}}};
};

TEST_F(BoardsJourney, TheStandardDisplayFollowsThePlayer) {
    Start(Standard);
    const auto board = GameManagerBlackboard::GetLeaderBoard();
    Game.RunSeconds(10);
    EXPECT_EQ(TextOf("RankIndexText"), fmt::format("{}/{}", board->PlayerPosition(), board->Count()));
    EXPECT_NE(TextOf("PercentText"), "00%");
    EXPECT_FALSE(Game.Shows("Target time:"));
}

TEST_F(BoardsJourney, AnEliminationIsAnnouncedAndStartsTheNextRound) {
    Start(Elimination);
    EXPECT_THAT(TextOf("NumberOfRoundsField"), testing::StartsWith("Round: 1/"));
    Game.WaitUntil("the banner", [] { return Driver::Shows("ELIMINATED!"); }, 120);
    Game.RunFrames(2);
    EXPECT_THAT(TextOf("NumberOfRoundsField"), testing::StartsWith("Round: 2/"));
}

TEST_F(BoardsJourney, AGateShowsItsBonusAndTimeCanRunOut) {
    Start(CheckPoint);
    Content::Load<ToolObject>("RaceTools")->GetThroughTimeGate(Player::CurrentCar());
    EXPECT_THAT(TextOf("CheckpointLeftField"), testing::StartsWith("GATE: 1/"));
    EXPECT_THAT(TextOf("TimeBonusField"), testing::MatchesRegex("  \\+[1-9][0-9]*s"));

    GameManagerBlackboard::GetLeaderBoard()->OnACarRunOutOfTime(Player::CurrentCar());
    Game.RunSeconds(2);
    EXPECT_TRUE(Game.Shows("OUT OF TIME!"));
}

TEST_F(BoardsJourney, TheRocketClockCarriesItsHundredths) {
    Start(Rocket);
    EXPECT_TRUE(Game.Shows("0 / "));
    for (const auto& [seconds, text] : {std::pair{65.257f, "01:05:26"}, {59.996f, "01:00:00"}, {-0.01f, "00:00:00"}}) {
        Part<RocketModeUI>("RocketProgress")->UpdateTimer(seconds);
        EXPECT_EQ(TextOf("TimerTxt"), text);
    }
}

TEST_F(BoardsJourney, AfterThreeStarsAsManyTargetsComeAsTheDesignSays) {
    Start(Rocket);
    const auto stage = GameStatic::Race().RaceLevel;
    stage->RocketModeConfig->BotSpawnWhen3Star = 2;
    Content::Load<IntegerVariable>("RaceScore")->SetValue(stage->StarScoreMilestones.Last() + 1);
    const auto cars = GamePlayManager::Instance()->Cars;
    const int racing = 2;  // The player and one more.
    for (int index = racing; index < cars.Count(); ++index)
        cars[index]->ManuallyChangeState(RacerState::DestroyedByRocket);

    Scenes::Find<RocketModeManager>()->SpawnBots();
    Game.RunSeconds(2);
    EXPECT_EQ(cars.Count([](const auto& car) { return !car->IsDestroyedByRocket(); }), racing + 2);
}

TEST_F(BoardsJourney, KillsAreAnnouncedInTurnAndFillTheFeed) {
    Start(Standard);
    Scenes::Load("BoardSpares", LoadMode::Additive);
    const auto me = Player::CurrentCar();
    const auto banner = Part<KillStreakAnnouncementsController>("KillStreak");
    banner->KillStreakHandler(Ability::Identity::Oil, me, me, 1);
    for (const int streak : {1, 2, 7}) banner->KillStreakHandler(Ability::Identity::Rocket, me, Rival(), streak);

    for (const auto* expected : {"DIRECT HIT!!", "DOUBLE HIT !!", "RAMPAGE !!"}) {
        Game.WaitUntil(expected, [&] { return TextOf("KillContentTxt") == expected; });
        Game.RunSeconds(0.3);
    }
    EXPECT_TRUE(Game.Shows("X3"));

    Rival()->CombatNoticeInfo = New<CombatNoticeInfo>(CombatNoticeInfo{Ability::Identity::Rocket, me, Rival()});
    const auto feed = Part<CombatFeed>("CombatFeed");
    for (int kill = 0; kill < 2; ++kill) feed->OnKill(Ability::Identity::Rocket, me, Rival(), 1);
    Game.RunSeconds(1);
    EXPECT_TRUE(Game.Visible("ShieldSkill"));
    EXPECT_FALSE(Rival()->CombatNoticeInfo);

    for (int kill = 0; kill < 3; ++kill) feed->OnKill(Ability::Identity::Oil, Rival(), me, 1);
    Game.RunSeconds(1);
    EXPECT_FALSE(Game.Visible("ShieldSkill")) << "the oldest notices make room";
}

TEST_F(BoardsJourney, AnOnlineRaceHasNameTagsEmotesAndVoiceSwitches) {
    StartOnline();
    EXPECT_EQ(TextOf("PlayerNameText"), "Rival t...");

    std::vector<int> sent;
    Player::CurrentCar()->OnHeraldSendEmote += [&](int id) { sent.push_back(id); };
    const Vector2 knob = Game.PlaceOf("Knob");
    Game.Drag(knob, knob + Vector2(0, 80), 0.3);
    Game.Drag(knob, knob + Vector2(-80, -40), 0.3);
    Game.Drag(knob, knob + Vector2(0, -80), 0.3);  // The fourth slot is empty.
    EXPECT_THAT(sent, testing::ElementsAre(1, 3));

    Game.RunSeconds(0.5);
    const auto bubbles = Scenes::FindByName("Emotes")->Children();
    const auto isShown = [](const auto& bubble) { return bubble->template Find<CanvasGroup>()->Alpha() > 0; };
    EXPECT_TRUE(std::ranges::any_of(bubbles, isShown));
    Player::CurrentCar()->ReceiveEmote.Raise(999);
    Game.RunSeconds(2.5);
    EXPECT_TRUE(std::ranges::none_of(bubbles, isShown)) << "an unknown emote must not hold the bubble";

    Game.Tap("SpeakerToggle");
    EXPECT_FALSE(QuickChatSharedProperties::IsSpeakerSettingEnable());
}

// For a player who comes back.
TEST_F(BoardsJourney, ALayoutListsItsBoxesAndNitroInTheOrderOfItsScene) {
    Start(Standard);
    std::vector<Weak<IPersistentSnapShotObject>> expected;
    for (const auto& item : Scenes::FindAll<GameItem>()) {
        if (const auto snapshot = item->Find<IPersistentSnapShotObject>()) expected.push_back(snapshot);
    }
    EXPECT_GT(expected.size(), 20);
    EXPECT_THAT(GameWorld::Data().GetValue(BlackboardKeys::NetworkPersistentSnapShots),
                testing::ElementsAreArray(expected));
}

TEST_F(BoardsJourney, ABotInAPlayersSeatEmotesOnceUnderWayThenRestsAndEmotesAtItsFinish) {
    Start(Standard);  // Cars that start online wait for the network to move them.
    GameStatic::SetNetwork(GameMode::PvP);
    GameStatic::Setting()->IsNotPvPCustom = false;
    const auto bot = Rival();
    bot->IsPvPBot = true;
    bot->SetName("Marlow");
    int emotes = 0;
    bot->OnHeraldSendEmote += Bind(bot, [&] { ++emotes; });
    const auto overtakeOften = [&] {
        for (int pass = 0; pass < 100; ++pass) bot->OnRankChange.Raise(false);
    };

    const auto waitUntilReady = [&] {
        Game.WaitUntil("the bot to be ready", [&] { return bot->Find<EmoteUsingRandomlyForBot>()->AllowToUseEmote(); });
    };

    overtakeOften();
    EXPECT_EQ(emotes, 0);
    waitUntilReady();
    overtakeOften();
    EXPECT_EQ(emotes, 1);
    waitUntilReady();
    bot->StopRacing();
    EXPECT_EQ(emotes, 2);
    bot->OnHeraldSendEmote.RemoveAll();
}

TEST_F(BoardsJourney, LeavingARankedRaceAsksFirst) {
    StartOnline();
    Broker().OnReturnMainMenu.RemoveAll();
    const auto requests = std::make_shared<int>();
    Broker().OnReturnMainMenu += [requests](bool) { ++*requests; };
    const auto tap = [&](std::string_view button) {
        Game.RunSeconds(0.5);  // A popup's buttons move while it opens.
        Game.Tap(button);
    };

    tap("PauseButton");
    EXPECT_FALSE(TimeSystem::IsPause());
    tap("LeaveButton");
    Game.PressBack();
    EXPECT_EQ(*requests, 0);
    tap("LeaveButton");
    tap("PopupOkInGame/Window/Buttons/OkButton");
    EXPECT_EQ(*requests, 1);
}

TEST_F(BoardsJourney, TheSpareDisplaysWorkOverARace) {
    Start(Standard);
    Scenes::Load("BoardSpares", LoadMode::Additive);
    const auto me = Player::CurrentCar();
    const auto camera = Part<Camera>("MapCamera");
    EXPECT_LT(camera->Far, 1);
    camera->Find<MiniMapCamera>()->Init(me->GetTransform());
    Scenes::FindByName("Mount")->GetTransform()->SetLocalEulerAngles({0, 0, 90});
    Game.Tap("Seat");
    EXPECT_TRUE(Game.Shows("Player-2 (You)"));
    Game.RunSeconds(2);

    EXPECT_GT(camera->Far, 100);
    EXPECT_NEAR(camera->GetTransform()->Position().y - me->GetTransform()->Position().y, 60, 2);
    EXPECT_NEAR(Scenes::FindByName("EmoteSection")->GetTransform()->Up().y, 1, 0.001);

    const auto feed = Scenes::Find<CombatNotiUIController>();
    for (int kill = 0; kill < 7; ++kill) feed->OnKill(Ability::Identity::Oil, kill < 6 ? Rival() : me, Rival(), 1);
    Game.RunSeconds(0.5);
    const auto cells = feed->GetObject()->Children();
    ASSERT_EQ(cells.size(), 5);
    EXPECT_EQ(cells[0]->FindInChildren<Text>()->GetText(), "You");
}

}  // namespace
}  // namespace driver
