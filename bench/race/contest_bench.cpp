// How close races are, on average over every map. Each race is a process of its own, with a car of the power that its
// stage asks for.

#include <algorithm>
#include <deque>

#include <benchmark/benchmark.h>

#include "bench/race/measuring.h"
#include "data/records/enums/progression_enums.h"
#include "engine/json/json.h"
#include "engine/platform/child_process.h"

namespace driver {
namespace {

constexpr int Maps = 6;
constexpr int Seeds = 4;
constexpr std::size_t RacesAtOnce = 3;

enum class DrivenBy { Nobody, Beginner, Expert };

std::vector<std::string> RaceCommand(int map, ModePlay mode, int seed, DrivenBy driver) {
    std::vector<std::string> words{ProgramBesideThis("tessaloon-drive"), "race", "--prepared", "--mode"};
    words.emplace_back(EnumName(mode));
    for (const auto& [option, value] : {std::pair("--map", map), {"--seed", seed}}) {
        words.emplace_back(option);
        words.push_back(std::to_string(value));
    }
    if (driver != DrivenBy::Nobody) words.emplace_back("--play");
    if (driver == DrivenBy::Expert) words.emplace_back("--expert");
    return words;
}

/// The reports of one mode's races on every map, in the order of the maps.
std::vector<Json> PlayEverywhere(ModePlay mode, DrivenBy driver) {
    std::vector<Json> reports;
    std::deque<ChildProcess> races;
    const auto takeReport = [&] {
        reports.push_back(Json::Parse(races.front().ReadLine()));
        races.pop_front();
    };
    for (int map = 0; map < Maps; ++map) {
        for (int seed = 1; seed <= Seeds; ++seed) {
            if (races.size() == RacesAtOnce) takeReport();
            races.emplace_back(RaceCommand(map, mode, seed, driver));
        }
    }
    while (!races.empty()) takeReport();
    return reports;
}

/// An iteration is 24 races of one mode. The margin is the median, the rest is the mean.
void Races(benchmark::State& state) {
    std::vector<Json> reports;
    for (auto _ : state)
        reports = PlayEverywhere(static_cast<ModePlay>(state.range(0)), static_cast<DrivenBy>(state.range(1)));

    const auto mean = [&](auto valueOf) {
        double sum = 0;
        for (const auto& report : reports) sum += valueOf(report);
        return sum / static_cast<double>(reports.size());
    };
    const auto figure = [&](std::string_view name) {
        return mean([name](const Json& report) { return report["contest"][name].AsDouble(); });
    };
    std::vector<double> margins;
    for (const auto& report : reports) margins.push_back(report["contest"]["margin_s"].AsDouble());
    std::ranges::sort(margins);

    state.SetLabel(EnumName(static_cast<ModePlay>(state.range(0))));
    state.counters["rival within 30 m, %"] = 100 * figure("within_30_m");
    state.counters["within 60 m, %"] = 100 * figure("within_60_m");
    state.counters["alone in front, %"] = 100 * figure("alone_in_front");
    state.counters["longest alone, s"] = figure("longest_alone_s");
    state.counters["changes of place"] = figure("changes_of_place");
    state.counters["last change of the lead at, %"] = 100 * figure("last_change_of_lead");
    state.counters["margin, s"] = (margins[(margins.size() - 1) / 2] + margins[margins.size() / 2]) / 2;
    state.counters["first, %"] = 100 * mean([](const Json& report) { return report["place"].AsInteger() == 1; });
    const auto givesStars = [&](std::int64_t stars) {
        return 100 * mean([=](const Json& report) { return report["stars"].AsInteger() == stars; });
    };
    state.counters["one star, %"] = givesStars(1);
    state.counters["two, %"] = givesStars(2);
    state.counters["three, %"] = givesStars(3);
    state.counters["passed, %"] = 100 * mean([](const Json& report) { return report["qualified"].AsBool(); });
}
BENCHMARK(Races)
    ->ArgNames({"mode", "driver"})
    ->ArgsProduct({benchmark::CreateDenseRange(1, 6, 1), {0, 1, 2}})
    ->Iterations(1)
    ->Unit(benchmark::kSecond)
    ->UseRealTime();

}  // namespace
}  // namespace driver
