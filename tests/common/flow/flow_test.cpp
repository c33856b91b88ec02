/*
 * Checks the types that run work in sequence: a queue of asynchronous jobs, a state machine, a
 * command queue with recycling, an undo history, and wrappers that turn exceptions into log
 * entries. Jobs, states and commands write letters to a trace, so overlap, skipped work and wrong
 * order all show in one string. Completion is signalled from outside for commands, while jobs
 * complete by themselves as frames pass.
 */
#include <memory>

#include "common/flow/async_task_queue.h"
#include "common/flow/commands.h"
#include "common/flow/finite_state_machine.h"
#include "common/flow/guarded_calls.h"
#include "spare/common/flow/state.h"
#include "tests/common/trace.h"
#include "tests/support/engine_test.h"

namespace common {
namespace {

struct FlowTest : test::EngineTest {
    Trace Seen;
};

// The actions are taken by value because the coroutine goes on after its caller has returned, and
// a reference could dangle by then.
Task<bool> TimedJob(Action<> begin, int frames, Action<> end) {
    begin();
    co_await WaitFrames(frames);
    end();
    co_return true;
}

TEST_F(FlowTest, QueuedJobsNeverOverlapAndOutliveFailuresAndTheQueue) {
    Task<bool> failed, last;
    {
        // The queue is destroyed while its first job is still waiting, yet the jobs behind it have
        // to run.
        AsyncTaskQueue queue;
        queue.Enqueue([&] { return TimedJob(Seen.Note("a"), 3, Seen.Note("A")); });
        failed = queue.Enqueue<bool>([&] { return TimedJob(Seen.Note("b"), 1, Explode); });
        queue.Enqueue(nullptr);
        last = queue.Enqueue<bool>([&] { return TimedJob(Seen.Note("c"), 0, Seen.Note("C")); });
    }
    EXPECT_EQ(Seen.Text, "a");
    EXPECT_TRUE(Await(last));
    EXPECT_FALSE(failed.Result());
    EXPECT_EQ(Seen.Text, "aAbcC");
    // One failure is the throwing job b, the other the null job. Neither stops c.
    EXPECT_EQ(Errors.Expect("Task failed: "), 2);
}

TEST_F(FlowTest, AQueueSkipsTheJobsOfAnObjectThatHasGone) {
    AsyncTaskQueue queue;
    auto owner = std::make_unique<Witness>(Seen, "-");
    queue.Enqueue([&] { return TimedJob(Seen.Note("a"), 1, Seen.Note("A")); });
    const auto skipped = queue.Enqueue<bool>(Bind(owner.get(), [&] { return TimedJob(Seen.Note("b"), 0, Explode); }));
    const auto last = queue.Enqueue<bool>([&] { return TimedJob(Seen.Note("c"), 0, Seen.Note("C")); });
    // Job a is still in progress, so b has not started when its owner goes. It is then skipped
    // with a false result: b is not noted and Explode is not reached.
    owner.reset();
    EXPECT_TRUE(Await(last));
    EXPECT_FALSE(skipped.Result());
    EXPECT_EQ(Seen.Text, "aAcC");
}

struct NotedState : FSM_StateBase<Witness> {
    using FSM_StateBase::FSM_StateBase;
    void EnterState() override { Enter(); }
    void ExitState() override { _subject->Run(); }

    Action<> Enter;
};

TEST_F(FlowTest, AStateMayMoveOnWhileItIsEntered) {
    Witness subject(Seen, "-");
    FiniteStateMachine<Witness> machine(&subject);
    const auto idle = New<NotedState>(&machine), passing = New<NotedState>(&machine);
    idle->Enter = Seen.Note("i");
    passing->Enter = [&] { machine.ChangeState(idle); };
    // Changing state before Init is an error, as there is no current state to leave.
    EXPECT_THROW(machine.ChangeState(idle), MissingError);

    machine.Init(idle);
    machine.ChangeState(idle);
    machine.ChangeState(passing);
    // Init notes the first i, and changing to the state already active does nothing. Leaving idle
    // and then leaving passing give the two dashes, and entering idle again gives the last i.
    EXPECT_EQ(Seen.Text, "i--i");
    // The nested change has to win, so the outer one must not set its own state after entering.
    EXPECT_EQ(machine.CurrentState, idle);
    EXPECT_EQ(State::Builder("abc").Build()->Hash, 440920331);
}

struct NotedCommand : ICommand, IReset, ICommandQueue {
    void Execute() override { Do(); }
    void Undo() override { Revert(); }
    // Clears only Do, which lets a test see from outside whether a command has been reset.
    void Reset() override { Do = nullptr; }

    Action<> Do, Revert;
};

TEST_F(FlowTest, CommandsWaitForEachOtherAndAreRecycled) {
    CommandQueue<NotedCommand> queue;
    const auto add = [&](std::string name) {
        const auto command = queue.GetCommand();
        command->Do = Seen.Note(name);
        queue.AddCommand(command);
        return command;
    };
    const auto first = add("a"), second = add("b"), third = add("c");
    EXPECT_EQ(Seen.Take(), "a");
    first->OnCompleteProcessed.Raise();
    // A second completion of the same command must not start c while b is still running.
    first->OnCompleteProcessed.Raise();
    // Drops the waiting c and resets it, as the last check shows; b is running and still completes
    // normally.
    queue.KillQueue();
    second->OnCompleteProcessed.Raise();
    // The command that finished last is handed out again first.
    EXPECT_EQ(add("d"), second);
    EXPECT_EQ(Seen.Take(), "bd");
    EXPECT_FALSE(third->Do);
}

TEST_F(FlowTest, ANewCommandEndsRedo) {
    CommandHistory<> history;
    const auto execute = [&](std::string done, std::string undone) {
        const auto command = New<NotedCommand>();
        command->Do = Seen.Note(done);
        command->Revert = Seen.Note(undone);
        history.Excute(command);
    };
    execute("a", "A");
    execute("b", "B");
    for (int step = 0; step < 3; ++step) history.Undo();
    history.Redo();
    execute("c", "C");
    history.Redo();
    // The third undo finds nothing left. Redo brings back a, and executing c throws away the redo
    // of b, so the last redo does nothing.
    EXPECT_EQ(Seen.Text, "abBAac");
}

TEST_F(FlowTest, AGuardedCallWarnsWithItsMessageFirst) {
    QuorUtilGP::CatchMsg(Explode, "Saving:");
    QuorUtilGP::TryCatch([](int) { Explode(); }, 1, "Saving:");
    // Each wrapper logs its message followed directly by the exception text, and lets nothing
    // escape to the caller.
    EXPECT_EQ(Errors.CountMessages("Saving:boom"), 2);
}

}  // namespace
}  // namespace common
