// The campaign's map, on the way to a race and back.

#include <benchmark/benchmark.h>

#include "bench/menu/menu_of_a_player.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/render/graphics.h"
#include "services/cache/menu_entry.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

/// A player of some experience, on the map.
struct CampaignOnScreen {
    CampaignOnScreen() {
        Log::SetLevel(LogLevel::Error);
        BeginWithAccount(Game, {.Level = 12, .Cars = {303}, .Drives = 303, .Maps = 2});
        LaunchIntoMenu(Game);
        Game.Tap("Campaign");
        Game.RunSeconds(3);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

/// At 540 x 960. The goal is 60 frames a second.
void DrawnFrameOfTheMovingMap(benchmark::State& state) {
    CampaignOnScreen campaign;
    const auto map = Driver::Visible("Map")->Find<ScrollView>();
    Graphics::SetDrawsWithoutWindow(true);
    campaign.Game.RunFrames(10);
    for (int frame = 0; auto _ : state) {
        const int step = frame++ % 120;
        map->SetNormalizedPosition({static_cast<float>(step < 60 ? step : 120 - step) / 60, 0});
        campaign.Game.RunFrames();
    }
    state.counters["draw calls"] = Graphics::Statistics().DrawCalls;
    Graphics::SetDrawsWithoutWindow(false);
}
BENCHMARK(DrawnFrameOfTheMovingMap)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

/// All the work from the last tap on the results until the map shows. The goal is a second.
void FromTheResultsToTheMap(benchmark::State& state) {
    CampaignOnScreen campaign;
    for (auto _ : state) {
        state.PauseTiming();
        EnterRaceFromMenu(campaign.Game, 0, 0);
        MenuEntry::Current().LayerToShowOnExit = OutGameLayer::CampaignLayer;
        state.ResumeTiming();
        ReturnToMenu(campaign.Game);
    }
}
BENCHMARK(FromTheResultsToTheMap)->Iterations(5)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

/// What thirty rounds leave behind, after three that fill the pools.
void ThirtyRoundsOfMapAndRace(benchmark::State& state) {
    CampaignOnScreen campaign;
    const auto playRounds = [&](int count) {
        for (int round = 0; round < count; ++round) {
            EnterRaceFromMenu(campaign.Game, 0, 0);
            MenuEntry::Current().LayerToShowOnExit = OutGameLayer::CampaignLayer;
            ReturnToMenu(campaign.Game);
            campaign.Game.RunSeconds(3);
        }
        return Census::Take();
    };
    const auto before = playRounds(3);
    Census after;
    for (auto _ : state) after = playRounds(30);
    CountLeftovers(state, before, after);
}
BENCHMARK(ThirtyRoundsOfMapAndRace)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
