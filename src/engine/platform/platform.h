#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace engine {

/// What a program's `main` decides before anything else runs.
struct PlatformOptions {
    std::filesystem::path DataFolder;      ///< Empty: "tessaloon" in the user's XDG data folder.
    std::filesystem::path ReadOnlyFolder;  ///< Empty: the folder above the program's own.
    std::vector<std::string> Arguments;    ///< The command line, without the program's name.
    bool Headless = true;                  ///< No window, sound output or other contact with the desktop.
};

namespace Platform {

void Configure(PlatformOptions options);

bool IsHeadless();
const std::vector<std::string>& Arguments();

/// Where the game keeps what it saves, unless it is told otherwise.
std::filesystem::path UsualFolder();
/// Where the game keeps what it saves. It is created on first use.
std::filesystem::path PersistentFolder();
/// Claims it for the rest of the run, and clears away what a crash has left. Throws `IoError` when another copy of the
/// program uses it: each would overwrite what the other saves.
void ClaimPersistentFolder();
/// Where the files that came with the game are.
std::filesystem::path ReadOnlyFolder();

}  // namespace Platform

}  // namespace engine
