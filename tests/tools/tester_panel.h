#pragma once

#include "engine/content/content.h"
#include "engine/platform/platform.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "tools/layer.h"

namespace tools {

/// The game with the testers' panel, which is still closed.
class TesterPanelTest : public test::WithRoot<test::GuiTest, RootLayer::Tools> {
protected:
    void SetUp() override {
        Content::Mount(Platform::ReadOnlyFolder() / "tool_content");
        WithRoot::SetUp();
    }
};

}  // namespace tools
