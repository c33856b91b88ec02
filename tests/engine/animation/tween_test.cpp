/*
 * Checks easing curves, then runs tweens frame by frame on a scene object and compares what they
 * reach with values worked out by hand. The fixture sets the frame length, so elapsed time is
 * frames run times FrameSeconds; some tests change it on the way. Callbacks append words to one
 * shared string, so a single comparison shows which of them ran and in what order.
 */
#include <string>

#include "engine/animation/material_tweens.h"
#include "engine/core/frame_time.h"
#include "engine/math/rotation.h"
#include "engine/scene/hidden.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

// Inputs sit where a curve has a simple value: out-quad at 0.5 is 1 - 0.5 * 0.5 = 0.75. The back
// and elastic rows expect results outside 0 to 1, so eased values must not be clamped.
TEST(EaseTest, KnownValues) {
    const struct {
        Ease Kind;
        float Time, Expected;
    } rows[] = {
        {Ease::Linear, 0.3f, 0.3f},       {Ease::OutQuad, 0.5f, 0.75f},      {Ease::InCubic, 0.5f, 0.125f},
        {Ease::InOutQuad, 0.25f, 0.125f}, {Ease::InOutQuint, 0.75f, 0.984f}, {Ease::OutSine, 1 / 3.0f, 0.5f},
        {Ease::OutBack, 0.58f, 1.1f},     {Ease::InOutBack, 0.24f, -0.1f},   {Ease::OutBounce, 1 / 2.75f, 1},
        {Ease::InCirc, 0.6f, 0.2f},       {Ease::OutExpo, 0.1f, 0.5f},       {Ease::OutElastic, 0.15f, 1.354f},
        {Ease::InFlash, 2 / 3.0f, 0},
    };
    for (const auto& row : rows) EXPECT_NEAR(Eased(row.Kind, row.Time), row.Expected, 0.002f) << EnumName(row.Kind);
}

/// Frames take a tenth of a second.
class TweenTest : public test::EngineTest {
protected:
    TweenTest() { FrameSeconds = 0.1; }

    // Linear, so that positions follow from the elapsed share: 0.1 s into a one-second slide from
    // 0 to 10, X is 1.
    Tween SlideTo(float x, float seconds) { return Tweens::MoveLocal(Box, Along::X, x, seconds).With(Ease::Linear); }
    float X() const { return Box->LocalPosition().x; }
    // The word is copied, but the fixture is held by pointer, so the action must not run after the
    // test has ended.
    Action<> Note(std::string word) {
        return [this, word] { Notes += word + " "; };
    }

    static constexpr float Near = 1e-4f;
    Weak<Transform> Box = SceneObject::Create("Box")->GetTransform();
    std::string Notes;
};

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndEndsWithCompleteThenKill) {
    const Tween tween = Tweens::MoveLocal(Box, {12, 0, 0}, 0.4f).After(0.25f);
    tween.OnStart(Note("start")).OnComplete(Note("complete")).OnKill(Note("kill"));
    // Two frames make 0.2 s, still inside the delay, so the position set next becomes the start.
    RunFrames(2);
    Box->SetLocalPosition({4, 0, 0});
    EXPECT_EQ(Notes, "");

    FrameSeconds = 0.25;
    // Now 0.45 s have passed, 0.2 s of them in the move: 4 + (12 - 4) * 0.75 = 10.
    RunFrames();
    EXPECT_NEAR(X(), 10, Near) << "out-quad is three quarters there at half time";
    RunFrames();
    EXPECT_EQ(X(), 12);
    EXPECT_EQ(Notes, "start complete kill ");
    EXPECT_FALSE(tween);
}

// The value is not written inside the creating call, which leaves time to attach callbacks. With
// no length to wait for, a time scale of 0 does not hold it up.
TEST_F(TweenTest, ZeroLengthCompletesLaterEvenInAPause) {
    Time::SetScale(0);
    SlideTo(5, 0).OnComplete(Note("complete"));
    EXPECT_EQ(X(), 0);
    RunFrames();
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(Notes, "complete ");
}

TEST_F(TweenTest, OnlyUnscaledTweensRunInAPause) {
    Time::SetScale(0);
    SlideTo(10, 1);
    Tweens::MoveLocal(Box, Along::Y, 10, 1).With(Ease::Linear).Unscaled();
    RunFrames(3);
    EXPECT_TRUE(Approximately(Box->LocalPosition(), {0, 3, 0}));
}

