/*
 * Turns sound entries into clips that know their length at once but fetch their sound on demand.
 * The loader measures the payload and stores a function that reads it again later.
 */
#include "engine/audio/audio_clip.h"

#include "engine/audio/recording.h"
#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/core/describe.h"

namespace engine {

DESCRIBE(AudioClip);

namespace {

LoadedContent LoadAudioClip(ContentEntry& entry, std::string_view) {
    // Captures the key and not the bytes, so a clip that is loaded but not played doesn't hold its
    // payload through this function.
    const auto payload = [key = entry.Key] { return Content::ReadEntries(key, EntryKind::Sound).back().Payload; };
    Recording recording;
    if (VorbisStream::IsVorbis(entry.Payload)) {
        // Each call of Stream opens a new VorbisStream, so two playbacks of a clip don't share a
        // reading position.
        recording = {.Seconds = VorbisStream(entry.Payload).Seconds(),
                     .Stream = [payload] { return std::make_shared<VorbisStream>(payload()); }};
    } else {
        recording = {.Seconds = MeasureWav(entry.Payload), .Read = [payload] { return DecodeWav(payload()); }};
    }
    return {.Result = Asset::Create<AudioClip>(std::move(recording))};
}

const LoaderRegistration audioClipLoader({.Kind = EntryKind::Sound,
                                          .Class = &AudioClip::DescribedClass,
                                          .Load = LoadAudioClip});

}  // namespace

AudioClip::AudioClip(Samples samples)
    : AudioClip(Recording{samples.Seconds(), [kept = std::move(samples)] { return kept; }}) {}

AudioClip::AudioClip(Recording recording) : _recording(std::make_shared<Recording>(std::move(recording))) {}

float AudioClip::Length() const {
    return _recording->Seconds;
}

}  // namespace engine
