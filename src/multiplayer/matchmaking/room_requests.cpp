#include "multiplayer/matchmaking/room_requests.h"

#include "common/time/stopwatches.h"
#include "data/config/campaign_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/race/race_level.h"
#include "data/records/social/chat.h"
#include "multiplayer/matchmaking/client_match_making.h"
#include "multiplayer/matchmaking/connection.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/analytics/analytics.h"
#include "services/cache/game_cache.h"
#include "services/events/player_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/race/game_static.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/response_cover.h"

namespace multiplayer::Client_MatchMaking {
namespace {

void LeaveVoiceChannel() {
    if (const auto voice = VoiceChatManager::Instance()) voice->LeaveCurrentChannel();
}

/// A slot whose call is a command without a body. What the slot passes on, such as the room's id, the server knows.
template <ClientCommand Command, class... Args>
void SendBare(Args...) {
    Send(Command);
}

/// A slot whose argument is the command's body.
template <ClientCommand Command, class Body>
void SendBody(Body body) {
    Send(Command, body);
}

/// The car may change without a connection. The next one begins with the present car.
void SendCar(Shared<NetVehicleInfo> car) {
    if (MatchmakingConnection::Current().IsConnected()) Send(ClientCommand::ChangeCar, car);
}

/// Kicks a member of the player's own room.
template <ClientCommand Command>
void Kick(int /*roomId*/, int memberId) {
    Send(Command, memberId);
}

void CmdJoinRoom(Shared<JoinRoomRequestData> requestData) {
    Send(ClientCommand::JoinRoom, requestData->RoomId);
}

Shared<FirebaseEventBuilder> DescribeSearch(std::string_view name, const RankSettingInfo& search, bool isNew) {
    const auto race = ConfigData::GetRaceLevel(search.MapID, search.RaceID);
    const auto car = DataManagerStatic::CarDataEquip();
    const auto event = FirebaseManager::FirebaseEvent(name);
    event->AddParameter("game_start_pvp_rank_trigger_id", GameStatic::GetFindMatchId(isNew).Str())
        .AddParameter("mode", EnumName(search.Mode))
        .AddParameter("scene", race ? race->Scene.Str() : "")
        .AddParameter("car_id", car->Id)
        .AddParameter("car_level", car->Level)
        .AddParameter("combat_power", DataManagerStatic::GetCarEquippedPower())
        .AddParameter("rank_point", DataManagerStatic::PlayerRankScore())
        .AddParameter("server", GameStatic::ServerGamePlayName());
    return event;
}

void TrackingStartGamePvPRank(const RankSettingInfo& rankSettingInfo) {
    DescribeSearch("game_start_pvp_rank_trigger", rankSettingInfo, true)->LogEvent();
    GameCache::Current().FireBaseEventStartGamePvP =
        DescribeSearch("game_start_pvp_rank", rankSettingInfo, false);  // The race completes and logs it.
}

}  // namespace

void NoteWhetherRoomIsWanted(ClientCommand command) {
    switch (command) {
        using enum ClientCommand;
        case CreateLobby:
        case JoinRoom:
        case QuickJoinLobbyRoom:
        case ReconnectLobbyRoom:
        case QueueRank: MatchmakingConnection::Current().HasAskedForRoom = true; break;
        case LeaveLobbyRoom:
        case CancelQueueRank: MatchmakingConnection::Current().HasAskedForRoom = false; break;
        default: break;
    }
}

void ConnectRequests() {
    using namespace MultiplayEventManager;
    using enum ClientCommand;

    SendServer_OnCreateLobbyRoom += &CmdCreateRoom;
    SendServer_JoinLobbyRoom.Set(&CmdJoinRoom);
    OnQuickJoinLobbyRoom += &SendBare<QuickJoinLobbyRoom>;
    OnSendServer_ReconnectLobbyRoom += &SendBare<ReconnectLobbyRoom>;
    MultiplayEventManager::OnRefreshListLobbyRoom += &Client_MatchMaking::OnRefreshListLobbyRoom;
    SendServer_QuitLobbyRoom += &CmdLeaveLobby;
    OnDissolveLobby += &CmdDissolveLobby;

    AddBotRoomLobby += &SendBare<AddBot, int>;
    SendServer_OnKickBotLobby += &Kick<KickBot>;
    SendServer_OnKickPlayerLobby += &Kick<KickPlayer>;
    SendServer_UpdateLobbySetting += &SendBody<UpdateLobbySetting, Shared<LobbySettingData>>;
    SendServer_OnChangeRoomName += &SendBody<ChangeLobbyName, String>;
    SendServer_OnClientReady += &SendBody<SetReadyStatus, bool>;
    SendServer_OnClientChangeCar += &SendCar;
    SendLobbyMessage += &SendRoomMessage;

    OnReadyAndPlayLobbyRoom += &SendBody<ReadyStartGame, int>;
    SendServer_ForceStartLobbyMatch += &SendBody<ForceStartLobbyMatch, int>;

    SendServer_FindRankMatch += &OnFindRankMatch;
    SendServer_QuitRankRoom.Set(&CmdLeaveRankRoom);
    EventManager::OnPlayerChangeInformation += &OnClientChangeData;
}

void WaitToSendPingMeasurement(Action<> onComplete) {
    auto& connection = MatchmakingConnection::Current();
    if (connection.InitConnectionMeasurement) return onComplete();

    ui::MessageCover::Show();
    connection.OnCmdSendConnectionMeasurement = std::move(onComplete);
}

void OnRefreshListLobbyRoom() {
    WaitToSendPingMeasurement(&SendRequestListPlayerOnLobby);
}

void SendRequestListPlayerOnLobby() {
    Send(ClientCommand::GetLobbyList);
}

void CmdCreateRoom(Shared<CreateRoomRequestData> requestData) {
    Send(ClientCommand::CreateLobby,
         LobbySettingData{.MaxVehicle = static_cast<std::uint8_t>(requestData->MaxCarInRoom),
                          .NumberOfLaps = static_cast<std::uint8_t>(requestData->NumberOfLaps),
                          .MapId = requestData->MapIndex,
                          .RaceId = requestData->RaceIndex,
                          .NetMultiPlayMode = static_cast<NetMultiPlayMode>(requestData->Mode)});
}

void CmdLeaveLobby() {
    // Without a connection the server has freed the seat, or does so as soon as the player looks for another room.
    if (MatchmakingConnection::Current().IsConnected()) Send(ClientCommand::LeaveLobbyRoom);
    LeaveVoiceChannel();
}

void CmdDissolveLobby() {
    Send(ClientCommand::DissolveLobbyRoom);
    LeaveVoiceChannel();
}

void CmdStartGame() {
    Send(ClientCommand::StartGame);
}

void SendRoomMessage(String message, MessageType messageType) {
    const auto sender = GetClientData();
    const ChatItemData item{.TimeSend = DateTime::UtcNow(),
                            .AccountId = sender->AccountId,
                            .hubName = "Room",
                            .NickName = sender->NickName,
                            .RegionId = sender->RegionId,
                            .FrameId = sender->BorderId,
                            .AvatarId = sender->AvatarId,
                            .Message = message,
                            .messageType = messageType};
    Send(ClientCommand::Chat, MM_Utilities::ToByteArray(item));
}

void OnClientChangeData() {
    if (!MatchmakingConnection::Current().IsConnected()) return;  // The next connection tells the server.

    Send(ClientCommand::ChangeProfile, DataManagerStatic::NickName(), DataManagerStatic::AvatarId(),
         DataManagerStatic::FrameBorderID(), DataManagerStatic::PlayerRegionId());
}

void OnFindRankMatch(Shared<RankSettingInfo> rankSettingInfo) {
    TimeTracker::Start("FindRankMatch");
    WaitToSendPingMeasurement([rankSettingInfo] { Send(ClientCommand::QueueRank, rankSettingInfo); });
    TrackingStartGamePvPRank(*rankSettingInfo);
}

void CmdLeaveRankRoom() {
    MatchmakingConnection::Current().OnCmdSendConnectionMeasurement = {};  // The search itself may still wait there.
    try {
        Send(ClientCommand::CancelQueueRank);
    } catch (const Error& error) {
        Log::Warning("{}", error.what());
        StopClient();
        PvPScreens::ReturnToCampaignMenuAndShowPopupNoInternet.CallIfSet();
    }
}

}  // namespace multiplayer::Client_MatchMaking
