#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/audio/recording.h"

namespace engine {

/// The sound library behind a row of channels. It only renders: what plays, and how loudly, is decided above it.
class SoundDevice {
public:
    static constexpr int NoChannel = -1;
    static constexpr float HighestGain = 10;

    struct Settings {
        float Gain = 1;
        float Pitch = 1;
        float Pan = 0;  ///< From -1, left, to 1, right. Stereo samples keep their own.
        bool IsLooping = false;
    };

    /// Null when the machine has no sound card.
    static std::unique_ptr<SoundDevice> OpenSpeakers();
    /// A device that plays only into `Render`.
    static std::unique_ptr<SoundDevice> OpenLoopback(int rate);

    SoundDevice(const SoundDevice&) = delete;
    ~SoundDevice();

    /// The desktop's sound server has ended, or the card was pulled out. Such a device stays silent.
    bool IsLost() const;

    /// Returns the channel that now plays the sound, or `NoChannel` when all are busy. The device reads the samples
    /// when it first needs them, and keeps them; those of music it decodes as it goes.
    int Start(const std::shared_ptr<const Recording>& sound, double fromSeconds, const Settings& settings);
    /// To be called in every frame in which the channel plays.
    void Adjust(int channel, const Settings& settings);
    /// Gives the channel back, silent.
    void Stop(int channel);
    /// Gives the channel back, and lets it play what the device has not yet reached.
    void RingOut(int channel);

    /// Halts or resumes all channels at once.
    void SetPaused(bool isPaused);

    /// Mixes the next frames of a loopback device: left and right by turns.
    void Render(std::span<float> stereo);

private:
    struct Channel {
        unsigned Source = 0;
        bool IsTaken = false;
        bool IsMono = false;
        std::shared_ptr<VorbisStream> Music;
        std::vector<unsigned> Queue;  ///< The buffers that the music goes through.
    };
    struct Buffer {
        std::weak_ptr<const Recording> Of;
        unsigned Name = 0;
        int Rate = 0;
        int FrameCount = 0;
        bool IsMono = false;
    };

    struct Connection;

    static std::unique_ptr<SoundDevice> Open(Connection connection, const int* attributes);
    explicit SoundDevice(Connection connection);
    void StartSamples(Channel& channel, const std::shared_ptr<const Recording>& sound, double fromSeconds);
    void StartMusic(Channel& channel, const Recording& sound, double fromSeconds, bool isLooping);
    /// Decodes the next piece into a buffer that has been played. False at the end.
    static bool Refill(const Channel& channel, unsigned buffer, bool isLooping);
    static void EndMusic(Channel& channel);
    const Buffer& BufferOf(const std::shared_ptr<const Recording>& sound);
    bool IsWorthKeeping(const Buffer& buffer) const;
    void DropUnusedBuffers();

    std::unique_ptr<Connection> _connection;
    std::vector<Channel> _channels;
    std::vector<Buffer> _buffers;
};

}  // namespace engine
