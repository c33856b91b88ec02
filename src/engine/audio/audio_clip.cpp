#include "engine/audio/audio_clip.h"

#include "engine/audio/wav.h"
#include "engine/core/describe.h"

namespace engine {

DESCRIBE(AudioClip);

AudioClip::AudioClip(Samples samples) : _samples(std::make_shared<Samples>(std::move(samples))) {}

float AudioClip::Length() const {
    return _samples->Seconds();
}

}  // namespace engine
