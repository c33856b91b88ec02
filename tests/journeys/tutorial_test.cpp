// A new player's first race, from the launch to the first stage, against the stand-in server.

#include <gmock/gmock.h>

#include "common/events/channels.h"
#include "common/time/time_system.h"
#include "data/records/player/player_data.h"
#include "engine/platform/input.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "net/store/player.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/event_names.h"
#include "tests/driver/driver.h"
#include "tests/driver/hands.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/race_run.h"
#include "tests/support/built_bundles.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/local_server.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// How somebody plays the tutorial.
struct Pupil {
    const char* Name;
    int FramesPerSecond = 30;
    double Hesitation = 0;  ///< Seconds before each answer.
    float Swipe = 0.2f;     ///< A share of the screen's width.
};

class TutorialJourney : public testing::Test {
protected:
    static constexpr int RewardCash = 500;
    /// The lessons, then the new car, the cash, and the way to the first stage.
    static constexpr const char* AllSteps = "0 1 3 4 5 6 7 8 9 12 10 11 13 14 15";

    explicit TutorialJourney(int framesPerSecond = 30)
        : Game({
              .Game = {.DataFolder = Data.Path()},
              .FramesPerSecond = framesPerSecond,
              .BeforeFrame = [this] { CountPrograms(); },
          }) {
        Log::SetLevel(LogLevel::Silent);
        Server.Options.BundleFolder = test::BuiltBundleFolder();
        Server.Stop();
        Server.Start();
        Game.Restart();  // Now with the server's address.
    }
    void TearDown() override { Game.Finish(); }

    void WaitForPrompt(std::string_view text) {
        Game.WaitUntil(text, [&] { return Driver::Shows(text); });
    }
    static Vector2 Middle() { return Screen::Size() / 2.0f; }
    void Swipe(float share) { Game.Drag(Middle(), Middle() + Vector2(share * Screen::Size().x, 0), 0.2); }
    /// Answers the prompts up to that one.
    void FireTheRocket() {
        WaitForPrompt("Swipe left or right");
        Swipe(0.2f);
        for (const auto& [prompt, target] : {std::pair{"collect nitro", ""},
                                             {"Tap the nitro button", "NitroButton/Nitro"},
                                             {"holds an item", ""},
                                             {"Fire your rocket", "ItemButton/Button"}}) {
            WaitForPrompt(prompt);
            Game.Hold(*target ? Game.PlaceOf(target) : Middle(), 0);
        }
    }
    Shared<PlayerData> StoredPlayer() { return Server.Account(DataManagerStatic::AccountID())->Player; }

    static std::string LoggedSteps() {
        std::vector<std::string> steps;
        for (const auto& line : test::AnalyticsLines(FirebaseManager::EventName::TUT_STEP_GAMEPLAY_COMPLETE))
            steps.push_back(line["tut_step"].ToString());
        return Strings::Replace(Strings::Join(" ", steps), "\"", "");
    }

    int ProgramsOnTheRoad = 0;  ///< Compiled since the loading screen went, if anything draws.

    test::TemporaryFolder Data;
    Driver Game;
    test::LocalServer Server;

private:
    void CountPrograms() {
        const auto tutorial = GamePlayTutorialManager::Instance();
        if (tutorial && tutorial->IsCompleteInit) ProgramsOnTheRoad += Graphics::Statistics().CompiledPrograms;
    }
};

class TutorialLessons : public testing::WithParamInterface<Pupil>, public TutorialJourney {
protected:
    TutorialLessons() : TutorialJourney(GetParam().FramesPerSecond) {}

    void Read(std::string_view prompt) {
        WaitForPrompt(prompt);
        Game.RunSeconds(GetParam().Hesitation);
    }
};

TEST_P(TutorialLessons, AnsweringEveryPromptEarnsTheRewardOnceAndLeadsToTheFirstStage) {
    Onlooker::Join();
    StartGame();
    Read("Swipe left or right");
    const auto cash = StoredPlayer()->Cash;
    int rocketHits = 0;
    Player::CurrentCar()->OnRocketInteractCar += [&](auto) { ++rocketHits; };
    Player::CurrentCar()->OnHitByARocket += [](auto) { ADD_FAILURE() << "The bot's rocket has hit the player"; };
    int wins = 0;
    ChannelCenter::AddListener("Win", [&] { ++wins; });

    Swipe(GetParam().Swipe);
    Read("collect nitro");
    Game.Hold(Middle(), 0);
    Read("Tap the nitro button");
    Game.Tap("NitroButton/Nitro");
    Read("holds an item");
    Game.Hold(Middle(), 0);
    Read("Fire your rocket");
    Game.Tap("ItemButton/Button");
    Read("Swipe to dodge");
    EXPECT_EQ(rocketHits, 1);
    Swipe(GetParam().Swipe);
    Read("Double tap");
    Game.Hold(Middle(), 0.05);
    Game.Hold(Middle(), 0.05);

    Game.WaitUntil("the tutorial's end", [] { return !GamePlayTutorialManager::Instance(); });
    EXPECT_EQ(wins, 1);
    Game.WaitUntil("the new car", [] { return Driver::Shows("NEW CAR"); });
    FollowHands(Game, 5);
    WaitForRace(Game);
    EXPECT_EQ(LoggedSteps(), AllSteps);
    EXPECT_EQ(StoredPlayer()->Cash, cash + RewardCash);
    EXPECT_EQ(DataManagerStatic::PlayerData()->Cash, cash + RewardCash);
    EXPECT_TRUE(FinishRace(Game).Finished);

    Game.Restart();
    StartGame();
    WaitForStage(Game);
    EXPECT_EQ(LoggedSteps(), AllSteps);
}

