#include "net/offline/data_files.h"

#include "engine/core/log.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"
#include "net/offline/data_frame.h"
#include "net/offline/refused_saves.h"

namespace net::LocalDatabaseManager {
namespace {

bool IsFramed(DataFile file) {
    return file == DataFile::LocalAPI || file >= DataFile::User;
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
        Files::WriteKeepingPrevious(PathOf(file), IsFramed(file) ? DataFrame::Wrap(*bytes) : *bytes);
        return true;
    } catch (const std::exception& error) {
        Log::Error("{}{}", errorPrefix.empty() ? SaveErrorPrefix(file) : errorPrefix, error.what());
        if (dynamic_cast<const IoError*>(&error)) OnSaveRefused.Raise();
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
        const auto bytes = New<Bytes>(IsFramed(file) ? DataFrame::Unwrap(contents) : contents);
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
            // This one first, or a crash in between would bring it back.
            Files::Delete(Files::PreviousOf(PathOf(file)));
            Files::Delete(PathOf(file));
        } catch (const IoError& error) {
            Log::Error("FileDelete error {}", error.what());
        }
    }
}

}  // namespace net::LocalDatabaseManager
