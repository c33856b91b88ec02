#pragma once

#include <filesystem>
#include <functional>
#include <optional>

#include <gmock/gmock.h>

#include "engine/scene/engine.h"
#include "engine/scene/transform.h"
#include "tests/support/logged_errors.h"
#include "tests/support/temporary_folder.h"

namespace test {

/// A headless engine on the virtual clock, with an empty data folder of its own. Chance is the same in every run. An
/// error in the log fails the test unless `Errors.Expect` asks for it. Set TESSALOON_TEST_LOG=1 to see the log.
class EngineTest : public testing::Test {
protected:
    EngineTest();

    /// Shuts the engine down and starts another on the same data folder, as a restart of the program would.
    void Restart();

    void RunFrames(int count = 1);
    /// Unscaled seconds, rounded to whole frames.
    void RunSeconds(double seconds);
    /// False when the condition still does not hold after that many unscaled seconds.
    bool RunUntil(const std::function<bool()>& condition, double timeoutSeconds = 60);

    /// Runs frames until the task has finished, and gives its result or throws its error.
    template <class T>
    T Await(engine::Task<T> task) {
        RunUntil([&] { return task.IsDone(); }, 600);
        return task.Result();
    }

    /// A new active object that carries a T.
    template <class T>
    static engine::Weak<T> Spawn(std::string name = "Object", engine::Weak<engine::SceneMember> parent = {}) {
        return engine::SceneObject::Create(std::move(name), parent)->Add<T>();
    }

    double FrameSeconds = 1.0 / 60;
    LoggedErrors Errors;
    TemporaryFolder DataFolder;

private:
    std::optional<engine::Engine> _engine;
    int _starts = 0;
};

}  // namespace test
