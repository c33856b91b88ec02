// What the frames of a race and of the showroom may cost, in counts and never in time. See docs/performance.md.

#include "tests/driver/frame_costs.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include <gtest/gtest.h>

#include "app/game.h"
#include "engine/audio/sound_output.h"
#include "engine/core/log.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/render/graphics.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/driver/script.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class RaceFrames : public testing::Test {
protected:
    static constexpr int FramesPerSecond = 30;

    RaceFrames() { Log::SetLevel(LogLevel::Silent); }
    void TearDown() override { Game.Finish(); }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = FramesPerSecond}};
};

TEST_F(RaceFrames, TheBusiestStageKeepsToItsDrawCallsAndCompilesNoShader) {
    Graphics::SetDrawsWithoutWindow(true);  // From the start on, as in a window.
    Graphics::SetDryRun(true);
    StartGame();
    Game.RunFrames();
    EnterRace(Game, 4, 2);
    const FrameCosts costs = MeasureRaceFrames(Game);
    EXPECT_GT(costs.MeanDrawCalls, 20);
    EXPECT_LE(costs.MostDrawCalls, 150);
    EXPECT_EQ(costs.CompiledPrograms, 0) << "fx/Shaders lacks one";
}

TEST_F(RaceFrames, ARivalWithADecalCompilesNoShaderWhenTheyComeIntoView) {
    Graphics::SetDrawsWithoutWindow(true);
    Graphics::SetDryRun(true);
    StartGame();
    Game.RunFrames();
    EnterRace(Game, 4, 3);  // A duel, whose rival comes into view after some seconds.
    EXPECT_EQ(MeasureRaceFrames(Game).CompiledPrograms, 0);
}

// Events allocate, so this looks for a long stretch between them. Whatever recurs by itself would leave none.
TEST_F(RaceFrames, SteadyOnesAllocateNothingUnderAMovingFinger) {
    SoundOutput::OpenLoopback();
    EnterRace(Game, 0, 1);  // Against one bot, for fewer events.
    Graphics::SetDrawsWithoutWindow(true);
    Graphics::SetDryRun(true);
    WaitForStartSignal(Game);
    const Vector2 middle = Screen::Size() / 2.0f;
    Input::PostPointerDown(middle);

    int stretch = 0;
    int longestStretch = 0;
    for (int frame = 0; frame < 70 * FramesPerSecond; ++frame) {
        const test::AllocationCounter counter;
        Input::PostPointerMove(middle + Vector2(20 * std::sin(0.1f * static_cast<float>(frame)), 0));
        Game.RunFrames();
        stretch = counter.Allocations() == 0 ? stretch + 1 : 0;
        longestStretch = std::max(longestStretch, stretch);
    }
    EXPECT_GT(longestStretch, 3 * FramesPerSecond / 2);
}

TEST(ShowRoomFrames, SteadyOnesAllocateNothing) {
    Log::SetLevel(LogLevel::Silent);
    const test::TemporaryFolder data;
    Driver game{{.Game = {.DataFolder = data.Path()}}};
    BeginWithAccount(game, {.Level = 12, .Cars = {102, 201, 202, 301}, .Parts = 30});
    LaunchIntoMenu(game);
    std::istringstream script("show-hall 6\n seconds 10");
    RunScript(game, script, "hall");

    const FrameCosts costs = MeasureViewFrames(game);
    EXPECT_EQ(costs.AllocatingFrames, 0);
    EXPECT_LE(costs.MostDrawCalls, 150);
    game.Finish();
}

}  // namespace
}  // namespace driver
