/*
 * Checks how coroutines wait, fail, are cancelled and are ended, with the tests themselves
 * deciding when frames pass. Sleeper's coroutines mark their progress in Steps, so a test can tell
 * from that number how far one came before it stopped. The free tasks turn a wait into a value or
 * an error, which Await delivers while it lets frames run. Routines belong to a component and end
 * with it, whereas a task goes on without its object.
 */
#include <thread>

#include "engine/core/frame_time.h"
#include "engine/tasks/workers.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

struct Sleeper : Component {
    Task<std::string> ReadNameLater() {
        co_await WaitSeconds(1);
        // Both reads come after the wait, when the object may already be destroyed.
        co_return Nickname + (IsAlive() ? " lives" : " has gone");
    }

    Routine Count(int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            // Steps rises before the wait, so a routine that has just been started already shows
            // 1.
            ++Steps;
            co_await NextFrame();
        }
    }
    Routine Run(Routine first, Action<> then) {
        co_await first;
        then();
        co_await NextFrame();
        // Reached only if the routine outlives the call of then() and the wait after it; a routine
        // that wrongly went on would show up as 100 extra steps.
        Steps += 100;
    }
    Routine Await(Task<int> task) { Steps = co_await task; }
    Routine AwaitCondition(Handler<bool()> condition) {
        co_await WaitUntil(condition);
        ++Steps;
    }
    Routine Fail() {
        co_await NextFrame();
        throw Error("flat tyre");
    }

    // The text is long enough to live on the heap, so a read after the destructor would touch
    // freed memory instead of finding the characters still in place.
    std::string Nickname = "a name too long for the small-string buffer";
    int Steps = 0;
};

Task<int> FramesSpentOn(Wait wait) {
    const int first = Time::FrameCount();
    co_await wait;
    co_return Time::FrameCount() - first;
}

Task<bool> OutcomeOf(Wait wait) {
    co_return co_await wait;
}

// The message is taken by value because the coroutine needs it after its first wait, when a
// caller's temporary is long gone.
Task<int> FailAfterAFrame(std::string message) {
    co_await NextFrame();
    throw Error(message);
}

using Coroutines = test::EngineTest;

TEST_F(Coroutines, WaitsTakeTheirTime) {
    // At 60 frames per real second and half speed, a frame brings 1/120 s of game time.
    // WaitSeconds(1) therefore takes 120 frames, and a physics step of 0.02 s falls into the
    // third, as two frames bring only 0.0167 s.
    Time::SetScale(0.5f);
    Time::SetPhysicsStep(0.02f);
    const std::vector<std::pair<Wait, int>> cases{
        {NextPhysicsStep(), 3}, {NextFrame(), 1},      {WaitFrames(0), 0},       {WaitFrames(3), 3},
        {WaitSeconds(0), 1},    {WaitSeconds(1), 120}, {WaitRealSeconds(1), 60}, {WaitUntil([] { return true; }), 1},
    };
    for (const auto& [wait, frames] : cases) EXPECT_EQ(Await(FramesSpentOn(wait)), frames);

    EXPECT_FALSE(Await(OutcomeOf(WaitUntil([] { return false; }).OrAfter(0.1f))));
    // The condition is looked at before the time limit, so one that already holds wins even
    // against a limit of zero.
    EXPECT_TRUE(Await(OutcomeOf(WaitUntil([] { return true; }).OrAfter(0))));
}

TEST_F(Coroutines, ATaskOutlivesItsObjectAndStillReadsItsFields) {
    const auto sleeper = Spawn<Sleeper>();
    const auto task = sleeper->ReadNameLater();
    Destroy(sleeper->GetObject());
    // Two frames are enough to destroy the object but not to end the wait of one second, so the
    // task is still suspended here.
    RunFrames(2);
    ASSERT_FALSE(sleeper);

    EXPECT_EQ(Await(task), "a name too long for the small-string buffer has gone");
}

TEST_F(Coroutines, ErrorsGoToTheAwaiterOrElseToTheLog) {
    // Nobody keeps this task, so its error can only go to the log. It fails during the frames that
    // the Await below lets pass.
    FailAfterAFrame("forgotten");
    EXPECT_THROW(Await(WhenAll({FailAfterAFrame("awaited"), AsTask(WaitFrames(3))})), Error);

    EXPECT_EQ(Errors.Expect("FailAfterAFrame(std::string): forgotten"), 1);
    EXPECT_EQ(Await(WhenAny({AsTask(WaitFrames(3)), FramesSpentOn(NextFrame())})), 1);
}

