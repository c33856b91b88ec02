/*
 * Mixes signals onto two sides of equal length, applies effects to them and turns the result into
 * 16-bit samples. Echo and room are both made of `RepeatsOf`, a delay with feedback; the room sums
 * five of them for each side and then smears the sum. `Master` leaves the bus unchanged: it
 * renders once at full scale, measures that, and renders again at the corrected gain.
 */
#include "pipeline/sounds/mixdown.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "pipeline/sounds/measures.h"

namespace pipeline {

namespace {

constexpr float Inaudible = 0.001f;  ///< 60 dB down.
constexpr float PeakCeiling = -1;    ///< In dB; resampling overshoots a little.
constexpr float ReverbSeconds = 1.4f;

/// The repeats of a signal that goes round a delay, duller each time.
Signal RepeatsOf(const Signal& signal, int delay, float feedback) {
    constexpr float brightness = 0.55f;
    Signal repeats(signal.size());
    float dulled = 0;
    // Starting at `delay` leaves the signal itself out of the result, so callers add the repeats
    // to what they already have.
    for (std::size_t frame = delay; frame < signal.size(); ++frame) {
        // A low-pass filter inside the loop: a single 1 comes back as 0.55, then 0.2475 in the
        // next frame, and each further round is filtered again.
        dulled += brightness * (signal[frame - delay] + feedback * repeats[frame - delay] - dulled);
        if (std::abs(dulled) < 1e-12f) dulled = 0;  // Denormal numbers are very slow.
        repeats[frame] = dulled;
    }
    return repeats;
}

/// Smears a signal in time and leaves its tone alone.
void Diffuse(Signal& signal, int delay) {
    constexpr float amount = 0.6f;
    Signal line(delay);
    std::size_t place = 0;
    for (float& value : signal) {
        float& held = line[place];
        // An all-pass filter: a single 1 comes out as -0.6, then 0.64 one delay later, then 0.384.
        // `held` refers into the line, so the output must be worked out before it is overwritten.
        const float stored = value + amount * held;
        value = held - amount * stored;
        held = stored;
        if (++place == line.size()) place = 0;
    }
}

// Checks no bounds, so `to` must already reach to the end of `from`.
void AddScaled(Signal& to, const Signal& from, int atFrame, float gain) {
    for (std::size_t frame = 0; frame < from.size(); ++frame) to[atFrame + frame] += gain * from[frame];
}

float PeakOf(const std::array<Signal, 2>& sides) {
    // Starts above zero because `Drive` and `Master` divide by the peak, even that of silence.
    float peak = 1e-9f;
    for (const Signal& side : sides) {
        for (const float value : side) peak = std::max(peak, std::abs(value));
    }
    return peak;
}

}  // namespace

void Mixdown::Grow(int frames) {
    for (Signal& side : _sides) side.resize(std::max<std::size_t>(side.size(), frames));
}

void Mixdown::Add(const Signal& signal, int atFrame, float pan, float gain) {
    // Pan -1 to 1 becomes a quarter turn. The squares of cosine and sine add up to 1, so the power
    // stays the same; the centre gives each side 0.707.
    const float angle = (pan + 1) * std::numbers::pi_v<float> / 4;
    Grow(atFrame + static_cast<int>(signal.size()));
    AddScaled(_sides[0], signal, atFrame, gain * std::cos(angle));
    AddScaled(_sides[1], signal, atFrame, gain * std::sin(angle));
}

void Mixdown::Add(const Mixdown& other, float gain) {
    Grow(other.Frames());
    for (const int side : {0, 1}) AddScaled(_sides[side], other._sides[side], 0, gain);
}

void Mixdown::ApplyEcho(const Node& map, float secondsPerUnit) {
    const Node* const echo = map.Find("echo");
    if (!echo) return;

    ExpectKeys(*echo, {"time", "feedback", "mix"});
    // A repeat has to look back by at least one frame, however short the time.
    Echo(std::max(FramesIn(NumberIn(echo->At("time"), 0.001f, 16) * secondsPerUnit), 1),
         NumberOr(*echo, "feedback", 0.35f, 0.01f, 0.9f), NumberOr(*echo, "mix", 0.3f, 0, 1));
}

void Mixdown::Echo(int delayFrames, float feedback, float mix) {
    // Counts the rounds until the feedback has faded to `Inaudible`: at 0.35 that is 6.58, cut to
    // 6, plus 2 to spare. Feedback must stay below 1, where the logarithm would be 0.
    const int repeats = static_cast<int>(std::log(Inaudible) / std::log(feedback)) + 2;
    Grow(Frames() + repeats * delayFrames);
    for (Signal& side : _sides) AddScaled(side, RepeatsOf(side, delayFrames, feedback), 0, mix);
}

void Mixdown::AddRoomOf(const Mixdown& sound) {
    // Prime lengths, so that the repeats never line up; the sides differ, which makes the room wide.
    constexpr std::array<std::array<int, 5>, 2> delays{
        {{1123, 1301, 1493, 1697, 1951}, {1181, 1361, 1543, 1759, 1889}}};
    const int frames = sound.Frames() + FramesIn(ReverbSeconds);
    Grow(frames);
    for (const int side : {0, 1}) {
        Signal heard = sound._sides[side], room(frames);
        // The silence added to the end gives the repeats time to ring out.
        heard.resize(frames);
        for (const int delay : delays[side]) {
            // Makes each delay fade by 60 dB over the same `ReverbSeconds`, before dulling. A
            // delay of a tenth of that time keeps about 0.5 each round.
            const float feedback = std::pow(Inaudible, static_cast<float>(delay) / (ReverbSeconds * SoundRate));
            AddScaled(room, RepeatsOf(heard, delay, feedback), 0, 0.3f);
        }
        for (const int delay : {523, 347, 113}) Diffuse(room, delay + 14 * side);
        AddScaled(_sides[side], room, 0, 1);
    }
}

void Mixdown::Pump(float depth, double beatFrames) {
    constexpr float dipPart = 0.02f, swellPart = 0.6f;
    for (int frame = 0; frame < Frames(); ++frame) {
        const auto part = static_cast<float>(std::fmod(frame / beatFrames, 1.0));
        // With `part` as the position in the beat, the dip is 1 at 0.02, 0.5 at 0.32 and 0 from
        // 0.62 on. It is squared below, so a depth of 0.8 gives a gain of 0.8 at 0.32.
        const float dip = part < dipPart ? part / dipPart : std::max(1 - (part - dipPart) / swellPart, 0.0f);
        for (Signal& side : _sides) side[frame] *= 1 - depth * dip * dip;
    }
}

void Mixdown::Wrap(int frames) {
    Grow(frames);
    for (Signal& side : _sides) {
        // A tail longer than the loop goes round more than once: in a loop of 100 frames, frame
        // 250 lands on 50.
        for (std::size_t frame = frames; frame < side.size(); ++frame) side[frame % frames] += side[frame];
        side.resize(frames);

        // Takes out the constant offset, the mean of the side.
        const auto offset = static_cast<float>(std::accumulate(side.begin(), side.end(), 0.0) / frames);
        for (float& value : side) value -= offset;
    }
}

void Mixdown::Trim() {
    const float floor = PeakOf(_sides) * Inaudible;
    // Both sides must be quiet for a frame to go, which keeps them equally long. Silence shrinks
    // to one frame.
    int frames = Frames();
    while (frames > 1 && std::abs(_sides[0][frames - 1]) < floor && std::abs(_sides[1][frames - 1]) < floor) --frames;
    for (Signal& side : _sides) side.resize(frames);
}

void Mixdown::Drive(float amount) {
    // Scaling to the peak first makes the effect independent of the level: the peak becomes
    // tanh(`amount`), or 0.76 for 1.
    const float gain = amount / PeakOf(_sides);
    for (Signal& side : _sides) {
        for (float& value : side) value = std::tanh(value * gain);
    }
}

Samples Mixdown::Master(float loudness, bool isStereo) const {
    const auto atGain = [&](float gain) {
        Samples samples{.Rate = SoundRate, .Channels = isStereo ? 2 : 1};
        const auto put = [&](float value) {
            // Does not clamp, so `gain` must keep the peak within 1.
            samples.Values.push_back(static_cast<std::int16_t>(std::lround(value * gain * 32767)));
        };
        for (int frame = 0; frame < Frames(); ++frame) {
            if (isStereo) {
                put(_sides[0][frame]);
                put(_sides[1][frame]);
            } else {
                put((_sides[0][frame] + _sides[1][frame]) / 2);
            }
        }
        return samples;
    };

    const float fullScale = 1 / PeakOf(_sides);
    const SoundMeasures measures = Measure(atGain(fullScale));
    // Half way between headphones and a phone, so that a sound is too loud on neither.
    const float change =
        std::min(loudness - std::midpoint(measures.Loudness, measures.OnPhone), PeakCeiling - measures.Peak);
    // For a target of -16 with -10 and -14 measured, the change is -4 dB, a factor of 0.63. A
    // target of -8 would ask for +4, but a peak at 0 dB allows only -1.
    return atGain(fullScale * std::pow(10.0f, change / 20));
}

}  // namespace pipeline
