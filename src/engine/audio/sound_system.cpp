/*
 * Runs every playback on the engine's own clock and lets the device follow. In each sound phase
 * the playbacks move on, get their gain, pitch and pan from their source and the listener, are
 * ranked, and only then reach the device. Because positions advance without a channel, a sound
 * that was culled, or that lost its device, comes back at the place it would have reached. A
 * playback holds a channel exactly while its Channel is not NoChannel.
 */
#include "engine/audio/sound_system.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/audio/audio_source.h"
#include "engine/core/application.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"

namespace engine {

namespace {

constexpr float HighestPlaybackPitch = 10;

/// Also makes 0 of what is not a number.
float WithinZeroAnd(float highest, float value) {
    return value > 0 ? std::min(value, highest) : 0;
}

}  // namespace

SoundSystem::SoundSystem() : FrameSystem({FramePhase::Sound}) {
    Application::OnPause() += [this](bool isPaused) {
        if (_device) _device->SetPaused(isPaused);
    };
}

void SoundSystem::SetDevice(std::unique_ptr<SoundDevice> device) {
    // Channel numbers mean nothing to another device, so they are given back while the old one
    // still exists. The playbacks stay, and the next Render starts them again at their positions.
    for (Playback& playback : Playbacks) Silence(playback);
    _device = std::move(device);
}

void SoundSystem::Run(FramePhase) {
    ReplaceLostSpeakers();
    // The source is checked first because Advance reads it. Advance comes before Place, since the
    // time that has passed was played at the speed of the last phase.
    StopWhere([&](Playback& playback) { return !playback.Source || !Advance(playback); });
    for (Playback& playback : Playbacks) Place(playback);
    // Needs the gains that Place has just set, and must come before Render, which acts on the
    // marks.
    CullTheLeastImportant();
    for (Playback& playback : Playbacks) Render(playback);
}

void SoundSystem::ReplaceLostSpeakers() {
    constexpr float secondsBetweenTries = 2;
    const float now = Time::UnscaledNow();
    if (_device && _device->IsLost()) {
        SetDevice(nullptr);
        _speakersDueAt = now + secondsBetweenTries;
    }
    // The time is set only after a loss, so a program that never opened an output does not get one
    // here.
    if (!_speakersDueAt || now < *_speakersDueAt) return;

    SetDevice(SoundDevice::OpenSpeakers());
    _speakersDueAt = _device ? std::nullopt : std::optional(now + secondsBetweenTries);
}

bool SoundSystem::Advance(Playback& playback) {
    const double length = playback.Sound->Seconds;
    // At speed 2, a frame of 0.02 seconds moves the sound on by 0.04. A new playback has speed 0,
    // so its first phase skips nothing.
    playback.Position += playback.Speed * Time::UnscaledDelta();
    if (playback.Position < length) return true;

    if (!playback.IsOneShot && playback.Source->IsLooping()) {
        // Keeps what went past the end, so the loop stays in time: 3.1 seconds into a sound of 3
        // becomes 0.1.
        playback.Position = std::fmod(playback.Position, length);
        return true;
    }
    // The device runs a little behind the frame clock, so stopping it now would cut off the end.
    if (playback.Channel != SoundDevice::NoChannel) {
        // The exchange also clears the channel, so the Silence that follows in StopWhere finds
        // nothing to cut off.
        _device->RingOut(std::exchange(playback.Channel, SoundDevice::NoChannel));
    }
    return false;
}

void SoundSystem::Place(Playback& playback) const {
    const AudioSource& source = *playback.Source;
    float distanceGain = 1;
    float pan = 0;
    // Without a listener, or with no spatial blend, the sound keeps its full gain and stays in the
    // middle.
    if (source.SpatialBlend() > 0 && !Listeners.empty()) {
        const Transform& listener = *Listeners.back();
        const Vector3 offset = source.GetTransform()->Position() - listener.Position();
        const float distance = Length(offset);
        distanceGain = WithinZeroAnd(1, source.GainAtDistance(distance));
        // A sound that passes close by must not jump from ear to ear.
        const float reach = std::max({distance, source.MinDistance(), Vectors::Tolerance});
        // Within the source's smallest distance the pan shrinks towards the middle: 1 to the right
        // with a smallest distance of 2 gives 0.5 at full blend. The tolerance keeps the divisor
        // above zero when both are at one place.
        if (distanceGain > 0) pan = source.SpatialBlend() * Dot(offset, listener.Right()) / reach;
    }

    const auto group = source.Output();
    const float gain = source.Volume() * playback.VolumeScale * distanceGain * (group ? group->TotalGain() : 1);
    const float pitch = source.Pitch() * playback.PitchScale * (group ? group->TotalPitch() : 1);
    playback.Settings = {.Gain = source.IsMuted() ? 0 : WithinZeroAnd(SoundDevice::HighestGain, gain),
                         .Pitch = WithinZeroAnd(HighestPlaybackPitch, pitch),
                         .Pan = pan,
                         .IsLooping = !playback.IsOneShot && source.IsLooping()};
    // Speed 0 both holds the position in Advance and makes Render give the channel back.
    playback.Speed = playback.IsPaused ? 0 : playback.Settings.Pitch;
    // Set anew in each phase, so a playback that was culled in the last one competes again.
    playback.IsVirtual = !playback.IsPaused && distanceGain == 0;
}

void SoundSystem::CullTheLeastImportant() {
    _ranking.clear();
    for (Playback& playback : Playbacks) {
        if (!playback.IsVirtual && !playback.IsPaused) _ranking.push_back(&playback);
    }
    if (_ranking.size() <= MaxAudible) return;

    // Among equals the older wins, so that the choice holds from frame to frame.
    std::ranges::sort(_ranking, {}, [](const Playback* playback) {
        // A lower priority number ranks first, then the higher gain, which is negated because the
        // sort ascends.
        return std::tuple(playback->Source->Priority(), -playback->Settings.Gain, playback);
    });
    // With 50 candidates the last two fall silent, but go on keeping time.
    for (Playback* culled : std::span(_ranking).subspan(MaxAudible)) culled->IsVirtual = true;
}

void SoundSystem::Render(Playback& playback) {
    if (!_device) return;

    if (playback.IsVirtual || playback.Speed == 0) {
        Silence(playback);
    } else if (playback.Channel == SoundDevice::NoChannel) {
        // When all channels are busy this leaves NoChannel, so the next phase tries again from the
        // position reached by then.
        playback.Channel = _device->Start(playback.Sound, playback.Position, playback.Settings);
    } else {
        _device->Adjust(playback.Channel, playback.Settings);
    }
}

void SoundSystem::Silence(Playback& playback) {
    if (playback.Channel == SoundDevice::NoChannel) return;
    // A channel is only ever held while there is a device, since SetDevice silences all playbacks
    // before it swaps, so no check is needed here.
    _device->Stop(std::exchange(playback.Channel, SoundDevice::NoChannel));
}

}  // namespace engine
