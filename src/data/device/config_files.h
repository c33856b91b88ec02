#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "data/layer.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"

/// Whole files on the device; "data/device/config_helper.h" adds the conversions of records.
namespace data::ConfigHelper {

// A file name may come from the server. It may hold sub-folders, but one that could lead out of the folder is invalid.

/// Under the persistent folder. Throws `ArgumentError` for an invalid name.
std::string GetDataPath(std::string_view fileName);
/// The same under the folder of the files that came with the game.
std::string GetAssetsPath(std::string_view fileName);

/// `dataPath` chooses the persistent folder. False for an invalid name.
bool Exists(std::string_view fileName, bool dataPath);
/// A failure is logged, and gives null.
Shared<Bytes> LoadBinaryFromFile(std::string_view fileName, bool dataPath);
/// Replaces the file in the persistent folder in one step, so there is no need to delete it first. A failure throws.
void WriteBinaryToFile(std::string_view fileName, std::span<const std::uint8_t> newData);
/// From the persistent folder, if it is there.
void DeleteFile(std::string_view fileName);

// These take a full path, and log their failures.

bool PathExists(std::string_view path);
/// Empty on failure.
std::string ReadTextFile(std::string_view path);
void AppendTextFile(std::string_view content, std::string_view path);
void WriteAllTextFile(std::string_view content, std::string_view path);

}  // namespace data::ConfigHelper
