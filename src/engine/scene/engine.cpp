/*
 * Owns one run from construction to teardown, and orders the work within a frame. Run paces frames
 * in real time and hands the elapsed seconds to RunFrame, which delivers finished jobs, reads
 * input, steps physics, runs callbacks and tasks, draws, and then clears away what was destroyed.
 * Settings that the static methods share are in the global EngineState, while the time not yet
 * stepped belongs to the Engine.
 */
#include "engine/scene/engine.h"

#include <atomic>
#include <chrono>
#include <ctime>
#include <thread>

#include "engine/core/application.h"
#include "engine/core/asset.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/core/frame_times.h"
#include "engine/platform/memory.h"
#include "engine/platform/window/window.h"
#include "engine/scene/frame_callbacks.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "engine/tasks/workers.h"

namespace engine {
namespace {

/// A tiny physics step must not freeze the game.
constexpr int MaxAutomaticSteps = 400;

struct EngineState {
    bool HasEngine = false;
    std::optional<DateTime> VirtualStart;
    double SecondsAsleep = 0;  ///< On the virtual clock.
    bool AutomaticPhysics = true;
    bool InPhysicsStep = false;
};

std::atomic<DateTime> virtualUtc;  // Worker threads read it.

}  // namespace

template <class Callback>
void Engine::TellActiveObjects(const char* callbackName, Callback callback) {
    for (const auto& transform : Scenes::FindAll<Transform>()) {
        // The list is gathered before the first callback, so an object that one of them destroys
        // leaves an empty handle here.
        if (transform) transform->GetObject()->Tell(callbackName, callback);
    }
}

Engine::Engine(Options options) {
    Platform::ShareOneHeap();
    auto& state = Global<EngineState>();
    if (std::exchange(state.HasEngine, true)) throw InvalidOperationError("There already is an engine");

    state.VirtualStart = options.VirtualStart;
    if (options.VirtualStart) {
        virtualUtc = *options.VirtualStart;
        DateTime::SetUtcClock([] { return virtualUtc.load(); });
    }
    Application::OnPause() +=
        [](bool paused) { TellActiveObjects("WhenPaused", [=](Component& each) { each.WhenPaused(paused); }); };
    Application::OnFocus() +=
        [](bool focused) { TellActiveObjects("WhenFocused", [=](Component& each) { each.WhenFocused(focused); }); };
}

Engine::~Engine() {
    Application::Quit();
    TellActiveObjects("WhenQuit", [](Component& each) { each.WhenQuit(); });
    // The scenes go only after WhenQuit, so those callbacks can still reach other objects.
    Scenes::DestroyEverything();
    Workers::Drain();
    Application::OnQuit().Raise();
    Workers::Drain();

    AbandonTasks();
    Asset::DestroyAll();
    // A second sweep, for objects made since the first by quit handlers or tasks.
    Scenes::DestroyEverything();
    FinishDestruction();
    // HasEngine goes with the other globals, after which a new Engine can be constructed.
    ResetGlobals();
    AbandonTasks();
    DateTime::SetUtcClock({});
}

bool Engine::IsOnVirtualClock() {
    return Global<EngineState>().VirtualStart.has_value();
}

void Engine::MoveUtcClock(TimeSpan by) {
    auto& start = Global<EngineState>().VirtualStart;
    if (!start) throw InvalidOperationError("Only a virtual clock can be moved");
    // Start and reading move together, as RunFrame works the reading out from the start and would
    // otherwise undo the jump.
    start = *start + by;
    virtualUtc = virtualUtc.load() + by;
}

void Engine::Sleep(TimeSpan duration) {
    MoveUtcClock(duration);
    Global<EngineState>().SecondsAsleep += duration.TotalSeconds();
}

double Engine::SleeplessClock() {
    // Frame time leaves out virtual sleeps, so they are added back.
    if (IsOnVirtualClock()) return Time::PreciseUnscaledNow() + Global<EngineState>().SecondsAsleep;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);  // The standard library's steady clock stands still in a sleep.
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

void Engine::Run() {
    using Clock = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<double>;

    auto lastFrame = Clock::now();
    while (!Application::IsQuitting()) {
        const auto nextFrame = lastFrame + Seconds(1.0 / Time::TargetFrameRate());
        // A frame that is late already doesn't wait for the last one's picture.
        if (Application::IsPaused() || Clock::now() < nextFrame) Window::FinishPresenting();
        if (Application::IsPaused()) Window::AwaitEvent();  // In the background the game stands still.
        std::this_thread::sleep_until(nextFrame);
        const auto now = Clock::now();
        // Measured from start to start, so a wait in the background is counted in full.
        RunFrame(Seconds(now - std::exchange(lastFrame, now)).count());
    }
}

void Engine::RunFrame(double seconds) {
    auto& callbacks = Global<FrameCallbacks>();
    const auto virtualStart = Global<EngineState>().VirtualStart;

    Time::BeginFrame(seconds);
    FrameTimes::InPhase("Finished jobs", [&] { Workers::Deliver(virtualStart.has_value()); });
    if (virtualStart) virtualUtc = virtualStart->AddSeconds(Time::PreciseUnscaledNow());
    for (const auto phase : {FramePhase::Window, FramePhase::Input, FramePhase::PointerEvents}) {
        FrameSystem::RunPhase(phase);
    }

    TakeAutomaticPhysicsSteps();
    FrameTimes::InPhase("EachFrame", [&] { callbacks.Run(FrameCallback::Frame); });
    FrameTimes::InPhase("Tasks", [] { Wait::Awaiter::ResumeDue(ResumePoint::AfterFrameCallbacks); });
    FrameSystem::RunPhase(FramePhase::Tweens);
    FrameSystem::RunPhase(FramePhase::Animators);
    // After tweens and animators, so late callbacks see what those have moved in this frame.
    FrameTimes::InPhase("LateInFrame", [&] { callbacks.Run(FrameCallback::Late); });

    for (const auto phase :
         {FramePhase::CameraRigs, FramePhase::Particles, FramePhase::Layout, FramePhase::Sound, FramePhase::Drawing}) {
        FrameSystem::RunPhase(phase);
    }
    FrameTimes::InPhase("End of frame", [&] {
        Wait::Awaiter::ResumeDue(ResumePoint::EndOfFrame);
        FinishDestruction();
        // Places shift here, so no pass may be under way.
        callbacks.CloseGaps();
    });
    FrameTimes::EndFrame();
}

void Engine::TakeAutomaticPhysicsSteps() {
    _unsteppedSeconds += Time::Delta();
    // With a step of 0.02, a delta of 0.05 takes two steps and leaves 0.01 for the next frame.
    for (int steps = 0; _unsteppedSeconds >= Time::PhysicsStep(); ++steps) {
        // A step of 0 would never use the time up. After 400 steps the rest is dropped: with a
        // step of 0.02, a delta of 10 seconds simulates 8. Dropping time while automatic steps are
        // off prevents a burst when they return.
        if (!Global<EngineState>().AutomaticPhysics || Time::PhysicsStep() == 0 || steps == MaxAutomaticSteps) {
            _unsteppedSeconds = 0;
            return;
        }
        _unsteppedSeconds -= Time::PhysicsStep();
        StepPhysics(Time::PhysicsStep());
    }
}

void Engine::StepPhysics(float seconds) {
    auto& state = Global<EngineState>();
    if (std::exchange(state.InPhysicsStep, true)) throw InvalidOperationError("A physics step is already under way");

    // During the step the clock's delta is the step's length; the frame's own is put back
    // afterwards.
    const float frameDelta = std::exchange(Time::Clock()._delta, seconds);
    Global<FrameCallbacks>().Run(FrameCallback::PhysicsStep);
    FrameSystem::RunPhase(FramePhase::Physics);
    Wait::Awaiter::ResumeDue(ResumePoint::AfterPhysicsStep);
    Time::Clock()._delta = frameDelta;
    state.InPhysicsStep = false;
}

void Engine::SetAutomaticPhysics(bool automatic) {
    Global<EngineState>().AutomaticPhysics = automatic;
}

}  // namespace engine
