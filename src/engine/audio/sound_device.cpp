/*
 * Plays recordings through OpenAL on a fixed set of sources that are made once and used again as
 * channels. Start picks a channel whose source has fallen silent, then either attaches a buffer
 * with the whole sound, which later starts share, or queues short pieces of music. Adjust must
 * keep coming for music, because it alone refills the queue. Stop and RingOut give the channel
 * back at once, though its source may still be playing; the source's state keeps Start away from
 * it until then.
 */
#include "engine/audio/sound_device.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/core/log.h"

namespace engine {

namespace {

/// Twice what is audible at once, which leaves room for those that ring out.
constexpr int DeviceChannelCount = 96;
/// A sound in the direction of one speaker comes from that one alone.
constexpr float SpeakerAngle = std::numbers::pi_v<float> / 6;
/// The library sends this much of a mono sound in the middle to each side, and all of a stereo sound's own.
constexpr float MonoShareOfSide = 0.596f;
constexpr float LongestKeptSeconds = 10;
/// Enough music for a frame that takes half a second.
constexpr int MusicBuffers = 4;
// Four of these hold 0.8 seconds. A buffer comes back only when it is played to its end, so at
// normal pitch and with regular refills at least about 0.6 seconds are still ahead.
constexpr float MusicBufferSeconds = 0.2f;

int SourceValue(ALuint source, ALenum name) {
    ALint value = 0;
    alGetSourcei(source, name, &value);
    return value;
}

}  // namespace

// Plain handles that may be copied without owning anything. The SoundDevice that is built from
// them closes both.
struct SoundDevice::Connection {
    ALCdevice* Device = nullptr;
    ALCcontext* Context = nullptr;
};

std::unique_ptr<SoundDevice> SoundDevice::OpenSpeakers() {
    constexpr ALCint attributes[] = {
        // clang-format off
        ALC_HRTF_SOFT, ALC_FALSE,
        ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE,
        ALC_MAX_AUXILIARY_SENDS, 0,
        0,
        // clang-format on
    };
    // A null name asks for the system's default device.
    return Open({alcOpenDevice(nullptr)}, attributes);
}

std::unique_ptr<SoundDevice> SoundDevice::OpenLoopback(int rate) {
    // The sample format and rate must be given here, since no hardware decides them for a loopback
    // device.
    const ALCint attributes[] = {
        // clang-format off
        ALC_HRTF_SOFT, ALC_FALSE,
        ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE,
        ALC_MAX_AUXILIARY_SENDS, 0,
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
        ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
        ALC_FREQUENCY, rate,
        0,
        // clang-format on
    };
    return Open({alcLoopbackOpenDeviceSOFT(nullptr)}, attributes);
}

std::unique_ptr<SoundDevice> SoundDevice::Open(Connection connection, const int* attributes) {
    if (!connection.Device) return nullptr;

    connection.Context = alcCreateContext(connection.Device, attributes);
    if (connection.Context) return std::unique_ptr<SoundDevice>(new SoundDevice(connection));
    // No SoundDevice exists yet whose destructor could close the device.
    alcCloseDevice(connection.Device);
    return nullptr;
}

SoundDevice::SoundDevice(Connection connection) : _connection(std::make_unique<Connection>(connection)) {
    // The calls that begin with al work on the current context, so this must come before all of
    // them.
    alcMakeContextCurrent(_connection->Context);
    // Distance is already part of the gain that comes in. A source's position serves only to place
    // it left or right.
    alDistanceModel(AL_NONE);
    for (int index = 0; index < DeviceChannelCount; ++index) {
        ALuint source = 0;
        alGenSources(1, &source);
        // A library may offer fewer sources than asked for. The device then works with those it
        // got.
        if (alGetError() != AL_NO_ERROR) break;

        alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);  // Keeps the sides of a stereo sound apart.
        // The library would otherwise cap the gain at 1. Adjust divides a mono gain by the same
        // share, so the highest it can ask for is 10 / 0.596, about 16.8.
        alSourcef(source, AL_MAX_GAIN, HighestGain / MonoShareOfSide);
        _channels.push_back({.Source = source});
    }
}

// The order matters: a buffer cannot be deleted while a source holds it, so the sources go before
// the shared buffers, and the context goes only once it is no longer current.
SoundDevice::~SoundDevice() {
    for (Channel& channel : _channels) {
        EndMusic(channel);
        alDeleteSources(1, &channel.Source);
    }
    for (const Buffer& buffer : _buffers) alDeleteBuffers(1, &buffer.Name);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(_connection->Context);
    alcCloseDevice(_connection->Device);
}

