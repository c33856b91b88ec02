/*
 * Keeps the transforms of enabled listeners in the sound system, in the order of enabling, and
 * measures distances from the last.
 */
#include "engine/audio/audio_listener.h"

#include <limits>

#include "engine/audio/sound_system.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(AudioListener);

float AudioListener::DistanceTo(Vector3 place) {
    const auto& listeners = Global<SoundSystem>().Listeners;
    return listeners.empty() ? std::numeric_limits<float>::infinity() : Distance(place, listeners.back()->Position());
}

void AudioListener::WhenEnabled() {
    Global<SoundSystem>().Listeners.push_back(GetTransform());
}

void AudioListener::WhenDisabled() {
    // Removes it from any place in the list, so when the latest listener goes, the one enabled
    // before it takes over.
    std::erase(Global<SoundSystem>().Listeners, GetTransform());
}

}  // namespace engine
