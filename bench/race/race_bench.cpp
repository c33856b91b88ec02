// Races on the virtual clock, among hazards, with a player who steers and uses items. Those that draw come last,
// because the graphics driver's memory stays once it is loaded.

#include <algorithm>
#include <ctime>
#include <functional>
#include <map>
#include <sstream>
#include <utility>

#include <benchmark/benchmark.h>

#include "app/campaign_race.h"
#include "bench/race/measuring.h"
#include "data/config/campaign_queries.h"
#include "data/records/race/race_level.h"
#include "engine/audio/sound_output.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/platform/device.h"
#include "engine/render/graphics.h"
#include "engine/tasks/waiting_work.h"
#include "race/session/game_play_manager.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/frame_costs.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/driver/screens.h"
#include "tests/driver/script.h"
#include "tests/driver/scripted_player.h"
#include "tests/support/allocation_counter.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

using benchmark::Counter;

constexpr int MinuteOfFrames = 60 * BenchFramesPerSecond;
constexpr int Desert = 1;
constexpr int LastMap = 5;
constexpr int StandardStage = 0;
constexpr int StagesOfMap = 6;
/// Of each map, the stage of six cars with the most hazards.
constexpr int BusiestStages[]{4, 2, 3, 4, 4, 5};

void StartRace(Driver& game, int map, int level) {
    EnterRace(game, map, level);
    ScriptedPlayer::Join();
    WaitForStartSignal(game);
}

void StartBusiestRace(Driver& game, int map) {
    SoundOutput::OpenLoopback();
    StartRace(game, map, BusiestStages[map]);
}

void RunFrameWithSound(Driver& game) {
    game.RunFrames();
    SoundOutput::Record(1.0 / BenchFramesPerSecond);
}

void LeaveOutBots(Driver& game, int map, int level, int cars) {
    Device::SetNetworkReachability(Reachability::None);
    const auto loading = LoadLocalGame();
    game.WaitUntil("the design", [&] { return loading.IsDone(); });
    auto& enemies = ConfigData::GetRaceLevel(map, level)->Enemies;
    while (enemies.Count() >= cars) enemies.RemoveAt(enemies.Count() - 1);
}

