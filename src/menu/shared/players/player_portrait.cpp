#include "menu/shared/players/player_portrait.h"

#include <utility>

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(PlayerPortrait, FIELD(avatar), FIELD(border), FIELD(region));

void PlayerPortrait::Show(int avatarId, int borderId, int regionId) {
    ShowAvatar(avatarId);
    ShowBorder(borderId);
    ShowRegion(regionId);
}

void PlayerPortrait::ShowAvatar(int avatarId) {
    if (std::exchange(_avatarId, avatarId) != avatarId)
        LoadingHelper::LoadSpriteAsync(avatar, AssetsManager::GetSpriteAvatarPathById(avatarId));
}

void PlayerPortrait::ShowBorder(int borderId) {
    if (std::exchange(_borderId, borderId) != borderId)
        LoadingHelper::LoadSpriteAsync(border, AssetsManager::GetSpriteFramePathById(borderId));
}

void PlayerPortrait::ShowRegion(int regionId) {
    if (std::exchange(_regionId, regionId) != regionId)
        LoadingHelper::LoadSpriteAsync(region, AssetsManager::GetSpriteRegionPathById(regionId));
}

}  // namespace menu
