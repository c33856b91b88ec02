#pragma once

#include "engine/audio/wav.h"
#include "pipeline/layer.h"

namespace pipeline {

/// What can be told about a sound without hearing it. `LoudnessMeter` explains the loudness, which is that of the
/// loudest moment.
struct SoundMeasures {
    float Peak = 0;  ///< In dB, with full scale at 0.
    float Loudness = 0;
    float OnPhone = 0;  ///< What is left of the loudness there.
    /// How sharply the wave bends where the end meets the start, against the sharpest bend nearby. Above 1 a loop
    /// clicks.
    float Seam = 0;
};

SoundMeasures Measure(const Samples& samples);

}  // namespace pipeline
