#pragma once

#include "engine/audio/wav.h"
#include "pipeline/layer.h"

namespace pipeline {

/// What can be told about a sound without hearing it. Levels are in dB, with full scale at 0.
struct SoundMeasures {
    float Peak = 0;
    /// The mean power of the loudest fifth of a second, which is about how long the ear takes to judge it.
    float Loudness = 0;
    /// How sharply the wave bends where the end meets the start, against the sharpest bend nearby. Above 1 a loop
    /// clicks.
    float Seam = 0;
};

SoundMeasures Measure(const Samples& samples);

}  // namespace pipeline
