#include "multiplayer/matchmaking/play_pvp_room_listener.h"

#include "common/loading/loading_helper.h"
#include "data/config/pvp_queries.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/render/sprite.h"
#include "net/api/session.h"
#include "race/bots/settings/online_bots.h"
#include "race/session/race_scenes.h"
#include "services/events/loading_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/race/game_static.h"
#include "services/settings/deployment.h"
#include "services/user/load_scene_data.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/response_cover.h"

namespace multiplayer::PlayPvPRoomListener {
namespace {

/// A server that calls itself by the loop-back address runs beside the game server.
String ReachableAddress(const String& address) {
    if (address != "127.0.0.1") return address;
    const auto setting = Deployment::Get("MatchServerAddress");
    return setting.empty() ? ApiManager::ServerEndPoint().first : setting;
}

/// The player's place in the room; -1 when it has none.
int SeatOf(const Lobby& room, int clientId) {
    return room.Members().FindIndex(
        [&](const auto& member) { return member.template As<Client>() && member->Id == clientId; });
}

/// False for a race that the configuration does not have.
bool ChooseTrack(RaceParameters& race, Lobby& room, const LobbySettingData& settings) {
    const auto design = ConfigData::GetRacePvPInfo(settings.MapId, settings.RaceId);
    if (!design) {
        Log::Error("[Client] Can't find race PvP info with {} - {}", settings.MapId, settings.RaceId);
        return false;
    }
    Log::Info("[Client] Map: {} race: {} - Layout: {}", settings.MapId, settings.RaceId, settings.LayoutId);
    race.MapName = design->SceneName;
    race.Layout = design->Layouts[settings.LayoutId];
    if (room.MapId() < 1) room.SetRandomMapId(settings.MapId);
    Log::Info("[Client] Map: {} - Layout: {}", race.MapName, race.Layout);
    return true;
}

}  // namespace

Task<> OnPlayLobbyRoom(RaceParameters race, Shared<LobbySettingData> settingData) {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    PvPScreens::SetCountDownReady(false);
    ui::MessageCover::Hide();
    race.IsNotPvPCustom = room->IsRanked;
    race.MirrorAddress = ReachableAddress(race.MirrorAddress);
    race.PlayerVehicleId = std::max(0, SeatOf(*room, MultiplayEventManager::GetClientPeerId()));
    race.LapCount = settingData->NumberOfLaps;
    race.LobbyMembers = List<Shared<ILobbyMember>>::From(room->Members());

    const auto owner = room->Owner->Data->ProfileData;
    race::ChooseOnlineBots(race, owner->RankId, owner->WinRankStreak, room->Id);
    if (!ChooseTrack(race, *room, *settingData)) co_return;

    const auto picture = ConfigData::GetRacePvPlLoadingImage();
    const auto tip = ConfigData::GetTipPvP();
    MultiplayEventManager::OnForceReadyCountDown(false, {}, 0);

    const auto sprite = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<Sprite>(
        picture.IsNullOrEmpty() ? std::string() : "Sprite/BackgroundLoading/" + picture);
    if (MultiplayData::LobbyId() != room->Id) co_return Log::Info("[Client] The player has left the room meanwhile");
    GameStatic::SetRace(std::move(race));
    EventManager::LoadNewScene.CallIfSet(New<LoadSceneData>(
        {.LoadingImage = sprite, .SceneName = race::RaceScenes::Preparation, .Tip = tip, .UnLoadMainMenu = false}));
    Log::Info("[Client] Loading Scene");
}

}  // namespace multiplayer::PlayPvPRoomListener
