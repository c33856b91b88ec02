#pragma once

#include <memory>
#include <span>

#include "engine/audio/wav.h"

namespace engine {

/// Reads an Ogg Vorbis file piece by piece, as music is played. The bytes need not be trusted: what is no mono or
/// stereo file of that kind throws `FormatError`, and damage further on sounds as a gap.
class VorbisStream {
public:
    static bool IsVorbis(std::span<const std::uint8_t> file);

    explicit VorbisStream(Bytes file);
    VorbisStream(const VorbisStream&) = delete;
    ~VorbisStream();

    int Rate() const;
    int Channels() const;
    float Seconds() const;

    void Seek(double seconds);
    /// The next frames, fewer at the end. With `isLooping` it goes on from the beginning.
    Samples Read(int frameCount, bool isLooping);

private:
    struct State;

    std::unique_ptr<State> _state;
};

}  // namespace engine
