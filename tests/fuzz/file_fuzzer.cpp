// Feeds the readers of files arbitrary bytes; the first chooses the format. These are what a downloaded bundle can
// hold, and what lies in the game's data folder.

#include <filesystem>

#include "data/device/combined_file.h"
#include "engine/audio/vorbis_stream.h"
#include "engine/content/node_codec.h"
#include "engine/content/pack.h"
#include "engine/net/gzip.h"
#include "engine/platform/files.h"
#include "engine/render/picture.h"
#include "engine/render/primitives.h"
#include "engine/render/quick_picture.h"
#include "net/offline/data_frame.h"
#include "pipeline/drawing/gltf_writer.h"
#include "pipeline/sounds/vorbis_encoder.h"

namespace {

using namespace engine;
using File = std::span<const std::uint8_t>;

Bytes Copy(File file) {
    return {file.begin(), file.end()};
}

// Reads each item as well, because opening the pack need not touch all that the items hold.
void ReadPack(File file) {
    const Pack pack(Copy(file));
    for (const auto& item : pack.Items()) pack.Read(item);
}

void ReadMusic(File file) {
    VorbisStream stream(Copy(file));
    stream.Read(5000, true);
    // Seeking to the middle makes the second read start from a place found in the file, not from
    // where the first one stopped.
    stream.Seek(stream.Seconds() / 2);
    stream.Read(5000, false);
}

Node SomeNode() {
    Node list(Node::Kind::List, {});
    list.Append(Node::Scalar("2.5", {}));
    return list;
}

// A twentieth of a second, 400 values at 8000 per second, keeps the examples small.
Samples SomeSound() {
    return {.Rate = 8000, .Values = std::vector<std::int16_t>(400, 1000)};
}

// Each list has a single entry, so every index in the model has to be 0.
Bytes SomeModel() {
    ModelData model;
    model.Surfaces = {{.Name = "Body", .Image = 0}};
    model.Images = {Picture(2, 2).EncodePng()};
    model.Shapes = {{"Panel", MakePrimitive(Primitive::Quad), {0}}};
    model.Parts = {{.Name = "Body", .Shape = 0}};
    return pipeline::EncodeGltf(model);
}

// Pairs a reader with a maker of valid input for it, so that mutation starts from files that get
// past the first checks.
struct Format {
    void (*Read)(File file);
    Bytes (*Example)();  ///< What the fuzzer begins with.
};

// The position in this table is the number that begins an input, so a new format belongs at the
// end, or saved inputs change their meaning. Two rows share Picture::Decode, which has to tell the
// two encodings apart by their content. The last example combines two parts because its reader
// splits into two.
const Format Formats[] = {
    {ReadPack, [] { return Pack::Encode(std::vector<ContentEntry>{{"a", "asset", SomeNode(), Bytes(9), {"b"}}}); }},
    {ReadMusic, [] { return pipeline::EncodeVorbis(SomeSound()); }},
    {[](File file) { DecodeNode(file); }, [] { return EncodeNode(SomeNode()); }},
    {[](File file) { Picture::Decode(file); }, [] { return Picture(3, 2).EncodePng(); }},
    {[](File file) { Picture::Decode(file); }, [] { return QuickPicture::Encode(Picture(3, 2)); }},
    {[](File file) { DecodeWav(file); }, [] { return EncodeWav(SomeSound()); }},
    {[](File file) { ModelData::FromGltf(file); }, SomeModel},
    {[](File file) { Gzip::Decompress(file); }, [] { return Gzip::Compress(Bytes(50)); }},
    {[](File file) { net::DataFrame::Unwrap(Copy(file)); }, [] { return net::DataFrame::Wrap(Bytes(7)); }},
    {[](File file) { data::CombinedFile::Split(Copy(file), 2); },
     [] { return data::CombinedFile::Combine({Bytes(3), Bytes(5)}); }},
};

}  // namespace

/// The last argument is the folder of examples.
extern "C" int LLVMFuzzerInitialize(const int* argc, char*** argv) {
    const std::filesystem::path folder = (*argv)[*argc - 1];
    // Without such a folder the fuzzer simply starts with no examples.
    if (!std::filesystem::is_directory(folder)) return 0;
    for (std::uint8_t number = 0; number < std::size(Formats); ++number) {
        Bytes example = Formats[number].Example();
        // The number goes in front, where LLVMFuzzerTestOneInput looks for it and takes it off
        // again.
        example.insert(example.begin(), number);
        Files::Write(folder / ("example" + std::to_string(number)), example);
    }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    if (size == 0) return 0;
    // FormatError is the proper way to refuse a file; another exception leaves the function and
    // counts as a crash.
    try {
        // The remainder makes every first byte valid: with ten formats, 13 chooses number 3, the
        // PNG picture.
        Formats[bytes[0] % std::size(Formats)].Read({bytes + 1, size - 1});
    } catch (const FormatError&) {
    }
    return 0;
}
