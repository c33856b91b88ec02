#pragma once

#include <string>

#include "data/records/record.h"

namespace data {
struct CarConfig;
struct PlayerData;
}  // namespace data

// For tools: configuration files that lie in the game's read-only folder.

namespace data::ConfigData {

std::string Bytes_Stream_Shared_Path();
std::string Bytes_Stream_Battle_Path();
std::string Bytes_Shared_Path();
std::string Bytes_Battle_Path();

/// Decodes and joins the two "stream" files. Throws when the first cannot be read.
Shared<CarConfig> ConfigFromBytesFiles();
/// Installs `ConfigFromBytesFiles`, and forgets that a race or the showroom is open.
void ManualReload();

/// The player that `ConfigHelper::SaveToLocal` has exported.
Shared<PlayerData> GetPlayerDataLocal();

}  // namespace data::ConfigData
