#include "engine/audio/audio_clip.h"

#include "engine/audio/wav.h"
#include "engine/content/content_loader.h"
#include "engine/core/describe.h"

namespace engine {

DESCRIBE(AudioClip);

namespace {

LoadedContent LoadAudioClip(ContentEntry& entry, std::string_view) {
    return {.Result = Asset::Create<AudioClip>(DecodeWav(entry.Payload))};
}

const LoaderRegistration audioClipLoader({.Kind = EntryKind::Sound,
                                          .Class = &AudioClip::DescribedClass,
                                          .Load = LoadAudioClip});

}  // namespace

AudioClip::AudioClip(Samples samples) : _samples(std::make_shared<Samples>(std::move(samples))) {}

float AudioClip::Length() const {
    return _samples->Seconds();
}

}  // namespace engine
