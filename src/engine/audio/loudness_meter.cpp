/*
 * Measures loudness from the mean power of short blocks. Add passes each side's sample through its
 * own chain of filters and sums the squares into the newest block of a twentieth of a second.
 * Overall and Loudest both let PowerOfSpans average overlapping runs of blocks and turn the power
 * into decibels only at the end. The filters remember earlier samples, so frames must come in
 * order, and each sound needs a meter of its own.
 */
#include "engine/audio/loudness_meter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace engine {
namespace {

constexpr int BlocksPerSecond = 20;

double LoudnessOf(double power) {
    constexpr double offset = -0.691;  // Makes up for what the weighting adds to a tone of 1 kHz.
    // The floor under the power keeps the logarithm finite for digital silence, which comes out at
    // -100.691 and is then raised to Silence.
    return std::max<double>(offset + 10 * std::log10(std::max(power, 1e-10)), LoudnessMeter::Silence);
}

double MeanOf(const std::vector<double>& powers) {
    return powers.empty() ? 0 : std::reduce(powers.begin(), powers.end()) / static_cast<double>(powers.size());
}

}  // namespace

LoudnessMeter::Filter::Filter(int rate, double hertz, double resonance, double above, double around, double below) {
    const double tuning = std::tan(std::numbers::pi * hertz / rate);
    const double squared = tuning * tuning;
    const double damping = tuning / resonance;
    const double scale = 1 / (1 + damping + squared);
    // Everything is scaled so that the factor of the newest output is 1, which is why _back holds
    // only two numbers.
    _forward = {scale * (above + around * damping + below * squared), scale * 2 * (below * squared - above),
                scale * (above - around * damping + below * squared)};
    _back = {scale * 2 * (squared - 1), scale * (1 - damping + squared)};
}

double LoudnessMeter::Filter::Pass(double value) {
    const double passed = _forward[0] * value + _state[0];
    _state = {_forward[1] * value - _back[0] * passed + _state[1], _forward[2] * value - _back[1] * passed};
    return passed;
}

LoudnessMeter::LoudnessMeter(int rate, Speakers speakers) : _blockFrames(rate / BlocksPerSecond) {
    // ITU-R BS.1770: the head makes the treble louder, and the ear is weak in the bass.
    constexpr double treble = 1.584864701130855;
    std::vector<Filter> filters{{rate, 1681.974450955533, 0.7071752369554196, treble, 1.258720930232562, 1},
                                {rate, 38.13547087602444, 0.5003270373238773, 1, 0, 0}};
    if (speakers == Speakers::Phone) {
        filters.insert(filters.end(),
                       {{rate, 500, 0.541, 1, 0, 0}, {rate, 500, 1.307, 1, 0, 0}, {rate, 8000, 0.707, 0, 0, 1}});
    }
    _filters.fill(filters);
}

void LoudnessMeter::Add(float left, float right) {
    if (_framesInBlock == 0) _blocks.push_back(0);
    const std::array sides{left, right};
    for (std::size_t side = 0; side < sides.size(); ++side) {
        double value = sides[side];
        for (Filter& filter : _filters[side]) value = filter.Pass(value);
        // Both sides add to the same block, so its power is the sum of left and right. Dividing by
        // the full length counts the missing frames of an unfinished block as silence.
        _blocks.back() += value * value / _blockFrames;
    }
    _framesInBlock = (_framesInBlock + 1) % _blockFrames;
}

std::vector<double> LoudnessMeter::PowerOfSpans(std::size_t blocks, std::size_t step) const {
    std::vector<double> powers;
    // The first span is taken even when too few blocks exist, so the result is never empty and
    // Loudest can take its maximum. Ten blocks with spans of 8 and steps of 2 give spans at 0 and
    // 2.
    for (std::size_t first = 0; first == 0 || first + blocks <= _blocks.size(); first += step) {
        const auto last = std::min(first + blocks, _blocks.size());
        powers.push_back(std::reduce(_blocks.begin() + first, _blocks.begin() + last) / static_cast<double>(blocks));
    }
    return powers;
}

float LoudnessMeter::Overall() const {
    constexpr double pauseBelowMean = 10;
    auto powers = PowerOfSpans(8, 2);
    const auto leaveOutBelow = [&](double loudness) {
        std::erase_if(powers, [&](double power) { return LoudnessOf(power) <= loudness; });
    };
    // Silence goes first, or it would drag down the mean that sets the second limit. With a mean
    // of -20, spans at -30 or below are then left out. If nothing remains, the mean is 0 and the
    // result is Silence.
    leaveOutBelow(Silence);
    leaveOutBelow(LoudnessOf(MeanOf(powers)) - pauseBelowMean);
    return static_cast<float>(LoudnessOf(MeanOf(powers)));
}

float LoudnessMeter::Loudest() const {
    return static_cast<float>(LoudnessOf(std::ranges::max(PowerOfSpans(4, 1))));
}

}  // namespace engine
