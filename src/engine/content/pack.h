#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/node.h"
#include "engine/core/string.h"

namespace engine {

/// The kinds of entry that the engine itself knows. A compiler and its loader may agree on any other.
namespace EntryKind {
inline constexpr const char* Scene = "scene";        ///< `Data` is the list of root objects.
inline constexpr const char* Template = "template";  ///< `Data` is the object.
inline constexpr const char* Asset = "asset";        ///< `Data` is `{ClassName: {fields}}`.
inline constexpr const char* Terms = "terms";        ///< The key is the language; `Data` lists term, text, term...
inline constexpr const char* Raw = "bytes";          ///< Loads as a `BytesAsset`.
inline constexpr const char* Texture = "texture";    ///< `Payload` is a PNG.
inline constexpr const char* Model = "model";        ///< `Payload` is glTF, binary or text.
inline constexpr const char* Sound = "sound";        ///< `Payload` is a WAV.
inline constexpr const char* Font = "font";          ///< `Payload` is a font file.
}  // namespace EntryKind

/// One compiled piece of content. Entries of different kinds may share a key.
struct ContentEntry {
    std::string Key;
    std::string Kind;
    Node Data;      ///< Settings or fields, as the kind's loader wants them.
    Bytes Payload;  ///< A file's bytes, for the kinds that have one.
    std::vector<std::string> Labels;
};

/// An archive of entries, on disk or in memory. Only its index is read when it is opened. Its bytes are not trusted:
/// damage throws `FormatError`, and no name in it is ever used as a path.
class Pack {
public:
    struct Item {
        std::string Key;
        std::string Kind;
        std::vector<std::string> Labels;
        std::uint64_t Offset = 0;
        std::uint64_t DataSize = 0;
        std::uint64_t PayloadSize = 0;
    };

    /// In a built folder, the text file that names its packs, one a line, in the order of mounting.
    static constexpr std::string_view ListFileName = "packs.txt";

    static Bytes Encode(std::span<const ContentEntry> entries);

    explicit Pack(std::filesystem::path file);
    explicit Pack(Bytes archive);

    const std::vector<Item>& Items() const { return _items; }
    ContentEntry Read(const Item& item) const;

private:
    void ReadIndex();
    Bytes ReadRange(std::uint64_t offset, std::uint64_t size) const;

    std::filesystem::path _file;
    Bytes _archive;  ///< Used when there is no file.
    std::uint64_t _size = 0;
    std::vector<Item> _items;
};

}  // namespace engine
