/*
 * Encodes samples as an Ogg Vorbis file in memory. Making an `Encoder` sets up the library and
 * writes the headers; `Write` then feeds it a run of frames, turns each finished block into
 * packets and collects the full pages in `File`. A last call without frames is needed to end the
 * stream, after which the bytes are moved out.
 */
#include "pipeline/sounds/vorbis_encoder.h"

#include <algorithm>

#include <vorbis/vorbisenc.h>

#include "engine/core/errors.h"

namespace pipeline {
namespace {

constexpr float Quality = 0.3f;  ///< From -0.1 to 1; about 110 kilobits a second in stereo.
constexpr int FramesAtATime = 4096;

/// The encoder's parts, in the order in which the library wants them made and freed.
class Encoder {
public:
    explicit Encoder(const Samples& samples) {
        vorbis_info_init(&_info);
        // No destructor runs if this throws, but the library clears `_info` itself when the set-up
        // fails.
        if (vorbis_encode_init_vbr(&_info, samples.Channels, samples.Rate, Quality) != 0)
            throw FormatError("This sound cannot be encoded as Vorbis");
        vorbis_comment_init(&_comment);
        vorbis_analysis_init(&_state, &_info);
        vorbis_block_init(&_state, &_block);
        // A fixed serial number, where a random one is usual, keeps the bytes the same for the
        // same samples.
        ogg_stream_init(&_stream, 1);
        WriteHeader();
    }
    // A copy would free the library's memory twice.
    Encoder(const Encoder&) = delete;
    ~Encoder() {
        ogg_stream_clear(&_stream);
        vorbis_block_clear(&_block);
        vorbis_dsp_clear(&_state);
        vorbis_comment_clear(&_comment);
        vorbis_info_clear(&_info);
    }

    /// No frames end the sound.
    void Write(const Samples& samples, int first, int count) {
        if (count > 0) {
            // The library wants one array a channel with values from -1 to 1, while the samples
            // are interleaved 16-bit numbers.
            float** const planes = vorbis_analysis_buffer(&_state, count);
            for (int frame = 0; frame < count; ++frame) {
                for (int channel = 0; channel < samples.Channels; ++channel)
                    planes[channel][frame] =
                        static_cast<float>(samples.Values[(first + frame) * samples.Channels + channel]) / 32768.0f;
            }
        }
        // A count of 0 marks the end, and the loop below then also drains what the encoder still
        // held back.
        vorbis_analysis_wrote(&_state, count);
        while (vorbis_analysis_blockout(&_state, &_block) == 1) {
            vorbis_analysis(&_block, nullptr);
            vorbis_bitrate_addblock(&_block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&_state, &packet) != 0) {
                ogg_stream_packetin(&_stream, &packet);
                TakePages(ogg_stream_pageout);
            }
        }
    }

    Bytes File;

private:
    void WriteHeader() {
        ogg_packet header[3];
        vorbis_analysis_headerout(&_state, &_comment, &header[0], &header[1], &header[2]);
        for (auto& packet : header) ogg_stream_packetin(&_stream, &packet);
        // Flushing ends the page early, because Vorbis audio must start on a page of its own.
        TakePages(ogg_stream_flush);
    }
    void TakePages(int (*take)(ogg_stream_state*, ogg_page*)) {
        ogg_page page;
        while (take(&_stream, &page) != 0) {
            // The page points into the stream's buffers, which the next call may reuse, so it is
            // copied at once.
            File.insert(File.end(), page.header, page.header + page.header_len);
            File.insert(File.end(), page.body, page.body + page.body_len);
        }
    }

    vorbis_info _info{};
    vorbis_comment _comment{};
    vorbis_dsp_state _state{};
    vorbis_block _block{};
    ogg_stream_state _stream{};
};

}  // namespace

Bytes EncodeVorbis(const Samples& samples) {
    Encoder encoder(samples);
    for (int frame = 0; frame < samples.FrameCount(); frame += FramesAtATime)
        encoder.Write(samples, frame, std::min(FramesAtATime, samples.FrameCount() - frame));
    encoder.Write(samples, 0, 0);
    return std::move(encoder.File);
}

}  // namespace pipeline
