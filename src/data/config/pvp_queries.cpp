#include "data/config/pvp_queries.h"

#include "common/console/console_extensions.h"
#include "data/config/campaign_queries.h"
#include "data/config/query_tools.h"
#include "data/extensions/extensions.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/race/battle_config.h"

namespace data::ConfigData {

List<Shared<RankModeInfo>> GetRankModeInfoAll() {
    return Pvp().RankModeInfos;
}

Shared<RankModeInfo> GetRankModeInfo(MultiPlayMode mode) {
    try {
        return FirstWith(Required(Pvp().RankModeInfos), &RankModeInfo::Mode, mode);
    } catch (const Error&) {
        Log::Error("Chua config RankModeInfo {}", EnumName(mode));
        return New<RankModeInfo>(
            {.Mode = mode, .VehicleLimit = 6, .NumberOfLaps = 2, .TimeToFindPlayer = 10, .TimeToAddBot = 10});
    }
}

Shared<LobbyRoomSetting> GetLobbyRoomSetting() {
    if (auto configured = Quietly([] { return Pvp().LobbyRoomSetting; })) return configured;

    return New<LobbyRoomSetting>({
        .Modes = {MultiPlayMode::Classic},
        .NumberOfPlayers = {1, 2, 3, 4, 5, 6},
        .NumberOfLaps = {1, 2, 3},
        .TimeToDissolve = 600,
    });
}

int GetLobbyInviteTimeOut() {
    return Pvp().LobbyRoomSetting->InviteTimeOut;
}

int GetMatchesToUnlockCustomMode() {
    try {
        return Pvp().MatchesToUnlockCustomMode;
    } catch (const Error&) {
        Log::Error("PvPConfig is missing in BattleConfig. Please check configuration.");
        return 0;
    }
}

Shared<MapPvPConfig> GetMapPvPConfig() {
    return Pvp().MapPvPConfig;
}

Shared<MapPvPInfo> GetMapPvPInfoById(int mapId) {
    try {
        return MemberOf(GetMapPvPConfig(), &MapPvPConfig::MapPvPInfos).GetOrDefault(mapId);
    } catch (const Error& error) {
        PrintFailure(error);
        throw;
    }
}

Shared<RacePvPInfo> GetRacePvPInfo(int mapId, int raceId) {
    return MemberOf(GetMapPvPInfoById(mapId), &MapPvPInfo::RacePvPInfos).GetOrDefault(raceId);
}

String GetLayoutPvP(int mapId, int raceId, int layoutId) {
    try {
        const auto race = GetRacePvPInfo(mapId, raceId);
        return race ? race->Layouts[layoutId] : String();
    } catch (const Error&) {
        Log::Error("Chua config layout PVP Map {} race {} layout {}", mapId, raceId, layoutId);
        return "01.01.20";
    }
}

String GetRacePvPlLoadingImage() {
    try {
        return PickAny(GetMapPvPConfig()->LoadingImages);
    } catch (const Error&) {
        Log::Error("Chua config loading image PVP");
        return GetRaceLevelLoadingImage(0, 0);
    }
}

String GetTipPvP() {
    try {
        return PickAny(GetMapPvPConfig()->Tips);
    } catch (const Error&) {
        Log::Error("Chua config tips PVP");
        return GetRaceLevelTip(0, 0);
    }
}

List<Shared<RewardItem>> GetPvpEndMatchRewards() {
    try {
        return Extensions::Clone(Required(Pvp().PvPMatchRewardConfig->RewardItems));
    } catch (const Error&) {
        Log::Error("PvPMatchRewardConfig?.RewardItems is null");
        return nullptr;
    }
}

float GetRewardMultiplierByRank(int position) {
    try {
        return Pvp().PvPMatchRewardConfig->RewardMultiplierByRank[position];
    } catch (const Error&) {
        Log::Error("PvPMatchRewardConfig?.RewardMultiplierByRank is null");
        return 1;
    }
}

Shared<RewardItem> GetPvPEndGameChestReward() {
    try {
        const auto chest = Pvp().PvPEndGameChestReward;
        return chest ? chest : New<RewardItem>({.RewardType = RewardType::Chest, .ItemId = 3001, .Quantity = 1});
    } catch (const Error&) {
        ConsoleExtensions::LogFullException();
        return nullptr;
    }
}

}  // namespace data::ConfigData
