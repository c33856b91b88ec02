#pragma once

#include "services/root/persistent_root.h"
#include "tests/support/content/content_test.h"
#include "tests/support/game/sample_design.h"

namespace test {

/// Adds the sample design and the persistent root to a fixture with content, such as `ContentTest` or `GuiTest`. The
/// root gets the managers of the layers up to `highest`, all of which the test program has to link.
template <class Fixture = ContentTest, services::RootLayer highest = services::RootLayer::Services>
class WithRoot : public Fixture {
protected:
    /// Not the constructor, so that a derived one can first write files, settings and slots for the managers to find.
    void SetUp() override {
        Fixture::SetUp();
        StartGame();
    }

    /// A restart of the program on the same data folder.
    void RestartGame() {
        this->Restart();
        this->MountBuiltContent();
        StartGame();
    }

    engine::Weak<engine::SceneObject> Root;

private:
    void StartGame() {
        InstallSampleDesign();
        Root = services::CreatePersistentRoot(highest);
        this->RunFrames();
    }
};

using RootTest = WithRoot<>;

}  // namespace test
