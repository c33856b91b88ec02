/*
 * Opens the ranked multiplayer screens without a server or other people. BeRanked gives the stored
 * player a racing record and chooses a map, which the menu and the room settings then show. For
 * the search, the connection request is answered on the spot, and FindRacers supplies a lobby made
 * of Racer's clients and bots.
 */
#include "data/config/car_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "menu/pvp/open.h"
#include "net/store/garage/own_vehicle_info.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// Makes the player a racer in a second season, who has chosen a track.
void BeRanked() {
    // The two best scores belong to the season before and the current one. The current best equals
    // RankScore, 812, while the earlier 1480 is higher, so the two seasons can be told apart.
    const int season = DataManagerStatic::GetPVPSeasonId();
    auto& player = *DataManagerStatic::PlayerData();
    player.TotalPvPRaceFinished = 12;
    player.PvPRankData = New<PVPRankData>(
        {.RankScore = 812,
         .BestRankScore = {New<PVPBestRankScore>({season - 1, 1480}), New<PVPBestRankScore>({season, 812})},
         .RewardClaimProgress = {50, 90}});
    MultiplayData::CurrentRankLobbyRoomData()->ChangeMap(1, 0);
}

// A template because the lobby takes clients through Add and bots through AddBot. Member needs a
// default constructor, an Id and a Data that holds MatchParticipantData.
template <class Member>
Shared<Member> Racer(int id, const char* name, int carId, int rankPoints) {
    const auto car = ConfigData::GetCarById(carId);
    // Copies the player's own vehicle info, so the new name, model and category change this
    // racer's copy and leave the source as it was.
    const auto vehicle = New<NetVehicleInfo>(*NetVehicleInfoSupport::GetNetVehicleInfo());
    vehicle->VehicleName = car->Name;
    vehicle->BaseModel = car->Model;
    vehicle->Category = ConfigData::GetCarTypeById(carId);
    const auto racer = New<Member>();
    racer->Id = id;
    // RankId is looked up from the same points that are shown, so the badge and the score cannot
    // disagree.
    racer->Data =
        New<MatchParticipantData>({.ProfileData = New<NetProfileData>(
                                       {.Name = name,
                                        .RankPoint = rankPoints,
                                        .RankId = static_cast<std::uint8_t>(ConfigData::GetRankIdByScore(rankPoints))}),
                                   .VehicleData = vehicle});
    return racer;
}

/// Opens the search with a place still free, and with a name of full length.
void FindRacers() {
    // Two clients and three bots take five of the six places, which leaves one free.
    const auto match = New<Lobby>();
    match->IsRanked = true;
    match->ChangeMode(MultiPlayMode::Classic);
    match->ChangeMaxVehicle(6);
    match->Add(Racer<Client>(1, "Tess", 101, 812));
    match->Add(Racer<Client>(2, "WWWWWWWWWWWWWWWWWWWW", 203, 940));
    match->AddBot(Racer<Bot>(3, "Chicane", 302, 655));
    match->AddBot(Racer<Bot>(4, "Ember", 103, 790));
    match->AddBot(Racer<Bot>(5, "Gasket", 202, 1021));
    MultiplayEventManager::OnFindRankMatchSuccess(match, 14'000);
}

const ScreenSet pvpScreens{
    {LayerType::PvPMenuLayer,
     [] {
         BeRanked();
         ShowPVPMenuLayer(PVPSection::Rank);
     }},
    {LayerType::FindMatchLayer,
     [] {
         // Set before the layer opens, so that its request to connect is met with success at once.
         // FindRacers is handed over as a callback and not called here.
         MultiplayEventManager::Call_StartConnect.Set([] { MultiplayEventManager::OnConnectToServerSuccess(); });
         ShowFindMatchLayer(&FindRacers);
     }},
    {LayerType::PopupSettingRankRoom,
     [] {
         BeRanked();
         ShowPopupSettingRankRoom(MultiplayData::CurrentRankLobbyRoomData());
     }},
};

}  // namespace
}  // namespace driver
