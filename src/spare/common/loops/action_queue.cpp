/*
 * One global first-in, first-out queue stands behind all these functions, so they share their
 * state wherever they are called.
 */
#include "spare/common/loops/action_queue.h"

#include <deque>

#include "common/events/guarded_call.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {
namespace {

std::deque<Action<>>& QueuedActions() {
    // A type of its own keeps this queue apart from any other global deque of actions.
    struct Queue : std::deque<Action<>> {};
    return Global<Queue>();
}

}  // namespace

void ActionQueueCenter::Enqueue(Action<> action) {
    QueuedActions().push_back(std::move(action));
}

Action<> ActionQueueCenter::Dequeue() {
    auto& queue = QueuedActions();
    if (queue.empty()) throw InvalidOperationError("The action queue is empty");

    auto action = std::move(queue.front());
    queue.pop_front();
    return action;
}

int ActionQueueCenter::Count() {
    return static_cast<int>(QueuedActions().size());
}

void ActionQueueCenter::Clear() {
    QueuedActions().clear();
}

// Each action leaves the queue before it runs, so one that throws is not run again. An action that
// always queues another keeps this loop from ending.
void ActionQueueCenter::InvokeAll() {
    while (Count() > 0) CallAndLogFailure(Dequeue(), "action", "ActionQueueCenter");
}

DESCRIBE(ActionQueueManager);

}  // namespace common
