#include "engine/audio/audio_listener.h"

#include "engine/audio/sound_system.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace engine {

DESCRIBE(AudioListener);

void AudioListener::WhenEnabled() {
    Global<SoundSystem>().Listeners.push_back(GetTransform());
}

void AudioListener::WhenDisabled() {
    std::erase(Global<SoundSystem>().Listeners, GetTransform());
}

}  // namespace engine
