#pragma once

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// Work for the next frame, first in first out.
namespace ActionQueueCenter {

void Enqueue(Action<> action);
/// Throws `InvalidOperationError` when the queue is empty.
Action<> Dequeue();
int Count();
void Clear();
inline void ManualReloadDomain() {
    Clear();
}

/// Also runs what is queued meanwhile. An action that throws is logged.
void InvokeAll();

}  // namespace ActionQueueCenter

/// Drains `ActionQueueCenter` once a frame, and drops what is left when it goes.
class ActionQueueManager : public Component {
public:
    DESCRIBED(ActionQueueManager);

private:
    void EachFrame() override { ActionQueueCenter::InvokeAll(); }
    void WhenDestroyed() override { ActionQueueCenter::Clear(); }
};

}  // namespace common
