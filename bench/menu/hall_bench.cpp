// The showroom as a phone of 540 by 960 pixels shows it, with six cars.

#include <sstream>

#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "menu/showroom/entry/scene_changes.h"
#include "menu/showroom/events.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// A game of its own with an account, started and brought into the menu, from where Enter goes to
// the showroom. It can be entered repeatedly, as long as the game is back in the menu each time.
struct OpenHall {
    OpenHall() {
        Log::SetLevel(LogLevel::Error);
        BeginWithAccount(Game, {.Level = 12, .Cars = {102, 201, 202, 301}, .Parts = 30});
        LaunchIntoMenu(Game);
    }

    /// From the menu to the first picture.
    void Enter() {
        std::istringstream script("show-hall 6\n");
        RunScript(Game, script, "hall");
    }

    // Must stand before Game, which takes its path. It is then also destroyed after Game, so the
    // folder outlives the game that uses it.
    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 60}};
};

void DrawnFrameOfAFullFloor(benchmark::State& state) {
    OpenHall hall;
    hall.Enter();
    Graphics::SetDrawsWithoutWindow(true);
    // Lets the first drawn frames pass before the timing.
    hall.Game.RunFrames(10);
    for (auto _ : state) hall.Game.RunFrames();
    // The figure of the last frame, not an average.
    state.counters["draw calls"] = Graphics::Statistics().DrawCalls;
    Graphics::SetDrawsWithoutWindow(false);
}
BENCHMARK(DrawnFrameOfAFullFloor)
    ->Iterations(300)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

/// All the work, over the frames that it takes.
void EnterTheShowroom(benchmark::State& state) {
    OpenHall hall;
    for (auto _ : state) {
        hall.Enter();
        state.PauseTiming();
        ShowRoomEventManager::OnExitShowRoom.Raise();
        // Both conditions are needed: the showroom's scene must be gone and the menu back before
        // the next round can enter again. The way out stays untimed.
        hall.Game.WaitUntil("the menu",
                            [] { return !Scenes::Named(menu::ShowRoomUtilities::WorldScene) && IsInMenu(); });
        state.ResumeTiming();
    }
}
BENCHMARK(EnterTheShowroom)->Iterations(5)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace driver
