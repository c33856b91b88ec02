/*
 * Decodes an Ogg Vorbis file that lies in memory, through callbacks that let libvorbisfile read
 * the bytes as if they were a file. The constructor opens the decoder and turns away what the
 * engine cannot play; after that Read and Seek move its one position. Two playbacks of the same
 * music therefore need a stream each.
 */
#include "engine/audio/vorbis_stream.h"

#include <algorithm>

#include <vorbis/vorbisfile.h>

#include "engine/core/errors.h"

namespace engine {

// The decoder keeps a pointer to this for its callbacks, so it lives on the heap and must not
// move.
struct VorbisStream::State {
    static std::size_t ReadBytes(void* target, std::size_t size, std::size_t count, void* source) {
        auto& state = *static_cast<State*>(source);
        const std::size_t wanted = std::min(size * count, state.File.size() - state.Position);
        std::copy_n(state.File.data() + state.Position, wanted, static_cast<std::uint8_t*>(target));
        state.Position += wanted;
        // Counts whole items, as fread does, and gives 0 at the end of the bytes.
        return wanted / size;
    }
    static int SeekBytes(void* source, ogg_int64_t offset, int from) {
        auto& state = *static_cast<State*>(source);
        const auto size = static_cast<ogg_int64_t>(state.File.size());
        const auto start = from == SEEK_SET ? 0 : from == SEEK_CUR ? static_cast<ogg_int64_t>(state.Position) : size;
        // The very end is a valid place, as the library goes there to learn the length. A refused
        // seek leaves the position as it was.
        if (start + offset < 0 || start + offset > size) return -1;
        state.Position = static_cast<std::size_t>(start + offset);
        return 0;
    }
    static long TellBytes(void* source) { return static_cast<long>(static_cast<State*>(source)->Position); }

    Bytes File;
    std::size_t Position = 0;
    OggVorbis_File Decoder{};
};

bool VorbisStream::IsVorbis(std::span<const std::uint8_t> file) {
    constexpr std::string_view mark = "OggS";
    // The mark shows only the container. Whether it holds Vorbis turns out when the constructor
    // opens it.
    return file.size() > mark.size() && std::ranges::equal(file.first(mark.size()), mark);
}

VorbisStream::VorbisStream(Bytes file) : _state(std::make_unique<State>()) {
    _state->File = std::move(file);
    // There is no function for closing, because State owns the bytes.
    constexpr ov_callbacks callbacks{&State::ReadBytes, &State::SeekBytes, nullptr, &State::TellBytes};
    if (ov_open_callbacks(_state.get(), &_state->Decoder, nullptr, 0, callbacks) != 0)
        throw FormatError("This is not an Ogg Vorbis file");
    if (Channels() > 2 || ov_pcm_total(&_state->Decoder, -1) <= 0) {
        // The destructor does not run when a constructor throws, so the open decoder has to be
        // cleared here.
        ov_clear(&_state->Decoder);
        throw FormatError("The Ogg Vorbis file is empty, or neither mono nor stereo");
    }
}

VorbisStream::~VorbisStream() {
    ov_clear(&_state->Decoder);
}

int VorbisStream::Rate() const {
    return static_cast<int>(ov_info(&_state->Decoder, -1)->rate);
}

int VorbisStream::Channels() const {
    return ov_info(&_state->Decoder, -1)->channels;
}

float VorbisStream::Seconds() const {
    return static_cast<float>(ov_time_total(&_state->Decoder, -1));
}

void VorbisStream::Seek(double seconds) {
    ov_time_seek(&_state->Decoder, seconds);
}

Samples VorbisStream::Read(int frameCount, bool isLooping) {
    constexpr int bytesPerSample = 2;
    Samples samples{.Rate = Rate(), .Channels = Channels()};
    samples.Values.resize(static_cast<std::size_t>(frameCount) * samples.Channels);

    std::size_t filled = 0;
    bool hasJustRestarted = false;
    while (filled < samples.Values.size()) {
        int section = 0;
        // The library hands out at most one decoded packet at a time and counts in bytes, hence
        // the loop and the division. The last numbers ask for little-endian, signed samples of 16
        // bits.
        const long read = ov_read(&_state->Decoder, reinterpret_cast<char*>(samples.Values.data() + filled),
                                  static_cast<int>((samples.Values.size() - filled) * bytesPerSample), 0,
                                  bytesPerSample, 1, &section);
        // Damaged data is skipped, and decoding goes on behind it.
        if (read == OV_HOLE) continue;
        if (read > 0) {
            filled += static_cast<std::size_t>(read) / bytesPerSample;
            // Only two ends in a row stop a looping read. Without this flag, a file that yields
            // nothing after the restart would keep the loop going for ever.
            hasJustRestarted = false;
        } else if (read < 0 || !isLooping || std::exchange(hasJustRestarted, true)) {
            break;
        } else {
            Seek(0);
        }
    }
    // Cuts off what was not filled. An empty result tells the caller that the music has ended.
    samples.Values.resize(filled);
    return samples;
}

}  // namespace engine
