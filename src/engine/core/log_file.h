#pragma once

#include <filesystem>
#include <string>

namespace engine::Log {

/// From now on, every message also goes to this file, whatever the level that is printed. It holds the last megabytes
/// of this run, and what the run before it has left is in a file of that name with a 1.
void KeepIn(const std::filesystem::path& file);

/// From now on, no message has this text, wherever it goes. Players hand the log on to whoever helps them.
void Hide(std::string secret);

}  // namespace engine::Log
