#pragma once

#include "common/layer.h"
#include "engine/core/weak.h"

namespace common {

template <class T>
class FiniteStateMachine;

/// A state of a machine whose subject is a T. Its owner makes it once, with `New`, and it keeps its fields between
/// visits.
template <class T>
class FSM_StateBase : public Tracked {
public:
    explicit FSM_StateBase(Weak<FiniteStateMachine<T>> owner) : _owner(owner), _subject(owner->Obj) {}

    virtual void EnterState() {}
    /// The machine has no loop: its owner calls this on the current state.
    virtual void Update() {}
    virtual void ExitState() {}

protected:
    Weak<FiniteStateMachine<T>> _owner;
    Weak<T> _subject;
};

template <class T>
class FiniteStateMachine : public Tracked {
public:
    using StateHandle = Shared<FSM_StateBase<T>>;

    explicit FiniteStateMachine(Weak<T> obj = {}) : Obj(obj) {}

    /// Enters the state without leaving an earlier one.
    void Init(StateHandle startState) {
        CurrentState = startState;
        startState->EnterState();
    }

    /// Does nothing for the current state. The old state is still current while it exits.
    void ChangeState(StateHandle state) {
        if (state == CurrentState) return;

        const auto leaving = CurrentState;
        leaving->ExitState();
        Init(state);
    }

    Weak<T> Obj;
    StateHandle CurrentState;
};

}  // namespace common
