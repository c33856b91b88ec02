// How closely two players see the same online race, and what it costs: two players and four bots, each game a process
// of its own, at a round trip of 100 ms and with 2 % lost.

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

#include <benchmark/benchmark.h>

#include "tests/driver/conductor.h"

namespace driver {
namespace {

struct Place {
    double Distance = 0;
    bool IsOwned = false;
};
using Places = std::map<std::pair<int, int>, Place>;  ///< By tick and seat.

Places ReadPlaces(const std::string& lines) {
    Places places;
    std::istringstream stream(lines);
    int tick = 0, seat = 0;
    for (Place place; stream >> tick >> seat >> place.Distance >> place.IsOwned;) places[{tick, seat}] = place;
    return places;
}

struct Traffic {
    explicit Traffic(const std::string& line) { std::istringstream(line) >> Tick >> Sent >> Received; }

    int Tick = 0;
    double Sent = 0, Received = 0;
};

void OnlineRace(benchmark::State& state) {
    constexpr int seconds = 60;
    for (auto _ : state) {
        Conductor conductor;
        const std::vector<std::string> players{"Ann", "Bob"};
        for (const auto& player : players) {
            conductor.AddPlayer(player);
            conductor.Do(player, "network 45 5 2");
        }
        conductor.StartMatch(0, 4, players);
        for (const auto& player : players) conductor.Do(player, "play");
        conductor.Do("Ann", "wait-start");
        conductor.RunSeconds(1);
        std::vector<Traffic> before, after;
        for (const auto& player : players) {
            conductor.Do(player, "record-race");
            before.emplace_back(conductor.Do(player, "print-traffic"));
        }
        conductor.RunSeconds(seconds);
        for (const auto& player : players) after.emplace_back(conductor.Do(player, "print-traffic"));

        const auto ann = ReadPlaces(conductor.Do("Ann", "print-places"));
        const auto bob = ReadPlaces(conductor.Do("Bob", "print-places"));
        std::vector<double> errors;
        for (const auto& [key, place] : ann) {
            const auto other = bob.find(key);
            if (other != bob.end() && place.IsOwned != other->second.IsOwned) {
                errors.push_back(std::abs(place.Distance - other->second.Distance));
            }
        }
        std::ranges::sort(errors);
        state.counters["median m"] = errors.at(errors.size() / 2);
        state.counters["95 % m"] = errors.at(errors.size() * 95 / 100);
        state.counters["clock ticks"] = std::abs(after[0].Tick - after[1].Tick);
        // Only one of them drives the bots too.
        const auto [few, many] = std::minmax({after[0].Sent - before[0].Sent, after[1].Sent - before[1].Sent});
        state.counters["sent B/s"] = few / seconds;
        state.counters["sent with bots B/s"] = many / seconds;
        state.counters["received B/s"] =
            std::max(after[0].Received - before[0].Received, after[1].Received - before[1].Received) / seconds;
    }
}
BENCHMARK(OnlineRace)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
