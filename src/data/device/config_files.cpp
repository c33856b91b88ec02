/*
 * Reads, writes and deletes files in two ways. The binary functions take a file name, check it and
 * place it under the persistent or the read-only folder. The text functions and PathExists take a
 * complete path and use it as given. Loading and the text functions log a failure and go on, while
 * WriteBinaryToFile lets it reach the caller.
 */
#include "data/device/config_files.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

namespace data::ConfigHelper {
namespace {

bool StaysInFolder(std::string_view fileName) {
    const auto isPlain = [](const Files::Path& step) { return Files::IsPlainFileName(step.native()); };
    // Each step of the path must be a plain name, so "a/b" is tested as "a" and "b". The empty
    // name needs its own test, because all_of is true for no steps.
    return !fileName.empty() && std::ranges::all_of(Files::Path(fileName), isPlain);
}

std::string PathUnder(const Files::Path& folder, std::string_view fileName) {
    // The check precedes the join, since joining an absolute path would discard the folder.
    if (!StaysInFolder(fileName)) throw ArgumentError(fmt::format("\"{}\" is not a plain file name", fileName));
    return (folder / fileName).string();
}

std::string PathOf(std::string_view fileName, bool dataPath) {
    return dataPath ? GetDataPath(fileName) : GetAssetsPath(fileName);
}

}  // namespace

std::string GetDataPath(std::string_view fileName) {
    return PathUnder(Platform::PersistentFolder(), fileName);
}

std::string GetAssetsPath(std::string_view fileName) {
    return PathUnder(Platform::ReadOnlyFolder(), fileName);
}

bool Exists(std::string_view fileName, bool dataPath) {
    // The name check comes first, so a bad name gives false here instead of the ArgumentError that
    // PathOf would throw.
    return StaysInFolder(fileName) && Files::Exists(PathOf(fileName, dataPath));
}

Shared<Bytes> LoadBinaryFromFile(std::string_view fileName, bool dataPath) {
    // Starts as the bare name so that the log has something to show if PathOf throws.
    std::string path(fileName);
    try {
        path = PathOf(fileName, dataPath);
        if (Files::Exists(path)) return New<Bytes>(Files::ReadBytes(path));
        Log::Error("File {} is not exist", path);
    } catch (const Error& error) {
        Log::Error("Error when read binary file from {} with exception : {}", path, error.what());
    }
    return nullptr;
}

void WriteBinaryToFile(std::string_view fileName, std::span<const std::uint8_t> newData) {
    Files::Write(GetDataPath(fileName), newData);
}

void DeleteFile(std::string_view fileName) {
    // A missing file or an unacceptable name makes this do nothing.
    if (Exists(fileName, /*dataPath=*/true)) Files::Delete(GetDataPath(fileName));
}

bool PathExists(std::string_view path) {
    return Files::Exists(path);
}

// A failed read gives the same empty text as an empty file, so callers that must tell them apart
// need PathExists. Errors other than IoError pass through.
std::string ReadTextFile(std::string_view path) try { return Files::ReadText(path); } catch (const IoError&) {
    Log::Error("ReadTextFile error {}", path);
    return {};
}

void AppendTextFile(std::string_view content, std::string_view path) try {
    Files::Append(path, content);
} catch (const IoError&) {
    Log::Error("AppendTextFile error {}", path);
}

void WriteAllTextFile(std::string_view content, std::string_view path) try {
    Files::Write(path, content);
} catch (const IoError&) {
    Log::Error("WriteAllTextFile error {}", path);
}

}  // namespace data::ConfigHelper