bool SoundDevice::IsLost() const {
    // Starts as connected, so that a query that yields nothing does not pass for a loss.
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(_connection->Device, ALC_CONNECTED, 1, &isConnected);
    return isConnected == ALC_FALSE;
}

void SoundDevice::SetPaused(bool isPaused) {
    isPaused ? alcDevicePauseSOFT(_connection->Device) : alcDeviceResumeSOFT(_connection->Device);
}

int SoundDevice::Start(const std::shared_ptr<const Recording>& sound, double fromSeconds, const Settings& settings) {
    // A channel that was given back may still be ringing out, so the flag alone does not make it
    // free.
    const auto free = std::ranges::find_if(_channels, [](const Channel& channel) {
        return !channel.IsTaken && SourceValue(channel.Source, AL_SOURCE_STATE) != AL_PLAYING;
    });
    if (free == _channels.end()) return NoChannel;

    const auto channel = static_cast<int>(free - _channels.begin());
    // The buffers of music that played here earlier stay with the channel until now.
    EndMusic(*free);
    free->IsTaken = true;
    if (sound->Stream) {
        Guarded("Music", [&] { StartMusic(*free, *sound, fromSeconds, settings.IsLooping); });
    } else {
        StartSamples(*free, sound, fromSeconds);
    }
    // Comes after the sound is attached, because it needs to know whether that is mono or music,
    // and before playing, so that the first moment already has the right gain.
    Adjust(channel, settings);
    alSourcePlay(free->Source);
    return channel;
}

void SoundDevice::StartSamples(Channel& channel, const std::shared_ptr<const Recording>& sound, double fromSeconds) {
    const Buffer& buffer = BufferOf(sound);
    channel.IsMono = buffer.IsMono;
    // OpenAL refuses an offset at or past the end. A sound of 44100 frames at 44100 Hz, started
    // from second 1, begins at frame 44099.
    const int frame = std::min(static_cast<int>(fromSeconds * buffer.Rate), buffer.FrameCount - 1);
    alSourcei(channel.Source, AL_BUFFER, static_cast<ALint>(buffer.Name));
    alSourcei(channel.Source, AL_SAMPLE_OFFSET, frame);
}

void SoundDevice::StartMusic(Channel& channel, const Recording& sound, double fromSeconds, bool isLooping) {
    channel.Music = sound.Stream();
    channel.Music->Seek(fromSeconds);
    channel.IsMono = channel.Music->Channels() == 1;
    channel.Queue.resize(MusicBuffers);
    alGenBuffers(MusicBuffers, channel.Queue.data());
    // Takes off the channel's last sound, which would refuse the new buffers and play in their place.
    alSourcei(channel.Source, AL_BUFFER, 0);
    for (const ALuint buffer : channel.Queue) {
        // A sound shorter than the queue leaves some buffers unqueued. They stay in Queue, so
        // EndMusic still deletes them.
        if (Refill(channel, buffer, isLooping)) alSourceQueueBuffers(channel.Source, 1, &buffer);
    }
}

bool SoundDevice::Refill(const Channel& channel, unsigned buffer, bool isLooping) {
    // At 44100 Hz this is 8820 frames.
    const int frames = static_cast<int>(static_cast<float>(channel.Music->Rate()) * MusicBufferSeconds);
    const Samples piece = channel.Music->Read(frames, isLooping);
    if (piece.Values.empty()) return false;

    // OpenAL copies the samples, so the piece may go when this returns.
    alBufferData(buffer, piece.Channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, piece.Values.data(),
                 static_cast<ALsizei>(std::span(piece.Values).size_bytes()), piece.Rate);
    return true;
}

void SoundDevice::EndMusic(Channel& channel) {
    // After Stop the stream is gone while its buffers remain, so both have to be looked at.
    if (!channel.Music && channel.Queue.empty()) return;
    alSourceStop(channel.Source);
    // Taking the buffer off a stopped source releases its whole queue, without which the buffers
    // could not be deleted.
    alSourcei(channel.Source, AL_BUFFER, 0);
    alDeleteBuffers(static_cast<ALsizei>(channel.Queue.size()), channel.Queue.data());
    channel.Music = nullptr;
    channel.Queue.clear();
}

