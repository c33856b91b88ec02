/*
 * Measures a sound's peak, its loudness on good speakers and on a phone, and how well its end
 * joins its start.
 */
#include "pipeline/sounds/measures.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "engine/audio/loudness_meter.h"

namespace pipeline {

namespace {

float DecibelsOf(double amplitude) {
    // The floor of half a step keeps the logarithm finite: silence gives about -96 dB.
    return static_cast<float>(20 * std::log10(std::max(amplitude, 0.5) / 32768));
}

float LoudnessOf(const Samples& samples, LoudnessMeter::Speakers speakers) {
    LoudnessMeter meter(samples.Rate, speakers);
    const auto& values = samples.Values;
    // With one channel both indexes are the same, so a mono sound feeds both sides.
    for (std::size_t at = 0; at < values.size(); at += samples.Channels)
        meter.Add(values[at] / 32768.0f, values[at + samples.Channels - 1] / 32768.0f);
    return meter.Loudest();
}

float SeamOf(const Samples& samples) {
    const int frames = samples.FrameCount();
    // Under four frames the reach is below 1, the loop does not run and the seam is 0.
    const int reach = std::min(samples.Rate / 20, frames / 2 - 1);
    const auto at = [&](int frame) { return samples.Values[(frame + frames) % frames * samples.Channels]; };

    int atSeam = 0, nearby = 8;  // A smaller bend is 72 dB down, and not heard even in silence.
    for (int frame = -reach; frame < reach; ++frame) {
        // Frame -1 is the last one, by the wrap in `at`. Only the bends around -1 and 0 take in
        // samples from both sides of the seam.
        int& sharpest = frame == -1 || frame == 0 ? atSeam : nearby;
        // The bend is the second difference: 10, 20, 30 gives 0, while 0, 0, 100 gives 100.
        sharpest = std::max(sharpest, std::abs(at(frame - 1) - 2 * at(frame) + at(frame + 1)));
    }
    return static_cast<float>(atSeam) / static_cast<float>(nearby);
}

}  // namespace

SoundMeasures Measure(const Samples& samples) {
    int peak = 0;
    for (const int value : samples.Values) peak = std::max(peak, std::abs(value));
    return {.Peak = DecibelsOf(peak),
            .Loudness = LoudnessOf(samples, LoudnessMeter::Speakers::Good),
            .OnPhone = LoudnessOf(samples, LoudnessMeter::Speakers::Phone),
            .Seam = SeamOf(samples)};
}

}  // namespace pipeline