TEST_F(TweenTest, Loops) {
    const struct {
        Loop Kind;
        float InSecondCycle, AtEnd;
    } rows[] = {{Loop::Restart, 1, 4}, {Loop::Yoyo, 3, 0}, {Loop::Incremental, 5, 8}};
    for (const auto& row : rows) {
        Notes.clear();
        // From(0) is needed because the box still stands where the previous row left it.
        SlideTo(4, 0.4f).From(0).Repeat(2, row.Kind).OnLoop(Note("loop"));
        // Half a second is a quarter into the second cycle: Restart is at 1, Yoyo on its way back
        // at 4 - 1 = 3, Incremental on top of the first cycle at 4 + 1 = 5.
        RunFrames(5);
        EXPECT_NEAR(X(), row.InSecondCycle, Near);
        RunFrames(3);
        EXPECT_EQ(X(), row.AtEnd);
        EXPECT_EQ(Notes, "loop loop ");
    }

    // With no length and no last cycle, a frame must still return, and Complete has no end to go
    // to, so the tween plays on.
    const Tween endless = SlideTo(4, 0).Repeat(Tween::Forever);
    RunFrames(2);
    endless.Complete();
    EXPECT_TRUE(endless.IsPlaying());
}

TEST_F(TweenTest, ReversedJumpsAtOnceAndRelativeAddsToTheStart) {
    Box->SetLocalPosition({2, 0, 0});
    // The jump to 2 + 10 = 12 does not wait for the delay. Then 0.1 s of delay and 0.2 s of travel
    // bring the box back to 2.
    SlideTo(10, 0.2f).Relative().Reversed().After(0.1f);
    EXPECT_EQ(X(), 12);
    RunFrames(3);
    EXPECT_EQ(X(), 2);

    SlideTo(10, 0.1f).Relative();
    RunFrames();
    EXPECT_EQ(X(), 12);
}

TEST_F(TweenTest, SequencePlacesItsSteps) {
    const Tween inner = Tweens::Sequence().Call(Note("inner")).Append(SlideTo(0, 0.2f));
    // The slide takes 0 to 0.2 s, the joined scale 0 to 0.4, the wait ends at 0.5 and the inner
    // sequence at 0.7. The null step adds nothing, and CallAt does not move the end.
    const Tween sequence = Tweens::Sequence()
                               .Append(SlideTo(4, 0.2f))
                               .Join(Tweens::Scale(Box, 2, 0.4f))
                               .Wait(0.1f)
                               .Append(inner)
                               .Append(nullptr)
                               .CallAt(0.3f, Note("inserted"))
                               .OnComplete(Note("done"));
    EXPECT_NEAR(sequence.Duration(), 0.7f, Near);

    RunFrames(2);
    EXPECT_EQ(X(), 4);
    EXPECT_NEAR(Box->LocalScale().z, 1.75f, Near);
    // Neither the step's own handle nor a kill by target reaches into the sequence. At 0.6 s the
    // inner slide is half way from 4 to 0.
    inner.Kill();
    Tweens::Kill(Box);
    RunFrames(4);
    EXPECT_NEAR(X(), 2, Near) << "only its sequence can stop a step";
    RunFrames();
    EXPECT_EQ(Notes, "inserted inner done ");
}

TEST_F(TweenTest, CompletingSkipsTheCallsUnlessAsked) {
    const auto build = [&] {
        Notes.clear();
        return Tweens::Sequence()
            .Append(SlideTo(3, 1).Relative().OnComplete(Note("step")))
            .Call(Note("call"))
            .Append(SlideTo(4, 1).Relative())
            .OnComplete(Note("done"));
    };
    // Relative steps build on each other even when skipped through: 0 + 3 + 4 = 7. A step's
    // OnComplete still runs, but a Call is left out.
    build().Complete();
    EXPECT_EQ(X(), 7);
    EXPECT_EQ(Notes, "step done ");
    build().CompleteWithCalls();
    EXPECT_EQ(Notes, "step call done ");
}

TEST_F(TweenTest, LoopingSequenceRepeatsItsCallsAndPlaysBackwards) {
    const auto build = [&] { return Tweens::Sequence().Append(SlideTo(2, 0.2f).From(0)).Append(SlideTo(10, 0.2f)); };
    build().CallAt(0, Note("call")).Repeat(2);
    RunFrames(5);
    EXPECT_NEAR(X(), 1, Near);
    RunFrames(3);
    EXPECT_EQ(Notes, "call call ");

    // The second cycle takes the steps in reverse order: 0.1 s into it, the later step is half way
    // back from 10 to 2, at 6.
    build().Repeat(2, Loop::Yoyo);
    RunFrames(5);
    EXPECT_NEAR(X(), 6, Near);
    RunFrames(3);
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, ReusableTweenCanBeRewoundFromItsOwnCompletion) {
    // Reusable keeps the tween alive after completion, so the handle copied into its own callback
    // and the later Restart still work.
    const Tween tween = Tweens::Sequence().Append(SlideTo(4, 0.2f)).Reusable();
    tween.OnComplete([tween] { tween.Rewind(); });
    RunFrames(4);
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(tween.IsPlaying());
    tween.Restart();
    RunFrames();
    EXPECT_NEAR(X(), 2, Near);
}

