/*
 * Holds the clock's setters, which replace unusable values, and the per-frame step that advances
 * scaled and unscaled time.
 */
#include "engine/core/frame_time.h"

#include <algorithm>

namespace engine {

void Time::SetScale(float scale) {
    Clock()._scale = scale > 0 ? std::min(scale, MaxScale) : 0.0f;
}

void Time::SetPhysicsStep(float seconds) {
    Clock()._physicsStep = seconds > 0 ? seconds : 0.0f;
}

void Time::SetTargetFrameRate(int framesPerSecond) {
    Clock()._targetFrameRate = framesPerSecond > 0 ? framesPerSecond : DefaultFrameRate;
}

void Time::BeginFrame(double realSeconds) {
    auto& clock = Clock();
    // The cap comes before the scale: with the default cap, 0.5 real seconds at scale 2 give about
    // 0.667 scaled.
    const double scaled = std::min<double>(realSeconds, clock._maxDelta) * clock._scale;
    ++clock._frame;
    clock._unscaledDelta = static_cast<float>(realSeconds);
    clock._unscaledNow += realSeconds;
    clock._delta = static_cast<float>(scaled);
    clock._now += scaled;
}

}  // namespace engine
