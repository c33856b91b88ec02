/*
 * Renders a voice into a mono signal. The oscillator makes tone or noise, then applies tremolo,
 * drive and filters; `Note` and `Drone` choose how long it runs and set the level afterwards. A
 * note runs free under an envelope, while a drone gets a period to which its frequencies are
 * rounded, so that it can loop. Time is counted in frames and phase in turns, and sweeps are read
 * again every `ControlInterval` frames.
 */
#include "pipeline/sounds/voice.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace pipeline {

namespace {

constexpr double FullTurn = 2 * std::numbers::pi;
/// Sweeps and wobbles change so slowly that they are worked out only this often, in frames.
constexpr int ControlInterval = 8;

float SineOfTurns(double turns) {
    // Whole turns are dropped while still in double precision; as a float, a long sound's phase
    // would grow too coarse.
    return std::sin(static_cast<float>((turns - std::floor(turns)) * FullTurn));
}

/// White noise that depends on nothing but its place, so that a loop can repeat it.
float NoiseAt(std::uint32_t frame, std::uint32_t seed) {
    // Seed and frame fill separate halves of the word, so no two pairs start from the same bits.
    std::uint64_t bits = (std::uint64_t{seed} << 32 | frame) * 0x9E3779B97F4A7C15U;
    bits = (bits ^ bits >> 31) * 0xBF58476D1CE4E5B9U;
    bits = (bits ^ bits >> 29) * 0x94D049BB133111EBU;
    // The top 24 bits fit a float exactly. Divided by 2^23 they run from 0 to just below 2, so the
    // result runs from -1 to just below 1.
    return static_cast<float>(bits >> 40) / (1 << 23) - 1;
}

/// A saw whose jump is spread over two frames, which keeps its overtones from folding back as whistles.
float SmoothSaw(float phase, float step) {
    const auto squared = [](float x) { return x * x; };
    const float saw = 2 * phase - 1;
    // `step` is the turns a frame. At phase 0 this gives -1 + 1 = 0, and just before phase 1 the
    // other branch gives 1 - 1 = 0, so both sides of the jump meet in the middle.
    if (phase < step) return saw + squared(1 - phase / step);
    if (phase > 1 - step) return saw - squared(1 - (1 - phase) / step);
    return saw;
}

float WaveAt(const Voice& voice, double turns, float step) {
    // Written harmonics take the place of `Shape`. The first level belongs to the pitch itself,
    // the second to its octave, and so on.
    if (!voice.Harmonics.empty()) {
        float sum = 0;
        for (int order = 1; const float level : voice.Harmonics) {
            // Scattered phases keep the harmonics from piling up in one spike.
            sum += level * SineOfTurns(turns * order + 0.37 * order * order);
            ++order;
        }
        return sum;
    }

    const auto phase = static_cast<float>(turns - std::floor(turns));
    switch (voice.Shape) {
        case Voice::Wave::Triangle: return 1 - 4 * std::abs(phase - 0.5f);
        case Voice::Wave::Saw: return SmoothSaw(phase, step);
        case Voice::Wave::Square:
            // The difference of two saws half a turn apart is flat: at phase 0.25 it is -0.5 - 0.5
            // = -1, at 0.75 it is 0.5 + 0.5 = 1. Both jumps inherit the smoothing.
            return SmoothSaw(phase, step) - SmoothSaw(phase + (phase < 0.5f ? 0.5f : -0.5f), step);
        default: return SineOfTurns(turns);
    }
}

/// Renders a voice, without its envelope.
class Oscillator {
public:
    /// A `period` in frames makes the sound repeat exactly; 0 leaves it free.
    Oscillator(const Voice& voice, int frames, int period, float sweepSeconds)
        : _voice(voice),
          _period(period),
          _sweepFrames(static_cast<float>(std::max(FramesIn(sweepSeconds), 1))),
          _signal(frames) {}

