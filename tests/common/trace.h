#pragma once

#include <string>
#include <utility>

#include "common/layer.h"
#include "engine/core/handler.h"

namespace common {

/// The order in which things happened.
struct Trace {
    Action<> Note(std::string what) {
        return [this, what] { Text += what; };
    }
    std::string Take() { return std::exchange(Text, {}); }

    std::string Text;
};

/// A listener that notes its name, and then does what it has been told to.
struct Witness : Tracked {
    Witness(Trace& trace, std::string name) : Hear(Bind(this, &Witness::Run)), _note(trace.Note(std::move(name))) {}

    void Run() {
        _note();
        Then();
    }

    const Action<> Hear;
    Action<> Then;

private:
    Action<> _note;
};

[[noreturn]] inline void Explode() {
    throw Error("boom");
}

}  // namespace common
