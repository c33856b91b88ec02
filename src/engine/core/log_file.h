#pragma once

#include <filesystem>

namespace engine::Log {

/// From now on, every message also goes to this file, whatever the level that is printed. It holds the last megabytes
/// of this run, and what the run before it has left is in a file of that name with a 1.
void KeepIn(const std::filesystem::path& file);

}  // namespace engine::Log