/// The first minute of one stage, with more and more cars. An iteration is a frame.
void UndrawnRace(benchmark::State& state) {
    FreshGame fresh;
    LeaveOutBots(fresh.Game, Desert, StandardStage, static_cast<int>(state.range()));
    StartRace(fresh.Game, Desert, StandardStage);

    int allocatingFrames = 0;
    for (auto _ : state) {
        const test::AllocationCounter counter;
        fresh.Game.RunFrames();
        allocatingFrames += counter.Allocations() > 0;
    }
    const auto frames = static_cast<double>(state.iterations());
    state.counters["times real time"] = Counter(frames / BenchFramesPerSecond, Counter::kIsRate);
    state.counters["seconds a car"] =
        Counter(frames * GamePlayManager::Instance()->Cars.Count(), Counter::kIsRate | Counter::kInvert);
    state.counters["% of frames that allocate"] = 100 * allocatingFrames / frames;
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(UndrawnRace)
    ->ArgName("cars")
    ->DenseRange(2, 6, 2)
    ->Iterations(MinuteOfFrames)
    ->Unit(benchmark::kMicrosecond)
    ->UseRealTime();

/// With the mixing, and the samples that a sound device holds.
void UndrawnRaceWithSound(benchmark::State& state) {
    FreshGame fresh;
    StartBusiestRace(fresh.Game, static_cast<int>(state.range()));
    for (auto _ : state) RunFrameWithSound(fresh.Game);

    state.counters["times real time"] =
        Counter(static_cast<double>(state.iterations()) / BenchFramesPerSecond, Counter::kIsRate);
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(UndrawnRaceWithSound)
    ->ArgName("map")
    ->DenseRange(0, LastMap)
    ->Iterations(MinuteOfFrames)
    ->Unit(benchmark::kMicrosecond)
    ->UseRealTime();

/// Of the main thread, which other programs hardly change.
double ProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

/// What only one in twenty frames exceeds.
double NinetyFifthPercentile(std::vector<double> frames) {
    const auto place = frames.begin() + std::ssize(frames) * 95 / 100;
    std::ranges::nth_element(frames, place);
    return *place;
}

/// The first minute at 540 x 960, at the best quality and with sound. Every frame is drawn, as on a player's screen.
void DrawnRace(benchmark::State& state) {
    FreshGame fresh;
    Graphics::SetDrawsWithoutWindow(true);
    StartBusiestRace(fresh.Game, static_cast<int>(state.range()));

    std::vector<double> seconds, work, triangles;
    for (auto _ : state) {
        const double began = ProcessorSeconds();
        seconds.push_back(SecondsFor([&] { RunFrameWithSound(fresh.Game); }));
        work.push_back(ProcessorSeconds() - began);
        triangles.push_back(Graphics::Statistics().Triangles);
    }
    state.counters["fps"] = Counter(static_cast<double>(state.iterations()), Counter::kIsRate);
    state.counters["longest ms of work"] = 1000 * std::ranges::max(work);
    state.counters["fps of 95 % of frames"] = 1 / NinetyFifthPercentile(std::move(seconds));
    state.counters["their ms of work"] = 1000 * NinetyFifthPercentile(std::move(work));
    state.counters["their triangles"] = NinetyFifthPercentile(std::move(triangles));
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(DrawnRace)
    ->ArgName("map")
    ->DenseRange(0, LastMap)
    ->Iterations(MinuteOfFrames)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

/// Every frame of every stage of a map, from the cut-scene to the player's finish, as a dry run.
void DrawCalls(benchmark::State& state) {
    int level = 0;
    int mostDrawCalls = 0;
    double frames = 0;
    double allocatingFrames = 0;
    for (auto _ : state) {
        FreshGame fresh;
        EnterRace(fresh.Game, static_cast<int>(state.range()), level++);
        const FrameCosts costs = MeasureRaceFrames(fresh.Game);
        mostDrawCalls = std::max(mostDrawCalls, costs.MostDrawCalls);
        frames += costs.Frames;
        allocatingFrames += costs.AllocatingFrames;
    }
    state.counters["most draw calls"] = mostDrawCalls;
    state.counters["% of frames that allocate"] = 100 * allocatingFrames / frames;
}
BENCHMARK(DrawCalls)->ArgName("map")->DenseRange(0, LastMap)->Iterations(StagesOfMap)->Unit(benchmark::kSecond);

/// By way of the menu, with sound. Half a minute of each race is played, and every tenth frame is drawn if wanted.
void RaceOnEveryCircuit(Driver& game, bool isDrawn) {
    constexpr int circuits = 6;
    constexpr int framesOfRace = MinuteOfFrames / 2;
    for (int map = 0; map < circuits; ++map) {
        EnterRaceFromMenu(game, map, StandardStage);
        for (int frame = 0; frame < framesOfRace; ++frame) {
            Graphics::SetDrawsWithoutWindow(isDrawn && frame % 10 == 0);
            RunFrameWithSound(game);
        }
        ReturnToMenu(game);
    }
}

/// All six circuits in one run of the game. An iteration is one round of them.
void EveryCircuitInTurn(benchmark::State& state) {
    FreshGame fresh;
    SoundOutput::OpenLoopback();
    LaunchIntoRace(fresh.Game);
    ReturnToMenu(fresh.Game);

    std::vector<double> heap;
    for (auto _ : state) {
        RaceOnEveryCircuit(fresh.Game, state.range());
        heap.push_back(Census::Take().HeapMegabytes);
    }
    state.counters["peak MB"] = PeakMegabytes();
    state.counters["heap MB after the first round"] = heap.front();
    state.counters["after the last"] = heap.back();
}
BENCHMARK(EveryCircuitInTurn)->ArgName("drawn")->DenseRange(0, 1)->Iterations(2)->Unit(benchmark::kSecond);

/// The longest frame of late, by its work. That of the server inside this program does not count, nor does the wait for
/// worker threads, which the game does not wait for on the real clock.
class LongestFrame : public FrameSystem {
public:
    LongestFrame() : FrameSystem({FramePhase::Window}) {}

    void ServeApart(standin::GameServer& server) {
        Workers::SetWaitingWork([this, &server](auto patience) {
            const double began = ProcessorSeconds();
            server.Serve(patience);
            _last += ProcessorSeconds() - began;
        });
    }
    double TakeMilliseconds() { return 1000 * std::exchange(_longest, 0); }

private:
    void Run(FramePhase) override {
        const double now = ProcessorSeconds();
        if (_last > 0) _longest = std::max(_longest, now - _last);
        _last = now;
    }

    double _last = 0;
    double _longest = 0;
};

/// On the wall clock. Of some frames, that which is slower than a quarter of them, since other programs get in the way
/// of the rest.
double SecondsForSteadyFrame(Driver& game) {
    std::vector<double> seconds(40);
    for (double& each : seconds) each = SecondsFor([&] { game.RunFrames(); });
    std::ranges::nth_element(seconds, seconds.begin() + std::ssize(seconds) / 4);
    return seconds[seconds.size() / 4];
}

using ScreensBySlowness = std::multimap<double, std::string, std::greater<>>;

std::string ListOfSlowest(const ScreensBySlowness& screens, std::size_t count) {
    std::string list;
    for (const auto& [milliseconds, name] : screens) {
        if (count-- == 0) break;
        list += fmt::format(" {} {:.1f} ms,", name, milliseconds);
    }
    return list;
}

/// Opens each screen of the menus for the first time, and then races on every circuit, drawn and with sound.
void EveryScreenAndCircuit(benchmark::State& state) {
    constexpr std::size_t listed = 10;
    FreshGame fresh;
    BeginForScreens(fresh.Game);
    SoundOutput::OpenLoopback();
    Graphics::SetDrawsWithoutWindow(true);  // From the start on, as in a window.
    LaunchIntoMenu(fresh.Game);
    Global<LongestFrame>().ServeApart(fresh.Game.Server());

    ScreensBySlowness longestFrames, steadyFrames;
    for (auto _ : state) {
        fresh.Game.RunSeconds(2);
        for (const auto& name : NamesOfScreens()) {
            Global<LongestFrame>().TakeMilliseconds();
            std::istringstream script("open " + name + "\n");
            RunScript(fresh.Game, script, name);
            longestFrames.emplace(Global<LongestFrame>().TakeMilliseconds(), name);
            steadyFrames.emplace(1000 * SecondsForSteadyFrame(fresh.Game), name);
            LayerManager::Instance()->HideAllLayer(false);
            fresh.Game.RunSeconds(1);
        }
        state.counters["peak MB of the screens"] = PeakMegabytes();
        RaceOnEveryCircuit(fresh.Game, true);
    }
    state.SetLabel(fmt::format("Longest frame at opening:{} steady frame:{}", ListOfSlowest(longestFrames, listed),
                               ListOfSlowest(steadyFrames, listed)));
    state.counters["longest frame of the screens, ms"] = longestFrames.begin()->first;
    state.counters["slowest steady frame, ms"] = steadyFrames.begin()->first;
    state.counters["peak MB"] = PeakMegabytes();
}
BENCHMARK(EveryScreenAndCircuit)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
