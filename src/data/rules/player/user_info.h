/*
 * Copies a player's name, progress, looks and account ids into a new record, which has to be made
 * again to show a later change, and for which the player must not be null.
 */
#pragma once

#include "data/records/account/account.h"
#include "data/records/player/player_data.h"

namespace data::TUtilitis {

/// The player as the account chooser lists them.
inline Shared<UserInfo> ConvertUserInfo(const Shared<PlayerData>& player) {
    return New<UserInfo>({.Name = player->NickName,
                          .Level = player->Level,
                          .AccountID = player->AccountId,
                          .GoogleID = player->GoogleId,
                          .GameCenterID = player->GameCenterId,
                          .RegionId = player->RegionID,
                          .AvatarId = player->AvatarId,
                          .BorderId = player->BorderId,
                          .Exp = player->Exp});
}

}  // namespace data::TUtilitis
