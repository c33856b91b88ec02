/*
 * Builds the configuration from two files in the game's read-only folder instead of a downloaded
 * one. The shared file becomes the root, the battle file is hung into it, and ManualReload
 * installs the result.
 */
#include "data/config/bundled_config.h"

#include "data/config/config_store.h"
#include "data/config/game_flags.h"
#include "data/device/config_helper.h"
#include "data/records/player/player_data.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/platform/platform.h"

namespace data::ConfigData {

namespace {

std::string BundledPath(const char* relative) {
    return (Platform::ReadOnlyFolder() / relative).string();
}

}  // namespace

std::string Bytes_Stream_Shared_Path() {
    return BundledPath("_Game/_Config/shared_data.bytes");
}
std::string Bytes_Stream_Battle_Path() {
    return BundledPath("_Game/_Config/battle_data.bytes");
}
std::string Bytes_Shared_Path() {
    return BundledPath("shared_data.bytes");
}
std::string Bytes_Battle_Path() {
    return BundledPath("battle_data.bytes");
}

Shared<CarConfig> ConfigFromBytesFiles() {
    auto root = ConfigHelper::BytesFileToInstance<Shared<CarConfig>>(Bytes_Stream_Shared_Path());
    // The battle part is a separate file, so it must be joined here before the root is handed out.
    root->BattleConfig = ConfigHelper::BytesFileToInstance<Shared<BattleConfig>>(Bytes_Stream_Battle_Path());
    return root;
}

void ManualReload() {
    // Decoding finishes before anything is installed, so when it throws, the current configuration
    // and both flags stay as they were.
    Install(ConfigFromBytesFiles());
    Flags().IsInShowRoom = false;
    Flags().IsInMacth = false;
}

Shared<PlayerData> GetPlayerDataLocal() {
    return ConfigHelper::LoadFromLocal<Shared<PlayerData>>("Assets/StreamingAssets/PlayerData_bytes");
}

}  // namespace data::ConfigData
