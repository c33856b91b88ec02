#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/string.h"

/// Whole files. A failure throws `IoError`. Any thread may call these.
namespace engine::Files {

using Path = std::filesystem::path;

/// Whether a name from outside can be joined to a folder without leading out of it.
bool IsPlainFileName(std::string_view name);

/// False for a folder.
bool Exists(const Path& path);
std::int64_t Size(const Path& path);
/// The files directly in a folder, sorted; none when there is no such folder.
std::vector<Path> InFolder(const Path& folder);

std::string ReadText(const Path& path);
Bytes ReadBytes(const Path& path);

/// Replaces the file, so that even after a crash it is either the old one or the whole new one. Missing folders are
/// created. Only the user may read the file.
void Write(const Path& path, std::string_view text);
void Write(const Path& path, std::span<const std::uint8_t> bytes);
/// Like `Write`, but the version that is replaced stays beside the file. A crash in between leaves only that one.
void WriteKeepingPrevious(const Path& path, std::string_view text);
void WriteKeepingPrevious(const Path& path, std::span<const std::uint8_t> bytes);
/// Where `WriteKeepingPrevious` leaves the previous version.
Path PreviousOf(const Path& path);
/// Creates the file and its folders where they are missing.
void Append(const Path& path, std::string_view text);

/// From now on nobody but the user can read what this program writes, by whatever means.
void KeepToUser();

/// Replaces a file that is already at `to`.
void Move(const Path& from, const Path& to);
/// False when there was no such file.
bool Delete(const Path& path);
/// With all that is in it. A missing folder is no error.
void DeleteFolder(const Path& folder);
/// Deletes what writes that a crash cut off have left in a folder and those in it. Nobody may be writing there.
void SweepUnfinished(const Path& folder);

}  // namespace engine::Files
