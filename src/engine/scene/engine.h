#pragma once

#include <optional>

#include "engine/core/date_time.h"

namespace engine {

/// One run of the engine. Scenes, assets, tasks and every `Global` live between its construction and its destruction,
/// which runs the quit callbacks. There is one at a time.
class Engine {
public:
    struct Options {
        /// When set, time is virtual: it starts at this UTC reading and moves only by what `RunFrame` is given, and a
        /// frame waits for outstanding worker jobs. The same input then gives the same run.
        std::optional<DateTime> VirtualStart;
    };

    Engine() : Engine(Options()) {}
    explicit Engine(Options options);
    Engine(const Engine&) = delete;
    ~Engine();

    static bool IsOnVirtualClock();
    /// On the virtual clock, the UTC reading jumps, as when somebody sets the device's clock.
    static void MoveUtcClock(TimeSpan by);
    /// On the virtual clock, the device sleeps for so long, which frames do not notice.
    static void Sleep(TimeSpan duration);
    /// In seconds from an unknown moment. Unlike `Time` it goes on while the device sleeps, and nobody can set it.
    static double SleeplessClock();

    /// Runs frames in real time, at the target frame rate, until `Application::Quit`. None run while the window is
    /// minimised; the next one then takes all of that time.
    void Run();
    /// Runs one frame that takes this many unscaled seconds.
    void RunFrame(double seconds);

    /// One step: the `EachPhysicsStep` callbacks, the physics world with its contacts, then what waits for a step.
    static void StepPhysics(float seconds);
    /// On by default: a frame takes the steps of `Time::PhysicsStep` that fit. A loop that calls `StepPhysics` itself
    /// switches this off.
    static void SetAutomaticPhysics(bool automatic);

private:
    void TakeAutomaticPhysicsSteps();

    template <class Callback>
    static void TellActiveObjects(const char* callbackName, Callback callback);

    double _unsteppedSeconds = 0;
};

}  // namespace engine
