#include "net/offline/data_files.h"

#include <algorithm>
#include <array>

#include "engine/core/log.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"
#include "engine/text/checksum.h"
#include "engine/text/encoding.h"

namespace net::LocalDatabaseManager {
namespace {

// A frame is this opening, the payload's length, the element type, the payload and the end mark. A checksum of the
// payload follows, which earlier versions neither wrote nor look at.
constexpr std::array<std::uint8_t, 22> FrameOpening{
    0x00, 1, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF,
    1,    0, 0, 0, 0, 0,    0,    0,  // Stream header: root 1, no headers, version 1.0.
    0x0F, 1, 0, 0, 0,                 // An array of a primitive type, object 1.
};
constexpr std::size_t FrameLengthBytes = 4;
constexpr std::uint8_t FrameElementIsByte = 0x02;
constexpr std::uint8_t FrameEndMark = 0x0B;
constexpr std::size_t FramePayloadOffset = FrameOpening.size() + FrameLengthBytes + 1;
constexpr std::string_view ChecksumMark = "checksum ";

bool IsFramed(DataFile file) {
    return file == DataFile::LocalAPI || file >= DataFile::User;
}

std::string ChecksumOf(std::span<const std::uint8_t> payload) {
    return fmt::format("{}{:08x}", ChecksumMark, Checksum(TextOf(payload)));
}

Bytes Framed(const Bytes& payload) {
    Bytes frame(FrameOpening.begin(), FrameOpening.end());
    for (std::size_t byte = 0; byte < FrameLengthBytes; ++byte)
        frame.push_back(static_cast<std::uint8_t>(payload.size() >> 8 * byte));
    frame.push_back(FrameElementIsByte);
    frame.insert(frame.end(), payload.begin(), payload.end());
    frame.push_back(FrameEndMark);
    const auto checksum = ChecksumOf(payload);
    frame.insert(frame.end(), checksum.begin(), checksum.end());
    return frame;
}

/// Whatever else follows the end mark is ignored.
Bytes PayloadOf(const Bytes& frame) {
    if (frame.size() <= FramePayloadOffset || !std::equal(FrameOpening.begin(), FrameOpening.end(), frame.begin()) ||
        frame[FramePayloadOffset - 1] != FrameElementIsByte) {
        throw FormatError("The file does not begin with a frame");
    }
    std::size_t length = 0;
    for (std::size_t byte = 0; byte < FrameLengthBytes; ++byte)
        length |= std::size_t{frame[FrameOpening.size() + byte]} << 8 * byte;

    const auto rest = std::span(frame).subspan(FramePayloadOffset);
    if (length >= rest.size() || rest[length] != FrameEndMark) throw FormatError("The frame is cut short");
    const auto payload = rest.first(length);
    const auto checksum = TextOf(rest.subspan(length + 1));
    if (checksum.starts_with(ChecksumMark) && !checksum.starts_with(ChecksumOf(payload)))
        throw FormatError("The checksum is wrong");
    return {payload.begin(), payload.end()};
}

std::string_view SaveErrorPrefix(DataFile file) {
    if (file == DataFile::User) return "SaveUserData_error ";
    return file > DataFile::User ? "SaveTData_error " : "SaveTData_error: ";
}

std::string_view LoadErrorPrefix(DataFile file) {
    if (file == DataFile::LocalAPI) return "";
    if (file >= DataFile::Collection) return " LoadByteArrayData_error ";
    return IsFramed(file) ? "LoadTData_error " : "LoadTData_error: ";
}

}  // namespace

Files::Path DataFiles::PathOf(DataFile file) const {
    // The versions describe the device's configuration files, which all accounts share.
    const auto folder = file == DataFile::Version ? Platform::PersistentFolder() : _folder;
    return folder / fmt::format("Data{}.dat", static_cast<int>(file));
}

bool DataFiles::Write(DataFile file, const Encoder& encode, std::string_view errorPrefix) const {
    try {
        const auto bytes = encode();
        Files::WriteKeepingPrevious(PathOf(file), IsFramed(file) ? Framed(*bytes) : *bytes);
        return true;
    } catch (const std::exception& error) {
        Log::Error("{}{}", errorPrefix.empty() ? SaveErrorPrefix(file) : errorPrefix, error.what());
        return false;
    }
}

void DataFiles::Flush() {
    while (!_waiting.empty()) Flush(_waiting.begin()->first);
}

void DataFiles::Flush(DataFile file) {
    if (const auto save = _waiting.extract(file)) Write(file, save.mapped());
}

Task<> DataFiles::FlushNextFrame() {
    co_await NextFrame();
    Flush();
}

Shared<Bytes> DataFiles::LoadByteArrayData(DataFile file) {
    Shared<Bytes> wireForm;
    Load(file, [&](const Shared<Bytes>& bytes) { wireForm = bytes; });
    return wireForm;
}

void DataFiles::Load(DataFile file, const Decoder& decode) {
    Flush(file);
    const auto path = PathOf(file);
    const auto previous = Files::PreviousOf(path);
    if (Files::Exists(path) && LoadFrom(path, file, decode)) return;
    if (Files::Exists(previous)) {
        // The last save was damaged, or a crash cut it off.
        if (LoadFrom(previous, file, decode)) Log::Warning("{} is used in place of the last save", previous.string());
    } else if (!IsFramed(file)) {
        Log::Info("File not found: {}", path.string());
    }
}

/// A file that fails is set aside.
bool DataFiles::LoadFrom(const Files::Path& path, DataFile file, const Decoder& decode) const {
    bool isRead = false;
    try {
        const auto contents = Files::ReadBytes(path);
        const auto bytes = New<Bytes>(IsFramed(file) ? PayloadOf(contents) : contents);
        isRead = true;
        decode(bytes);
        return true;
    } catch (const std::exception& error) {
        const bool isBadPlainFile = isRead && !IsFramed(file);
        Log::Error("{}{}", isBadPlainFile ? "DeserializeFile failed: " : LoadErrorPrefix(file), error.what());
    }
    const auto asidePath = [&](int number) { return fmt::format("{}.unreadable{}", path.string(), number); };
    int number = 1;
    while (Files::Exists(asidePath(number))) ++number;
    Guarded("Setting a data file aside", [&] { Files::Move(path, asidePath(number)); });
    return false;
}

void DataFiles::DeleteAll() {
    Flush(DataFile::Version);
    _waiting.clear();
    for (int number = static_cast<int>(DataFile::Mail); number <= static_cast<int>(DataFile::OwedChests); ++number) {
        const auto file = static_cast<DataFile>(number);
        try {
            if (file == DataFile::Version) continue;
            Files::Delete(Files::PreviousOf(PathOf(file)));  // First, or a crash would bring it back.
            Files::Delete(PathOf(file));
        } catch (const IoError& error) {
            Log::Error("FileDelete error {}", error.what());
        }
    }
}

}  // namespace net::LocalDatabaseManager
