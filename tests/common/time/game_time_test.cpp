#include "common/loops/game_loop.h"
#include "common/time/delays.h"
#include "common/time/schedule.h"
#include "common/time/stopwatches.h"
#include "common/time/time_system.h"
#include "engine/core/frame_time.h"
#include "spare/common/feedback/feedback.h"
#include "spare/common/flow/constant_predicates.h"
#include "tests/common/trace.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

using testing::ElementsAre;

/// Four frames to a second.
struct GameTimeTest : test::ContentTest {
    GameTimeTest() {
        FrameSeconds = 0.25;
        Host = LoadObjects("{GameLoopUpdater: {}, TimeSystemBehaviour: {}}")->Find<TimeSystemBehaviour>();
    }

    /// What happened in each frame, with a bar after each.
    std::string Frames(int count) {
        for (int frame = 0; frame < count; ++frame) {
            RunFrames();
            Seen.Text += '|';
        }
        return Seen.Take();
    }

    Weak<Component> Host;
    Trace Seen;
};

struct FrameNode : Witness, INode {
    using Witness::Witness;
    void Process(float) override { Run(); }
};

TEST_F(GameTimeTest, LoopsDelaysSchedulesAndFeedbacksFollowAPauseAndHalfSpeed) {
    LoadObjects(R"(
- {FeedbackController: {feedbacks: [Wait, Tell]}}
- {name: Wait, FeedbackHold: {mode: Seconds, delaySeconds: 1}}
- {name: Tell, FeedbackEvent: {}})");
    Named<FeedbackEvent>("Tell")->OnPlay += Seen.Note("F");
    FrameNode node(Seen, "n");
    GameLoop::Add(&node);
    Helper::Delay(Host, 0.75f, Seen.Note("D"));
    Helper::UnscaledDelay(Host, 1, Seen.Note("U"));
    Helper::UnscaledDelay(Host, 1.25f, Seen.Note("P"), true);
    ScheduleCollection().Chain(0.25f, Seen.Note("1")).Chain(0.75f, Seen.Note("2")).Run();
    EXPECT_EQ(Frames(1), "n1|");

    // The scale reaches the clock a frame late, so game time stops at 0.5.
    TimeSystem::Pause();
    EXPECT_EQ(Frames(4), "||U||");
    EXPECT_EQ(Time::PhysicsStep(), 0.02f);

    // Game time is now 0.5, 0.625, 0.75 and so on. The hold began at 0.25.
    TimeSystem::Resume();
    const auto half = New<FloatStatModify>("Slow", FloatStatModify::Multiply, 0.5f);
    EXPECT_TRUE(TimeSystem::AddUniqueModify(half));
    EXPECT_FALSE(TimeSystem::AddUniqueModify(half));
    EXPECT_EQ(Frames(7), "n|n|nD|nP|n2|n|nF|");
    EXPECT_EQ(Time::PhysicsStep(), 0.01f);

    DestroyNow(Host);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(GameTimeTest, DelaysOfNothingRunAtOnceAndAnIdleHostRefuses) {
    Helper::DelayFrame(Host, 0, Seen.Note("a"));
    Helper::UnscaledDelay(Host, 0, Seen.Note("b"));
    EXPECT_EQ(Seen.Take(), "ab");

    Helper::DelayFrame(Host, 3, Seen.Note("c"));
    Helper::Attach(Helper::Then(Helper::MakeIEnumerator(Seen.Note("d")), 0.25f, Seen.Note("e")), Host);
    Host->SetEnabled(false);
    EXPECT_FALSE(Helper::Delay(Host, 0, Seen.Note("never")));
    EXPECT_EQ(Frames(3), "d|e|c|");
}

TEST_F(GameTimeTest, WaitUntilTimesOutUnlessTheConditionHolds) {
    Helper::WaitUntil(Host, Method::False, Seen.Note("wrong"), Seen.Note("late"), 0.5f);
    Helper::WaitUntil(Host, [] { return Time::Now() >= 0.75f; }, Seen.Note("just"), Seen.Note("wrong"), 0.75f);
    Helper::WaitUntil(Host, [] { return Time::Now() >= 1; }, Seen.Note("patient"));
    EXPECT_EQ(Frames(4), "|late|just|patient|");
}

TEST_F(GameTimeTest, ToReportsItsGoalOnceMore) {
    RunFrames();
    std::vector<float> values;
    Helper::To(Host, 0, [&](float value) { values.push_back(value); }, 10, 1);
    RunFrames(6);
    EXPECT_THAT(values, ElementsAre(2.5f, 5, 7.5f, 10, 10));
}

TEST_F(GameTimeTest, AScheduleEndsAtAFalseConditionOrAFailure) {
    ScheduleCollection().Then(false, Seen.Note("a"), Seen.Note("b")).Chain(Seen.Note("c")).Run();
    EXPECT_EQ(Frames(3), "b|||");
    ScheduleCollection().Then(true, Seen.Note("a")).Chain(Explode).Chain(Seen.Note("c")).Run();
    EXPECT_EQ(Frames(3), "a|||");
    Errors.Expect("boom");

    bool isOpen = false;
    ScheduleCollection().WaitUntil([&] { return isOpen; }, 0, Seen.Note("w")).Run();
    EXPECT_EQ(Frames(3), "|||");
    isOpen = true;
    EXPECT_EQ(Frames(1), "w|");
}

TEST_F(GameTimeTest, AStopwatchStandsOnceEnded) {
    EXPECT_EQ(TimeTracker::Get("Search"), -1);
    TimeTracker::Start("Search");
    RunFrames(2);
    TimeTracker::End("Search");
    RunFrames(2);
    TimeTracker::End("Search");
    EXPECT_EQ(TimeTracker::Get("Search"), 0.5f);
}

TEST(ModifiableStat, FoldsByOrderAndThenByAge) {
    using enum FloatStatModify::Operator;
    ModifiableStat<float> speed(50);
    const auto cap = New<FloatStatModify>("cap", ClampMax, 30.0f, StatModifyLevel::High);
    speed.AddModify(cap);
    speed.AddModify(New<FloatStatModify>("boost", Add, 20.0f));
    speed.AddModify(New<FloatStatModify>("slow", Multiply, 0.5f, StatModifyLevel::High));
    speed.AddModify(New<FloatStatModify>("start", Override, 60.0f, StatModifyLevel::Low));
    EXPECT_EQ(speed.FinalStat(), 0);
    speed.Update();
    EXPECT_EQ(speed.FinalStat(), 15);

    EXPECT_TRUE(speed.RemoveModify(cap));
    EXPECT_FALSE(speed.RemoveModify(cap));
    speed.Update();
    EXPECT_EQ(speed.FinalStat(), 40);
}

}  // namespace
}  // namespace common
