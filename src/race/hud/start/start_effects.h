#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "race/layer.h"

namespace race {

class Rev;

// What the two start minigames share.

/// The player's `Rev`. Without one, an error is logged.
Weak<Rev> FindPlayerRev();

/// Up to `amount` either way on both axes.
Vector2 RandomJitter(float amount);

/// An image that swells and changes its colour, to invite a press.
struct GlowPulse {
    DESCRIBED(GlowPulse);

    void Pulse();
    /// Call it each frame for one pulse after another.
    void KeepPulsing();

    Weak<Image> Glow;  ///< Without one, nothing pulses.
    Color StartColor = Colors::White;
    Color EndColor = Colors::White.WithAlpha(0);
    float Scale = 1.3f;
    float Seconds = 0.5f;

private:
    Tween _pulse;
};

/// Rings that appear and spread for a perfect start.
struct PerfectGlow {
    DESCRIBED(PerfectGlow);

    void Play() const;

    std::vector<Weak<Image>> Rings;
    Color EndColor = Colors::Green.WithAlpha(0);
    float Scale = 1.8f;
    float Seconds = 0.5f;
};

}  // namespace race
