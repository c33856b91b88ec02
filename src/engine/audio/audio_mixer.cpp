/*
 * Combines the level and pitch of nested mixer groups by walking up their parents, which ends only
 * because SetParent refuses circles.
 */
#include "engine/audio/audio_mixer.h"

#include <cmath>
#include <utility>

#include <fmt/core.h>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(AudioMixerGroup, FIELD(_parent).Optional(), FIELD(_level), FIELD(_pitch));
DESCRIBE(AudioMixer, FIELD(_groups));

void AudioMixerGroup::SetParent(Weak<AudioMixerGroup> parent) {
    for (auto above = parent; above; above = above->_parent) {
        if (above == this) throw ArgumentError(fmt::format("The mixer group {} would play into itself", Name()));
    }
    _parent = parent;
}

void AudioMixerGroup::WhenLoaded() {
    // A loaded parent has not been checked yet. It is taken out first, so if SetParent throws, the
    // group is left without a parent and the circle is cut.
    SetParent(std::exchange(_parent, nullptr));
}

float AudioMixerGroup::TotalGain() const {
    // -20 dB gives a factor of 0.1, and a parent at -20 dB makes that 0.01 in total.
    const float gain = _level > SilentLevel ? std::pow(10.0f, _level / 20) : 0;
    return _parent ? gain * _parent->TotalGain() : gain;
}

float AudioMixerGroup::TotalPitch() const {
    return _parent ? _pitch * _parent->TotalPitch() : _pitch;
}

Weak<AudioMixerGroup> AudioMixer::Group(std::string_view name) const {
    for (const auto& group : _groups) {
        const std::string_view key = group->Name();
        // Without a slash rfind returns npos, and adding 1 wraps to 0, so the whole key is
        // compared.
        if (key.substr(key.rfind('/') + 1) == name) return group;
    }
    throw KeyError(fmt::format("The mixer has no group {}", name));
}

}  // namespace engine