void SoundDevice::Adjust(int channel, const Settings& settings) {
    const Channel& adjusted = _channels.at(channel);
    const ALuint source = adjusted.Source;
    const float angle = settings.Pan * SpeakerAngle;
    // Makes up for the library's share, so that a mono sound in the middle is as loud on each side
    // as a stereo sound of the same gain.
    alSourcef(source, AL_GAIN, adjusted.IsMono ? settings.Gain / MonoShareOfSide : settings.Gain);
    alSourcef(source, AL_PITCH, settings.Pitch);
    // Straight ahead is negative z. A pan of 1 is 30 degrees to the right, at about (0.5, 0,
    // -0.87).
    alSource3f(source, AL_POSITION, std::sin(angle), 0, -std::cos(angle));
    // On a source with a queue this flag would repeat the queued pieces. Music loops in Refill
    // instead, by reading on from the beginning.
    alSourcei(source, AL_LOOPING, settings.IsLooping && !adjusted.Music);
    if (!adjusted.Music) return;

    // Each buffer that has been played comes off, takes the next piece and goes to the back of the
    // queue. At the end of the music it stays off, and the source runs out.
    for (int played = SourceValue(source, AL_BUFFERS_PROCESSED); played > 0; --played) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(source, 1, &buffer);
        if (Refill(adjusted, buffer, settings.IsLooping)) alSourceQueueBuffers(source, 1, &buffer);
    }
    // It runs dry when the game stands still for too long.
    if (SourceValue(source, AL_SOURCE_STATE) == AL_STOPPED && SourceValue(source, AL_BUFFERS_QUEUED) > 0)
        alSourcePlay(source);
}

// Gives the channel back in both cases, but silenced music keeps its source busy until the queue
// has run out, at most 0.8 seconds at normal pitch.
void SoundDevice::Stop(int channel) {
    Channel& stopped = _channels.at(channel);
    if (stopped.Music) {
        // It would click if it were cut off. The library fades it, and what is queued plays on unheard.
        alSourcef(stopped.Source, AL_GAIN, 0);
        stopped.Music = nullptr;  // It may hold a whole song.
    } else {
        alSourceStop(stopped.Source);
    }
    RingOut(channel);
}

void SoundDevice::RingOut(int channel) {
    // Without this a looping sound would never end, and its channel would never become free.
    alSourcei(_channels.at(channel).Source, AL_LOOPING, AL_FALSE);
    _channels.at(channel).IsTaken = false;
}

void SoundDevice::Render(std::span<float> stereo) {
    // The library counts frames, and each takes two floats.
    alcRenderSamplesSOFT(_connection->Device, stereo.data(), static_cast<ALCsizei>(stereo.size() / 2));
}

// The reference holds only until the next call that adds or drops a buffer, since they lie in a
// vector.
const SoundDevice::Buffer& SoundDevice::BufferOf(const std::shared_ptr<const Recording>& sound) {
    // A recording that no longer exists locks to null, which equals no sound that is passed in, so
    // a new recording at the same address cannot get the old one's samples.
    const auto known = std::ranges::find(_buffers, sound, [](const Buffer& buffer) { return buffer.Of.lock(); });
    if (known != _buffers.end()) return *known;

    DropUnusedBuffers();
    Samples samples{.Values = {0}};  // What cannot be read any more is silent.
    Guarded("Sound", [&] { samples = sound->Read(); });

    ALuint name = 0;
    alGenBuffers(1, &name);
    alBufferData(name, samples.Channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.Values.data(),
                 static_cast<ALsizei>(std::span(samples.Values).size_bytes()), samples.Rate);
    // The buffer refers to its recording weakly, so the device does not keep it alive.
    return _buffers.emplace_back(Buffer{sound, name, samples.Rate, samples.FrameCount(), samples.Channels == 1});
}

// A buffer goes once its recording is gone. Up to 10 seconds it otherwise stays; a sound of 12
// seconds stays only while a channel plays it. The state is checked too, because a source keeps
// its buffer after the sound has ended.
bool SoundDevice::IsWorthKeeping(const Buffer& buffer) const {
    const auto playsIt = [&](const Channel& channel) {
        return SourceValue(channel.Source, AL_BUFFER) == static_cast<int>(buffer.Name) &&
               SourceValue(channel.Source, AL_SOURCE_STATE) == AL_PLAYING;
    };
    const auto sound = buffer.Of.lock();
    return sound && (sound->Seconds <= LongestKeptSeconds || std::ranges::any_of(_channels, playsIt));
}

void SoundDevice::DropUnusedBuffers() {
    // The condition also deletes, which works because erase_if asks it exactly once for each
    // buffer.
    std::erase_if(_buffers, [&](const Buffer& buffer) {
        if (IsWorthKeeping(buffer)) return false;

        // A buffer cannot be deleted while any source holds it, even a silent one. This cuts off a
        // sound that is still ringing out after its recording has gone.
        for (const Channel& channel : _channels) {
            if (SourceValue(channel.Source, AL_BUFFER) != static_cast<int>(buffer.Name)) continue;
            alSourceStop(channel.Source);
            alSourcei(channel.Source, AL_BUFFER, 0);
        }
        alDeleteBuffers(1, &buffer.Name);
        return true;
    });
}

}  // namespace engine
