#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

inline constexpr int SoundRate = 44100;

/// One channel at `SoundRate`, with full scale at 1.
using Signal = std::vector<float>;

int FramesIn(double seconds);

/// A value that glides through evenly spaced points. Content writes one number, or a list.
struct Sweep {
    bool IsSet() const { return !Points.empty(); }
    /// At the fraction `position` of the way; past the end it stays.
    float At(float position) const;

    std::vector<float> Points;
};

/// A regular swing of pitch or level.
struct Wobble {
    float Rate = 0;  ///< In hertz.
    float Depth = 0;
};

/// An oscillator with its envelope and filters: a layer of a sound, or an instrument. docs/sound.md explains each
/// field.
struct Voice {
    enum class Wave { Sine, Triangle, Saw, Square, Noise, Rumble };

    /// Reads a voice from a map that may also have `otherKeys`.
    static Voice Read(const Node& node, std::initializer_list<std::string_view> otherKeys);

    /// A note held for `seconds` and then released. With a `pitch`, the voice's own is transposed to end there.
    Signal Note(float seconds, float pitch = 0) const;
    /// A steady sound whose end leads into its start. Every frequency is rounded to fit.
    Signal Drone(float seconds) const;

    Wave Shape = Wave::Sine;
    std::vector<float> Harmonics;
    Sweep Pitch;
    float SweepSeconds = 0;
    int Unison = 1;
    float Detune = 12;
    float FmRatio = 1;
    Sweep FmDepth;
    Wobble Vibrato;
    Wobble Tremolo;
    Sweep LowPass, HighPass, BandPass;
    float Resonance = 0.707f;
    float Drive = 0;
    float Attack = 0.002f;
    float Decay = 0;
    float Sustain = 0;
    float Release = 0.02f;
    float Length = 0;
    float Gain = 1;
    float Pan = 0;
    unsigned Seed = 1;
};

/// The hertz of a number or a note's name (`A4`, `F#2`, `Bb3`); a fault is reported at `where`.
float ReadPitch(std::string_view text, const Node& where);

// Helpers for all of a recipe's maps.

/// Fails on a key that is in neither list.
void ExpectKeys(const Node& map, std::initializer_list<std::string_view> keys,
                std::initializer_list<std::string_view> otherKeys = {});
/// The number in `node`, which must lie between the limits.
float NumberIn(const Node& node, float lowest, float highest);
float NumberOr(const Node& map, std::string_view key, float fallback, float lowest, float highest);

}  // namespace pipeline
