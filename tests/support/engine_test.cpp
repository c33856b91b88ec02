/*
 * Owns the engine that a test runs on and moves it on frame by frame, each FrameSeconds long.
 */
#include "tests/support/engine_test.h"

#include <cmath>

#include "engine/math/random.h"
#include "engine/platform/platform.h"
#include "engine/platform/uuid.h"
#include "tests/support/usual_start.h"

namespace test {

EngineTest::EngineTest() {
    Restart();
}

void EngineTest::Restart() {
    // Taken before the reset, so that a restarted engine goes on from the old one's time.
    const auto start = _engine ? engine::DateTime::UtcNow() : UsualStart();
    _engine.reset();
    _engine.emplace(engine::Engine::Options{.VirtualStart = start});
    // Seeds run 1, 2 and so on: repeatable, yet different after a restart.
    engine::Random::Seed(++_starts);
    engine::Uuid::Seed(_starts);
    engine::Platform::Configure({.DataFolder = DataFolder.Path()});
}

void EngineTest::RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) _engine->RunFrame(FrameSeconds);
}

void EngineTest::RunSeconds(double seconds) {
    // At 60 frames a second, 0.5 gives 30 frames and 0.005 gives none.
    RunFrames(static_cast<int>(std::lround(seconds / FrameSeconds)));
}

bool EngineTest::RunUntil(const std::function<bool()>& condition, double timeoutSeconds) {
    // A condition that already holds runs no frame.
    for (double waited = 0; !condition(); waited += FrameSeconds) {
        if (waited >= timeoutSeconds) return false;
        RunFrames();
    }
    return true;
}

}  // namespace test
