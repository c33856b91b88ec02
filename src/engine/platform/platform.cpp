#include "engine/platform/platform.h"

#include <cerrno>
#include <cstdlib>
#include <optional>
#include <utility>

#include <fmt/core.h>
#include <unistd.h>

#include "engine/core/errors.h"
#include "engine/core/global.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"

namespace engine::Platform {

namespace {

std::filesystem::path UserDataFolder() {
    const char* const dataHome = std::getenv("XDG_DATA_HOME");
    if (dataHome && std::filesystem::path(dataHome).is_absolute()) return dataHome;

    const char* const home = std::getenv("HOME");
    if (!home || !*home) throw IoError("There is no home folder to keep the game's data in");
    return std::filesystem::path(home) / ".local" / "share";
}

/// After a run as another user, say. A save that cannot be opened would count as damaged, and the player as new.
void CheckRights(const std::filesystem::path& folder) {
    const auto check = [](const std::filesystem::path& path) {
        // A server that runs in here may just have deleted it.
        if (access(path.c_str(), R_OK | W_OK) != 0 && errno != ENOENT)
            throw IoError(fmt::format("{} belongs to another user", path.string()));
    };
    check(folder);
    std::error_code error;
    std::filesystem::recursive_directory_iterator entry(folder, error);
    for (; !error && entry != end(entry); entry.increment(error)) check(entry->path());
}

}  // namespace

void Configure(PlatformOptions options) {
    Global<PlatformOptions>() = std::move(options);
}

bool IsHeadless() {
    return Global<PlatformOptions>().Headless;
}

const std::vector<std::string>& Arguments() {
    return Global<PlatformOptions>().Arguments;
}

std::filesystem::path UsualFolder() {
    return UserDataFolder() / "tessaloon";
}

std::filesystem::path PersistentFolder() {
    auto& folder = Global<PlatformOptions>().DataFolder;
    if (folder.empty()) folder = UsualFolder();

    std::error_code ignored;  // The write that follows will report it.
    std::filesystem::create_directories(folder, ignored);
    return folder;
}

void ClaimPersistentFolder() {
    CheckRights(PersistentFolder());
    Global<std::optional<FolderClaim>>().emplace(PersistentFolder());
    Files::SweepUnfinished(PersistentFolder());
}

std::filesystem::path ReadOnlyFolder() {
    auto& folder = Global<PlatformOptions>().ReadOnlyFolder;
    if (folder.empty()) folder = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    return folder;
}

}  // namespace engine::Platform
