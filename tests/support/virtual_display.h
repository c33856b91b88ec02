#pragma once

#include <string>

#include "engine/platform/child_process.h"

namespace test {

/// An X server of the test's own, which DISPLAY names for as long as this lives. It must outlive the window, so a
/// fixture derives from it ahead of `EngineTest`.
class VirtualDisplay {
public:
    VirtualDisplay();
    VirtualDisplay(const VirtualDisplay&) = delete;
    ~VirtualDisplay();

    /// Runs xdotool commands on the window with that title, which they call %1: "mousemove --window %1 10 20 click 1".
    static void Send(const std::string& title, const std::string& commands);

private:
    engine::ChildProcess _server;
};

}  // namespace test
