/*
 * Writes and reads an archive that holds many entries behind one index. Encode lays the entries
 * out one after another and notes only their sizes; ReadIndex, which both constructors run, adds
 * those sizes up again to find where each entry starts. Read then fetches and decodes a single
 * entry on request. Once a pack is open, file and memory archives differ only in ReadRange, which
 * checks each access against the size taken at opening.
 */
#include "engine/content/pack.h"

#include <algorithm>
#include <array>
#include <fstream>

#include <fmt/core.h>

#include "engine/content/node_codec.h"

// The signature, which ends in the number of the format, the index's size in four bytes (lowest first), the index, then
// each entry's data and payload. The index is a node: a list of [key, kind, data size, payload size, label...].

namespace engine {
namespace {

constexpr std::array<std::uint8_t, 8> PackSignature{'T', 'S', 'L', 'P', 'A', 'C', 'K', '1'};
constexpr std::size_t IndexSizeBytes = 4;
constexpr std::size_t PackHeaderSize = PackSignature.size() + IndexSizeBytes;
constexpr std::size_t FixedIndexColumns = 4;

void RequireSoundPack(bool condition) {
    if (!condition) throw FormatError("The content pack is damaged");
}

void AppendBytes(Bytes& to, std::span<const std::uint8_t> bytes) {
    to.insert(to.end(), bytes.begin(), bytes.end());
}

}  // namespace

Bytes Pack::Encode(std::span<const ContentEntry> entries) {
    Node index;
    Bytes body;
    for (const auto& entry : entries) {
        const Bytes data = EncodeNode(entry.Data);
        // The body must follow the order of the index rows, because no offset is stored and the
        // reader derives it from the sizes before it.
        AppendBytes(body, data);
        AppendBytes(body, entry.Payload);

        Node& row = index.Append({});
        for (auto text : {entry.Key, entry.Kind, std::to_string(data.size()), std::to_string(entry.Payload.size())}) {
            row.Append(Node::Scalar(std::move(text), {}));
        }
        for (const auto& label : entry.Labels) row.Append(Node::Scalar(label, {}));
    }

    const Bytes indexBytes = EncodeNode(index);
    Bytes archive(PackSignature.begin(), PackSignature.end());
    // Lowest byte first: an index of 300 bytes has its size written as 44, 1, 0, 0.
    for (std::size_t byte = 0; byte < IndexSizeBytes; ++byte) {
        archive.push_back(static_cast<std::uint8_t>(indexBytes.size() >> (8 * byte)));
    }
    AppendBytes(archive, indexBytes);
    AppendBytes(archive, body);
    return archive;
}

Pack::Pack(std::filesystem::path file) : _file(std::move(file)) {
    std::error_code error;
    _size = std::filesystem::file_size(_file, error);
    if (error) throw IoError(fmt::format("Cannot open {}: {}", _file.string(), error.message()));
    ReadIndex();
}

// Members are initialised in the order of their declaration, so `_size` is taken after the archive
// has been moved in.
Pack::Pack(Bytes archive) : _archive(std::move(archive)), _size(_archive.size()) {
    ReadIndex();
}

ContentEntry Pack::Read(const Item& item) const {
    return {.Key = item.Key,
            .Kind = item.Kind,
            .Data = DecodeNode(ReadRange(item.Offset, item.DataSize)),
            .Payload = ReadRange(item.Offset + item.DataSize, item.PayloadSize),
            .Labels = item.Labels};
}

void Pack::ReadIndex() {
    const Bytes header = ReadRange(0, PackHeaderSize);
    // A signature that differs in its last byte alone means another format and gets its own error.
    // Any other mismatch falls through to the damage check.
    if (std::equal(PackSignature.begin(), PackSignature.end() - 1, header.begin()) &&
        header[PackSignature.size() - 1] != PackSignature.back())
        throw ContentError("The content pack has another format");
    RequireSoundPack(std::equal(PackSignature.begin(), PackSignature.end(), header.begin()));
    std::uint64_t indexSize = 0;
    for (std::size_t byte = 0; byte < IndexSizeBytes; ++byte) {
        indexSize |= std::uint64_t{header[PackSignature.size() + byte]} << (8 * byte);
    }

    const Node index = DecodeNode(ReadRange(PackHeaderSize, indexSize));
    std::uint64_t offset = PackHeaderSize + indexSize;
    // `offset` cannot pass `_size`, as the index was just read from within it, so the subtraction
    // does not wrap. A negative size turns into a huge unsigned one and fails the check.
    const auto take = [&](const Node& sizeNode) {
        const auto size = static_cast<std::uint64_t>(sizeNode.Integer());
        RequireSoundPack(size <= _size - offset);
        offset += size;
        return size;
    };
    for (const Node& row : index.Items()) {
        const auto& columns = row.Items();
        RequireSoundPack(columns.size() >= FixedIndexColumns);
        // The offset is stored before `take` moves it on. From offset 100 with sizes 10 and 5, the
        // data starts at 100, the payload at 110 and the next entry at 115.
        Item& item = _items.emplace_back(Item{.Key = columns[0].Text(), .Kind = columns[1].Text(), .Offset = offset});
        item.DataSize = take(columns[2]);
        item.PayloadSize = take(columns[3]);
        for (const Node& label : std::span(columns).subspan(FixedIndexColumns)) item.Labels.push_back(label.Text());
    }
}

Bytes Pack::ReadRange(std::uint64_t offset, std::uint64_t size) const {
    // Compared by subtraction, since `offset + size` could wrap around for a huge size and pass.
    RequireSoundPack(offset <= _size && size <= _size - offset);
    if (size == 0) return {};
    if (_file.empty()) return {_archive.data() + offset, _archive.data() + offset + size};

    Bytes bytes(size);
    std::ifstream stream(_file, std::ios::binary);
    stream.seekg(static_cast<std::streamoff>(offset));
    stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(size));
    if (!stream) throw IoError(fmt::format("Cannot read {}", _file.string()));
    return bytes;
}

}  // namespace engine
