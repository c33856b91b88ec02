#pragma once

#include "common/layer.h"
#include "engine/tasks/wait.h"

/// Other names for the waits of routines. Each returns a small value, so nobody needs to keep one to save memory.
namespace common::Yielders {

using engine::EndOfFrame;

/// Scaled seconds.
inline Wait Get(float seconds) {
    return WaitSeconds(seconds);
}
inline Wait FixedUpdate() {
    return NextPhysicsStep();
}

inline Routine DelayFrames(int delayFrames) {
    co_await WaitFrames(delayFrames);
}
inline Routine DelayEndOfFrame(int delayFrames) {
    for (int frame = 0; frame < delayFrames; ++frame) co_await EndOfFrame();
}

}  // namespace common::Yielders