TEST_F(TweenTest, KillsByTargetAndOwner) {
    const auto owner = SceneObject::Create("Owner");
    SlideTo(10, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    const Tween sequence = Tweens::Sequence(owner).Wait(1);
    RunFrames();
    Tweens::Kill(Box);
    Tweens::Kill(nullptr);
    RunFrames();
    EXPECT_NEAR(X(), 1, Near);
    EXPECT_EQ(Notes, "kill ");
    EXPECT_TRUE(Tweens::IsTweening(owner));
    Tweens::Kill(owner);
    EXPECT_FALSE(sequence);
}

// A destroyed target ends its tween and the sequence holding a step on it, without even OnKill.
// The awaiting task must still finish, or its awaiter would hang.
TEST_F(TweenTest, EndsQuietlyWithItsObject) {
    const Tween tween = SlideTo(10, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    const Tween endless = Tweens::Sequence().Append(SlideTo(1, 0.2f)).Repeat(Tween::Forever);
    const Task<> awaited = tween.AsTask();
    RunFrames();
    Destroy(Box->GetObject());
    RunFrames(2);
    EXPECT_FALSE(tween || endless);
    EXPECT_TRUE(awaited.IsDone());
    EXPECT_EQ(Notes, "");
    EXPECT_THROW(Tweens::Scale(nullptr, 1, 1), MissingError);
}

TEST_F(TweenTest, CallbacksMayKillStartAndThrow) {
    // Declared before the chain because a call captures the variable by reference, kills the
    // sequence that is running it and stores a new tween there.
    Tween sequence = Tweens::Sequence();
    sequence.Call([] { throw Error("bad call"); })
        .Call([&] {
            sequence.Kill();
            sequence = SlideTo(1, 0.1f);
        })
        .Call(Note("too late"));
    const Tween failing = Tweens::Value(0, 1, 1, [](float) { throw Error("bad setter"); });
    RunFrames(3);
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(Notes, "");
    EXPECT_FALSE(failing);
    // Two reports in three frames: a throwing Call lets the sequence go on, while a throwing
    // setter ends its tween.
    EXPECT_EQ(Errors.Expect("bad call") + Errors.Expect("bad setter"), 2);
}

// Parameters are taken by value so that the coroutine keeps its own copies; references would
// dangle once the caller's temporaries are gone.
template <class Coroutine>
Coroutine NoteAfter(Tween tween, Action<> note) {
    co_await tween;
    note();
}

TEST_F(TweenTest, TasksAndRoutinesAwaitIt) {
    const Tween tween = SlideTo(1, 0.2f).OnComplete(Note("complete"));
    NoteAfter<Task<>>(tween, Note("task"));
    Box->StartRoutine(NoteAfter<Routine>(tween, Note("routine")));
    Box->StartRoutine(NoteAfter<Routine>(tween, Note("stopped"))).Stop();
    NoteAfter<Task<>>(nullptr, Note("empty"));
    RunFrames(2);
    EXPECT_EQ(Notes, "empty complete task routine ");
}

TEST_F(TweenTest, CountsLargeNumbersExactly) {
    std::int64_t shown = 0;
    // Three quarters of the way from 1 to 5 above five billion is 4. Floats of that size are 512
    // apart, so the count cannot pass through one.
    Tweens::Count(5'000'000'001, 5'000'000'005, 0.2f, [&](std::int64_t value) { shown = value; });
    RunFrames();
    EXPECT_EQ(shown, 5'000'000'004);
}

TEST_F(TweenTest, MovesAMaterialsProperties) {
    const auto material = Material::Create(nullptr);
    material->SetColor(Properties::Tint, Colors::Red);
    Tweens::Fade(material, 0, 0.2f);
    Tweens::Property(material, "_Glow", 4, 0.2f);
    RunFrames();
    EXPECT_EQ(material->GetColor(Properties::Tint).r, 1);
    EXPECT_NEAR(material->GetColor(Properties::Tint).a, 0.25f, Near);
    EXPECT_NEAR(material->GetFloat("_Glow"), 3, Near);
}

TEST_F(TweenTest, AllocatesNothingWhileItRuns) {
    Tweens::Sequence()
        .Append(SlideTo(1, 0.3f))
        .Join(Tweens::Shake(Tweens::ScaleOf(Box), Vectors::One, 0.3f))
        .Call([] {})
        .Repeat(Tween::Forever);
    // Starting may allocate, so it happens before the counter exists. The 20 counted frames span
    // more than six cycles of 0.3 s, restarts and calls included.
    RunFrames(2);
    const test::AllocationCounter allocations;
    RunFrames(20);
    EXPECT_EQ(allocations.Allocations(), 0U);
}

TEST_F(TweenTest, Turns) {
    // From 20 to 300 degrees, Shortest goes back 80 and is at 20 - 40 = 340 half way; Full goes
    // forward 280, to 160; AddedLocal adds 300 to the 20, to 170.
    const struct {
        Turn Kind;
        float HalfWay;
    } rows[] = {{Turn::Shortest, 340}, {Turn::Full, 160}, {Turn::AddedLocal, 170}};
    for (const auto& row : rows) {
        Box->SetLocalEulerAngles({0, 20, 0});
        Tweens::RotateLocal(Box, Vector3(0, 300, 0), 0.2f, row.Kind).With(Ease::Linear);
        RunFrames();
        EXPECT_NEAR(Box->LocalEulerAngles().y, row.HalfWay, 0.01f);
        RunFrames();
    }

    // The last row ended at 320, so the short way to 0 is 40 forward, and three quarters of that
    // gives 350.
    Tweens::Rotate(Box, Euler(0, 0, 0), 0.2f);
    RunFrames();
    EXPECT_NEAR(Box->EulerAngles().y, 350, 0.01f);
}

TEST_F(TweenTest, PunchAndShakeSwingBothWaysAndComeBack) {
    FrameSeconds = 0.005;
    Box->SetLocalPosition({7, 0, 0});
    for (const bool isPunch : {true, false}) {
        const auto position = Tweens::LocalPositionOf(Box);
        const Tween tween = isPunch ? Tweens::Punch(position, {2, 0, 0}, 1) : Tweens::Shake(position, {2, 2, 0}, 1);
        float lowest = 7, highest = 7;
        tween.OnUpdate([&] {
            lowest = std::min(lowest, X());
            highest = std::max(highest, X());
        });
        Await(tween.AsTask());
        EXPECT_THAT(highest, testing::AllOf(testing::Gt(7.5f), testing::Le(9)));
        EXPECT_THAT(lowest, testing::AllOf(testing::Lt(6.5f), testing::Ge(5)));
        EXPECT_EQ(Box->LocalPosition(), Vector3(7, 0, 0));
    }
}

TEST_F(TweenTest, PathKeepsAnEvenSpeed) {
    const std::vector<Vector3> points{{1, 0, 0}, {1, 3, 0}};
    // From the origin the path is 1 + 3 = 4 long, so half the time covers 2: one to the corner and
    // one beyond it. Equal time for each stretch would stop at the corner.
    Tweens::Path(Tweens::PositionOf(Box), points, 0.4f, PathShape::Straight).With(Ease::Linear);
    RunFrames(2);
    EXPECT_TRUE(Approximately(Box->Position(), {1, 1, 0}));
    RunFrames(2);

    Box->SetPosition({});
    Tweens::Path(Tweens::PositionOf(Box), points, 0.4f).With(Ease::Linear);
    RunFrames(2);
    EXPECT_GT(X(), 1.02f) << "a smooth path swings wide of the corner";
    RunFrames(2);
    EXPECT_EQ(Box->Position(), points.back());
}

TEST_F(TweenTest, OnAHiddenObjectOnlyTheEndlessOnesRest) {
    const auto other = SceneObject::Create("Other")->GetTransform();
    SlideTo(10, 1).Repeat(Tween::Forever);
    RunFrames(3);
    SetHidden(Box, true);
    other->SetParent(Box);
    Tweens::MoveLocal(other, Along::X, 5, 0.3f).OnComplete(Note("closed"));
    RunFrames(4);
    EXPECT_NEAR(X(), 3, Near);
    EXPECT_EQ(Notes, "closed ");

    SetHidden(Box, false);
    // The slide goes on from the 3 where it rested, without catching up on the four hidden frames.
    RunFrames(2);
    EXPECT_NEAR(X(), 5, Near);
}

}  // namespace
}  // namespace engine
