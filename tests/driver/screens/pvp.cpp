#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "menu/pvp/open.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/multiplayer/multiplay_data.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// A racer in a second season, who has chosen a track.
void BeRanked() {
    const int season = DataManagerStatic::GetPVPSeasonId();
    auto& player = *DataManagerStatic::PlayerData();
    player.TotalPvPRaceFinished = 12;
    player.PvPRankData = New<PVPRankData>(
        {.RankScore = 812,
         .BestRankScore = {New<PVPBestRankScore>({season - 1, 1480}), New<PVPBestRankScore>({season, 812})},
         .RewardClaimProgress = {50, 90}});
    MultiplayData::CurrentRankLobbyRoomData()->ChangeMap(1, 0);
}

const ScreenSet pvpScreens{
    {LayerType::PvPMenuLayer,
     [] {
         BeRanked();
         ShowPVPMenuLayer(PVPSection::Rank);
     }},
    {LayerType::FindMatchLayer, [] { ShowFindMatchLayer(); }},
    {LayerType::PopupSettingRankRoom, [] { ShowPopupSettingRankRoom(MultiplayData::CurrentRankLobbyRoomData()); }},
};

}  // namespace
}  // namespace driver
