#include "multiplayer/match/referee.h"

#include <algorithm>
#include <functional>

#include <gtest/gtest.h>

#include "engine/math/random.h"
#include "tests/support/engine_test.h"

namespace multiplayer {
namespace {

using enum AbilityIdentity;

constexpr float Lap = 2000, TopSpeed = 55;
constexpr double Start = 20;

class RefereeTest : public test::EngineTest {
protected:
    Shared<StartUp::RaceRules> Rules =
        New<StartUp::RaceRules>({.LapLength = Lap,
                                 .LapCount = 2,
                                 .BoxRows = {300, 800, 1000, 1500},
                                 .TopSpeeds = {TopSpeed},
                                 .Items = {New<StartUp::ItemPace>({.Item = Oil, .Uses = 1, .Cooldown = 1}),
                                           New<StartUp::ItemPace>({.Item = Vacuum, .Uses = 1, .Cooldown = 1}),
                                           New<StartUp::ItemPace>({.Item = Bazooka, .Uses = 3, .Cooldown = 0.6f})}});
    Referee Judge{Rules, 0, Start};

    /// At a constant speed from the gate, with a state every tenth of a second.
    void Drive(double from, double to, double speed) {
        for (double time = from; time <= to; time += 0.1)
            EXPECT_TRUE(Judge.Follow(static_cast<float>(std::fmod((time - Start) * speed, Lap)), time, time));
    }
};

TEST_F(RefereeTest, GivesOneItemForEachRowOfBoxes) {
    int used = 0;
    for (double time = Start; time < Start + 68; time += 0.1) {
        Judge.Follow(static_cast<float>(std::fmod((time - Start) * 50, Lap)), time, time);
        if (Judge.TakeItem(Oil, time) && Judge.UseItem(time, time)) ++used;
    }
    EXPECT_EQ(used, 7);  // 3,400 m.
}

TEST_F(RefereeTest, KnowsHowOftenAndHowQuicklyAnItemWorks) {
    Drive(Start, Start + 8, 50);
    EXPECT_FALSE(Judge.UseItem(28, 28)) << "There is none";
    EXPECT_FALSE(Judge.TakeItem(Nitro, 28));
    EXPECT_TRUE(Judge.TakeItem(Bazooka, 28));
    EXPECT_TRUE(Judge.UseItem(29, 29));
    EXPECT_FALSE(Judge.UseItem(29.1, 29.1));
    EXPECT_FALSE(Judge.UseItem(60, 29.1));
    EXPECT_TRUE(Judge.UseItem(29.6, 29.6));
    EXPECT_TRUE(Judge.UseItem(30.2, 30.2));
    EXPECT_FALSE(Judge.UseItem(31, 31)) << "It is used up";
    EXPECT_FALSE(Judge.TakeItem(Oil, 31)) << "The row gives no second one";
}

TEST_F(RefereeTest, GivesOneMoreForWhatAVacuumHasSuckedIn) {
    Drive(Start, Start + 8, 50);
    EXPECT_TRUE(Judge.TakeItem(Vacuum, 28) && Judge.UseItem(29, 29));
    EXPECT_TRUE(Judge.TakeItem(Oil, 30) && Judge.UseItem(31, 31));
    EXPECT_FALSE(Judge.TakeItem(Oil, 32));
}

TEST_F(RefereeTest, LetsNobodyFinishWithoutTheWay) {
    EXPECT_FALSE(Judge.HasWay(Start + 66));
    EXPECT_FALSE(Judge.Follow(900, Start + 60, Start + 5)) << "Nothing is so fast";
    Drive(Start, Start + 66, 30);
    EXPECT_FALSE(Judge.HasWay(Start + 66));
}

TEST_F(RefereeTest, BelievesAPlayerWhoHasRacedAloneWithoutAConnection) {
    Drive(Start, Start + 10, 50);
    Judge.WelcomeBack();
    EXPECT_TRUE(Judge.Follow(1950, Start + 79, Start + 79));
    EXPECT_TRUE(Judge.HasWay(Start + 79));
}

TEST_F(RefereeTest, KnowsWhenTheCarHasStartedAndFinished) {
    Drive(Start, Start + 82, 50);
    constexpr double Finish = Start + 80;
    EXPECT_TRUE(Judge.HasWay(Finish + 2));
    EXPECT_NEAR(Judge.FinishTime(Finish, Finish + 2), Finish, 1e-6);
    EXPECT_NEAR(Judge.FinishTime(Finish - 5, Finish + 2), Finish, 0.2);
    EXPECT_NEAR(Judge.StartTime(Start), Start, 1e-6);
    EXPECT_NEAR(Judge.StartTime(Start + 5), Start, 0.4);
}

/// A message that a bad link has held up.
struct Late {
    double Arrival;
    std::function<void(double now)> Tell;
};

TEST_F(RefereeTest, NeverRefusesAnHonestPlayerWithABadLink) {
    RandomGenerator random(4);
    for (int race = 0; race < 200; ++race) {
        Referee judge(Rules, 0, Start);
        std::vector<Late> messages;
        double lastReliable = 0;
        int refused = 0;
        // Reliable messages keep their order, and each loss costs half a second.
        const auto sendReliably = [&](double time, std::function<bool(double)> claim) {
            double arrival = time + random.Range(0.1f, 0.4f);
            while (random.Value() < 0.15f) arrival += 0.5;
            lastReliable = std::max(lastReliable, arrival);
            messages.push_back({lastReliable, [&refused, claim](double now) { refused += !claim(now); }});
        };

        double way = -20, time = Start + random.Range(0.0f, 1.0f), useAt = 0;
        const double started = time;
        int row = 0;
        for (; way < 2 * Lap; time += 1.0 / 60) {
            const double speed = random.Range(20.0f, 65.0f);
            const double before = way;
            way += speed / 60;
            if (useAt != 0 && time >= useAt) {
                if (random.Value() < 0.2f) way += 55;  // A blink.
                useAt = 0;
                sendReliably(time, [&judge, time](double now) { return judge.UseItem(time, now); });
            }
            const double next = row / 4 * Lap + Rules->BoxRows[row % 4];
            if (before < next && way >= next) {
                ++row;
                useAt = time + random.Range(1.0f, 4.0f);
                for (int boxes = random.Range(1, 3); boxes > 0; --boxes)
                    sendReliably(time, [&judge](double now) { return judge.TakeItem(Oil, now); });
            }
            if (random.Value() < 0.15f) continue;
            messages.push_back({time + random.Range(0.1f, 0.4f), [&, time, way](double now) {
                                    refused +=
                                        !judge.Follow(static_cast<float>(way - std::floor(way / Lap) * Lap), time, now);
                                }});
        }
        double settled = 0;
        sendReliably(time, [&judge, &settled, time](double now) {
            settled = judge.FinishTime(time, now);
            return judge.HasWay(now);
        });
        std::ranges::stable_sort(messages, {}, &Late::Arrival);
        for (const auto& message : messages) message.Tell(message.Arrival);
        ASSERT_EQ(refused, 0) << "Race " << race;
        EXPECT_DOUBLE_EQ(settled, time);
        EXPECT_DOUBLE_EQ(judge.StartTime(started), started);
    }
}

}  // namespace
}  // namespace multiplayer