    // Can be called only on a temporary, because it moves the signal out. Tremolo comes before the
    // drive and so changes how hard the voice is driven; the filters come last and so also shape
    // the overtones that the drive adds.
    Signal Render(float transposition) && {
        if (_voice.Shape == Voice::Wave::Noise || _voice.Shape == Voice::Wave::Rumble) {
            AddNoise();
        } else {
            for (int copy = 0; copy < _voice.Unison; ++copy) AddTone(copy, transposition);
        }
        ApplyTremolo();
        if (_voice.Drive > 0) {
            // Dividing by the drive's own tanh keeps full scale at 1. With a drive of 2, 0.5
            // becomes 0.76 / 0.96 = 0.79.
            for (float& value : _signal) value = std::tanh(value * _voice.Drive) / std::tanh(_voice.Drive);
        }
        Filter(_voice.LowPass, [](float low, float, float) { return low; });
        Filter(_voice.BandPass, [](float, float band, float) { return band; });
        Filter(_voice.HighPass, [](float, float, float high) { return high; });
        return std::move(_signal);
    }

private:
    int Frames() const { return static_cast<int>(_signal.size()); }
    float Along(const Sweep& sweep, int frame) const { return sweep.At(static_cast<float>(frame) / _sweepFrames); }

    /// Turns a frame, rounded to whole turns a period.
    double StepOf(double hertz) const {
        const double step = hertz / SoundRate;
        // With a period of 4410 frames, 443 Hz makes 44.3 turns, which become 44, or 440 Hz. At
        // least one turn is kept, so that a slow wobble does not stand still.
        return _period > 0 ? std::max(std::round(step * _period), 1.0) / _period : step;
    }

    void AddNoise() {
        float rumble = 0;
        for (int frame = 0; frame < Frames(); ++frame) {
            const float noise = NoiseAt(_period > 0 ? frame % _period : frame, _voice.Seed);
            rumble = 0.985f * rumble + 0.15f * noise;
            _signal[frame] = _voice.Shape == Voice::Wave::Rumble ? rumble : noise;
        }
    }

    void AddTone(int copy, float transposition) {
        // Spreads the copies evenly from -1 to 1: three copies with a detune of 12 lie at -12, 0
        // and 12 cents.
        const double spread = _voice.Unison > 1 ? 2.0 * copy / (_voice.Unison - 1) - 1 : 0;
        const double ratio = transposition * std::exp2(spread * _voice.Detune / 1200);
        // Copies out of step add up in power rather than in level, so four of them play at a half
        // each.
        const float level = 1 / std::sqrt(static_cast<float>(_voice.Unison));
        const double vibratoStep = StepOf(_voice.Vibrato.Rate);
        // The depth is in semitones: 1 gives a swing of about 0.06 of the pitch. Over whole
        // vibrato turns the swings cancel, so a drone still ends on the phase where it began.
        const double vibratoSwing = std::exp2(_voice.Vibrato.Depth / 12.0) - 1;

        double turns = copy == 0 ? 0 : NoiseAt(copy, _voice.Seed);
        double fmTurns = 0, step = 0, fmStep = 0, fmSwing = 0;
        for (int frame = 0; frame < Frames(); ++frame) {
            if (frame % ControlInterval == 0) {
                const double hertz = Along(_voice.Pitch, frame) * ratio;
                step = StepOf(hertz);
                fmStep = StepOf(hertz * _voice.FmRatio);
                // The depth is in radians, while phase is counted in turns.
                fmSwing = Along(_voice.FmDepth, frame) / FullTurn;
            }
            const double bend = fmSwing > 0 ? fmSwing * SineOfTurns(fmTurns) : 0;
            _signal[frame] += level * WaveAt(_voice, turns + bend, static_cast<float>(step));
            turns += vibratoSwing > 0 ? step * (1 + vibratoSwing * SineOfTurns(vibratoStep * frame)) : step;
            fmTurns += fmStep;
        }
    }

    void ApplyTremolo() {
        if (_voice.Tremolo.Depth == 0) return;

        const double step = StepOf(_voice.Tremolo.Rate);
        for (int frame = 0; frame < Frames(); ++frame) {
            // The quarter turn starts the sine at its top, so a note opens undimmed. With a depth
            // of 0.5 the level moves between 1 and 0.5; depths above 1 are cut off at silence.
            const float dip = (1 - SineOfTurns(step * frame + 0.25)) / 2;
            _signal[frame] *= std::max(1 - _voice.Tremolo.Depth * dip, 0.0f);
        }
    }

