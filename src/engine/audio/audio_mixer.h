#pragma once

#include <string_view>
#include <vector>

#include "engine/core/asset.h"

namespace engine {

/// A level and a pitch for all the sources that play into it, or into a group below it.
class AudioMixerGroup : public Asset {
public:
    DESCRIBED(AudioMixerGroup);

    /// In dB. At this level and below, a group is silent.
    static constexpr float SilentLevel = -80;

    float Level() const { return _level; }
    void SetLevel(float decibels) { _level = decibels; }
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch) { _pitch = pitch; }
    /// Throws `ArgumentError` when that would make a circle.
    void SetParent(Weak<AudioMixerGroup> parent);

    // As factors, together with the groups above.
    float TotalGain() const;
    float TotalPitch() const;

private:
    void WhenLoaded() override;

    Weak<AudioMixerGroup> _parent;
    float _level = 0;
    float _pitch = 1;
};

/// The groups that a game mixes its sound with.
class AudioMixer : public Asset {
public:
    DESCRIBED(AudioMixer);

    /// By the last part of its key: "Music" finds `mixer/Music`. Throws `KeyError` when there is none.
    Weak<AudioMixerGroup> Group(std::string_view name) const;

private:
    std::vector<Weak<AudioMixerGroup>> _groups;
};

}  // namespace engine