TEST_F(Coroutines, ACancelledWaitIsNoticedOnTheNextFrameAndNotLogged) {
    CancellationSource source;
    const auto sleeper = Spawn<Sleeper>();
    const auto byHand = FramesSpentOn(WaitSeconds(9, source.Token().Or(sleeper->DestructionToken())));
    // The dropped task is cancelled as well; its CancelledError has no awaiter and must still stay
    // out of the log.
    FramesSpentOn(WaitSeconds(9, source.Token()));
    const auto byDestruction = FramesSpentOn(WaitSeconds(9, sleeper->DestructionToken()));

    source.Cancel();
    // Cancel() does not resume the waiting task by itself; the task ends in the next frame.
    EXPECT_FALSE(byHand.IsDone());
    RunFrames();
    EXPECT_THROW(byHand.Result(), CancelledError);
    EXPECT_FALSE(byDestruction.IsDone());

    DestroyNow(sleeper);
    RunFrames();
    EXPECT_THROW(byDestruction.Result(), CancelledError);
}

TEST_F(Coroutines, AWorkerHopComesBackInTheNextVirtualFrame) {
    const auto where = RunOnWorker([] { return std::this_thread::get_id(); });
    const auto failed = RunOnWorker([] { throw IoError("disk full"); });
    // However fast the worker is, its result arrives with a frame and not in the middle of one.
    EXPECT_FALSE(where.IsDone());

    RunFrames();
    EXPECT_NE(where.Result(), std::this_thread::get_id());
    EXPECT_THROW(failed.Result(), IoError);
}

TEST_F(Coroutines, ARoutineSurvivesDisablingButNotDeactivation) {
    const auto sleeper = Spawn<Sleeper>();
    const auto routine = sleeper->StartRoutine(sleeper->Count(100));
    EXPECT_EQ(sleeper->Steps, 1);

    sleeper->SetEnabled(false);
    RunFrames(2);
    sleeper->GetObject()->SetActive(false);
    EXPECT_FALSE(routine);
    // On an inactive object the routine is refused before its first step, which is why Steps ends
    // at 3 and not at 4.
    EXPECT_FALSE(sleeper->StartRoutine(sleeper->Count(100)));
    sleeper->GetObject()->SetActive(true);
    RunFrames(2);
    // One step at the start and two while disabled make 3. Activating the object again does not
    // revive the routine, so the last two frames add nothing.
    EXPECT_EQ(sleeper->Steps, 3);
}

TEST_F(Coroutines, ARoutineCanBeEndedFromInsideAndInMidWait) {
    const auto sleeper = Spawn<Sleeper>();
    // Count(2) brings Steps to 2, then the callback stops the very routine that is calling it, and
    // the 100 is never added.
    sleeper->StartRoutine(sleeper->Run(sleeper->Count(2), [&] { sleeper->StopRoutines(); }));
    RunFrames(5);
    EXPECT_EQ(sleeper->Steps, 2);

    const TaskCompletion<int> answer;
    sleeper->StartRoutine(sleeper->Await(answer.GetTask())).Stop();
    answer.Complete(7);
    // The condition stops its own routine and then reports true; the stop must win, so Steps is
    // not raised.
    sleeper->StartRoutine(sleeper->AwaitCondition([&] { return sleeper->StopRoutines(), true; }));
    RunFrames(2);
    EXPECT_EQ(sleeper->Steps, 2);

    // The component is destroyed while its own routine is running, so the coroutine must stay
    // valid until it reaches its next wait.
    sleeper->StartRoutine(sleeper->Run(sleeper->Count(1), [&] { DestroyNow(sleeper->GetObject()); }));
    RunFrames(3);
    EXPECT_FALSE(sleeper);
}

TEST_F(Coroutines, AnErrorEndsThatRoutineOnly) {
    const auto sleeper = Spawn<Sleeper>();
    // The error passes from Fail through the co_await in Run and ends both, so the empty action is
    // never called.
    sleeper->StartRoutine(sleeper->Run(sleeper->Fail(), {}));
    sleeper->StartRoutine(sleeper->Count(3));
    RunFrames(5);

    EXPECT_EQ(Errors.Expect("flat tyre"), 1);
    EXPECT_EQ(sleeper->Steps, 3);
}

TEST_F(Coroutines, ShuttingDownFreesWhatStillWaits) {
    // The waiting condition holds a copy of this pointer. A count of 1 after the restart proves
    // that the suspended coroutine and its captures were freed.
    const auto witness = std::make_shared<int>();
    OutcomeOf(WaitUntil([witness] { return false; }));
    WhenAll({Spawn<Sleeper>()->ReadNameLater(), TaskCompletion<>().GetTask()});

    Restart();
    EXPECT_EQ(witness.use_count(), 1);
}

}  // namespace
}  // namespace engine
