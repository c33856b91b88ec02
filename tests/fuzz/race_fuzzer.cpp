// Has a player flood an online race with arbitrary calls, while another one drives to the finish. Each call begins with
// three bytes: its number, how many dozens of times it is made, and how many bytes of arguments follow.

#include <cstdlib>
#include <filesystem>

#include "engine/core/log.h"
#include "engine/netplay/network_time.h"
#include "engine/platform/files.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/match/herald.h"
#include "tests/multiplayer/server/match_server_test.h"

namespace multiplayer {
namespace {

constexpr float Lap = 1300, Speed = 50;

class Race : public MatchServerTest {
public:
    Race() {
        FrameSeconds = 1.0 / 30;
        GameMaster::Instance()->Rules =
            New<StartUp::RaceRules>({.LapLength = Lap, .LapCount = 1, .TopSpeeds = {55, 55, 55, 55}});
        Join(Ann, "ann");
        Join(Bob, "bob");
        Announce(Ann, 0);
        Announce(Bob, 2);
    }

    void Play(std::span<const std::uint8_t> script) {
        const auto car = GameMaster::Instance()->Heralds()[0];
        const double start = GameMaster::Instance()->RaceStartTime;
        const auto own = HeraldOf(Ann, 0);
        RunSeconds(start - NetworkTime::Now());
        Claim(own, stub::Herald::Start, static_cast<float>(start));
        for (double way = 0; way < Lap; way = Speed * (NetworkTime::Now() - start)) {
            Claim(own, stub::Herald::State, StatePayload{NetworkTick::Now(), static_cast<float>(way), Speed});
            script = Flood(script);
            RunFrames();
        }
        Claim(own, stub::Herald::Finish, static_cast<float>(NetworkTime::Now()));
        RunSeconds(0.2);
        Bob.Client.Disconnect();
        RunSeconds(0.2);
        const bool hearsServer = Ann.Owns(2);  // She now drives that car, too.
        if (!hearsServer || car->_finishNetRaceTime == 0.0f) std::abort();
    }

private:
    void TestBody() override {}

    static Weak<stub::Herald> HeraldOf(const Guest& guest, int seat) {
        const auto isMeant = [&](const auto& each) { return each && each->NetworkId == seat; };
        return *std::ranges::find_if(guest.Heralds, isMeant);
    }

    /// Makes the next call, and gives those after it.
    std::span<const std::uint8_t> Flood(std::span<const std::uint8_t> script) {
        constexpr std::size_t HeadBytes = 3;
        if (script.size() < HeadBytes || !Bob.Client.IsConnected()) return {};
        const auto content = script.subspan(HeadBytes, std::min<std::size_t>(script[2], script.size() - HeadBytes));
        const auto& call = *HeraldOf(Bob, 2)->Calls[script[0] % stub::Herald::CallCount];
        for (int time = 0; time < 12 * script[1]; ++time) call({{content.begin(), content.end()}});
        return script.subspan(HeadBytes + content.size());
    }
};

}  // namespace
}  // namespace multiplayer

/// The last argument is the folder of examples: each call, as often as the server bears at once and then all the time.
extern "C" int LLVMFuzzerInitialize(const int* argc, char*** argv) {
    using namespace engine;
    testing::GTEST_FLAG(break_on_failure) = true;  // For an error in the log.
    Log::SetLevel(LogLevel::Silent);
    const std::filesystem::path folder = (*argv)[*argc - 1];
    if (!std::filesystem::is_directory(folder)) return 0;
    constexpr std::uint8_t ArgumentBytes[stub::Herald::CallCount]{1, 4, 10, 4, 0, 2, 2, 0, 4, 2, 5, 4, 1};
    constexpr std::uint8_t AtOnce = 250, Then = 10;
    for (std::uint8_t call = 0; call < stub::Herald::CallCount; ++call) {
        Bytes script;
        for (int frame = 0; frame < 600; ++frame) {
            script.insert(script.end(), {call, frame == 0 ? AtOnce : Then, ArgumentBytes[call]});
            script.insert(script.end(), ArgumentBytes[call], 0);
        }
        Files::Write(folder / ("flood" + std::to_string(call)), script);
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    multiplayer::Race().Play({bytes, size});
    return 0;
}
