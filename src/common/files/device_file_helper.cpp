/*
 * Turns file names into full paths under the persistent or the installed folder, and reads or
 * writes whole files there. The loaders turn an IoError into a log entry and an absent result,
 * whereas the writers let it reach the caller. Text loading goes through one helper that also
 * strips the byte-order mark.
 */
#include "common/files/device_file_helper.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"

namespace common::DeviceFileHelper {
namespace {

std::string PathIn(bool dataPath, std::string_view fileName) {
    return dataPath ? GetDataPath(fileName) : GetAssetsPath(fileName);
}

// `shownName` appears only in the load message; the error names the full path. Exceptions other
// than IoError pass through.
std::optional<std::string> ReadTextOrLog(std::string_view shownName, std::string_view path) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    Log::Info("Load Text File From : {}", shownName);
    try {
        const auto text = Files::ReadText(path);
        // Only a mark at the very start is dropped, three bytes in UTF-8; left in, it would become
        // part of the text.
        return text.starts_with(byteOrderMark) ? text.substr(byteOrderMark.size()) : text;
    } catch (const IoError& error) {
        Log::Error("Error when read text file from {} with exception : {}", path, error.what());
        return std::nullopt;
    }
}

}  // namespace

std::string GetDataPath(std::string_view fileName) {
    return fmt::format("{}/{}", Platform::PersistentFolder().string(), fileName);
}

std::string GetAssetsPath(std::string_view fileName) {
    return fmt::format("{}/{}", Platform::ReadOnlyFolder().string(), fileName);
}

bool Exists(std::string_view fileName, bool dataPath) {
    return PathExists(PathIn(dataPath, fileName));
}

bool PathExists(std::string_view pathName) {
    return Files::Exists(pathName);
}

void DeleteFile(std::string_view fileName) {
    Files::Delete(GetDataPath(fileName));
}

Shared<Bytes> LoadBinaryFromFile(std::string_view fileName, bool dataPath) {
    const auto path = PathIn(dataPath, fileName);
    try {
        // A missing file gives null without a log entry, unlike in the text loaders, which log it
        // as an error.
        return PathExists(path) ? New<Bytes>(Files::ReadBytes(path)) : nullptr;
    } catch (const IoError& error) {
        Log::Error("Error when read binary file from {} with exception : {}", path, error.what());
        return nullptr;
    }
}

void WriteBinaryToFile(std::string_view fileName, const Bytes& newData) {
    Files::Write(GetDataPath(fileName), newData);
}

std::optional<std::string> LoadTextFromFile(std::string_view fileName) {
    return ReadTextOrLog(fileName, GetDataPath(fileName));
}

std::optional<std::string> LoadTextFromPath(std::string_view path) {
    return ReadTextOrLog(path, path);
}

void WriteTextToFile(std::string_view fileName, std::string_view newData) {
    const Files::Path path = GetDataPath(fileName);
    // Files::Write would create a missing folder, as WriteBinaryToFile relies on, so the check
    // comes first to refuse it.
    if (!std::filesystem::is_directory(path.parent_path())) throw IoError("There is no folder for " + path.string());
    Files::Write(path, newData);
}

// Takes the name by value, so that the coroutine owns it. `data` runs before the wait for the next
// frame.
Routine LoadFromStreamingAsset(Action<Shared<Bytes>> data, std::string fileName) {
    const auto bytes = LoadBinaryFromFile(fileName, false);
    // Null and empty end in the same message, so a failed read is logged twice: by the loader and
    // here.
    if (bytes && !bytes->empty()) {
        data(bytes);
    } else {
        Log::Error("DeviceFileHelper: File data it's null after download");
    }
    co_await NextFrame();
}

}  // namespace common::DeviceFileHelper