INSTANTIATE_TEST_SUITE_P(Pupils, TutorialLessons,
                         testing::Values(Pupil{"Quick", 60, 0, 0.4f}, Pupil{"Steady", 20, 1.5, 0.2f},
                                         Pupil{"Slow", 30, 9, -0.4f}),
                         [](const auto& pupil) { return pupil.param.Name; });

TEST_F(TutorialJourney, CompilesNoShaderOnTheRoad) {
    Graphics::SetDrawsWithoutWindow(true);  // From the start on, as in a window.
    Graphics::SetDryRun(true);
    StartGame();
    FireTheRocket();
    WaitForPrompt("Swipe to dodge");
    Swipe(0.2f);
    WaitForPrompt("Double tap");
    Game.Tap("NitroButton/Nitro");
    Game.WaitUntil("the tutorial's end", [] { return !GamePlayTutorialManager::Instance(); });
    EXPECT_EQ(ProgramsOnTheRoad, 0) << "fx/Shaders lacks one";
}

TEST_F(TutorialJourney, AnUnansweredPromptStopsTheGameAndASkipFromThereGivesNoReward) {
    StartGame();
    WaitForPrompt("Swipe left or right");
    const auto cash = StoredPlayer()->Cash;
    Game.RunSeconds(1);
    EXPECT_FLOAT_EQ(TimeSystem::TimeScale(), 0.2f);
    Game.RunSeconds(7);
    EXPECT_EQ(TimeSystem::TimeScale(), 0);

    WaitForStage(Game);
    EXPECT_EQ(TimeSystem::TimeScale(), 1);
    EXPECT_EQ(LoggedSteps(), "0 -1");
    EXPECT_TRUE(StoredPlayer()->HasCompletedTutorialOne);
    EXPECT_EQ(StoredPlayer()->Cash, cash);
    EXPECT_TRUE(FinishRace(Game).Finished);
}

TEST_F(TutorialJourney, WithTheBrakeTheGameWaitsForAPlayerWhoHasLetGo) {
    Preferences::SetInt("auto_break", 1);
    StartGame();
    WaitForPrompt("Swipe left or right");
    Swipe(0.2f);
    WaitForPrompt("keep driving");
    Game.RunFrames(2);
    EXPECT_EQ(TimeSystem::TimeScale(), 0);

    Input::PostPointerDown(Middle());
    WaitForPrompt("collect nitro");
    EXPECT_FALSE(Driver::Shows("keep driving"));

    // With one finger, which has to leave the road for each answer.
    const auto answer = [&](std::string_view prompt, const auto& gesture) {
        WaitForPrompt(prompt);
        Input::PostPointerUp(Middle());
        Game.RunSeconds(1);
        gesture();
        Game.RunSeconds(0.5);
        Input::PostPointerDown(Middle());
    };
    answer("collect nitro", [&] { Game.Hold(Middle(), 0); });
    answer("Tap the nitro button", [&] { Game.Tap("NitroButton/Nitro"); });
    answer("holds an item", [&] { Game.Hold(Middle(), 0); });
    answer("Fire your rocket", [&] { Game.Tap("ItemButton/Button"); });
    answer("Swipe to dodge", [&] { Swipe(0.2f); });
    answer("Double tap", [&] { Game.Tap("NitroButton/Nitro"); });
    Game.WaitUntil("the tutorial's end", [] { return !GamePlayTutorialManager::Instance(); });
    EXPECT_EQ(LoggedSteps(), "0 1 3 4 5 6 7 8 9");
}

TEST_F(TutorialJourney, ARocketThatIsLostDoesNotHoldTheLessonUp) {
    StartGame();
    FireTheRocket();
    Game.WaitUntil("the rocket", [] {
        const auto rocket = Scenes::Find<RocketBrainExtend>();
        return rocket && rocket->IsMoving();
    });
    Game.RunFrames(2);
    Scenes::Find<RocketBrainExtend>()->GetObject()->SetActive(false);
    WaitForPrompt("Swipe to dodge");
}

TEST_F(TutorialJourney, AFingerThatHasSteeredSinceTheLastLessonDodgesTheRocket) {
    const auto steerTo = [&](float share) {
        Input::PostPointerMove(Vector2(share, 0.5f) * Screen::Size());
        Game.RunFrames();
    };
    StartGame();
    FireTheRocket();
    Input::PostPointerDown(Middle());
    steerTo(0.8f);

    WaitForPrompt("Swipe to dodge");
    for (const float share : {0.79f, 0.4f}) steerTo(share);
    Game.WaitUntil("the end of the lesson", [] { return !Driver::Shows("Swipe to dodge"); });
}

}  // namespace
}  // namespace driver
