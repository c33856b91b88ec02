/*
 * Starts, stops and queries sounds as entries in the sound system's shared list of playbacks. A
 * source keeps no list of its own: its methods find its entries by comparing their Source with
 * itself. Play replaces the one entry that is not a one-shot, while one-shots pile up beside it.
 */
#include "engine/audio/audio_source.h"

#include <algorithm>

#include "engine/audio/sound_system.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/scalar.h"

namespace engine {

DESCRIBE_ENUM(RollOff, Logarithmic, Linear);
DESCRIBE(AudioSource, FIELD(_clip).Optional(), FIELD(_output).Optional(), FIELD(_loop), FIELD(_playOnEnable),
         FIELD(_mute), FIELD(_volume), FIELD(_pitch), FIELD(_variation), FIELD(_priority), FIELD(_spatialBlend),
         FIELD(_rollOff), FIELD(_minDistance), FIELD(_maxDistance), METHOD(Play), METHOD(PlayOneShot), METHOD(Stop),
         METHOD(Pause), METHOD(Resume), METHOD(SetVolume));

namespace {

constexpr float RangeFadePart = 0.2f;

std::vector<Playback>& AllPlaybacks() {
    return Global<SoundSystem>().Playbacks;
}

void StopClipOf(const AudioSource* source) {
    Global<SoundSystem>().StopWhere([&](const Playback& each) { return each.Source == source && !each.IsOneShot; });
}

void SetPlaybacksPaused(const AudioSource* source, bool isPaused) {
    for (Playback& each : AllPlaybacks()) {
        if (each.Source == source) each.IsPaused = isPaused;
    }
}

}  // namespace

void AudioSource::WhenEnabled() {
    if (_playOnEnable) Play();
}

void AudioSource::Play() {
    StopClipOf(this);
    Start(_clip, 1, false);
}

void AudioSource::PlayOneShot(Weak<AudioClip> clip, float volumeScale) {
    Start(clip, volumeScale, true);
}

void AudioSource::Start(Weak<AudioClip> clip, float volumeScale, bool isOneShot) {
    // Noted before the checks, so IsVirtual is false for the rest of this frame even if nothing
    // could be started.
    _playFrame = Time::FrameCount();
    if (!clip || !IsActiveAndEnabled()) return;
    constexpr float semitones = 12, decibels = 6;  // In a doubling of the frequency, and of the amplitude.
    auto& system = Global<SoundSystem>();
    // Dividing turns the variation into doublings: 6 passes 0.5 to AnyRatio for the pitch, half an
    // octave, and 1 for the volume. The ratios are drawn here once, so a sound keeps its own
    // through its whole run.
    system.Playbacks.push_back({.Source = this,
                                .Sound = clip->GetRecording(),
                                .VolumeScale = volumeScale * system.AnyRatio(_variation / decibels),
                                .PitchScale = system.AnyRatio(_variation / semitones),
                                .IsOneShot = isOneShot});
}

void AudioSource::Stop() {
    Global<SoundSystem>().StopWhere([&](const Playback& each) { return each.Source == this; });
}

void AudioSource::Pause() {
    SetPlaybacksPaused(this, true);
}

void AudioSource::Resume() {
    SetPlaybacksPaused(this, false);
}

bool AudioSource::IsPlaying() const {
    return std::ranges::any_of(AllPlaybacks(), [&](const auto& each) { return each.Source == this && !each.IsPaused; });
}

bool AudioSource::IsVirtual() const {
    const auto isReal = [&](const Playback& each) { return each.Source == this && !each.IsVirtual; };
    // With no playbacks left none_of is true, so a source whose sounds have all ended counts as
    // virtual.
    return _playFrame != Time::FrameCount() && std::ranges::none_of(AllPlaybacks(), isReal);
}

float AudioSource::Position() const {
    for (const Playback& each : AllPlaybacks()) {
        // There is at most one such entry, since Play stops the old clip before it starts another.
        if (each.Source == this && !each.IsOneShot) return static_cast<float>(each.Position);
    }
    return 0;
}

void AudioSource::SetClip(Weak<AudioClip> clip) {
    // Setting the same clip again must not interrupt it. One-shots go on in either case.
    if (clip != _clip) StopClipOf(this);
    _clip = clip;
}

void AudioSource::SetVolume(float volume) {
    _volume = Math::Clamp01(volume);
}

void AudioSource::SetSpatialBlend(float blend) {
    _spatialBlend = Math::Clamp01(blend);
}

float AudioSource::GainAtDistance(float metres) const {
    const auto rolledOff = [&]() -> float {
        // Tested first, so an infinite distance, as without a listener, gives 0. Past both tests
        // the distance lies strictly between the two limits, which keeps the divisor below above
        // zero.
        if (metres >= _maxDistance) return 0;
        if (metres <= _minDistance) return 1;

        const float rangeLeft = (_maxDistance - metres) / (_maxDistance - _minDistance);
        if (_rollOff == RollOff::Linear) return rangeLeft;
        // With limits of 10 and 500, the fade begins at 402 metres, where 0.2 of the range is
        // left. At 451 metres 0.1 is left, so 10 / 451 is halved to about 0.011, where Linear
        // would give 0.1.
        return _minDistance / metres * std::min(rangeLeft / RangeFadePart, 1.0f);
    };
    // Only the blended share depends on distance: at a blend of 0.25 the gain never falls below
    // 0.75.
    return 1 - _spatialBlend + _spatialBlend * rolledOff();
}

}  // namespace engine
