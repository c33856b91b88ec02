#include "menu/startup/player_info.h"

#include "common/files/object_file.h"
#include "data/device/config.h"
#include "data/device/config_files.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "menu/startup/events.h"

namespace menu {
namespace {

constexpr const char* PlayerInfoFile = "PlayerInfo.dat";

}  // namespace

DESCRIBE(MetaFileInfo, FIELD(Name), FIELD(Version));
DESCRIBE(PlayerInfoData, FIELD(GameVersion), FIELD(DataVersion), FIELD(PreviousServer), FIELD(Rated), FIELD(FileInfos));
DESCRIBE(PlayerInfo);

void PlayerInfo::WhenCreated() {
    playerInfoData = New<PlayerInfoData>(
        {.GameVersion = Config::GameVersion, .DataVersion = "0", .FileInfos = List<Shared<MetaFileInfo>>::New()});
    // A damaged file is replaced, or every start would stumble over it.
    if (!Guarded(PlayerInfoFile, [this] { Load(); }))
        DeviceFileHelper::SaveAsByte(playerInfoData, PlayerInfoFile, true);

    EventManager::SaveRate += Bind(this, &PlayerInfo::SaveRate);
    EventManager::GetRate.Set(Bind(this, &PlayerInfo::GetRate));
}

void PlayerInfo::Load() {
    if (!ConfigHelper::Exists(PlayerInfoFile, true))
        return DeviceFileHelper::SaveAsByte(playerInfoData, PlayerInfoFile, true);

    const auto stored = DeviceFileHelper::ReadBinaryObject<PlayerInfoData>(PlayerInfoFile, true);
    if (!stored) return;
    if (stored->FileInfos.IsNull()) stored->FileInfos = playerInfoData->FileInfos;
    playerInfoData = stored;
}

void PlayerInfo::SaveRate(bool rate) {
    playerInfoData->Rated = rate;
    DeviceFileHelper::SaveAsByte(playerInfoData, PlayerInfoFile, true);
}

}  // namespace menu
