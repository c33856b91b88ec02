#pragma once

#include "engine/core/global.h"

namespace engine {

/// The frame clock, in seconds. Scaled time is the game's: it slows and stops with the time scale. Unscaled time is
/// the player's.
class Time {
public:
    static constexpr float MaxScale = 20.0f;

    /// The length of this frame; inside a physics step, the length of that step.
    static float Delta() { return Clock()._delta; }
    static float UnscaledDelta() { return Clock()._unscaledDelta; }
    /// Since the engine started, as of the start of this frame.
    static float Now() { return static_cast<float>(Clock()._now); }
    static float UnscaledNow() { return static_cast<float>(Clock()._unscaledNow); }
    static double PreciseNow() { return Clock()._now; }
    static double PreciseUnscaledNow() { return Clock()._unscaledNow; }
    /// 0 before the first frame.
    static int FrameCount() { return Clock()._frame; }

    /// Kept within 0 and `MaxScale`; applies from the next frame. Frames go on at 0.
    static void SetScale(float scale);
    static float Scale() { return Clock()._scale; }

    /// Scaled seconds between the physics steps that the engine takes by itself; it takes none at 0.
    static void SetPhysicsStep(float seconds);
    static float PhysicsStep() { return Clock()._physicsStep; }

    /// A longer frame counts as this long in scaled time, so that a hitch does not make the game leap.
    static void SetMaxDelta(float seconds) { Clock()._maxDelta = seconds; }
    static float MaxDelta() { return Clock()._maxDelta; }

    /// 0 or less means the default of 60.
    static void SetTargetFrameRate(int framesPerSecond);
    static int TargetFrameRate() { return Clock()._targetFrameRate; }

private:
    friend class Engine;
    static constexpr int DefaultFrameRate = 60;

    static Time& Clock() { return Global<Time>(); }
    static void BeginFrame(double realSeconds);

    double _now = 0;
    double _unscaledNow = 0;
    float _delta = 0;
    float _unscaledDelta = 0;
    float _scale = 1;
    float _physicsStep = 0.02f;
    float _maxDelta = 1.0f / 3;
    int _frame = 0;
    int _targetFrameRate = DefaultFrameRate;
};

}  // namespace engine
