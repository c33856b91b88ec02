/*
 * Starts match servers through a MatchAllocator with two places, then ends them, replaces them or
 * lets them grow old, and checks which are left. Real processes come up in real time, so
 * ServeUntil polls them against the steady clock, while minutes of age are skipped on the virtual
 * clock by frames. The last test puts IdleMatch in the place of real processes and checks how
 * twenty places are shared out among addresses.
 */
#include "standin/match_allocator.h"

#include <algorithm>
#include <chrono>
#include <csignal>

#include "engine/platform/files.h"
#include "tests/support/engine_test.h"

namespace standin {
namespace {

/// The processes need real time, in which the virtual clock stands still.
class MatchAllocatorTest : public test::EngineTest {
protected:
    // Checks the condition before the first Service, and gives up with false after 60 real
    // seconds. FrameSeconds stays 0 afterwards, so a test that needs virtual time has to set it
    // again.
    template <class Condition>
    bool ServeUntil(Condition condition) {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        for (FrameSeconds = 0; !condition(); RunFrames()) {
            if (std::chrono::steady_clock::now() > deadline) return false;
            Allocator.Service();
        }
        return true;
    }

    MatchAllocator Allocator{{.MaxMatches = 2, .DataFolder = DataFolder.Path()}};
};

TEST_F(MatchAllocatorTest, RunsTheRealServersAndEndsThem) {
    const int first = Allocator.Start({.LobbyId = 7, .Players = {{0, "ann"}, {2, "ben"}}, .BotCount = 1}).value();
    const int second = Allocator.Start({.LobbyId = 7, .Players = {{0, "cy"}}}).value();
    // Both places are taken, so the third start comes back empty.
    EXPECT_FALSE(Allocator.Start({.LobbyId = 9}));

    const auto isListening = [&](int id) { return Allocator.Find(id) && Allocator.Find(id)->IsListening; };
    ASSERT_TRUE(ServeUntil([&] { return isListening(first) && isListening(second); }));
    EXPECT_NE(Allocator.Find(first)->Port, Allocator.Find(second)->Port);
    EXPECT_NE(Allocator.Find(first)->Tokens.at(0), Allocator.Find(first)->Tokens.at(2));
    const auto isNamed = [](const auto& file) { return file.string().ends_with("lobbyId-7.txt"); };
    ASSERT_TRUE(ServeUntil(
        [&] { return std::ranges::any_of(Files::InFolder(DataFolder.Path() / std::to_string(first)), isNamed); }));

    // Ann and Ben have gone on to their next race.
    Allocator.End(first);
    const int next = Allocator.Start({.Players = {{0, "ann"}, {1, "ben"}}}).value();
    EXPECT_TRUE(ServeUntil([&] { return isListening(next); })) << "The place of a match that has ended is free at once";

    // One frame carries the virtual clock on by 960 seconds, after which a single Service is
    // expected to end both second and next.
    FrameSeconds = 16 * 60;
    RunFrames();
    Allocator.Service();
    EXPECT_EQ(Allocator.MatchCount(), 0);
}

TEST_F(MatchAllocatorTest, NobodyTakesPartInTwoMatches) {
    const int shared = Allocator.Start({.Players = {{0, "ann"}, {1, "eve"}}}).value();
    // Each start takes Eve out of her previous match, so the place of that one is free again and
    // two places are enough for five starts in a row.
    for (int race = 0; race < 5; ++race) EXPECT_TRUE(Allocator.Start({.Players = {{0, "eve"}}}));
    EXPECT_EQ(Allocator.MatchCount(), 2);
    EXPECT_TRUE(Allocator.Find(shared)) << "Ann is still there";
    EXPECT_TRUE(Allocator.Start({.Players = {{0, "ann"}}}));
    EXPECT_FALSE(Allocator.Find(shared));
}

TEST_F(MatchAllocatorTest, AMatchThatHasOnlyJustBegunHoldsNobodyUp) {
    // A signal handler belongs to the whole process, so the former one is kept and put back at the
    // end.
    const auto usual = std::signal(SIGTERM, [](int) {});  // The server has such a handler.
    const auto begin = std::chrono::steady_clock::now();
    for (int race = 0; race < 5; ++race) Allocator.End(Allocator.Start({.Players = {{0, "ann"}}}).value());
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(60));
    std::signal(SIGTERM, usual);
}

/// A process that nobody comes to.
class IdleMatch : public MatchProcess {
public:
    bool IsRunning() override { return true; }
};

TEST_F(MatchAllocatorTest, NoAddressTakesTheMatchesOfAllOthers) {
    MatchAllocator crowded({.MaxMatches = 20, .DataFolder = DataFolder.Path(), .Launch = [](auto, const auto&) {
                                return std::make_unique<IdleMatch>();
                            }});
    int number = 0;
    // Each start gets a player of its own, since a returning player would give up the earlier
    // match and spoil the count.
    const auto start = [&](const std::string& address) {
        return crowded.Start({.Players = {{0, std::to_string(++number)}}, .Address = address}).has_value();
    };
    const auto startMany = [&](const std::string& address, int count) {
        int started = 0;
        for (int attempt = 0; attempt < count; ++attempt) started += start(address);
        return started;
    };
    // One address gets 15 of the 20 places. The next two lines add 1 + 4 from others, which fills
    // the allocator.
    EXPECT_EQ(startMany("10.0.0.1", 40), 15);
    EXPECT_EQ(startMany("10.0.0.2", 1) + startMany("10.0.0.3", 4), 5);
    EXPECT_FALSE(start("10.0.0.4")) << "They may be on their way";

    RunSeconds(61);
    crowded.Service();
    EXPECT_EQ(startMany("10.0.0.4", 4) + startMany("10.0.0.5", 4), 8) << "Those whom nobody has come to make way";
    EXPECT_EQ(crowded.MatchCount(), 20);

    // Races whose players come from several addresses.
    RunSeconds(16 * 60);
    crowded.Service();
    // Starts without an address are not held to the 15, and fill all 20 places.
    EXPECT_EQ(startMany("", 20), 20);
    EXPECT_FALSE(start("10.0.0.6"));
    RunSeconds(61);
    EXPECT_TRUE(start("10.0.0.6"));
}

}  // namespace
}  // namespace standin
