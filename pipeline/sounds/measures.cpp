#include "pipeline/sounds/measures.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace pipeline {

namespace {

float DecibelsOf(double amplitude) {
    return static_cast<float>(20 * std::log10(std::max(amplitude, 0.5) / 32768));
}

double LoudestMeanSquare(const Samples& samples) {
    const auto& values = samples.Values;
    const auto window = static_cast<std::size_t>(samples.Rate / 5) * samples.Channels;
    std::int64_t sum = 0, loudest = 0;
    for (std::size_t index = 0; index < values.size(); ++index) {
        sum += values[index] * values[index];
        if (index >= window) sum -= values[index - window] * values[index - window];
        loudest = std::max(loudest, sum);
    }
    return static_cast<double>(loudest) / static_cast<double>(window);
}

float SeamOf(const Samples& samples) {
    const int frames = samples.FrameCount();
    const int reach = std::min(samples.Rate / 20, frames / 2 - 1);
    const auto at = [&](int frame) { return samples.Values[(frame + frames) % frames * samples.Channels]; };

    int atSeam = 0, nearby = 8;  // A smaller bend is 72 dB down, and not heard even in silence.
    for (int frame = -reach; frame < reach; ++frame) {
        int& sharpest = frame == -1 || frame == 0 ? atSeam : nearby;
        sharpest = std::max(sharpest, std::abs(at(frame - 1) - 2 * at(frame) + at(frame + 1)));
    }
    return static_cast<float>(atSeam) / static_cast<float>(nearby);
}

}  // namespace

SoundMeasures Measure(const Samples& samples) {
    int peak = 0;
    for (const int value : samples.Values) peak = std::max(peak, std::abs(value));
    return {.Peak = DecibelsOf(peak),
            .Loudness = DecibelsOf(std::sqrt(LoudestMeanSquare(samples))),
            .Seam = SeamOf(samples)};
}

}  // namespace pipeline
