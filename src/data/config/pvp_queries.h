#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/lobby/lobby_room_setting.h"
#include "data/records/race/pvp_config.h"
#include "data/records/values/reward_item.h"

namespace data::ConfigData {

List<Shared<RankModeInfo>> GetRankModeInfoAll();
/// Absent for a mode that is not listed. Without the list it falls back to six cars and two laps.
Shared<RankModeInfo> GetRankModeInfo(MultiPlayMode mode);
/// Built-in choices when the PvP configuration has none.
Shared<LobbyRoomSetting> GetLobbyRoomSetting();
/// In seconds.
int GetLobbyInviteTimeOut();
/// Falls back to 0.
int GetMatchesToUnlockCustomMode();

Shared<MapPvPConfig> GetMapPvPConfig();
Shared<MapPvPInfo> GetMapPvPInfoById(int mapId);
Shared<RacePvPInfo> GetRacePvPInfo(int mapId, int raceId);
/// Null for an unknown race. Any other failure falls back to "01.01.20".
String GetLayoutPvP(int mapId, int raceId, int layoutId);
// One at random. They fall back to those of the campaign's first race.
String GetRacePvPlLoadingImage();
String GetTipPvP();

/// Deep copies; null when none are configured.
List<Shared<RewardItem>> GetPvpEndMatchRewards();
/// By finishing place. Falls back to 1.
float GetRewardMultiplierByRank(int position);
/// Chest 3001 unless another is configured; absent without a PvP configuration.
Shared<RewardItem> GetPvPEndGameChestReward();

}  // namespace data::ConfigData
