#pragma once

#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// One content file that the device has.
struct MetaFileInfo {
    DESCRIBED(MetaFileInfo);

    String Name{};
    int Version{};
};

/// What "PlayerInfo.dat" holds.
struct PlayerInfoData {
    DESCRIBED(PlayerInfoData);

    String GameVersion{};
    String DataVersion{};
    String PreviousServer{};
    bool Rated{};
    List<Shared<MetaFileInfo>> FileInfos{};
};

/// Remembers on the device whether the player has rated the game: `EventManager::GetRate` and `SaveRate`.
class PlayerInfo : public Component {
public:
    DESCRIBED(PlayerInfo);

private:
    void WhenCreated() override;

    void Load();
    bool GetRate() const { return playerInfoData->Rated; }
    void SaveRate(bool rate);

    Shared<PlayerInfoData> playerInfoData;
};

}  // namespace menu
