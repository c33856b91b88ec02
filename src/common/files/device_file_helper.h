#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "common/layer.h"
#include "engine/core/handler.h"
#include "engine/core/string.h"
#include "engine/tasks/routine.h"

/// Files in the persistent folder (`dataPath`) and in the installed one. A write replaces the file in one step, and
/// throws `IoError` when it fails. Whole records are in "object_file.h".
namespace common::DeviceFileHelper {

std::string GetDataPath(std::string_view fileName);
std::string GetAssetsPath(std::string_view fileName);
bool Exists(std::string_view fileName, bool dataPath = true);
bool PathExists(std::string_view pathName);
void DeleteFile(std::string_view fileName);

/// Absent for a missing file, and after a failure, which is logged.
Shared<Bytes> LoadBinaryFromFile(std::string_view fileName, bool dataPath = true);
/// Creates the folder if need be.
void WriteBinaryToFile(std::string_view fileName, const Bytes& newData);

// UTF-8, without its byte-order mark. A failure is logged, also that of a missing file.
std::optional<std::string> LoadTextFromFile(std::string_view fileName);
std::optional<std::string> LoadTextFromPath(std::string_view path);
/// The folder must exist.
void WriteTextToFile(std::string_view fileName, std::string_view newData);

/// Reads an installed file. `data` is not called for one that is missing or empty.
Routine LoadFromStreamingAsset(Action<Shared<Bytes>> data, std::string fileName);

}  // namespace common::DeviceFileHelper
