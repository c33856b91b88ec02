#pragma once

#include <array>

#include "engine/audio/wav.h"
#include "pipeline/sounds/voice.h"

namespace pipeline {

/// A stereo bus that grows to hold what is put on it.
class Mixdown {
public:
    void Add(const Signal& signal, int atFrame, float pan, float gain = 1);
    void Add(const Mixdown& other, float gain = 1);

    /// Applies the `echo` of a recipe's map, if it has one. Its time counts in units of `secondsPerUnit`.
    void ApplyEcho(const Node& map, float secondsPerUnit = 1);
    /// Adds what a room answers to the sound.
    void AddRoomOf(const Mixdown& sound);
    /// Dips the level at each beat and lets it swell back, which leaves room for the kick drum.
    void Pump(float depth, double beatFrames);

    /// Makes it a seamless loop: whatever rings past the end is heard at the start.
    void Wrap(int frames);
    /// Cuts off the inaudible end.
    void Trim();
    /// Rounds off the peaks.
    void Drive(float amount);

    /// The samples at that loudness (see `SoundMeasures`), or as near as they come without clipping.
    Samples Master(float loudness, bool isStereo) const;

private:
    int Frames() const { return static_cast<int>(_sides[0].size()); }
    void Grow(int frames);
    void Echo(int delayFrames, float feedback, float mix);

    std::array<Signal, 2> _sides;
};

}  // namespace pipeline
