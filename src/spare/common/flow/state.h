/*
 * A state is little more than a name, its hash and the handlers that its calls forward to. The
 * nested builder fills in the private handlers of a state that it allocates at the start.
 */
#pragma once

#include <string>
#include <utility>

#include "common/text/text_hash.h"
#include "engine/core/handler.h"

namespace common {

/// A named state that is made of up to three handlers.
class State {
public:
    class Builder;

    explicit State(std::string name) : Name(std::move(name)), Hash(Helper::ComputeFNV1aHash(Name)) {}

    void Enter() const { _enter(); }
    void Tick(float deltaTime) const { _tick(deltaTime); }
    void Exit() const { _exit(); }

    // Must stay declared before `Hash`, which is computed from it: members are initialised in the
    // order of declaration.
    const std::string Name;
    const int Hash;

private:
    Action<> _enter;
    Action<float> _tick;
    Action<> _exit;
};

class State::Builder {
public:
    explicit Builder(std::string name) : _state(New<State>(std::move(name))) {}

    Builder& WithStart(Action<> start) {
        _state->_enter = std::move(start);
        return *this;
    }
    Builder& WithUpdate(Action<float> updateAction) {
        _state->_tick = std::move(updateAction);
        return *this;
    }
    Builder& WithExit(Action<> exitAction) {
        _state->_exit = std::move(exitAction);
        return *this;
    }
    /// The same state on every call.
    Shared<State> Build() const { return _state; }

private:
    // Shared with whoever called `Build`, so a later `With...` call changes the state they already
    // hold.
    Shared<State> _state;
};

}  // namespace common
