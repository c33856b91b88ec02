#include "engine/platform/platform.h"

#include <cerrno>
#include <cstdlib>
#include <optional>
#include <system_error>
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
    constexpr int ReadAndWrite = R_OK | W_OK;
    const auto refuse = [](const std::filesystem::path& path, const std::error_code& reason) {
        throw IoError(fmt::format("Could not open {}: {}", path.string(), reason.message()));
    };
    const auto check = [&](const std::filesystem::path& path, int rights) {
        // A server that runs in here may just have deleted it.
        if (access(path.c_str(), rights) != 0 && errno != ENOENT) refuse(path, {errno, std::generic_category()});
    };
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) refuse(folder, error);
    check(folder, ReadAndWrite);
    std::filesystem::recursive_directory_iterator entry(folder, error);
    for (; !error && entry != end(entry); entry.increment(error)) {
        if (entry->path().filename() == "lost+found") {  // The folder may be a disk of its own.
            entry.disable_recursion_pending();
            continue;
        }
        // Settings may be the administrator's. What is saved takes a file's place, and does not write to it.
        std::error_code gone;
        check(entry->path(), entry->is_directory(gone) ? ReadAndWrite : R_OK);
    }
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
