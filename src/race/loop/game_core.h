#pragma once

#include "race/loop/tick_routine.h"

namespace race {

/// A node of `GameCore`. The class must also be a component or another `Tracked`.
class ICore {
public:
    /// `dt` is the step's length in seconds, and may be 0.
    virtual void TickUpdate(float dt) = 0;

protected:
    ~ICore() = default;
};

/// The simulation loop, which steps everything that moves in a race. A step ticks the nodes, advances the routines and
/// ticks the late nodes, and allocates nothing. Nodes that joined later are ticked earlier. One that joins during a
/// pass is first ticked in the next; one that leaves or is destroyed is skipped from then on.
namespace GameCore {

void Add(Weak<ICore> node);
void AddLate(Weak<ICore> node);
// These take out the first occurrence, and give false when there is none.
bool Remove(Weak<ICore> node);
bool RemoveLate(Weak<ICore> node);

/// One step. An error of a node or a routine is logged; that of a late node also ends the step and reaches the caller.
void Process(float dt);

/// The length of the current step, or of the last.
float DeltaTime();
void SetDeltaTime(float dt);

/// Takes the routine's first step inside the call. It pauses while its owner is switched off, and ends with it.
/// Absent when there is no owner.
Shared<TickCoroutine> StartTickCoroutine(Weak<Component> owner, TickRoutine routine);
void StopTickCoroutine(Weak<Component> owner, const Shared<TickCoroutine>& coroutine);
void StopAllTickCoroutine(Weak<Component> owner);

/// Forgets every node and routine.
void ManualReload();

}  // namespace GameCore

}  // namespace race
