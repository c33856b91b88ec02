/*
 * Checks which frame a registered node, queued action or routine runs in, and in what order, while
 * nodes come, go, throw or are destroyed. The updater spawned by the fixture drives the game loop
 * once a frame, and Frames returns the letters noted during the frames it ran. Registration is
 * static and nodes are passed by address, so a pass has to cope with changes made by the very
 * nodes it is calling.
 */
#include <deque>
#include <thread>

#include "common/components/updater.h"
#include "common/loops/discrete_updater.h"
#include "common/loops/time_manager.h"
#include "spare/common/loops/action_queue.h"
#include "tests/common/trace.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/engine_test.h"

namespace common {
namespace {

struct LoopNode : Witness, INode {
    using Witness::Witness;
    void Process(float) override { Run(); }
};

struct LoopTest : test::EngineTest {
    LoopTest() { Spawn<GameLoopUpdater>(); }

    // Also hands over whatever was noted before the call, since the trace is emptied only when
    // taken.
    std::string Frames(int count = 1) {
        RunFrames(count);
        return Seen.Take();
    }

    Trace Seen;
    LoopNode A{Seen, "a"}, B{Seen, "b"}, C{Seen, "c"};
};

TEST_F(LoopTest, AdditionsWaitForTheNextPassAndRemovalsCountAtOnce) {
    A.Then = [&] {
        GameLoop::Add(&C);
        // Removal counts at once: B is not called in this pass, and removing it again reports
        // false. C, added in the same pass, first runs in the next.
        EXPECT_TRUE(GameLoop::Remove(&B));
        EXPECT_FALSE(GameLoop::Remove(&B));
        A.Then = nullptr;
    };
    // Adding A twice registers it once.
    for (auto* node : {&A, &A, &B}) GameLoop::Add(node);
    EXPECT_EQ(Frames(), "a");
    EXPECT_EQ(Frames(), "ac");

    GameLoop::Remove(&A);
    GameLoop::Add(&A);
    // A node removed and added again sits out the next pass, then runs behind the nodes that
    // stayed.
    EXPECT_EQ(Frames(), "c");
    EXPECT_EQ(Frames(), "ca");
}

TEST_F(LoopTest, AThrowingNodeIsLoggedAndADestroyedOneDropsOut) {
    A.Then = Explode;
    GameLoop::AddLate(&C);
    GameLoop::Add(&A);
    GameLoop::Add(New<LoopNode>(Seen, "gone"));
    GameLoop::Add(&B);
    // C was added first but as a late node, so it runs last. The exception from A does not keep B
    // from its turn.
    EXPECT_EQ(Frames(), "abc");
    EXPECT_EQ(Errors.Expect("boom"), 1);
    EXPECT_EQ(GameLoop::GetNodes().size(), 2U);
}

TEST_F(LoopTest, DiscreteSetsAlternateAndAnOverfullOneIsSkipped) {
    Spawn<DiscreteUpdater>();
    DiscreteUpdater::AddOdd(&A);
    DiscreteUpdater::AddOdd(&A);
    DiscreteUpdater::AddEven(&B);
    EXPECT_EQ(Frames(4), "abab");

    // A deque keeps its elements in place while it grows, which matters because their addresses
    // are registered.
    std::deque<LoopNode> crowd;
    for (int count = 0; count < 500; ++count) DiscreteUpdater::AddOdd(&crowd.emplace_back(Seen, "x"));
    // With A the odd set holds 501 nodes and is skipped as a whole, with one error on each of its
    // two turns. The even set is not affected.
    EXPECT_EQ(Frames(4), "bb");
    EXPECT_EQ(Errors.Expect("Too many nodes"), 2);
}

TEST_F(LoopTest, APassAllocatesNothing) {
    Spawn<DiscreteUpdater>();
    GameLoop::Add(&A);
    GameLoop::AddLate(&B);
    DiscreteUpdater::AddEven(&C);
    // Lets pending additions settle and buffers grow before counting starts.
    RunFrames(2);
    // Cleared in place and not taken, so the string can keep its buffer for the counted passes.
    Seen.Text.clear();

    const test::AllocationCounter counter;
    // The loop is called directly, so allocations made by the test's own frame stepping are not
    // counted.
    for (int pass = 0; pass < 2; ++pass) GameLoop::Process(0.1f);
    EXPECT_EQ(counter.Allocations(), 0U);
    // The even set has its turn only in the first of the two passes, so c appears once.
    EXPECT_EQ(Seen.Text, "abcab");
}

TEST_F(LoopTest, TheUpdaterIsMadeOnDemandAndAgainOnceDestroyed) {
    const auto first = Updater::Instance();
    EXPECT_EQ(Updater::Instance(), first);
    DestroyNow(first->GetObject());

    // The late handler is added first to show that the phase sets the order, not the registration.
    Updater::Instance()->OnLateUpdate += B.Hear;
    Updater::Instance()->OnUpdate += A.Hear;
    EXPECT_EQ(Frames(), "ab");
}

TEST_F(LoopTest, TheActionQueueDrainsPastAFailure) {
    Spawn<ActionQueueManager>();
    A.Then = [&] { ActionQueueCenter::Enqueue(C.Hear); };
    for (const auto& action : {A.Hear, Action<>(Explode), B.Hear}) ActionQueueCenter::Enqueue(action);
    // C is queued while the queue is draining and still runs in the same frame, behind the failing
    // action and B.
    EXPECT_EQ(Frames(), "abc");
    Errors.Expect("Error when invoke method");
}

// Never ends by itself, so it has to be stopped through its ticket.
Routine NoteEveryFrame(Action<> note) {
    for (;;) {
        note();
        co_await NextFrame();
    }
}

TEST_F(LoopTest, TheDispatcherRunsWorkFromAnyThreadAndAFailureDefersTheRest) {
    // Joining first puts A at the head of the queue before the main thread adds its own work.
    std::thread([&] { TimeManager::ExecuteOnMainThread(A.Hear); }).join();
    for (const auto& action : {Action<>(), Action<>(Explode), B.Hear}) TimeManager::ExecuteOnMainThread(action);
    EXPECT_EQ(Frames(), "");

    Spawn<TimeManager>();
    EXPECT_EQ(Frames(), "a");
    Errors.Expect("boom");
    // The failure ended the previous frame's work early; B was kept for this one. The empty action
    // is passed over.
    EXPECT_EQ(Frames(), "b");

    const auto ticket = TimeManager::StartRoutine(NoteEveryFrame(C.Hear));
    EXPECT_EQ(Frames(2), "cc");
    TimeManager::StopRoutine(ticket);
    EXPECT_EQ(Frames(2), "");

    TimeManager::ExecuteOnMainThread(A.Hear);
    Restart();
    Spawn<TimeManager>();
    // Work queued before the restart is discarded and does not run in the new session.
    EXPECT_EQ(Frames(), "");
}

}  // namespace
}  // namespace common