    /// A state-variable filter, which stays stable however fast its cut-off moves.
    template <class Pick>
    void Filter(const Sweep& cutoff, Pick pick) {
        if (!cutoff.IsSet()) return;

        const float damping = 1 / _voice.Resonance;
        float tuning = 0, bandState = 0, lowState = 0;
        for (int frame = 0; frame < Frames(); ++frame) {
            if (frame % ControlInterval == 0) {
                // The tangent makes the digital cut-off land on the wanted frequency. It needs a
                // cut-off below half of `SoundRate`.
                tuning = std::tan(std::numbers::pi_v<float> * Along(cutoff, frame) / SoundRate);
            }
            const float high =
                (_signal[frame] - (damping + tuning) * bandState - lowState) / (1 + tuning * (damping + tuning));
            const float band = tuning * high + bandState;
            const float low = tuning * band + lowState;
            bandState = 2 * band - bandState;
            lowState = 2 * low - lowState;
            // The band output peaks at the resonance, so the damping brings it back to 1 at the
            // cut-off.
            _signal[frame] = pick(low, band * damping, high);
        }
    }

    // Only a reference, so the voice must outlive the oscillator.
    const Voice& _voice;
    int _period;
    float _sweepFrames;
    Signal _signal;
};

// Attack and release are divided by and must be above 0. With a decay of 0.5 and a sustain of 0.2,
// the level at the end of the decay is 0.2 + 0.8 * 0.01 = 0.208. Without a decay `fall` stays 1
// and the sustain has no effect. The fade is squared, so halfway through the release a quarter is
// left.
float EnvelopeAt(const Voice& voice, float time, float heldSeconds) {
    constexpr float fallOverDecay = -4.6f;  // To a hundredth.
    const float rise = std::min(time / voice.Attack, 1.0f);
    const float fall =
        voice.Decay > 0 ? std::exp(fallOverDecay * std::max(time - voice.Attack, 0.0f) / voice.Decay) : 1;
    const float fade = std::clamp(1 - (time - heldSeconds) / voice.Release, 0.0f, 1.0f);
    return rise * std::lerp(voice.Sustain, 1.0f, fall) * fade * fade;
}

}  // namespace

int FramesIn(double seconds) {
    return static_cast<int>(std::lround(seconds * SoundRate));
}

float Sweep::At(float position) const {
    if (Points.empty()) return 0;

    // Points 100, 400 and 200 at position 0.25 give place 0.5, halfway from 100 to 400 by ratio,
    // which is 200. `position` must not be negative, as it becomes an unsigned index.
    const float place = position * static_cast<float>(Points.size() - 1);
    const auto index = static_cast<std::size_t>(place);
    if (index + 1 >= Points.size()) return Points.back();

    // The ear hears ratios, so the glide is by equal ratios wherever it can be.
    const float from = Points[index], to = Points[index + 1], part = place - static_cast<float>(index);
    return from > 0 && to > 0 ? from * std::pow(to / from, part) : std::lerp(from, to, part);
}

Signal Voice::Note(float seconds, float pitch) const {
    Voice played = *this;
    // A voice without a pitch gets a stand-by of 440, which the transposition below divides out
    // again.
    if (!Pitch.IsSet()) played.Pitch = {{440}};
    // A glide from 880 to 440 played at 220 is halved as a whole, and so runs from 440 to 220.
    const float transposition = pitch > 0 ? pitch / played.Pitch.Points.back() : 1;
    const float sweepSeconds = SweepSeconds > 0 ? SweepSeconds : seconds;

    Signal signal = Oscillator(played, FramesIn(seconds + Release), 0, sweepSeconds).Render(transposition);
    for (int frame = 0; float& value : signal) {
        value *= Gain * EnvelopeAt(*this, static_cast<float>(frame++) / SoundRate, seconds);
    }
    return signal;
}

Signal Voice::Drone(float seconds) const {
    // The first time round only lets the filters settle.
    const int period = FramesIn(seconds);
    Signal signal = Oscillator(*this, 2 * period, period, seconds).Render(1);
    signal.erase(signal.begin(), signal.begin() + period);
    // No envelope here: an attack or a release would be heard at each repeat.
    for (float& value : signal) value *= Gain;
    return signal;
}

}  // namespace pipeline
