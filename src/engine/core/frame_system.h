#pragma once

#include <initializer_list>

namespace engine {

/// The places in a frame at which the engine's own systems work, in their order. `Engine::RunFrame` shows what lies
/// between them.
enum class FramePhase {
    Window,         ///< The operating system's events are fetched.
    Input,          ///< They become this frame's polled state.
    PointerEvents,  ///< The GUI hands them to its controls.
    Physics,        ///< Once a physics step, not once a frame. `Time::Delta` is the step.
    Tweens,
    Animators,
    CameraRigs,
    Particles,
    Layout,
    Sound,
    Drawing,
    Count,
};

/// An engine system that works at fixed places in the frame for as long as it exists. Systems are `Global`s, so one
/// that nothing uses is never made and costs nothing.
class FrameSystem {
public:
    explicit FrameSystem(std::initializer_list<FramePhase> phases);
    FrameSystem(const FrameSystem&) = delete;
    virtual ~FrameSystem();

    /// Runs the systems of one phase, oldest first. An error in one is logged.
    static void RunPhase(FramePhase phase);

private:
    virtual void Run(FramePhase phase) = 0;
};

}  // namespace engine
