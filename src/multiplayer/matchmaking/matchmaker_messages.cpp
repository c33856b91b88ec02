#include "multiplayer/matchmaking/matchmaker_messages.h"

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "common/time/stopwatches.h"
#include "data/packets/mm_utilities.h"
#include "data/packets/net_data_extensions.h"
#include "data/records/social/chat.h"
#include "multiplayer/matchmaking/client_match_making.h"
#include "multiplayer/matchmaking/connection.h"
#include "multiplayer/matchmaking/play_pvp_room_listener.h"
#include "multiplayer/matchmaking/region_ping.h"
#include "race/session/race_start_reports.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/lobby_feedback.h"
#include "ui/popups/popup_ok_helper.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace multiplayer::Client_MatchMaking {
namespace {

using namespace MultiplayEventManager;

Lobby& CurrentRoom() {
    return *MultiplayData::CurrentLobbyRoomData();
}

/// Whether it is about a room, a search or a match that the player has left while the message was on its way.
bool ComesTooLate(ClientRemote code) {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    switch (code) {
        using enum ClientRemote;
        case EnterLobby:
        case EnterRankRoom:
        case ReconnectLobbyRoomSuccess:
        case FailJoinLobbyRoom: return !MatchmakingConnection::Current().HasAskedForRoom;
        case ClientJoin:
        case ClientLeave:
        case PromoteToOwner:
        case KickOutOfLobby:
        case LobbyDissolve:
        case AddBot:
        case RemoveBot:
        case UpdateLobbySetting:
        case ChangeLobbyName:
        case SetReadyStatus:
        case ChangeVehicle:
        case ChatMessage: return !room || room->IsRanked;
        case ClientJoinRankRoom:
        case ClientLeaveRankRoom:
        case AddRankBot: return !room || !room->IsRanked;
        case StartGame: return !room;
        default: return false;
    }
}

void TellOfRoom() {
    OnUpdateLobbyRoomData(MultiplayData::CurrentLobbyRoomData());
}

void TellOfReload() {
    ClientInRoom_OnReloadLobbyRoom(MultiplayData::CurrentLobbyRoomData());
}

Shared<Client> FindClient(int id) {
    const auto isWanted = [&](const auto& member) { return member.template As<Client>() && member->Id == id; };
    return CurrentRoom().Members().Find(isWanted).As<Client>();
}

void HideBlocker() {
    MessageCover::Hide();
}

/// For a message that makes sense only while somebody listens.
template <class Slot>
const Slot& Required(const Slot& slot) {
    if (!slot) throw MissingError("No screen awaits this message");
    return slot;
}

// The connection.

void Register(NetDataReader& reader) {
    MultiplayData::SetClientData(reader.Get<Shared<Client>>());
    Required(OnConnectToServerSuccess)();
}

void BeRefused(ConnectSeverFailedReason reason) {
    StopClient();
    OnConnectToServerFailed(reason);
}

void AskForUpdate() {
    HideBlocker();
    BeRefused(ConnectSeverFailedReason::OldVersion);
    PvPScreens::OnReconnectFail();
    ui::PopupOkHelper::ShowPopupUpdate("ui_popup_forceupdate");
}

// The list of rooms.

void ReadRooms(NetDataReader& reader) {
    auto rooms = Dictionary<int, Shared<Lobby>>::New();
    for (const auto& room : NetDataExtensions::GetArray<Shared<Lobby>>(reader)) rooms.Add(room->Id, room);
    ClientInLobby_OnGetListLobbyRooms(rooms);
}

void ReturnToRoomFailed(NetDataReader& reader) {
    PvPScreens::OnReconnectFail();
    ReadRooms(reader);
}

void TellWhyNoRoom(NetDataReader& reader) {
    const auto state = static_cast<LobbyResponseState>(reader.Get<int>());
    HideBlocker();
    ui::ShowPopupLobbyFeedBack(state);
    MultiplayEventManager::OnRefreshListLobbyRoom();  // The player has chosen from one that is out of date.
}

void TellOfNoRoom(NetDataReader&) {
    HideBlocker();
    ui::ShowPopupNoRoom();
}

// The player's room.

/// False when the room cannot be read or shown.
bool Enter(NetDataReader& reader, std::string_view logLine) {
    try {
        const auto room = reader.Get<Shared<Lobby>>();
        MultiplayData::SetCurrentLobbyRoomData(room);
        if (const auto voice = VoiceChatManager::Instance()) voice->JoinChannel(std::to_string(room->Id));
        Log::Info("[Client] {} Lobby room #{}", logLine, room->Id);
        PvPScreens::ShowLobbyRoomLayer.CallIfSet(room);
        return true;
    } catch (const Error& error) {
        Log::Warning("The room cannot be entered: {}", error.what());
        HideBlocker();
        return false;
    }
}

void EnterRoom(NetDataReader& reader) {
    if (Enter(reader, "Enter")) OnEnterLobbyRoom();
}

void ReturnToRoom(NetDataReader& reader) {
    if (!Enter(reader, "Handle Reconnect")) return PvPScreens::OnReconnectFail();
    PvPScreens::SetOnReconnectFail({});
    Broker().OnCompleteLoadingMainMenu.Raise();
}

void AddClient(NetDataReader& reader) {
    const auto client = reader.Get<Shared<Client>>();
    CurrentRoom().Add(client);
    OnClientJoinLobbyRoom(CurrentRoom().Id, client);
    TellOfRoom();
}

/// Also for one who has been thrown out.
void Forget(int clientId) {
    OnClientLeaveLobbyRoom(FindClient(clientId));
    CurrentRoom().Remove(clientId);
}

void RemoveClient(NetDataReader& reader) {
    Forget(reader.Get<int>());
    TellOfRoom();
}

void ChangeOwner(NetDataReader& reader) {
    const int owner = reader.Get<int>();
    Forget(reader.Get<int>());
    CurrentRoom().ChangeRoomOwner(owner);
    TellOfRoom();
}

/// The next frame's notice lies above the menu, which is on its way by then.
Task<> NotifyNextFrame(PopupOkData notice) {
    co_await NextFrame();
    ui::ShowPopupNotify(notice);
}

void GoToRooms(PopupOkData notice) {
    PvPScreens::ShowPVPMenuLayer.CallIfSet(PVPSection::Lobby, [notice] { NotifyNextFrame(notice); });
}

void KickClient(NetDataReader& reader) {
    const int id = reader.Get<int>();
    if (id == PeerIdOnServer()) return GoToRooms({.Content = UITextContent::GetI2("ui_popup_kicked")});

    Forget(id);
    TellOfRoom();
}

void Dissolve(NetDataReader&) {
    const auto layers = LayerManager::Instance();
    if (!layers || !layers->GetShowingLayerType().Contains(LayerType::LobbyRoomLayer)) return;

    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    GoToRooms({.Content = UITextContent::GetI2("room_disband"),
               .OkAction = [] {},
               .OkButtonText = UITextContent::GetI2("ui_popup_okay")});
}

void AddBot(NetDataReader& reader, const Chain<void(Shared<Lobby>)>& notice) {
    CurrentRoom().AddBot(reader.Get<Shared<Bot>>());
    notice(MultiplayData::CurrentLobbyRoomData());
}

void RemoveBot(NetDataReader& reader) {
    CurrentRoom().RemoveBot(reader.Get<int>());
    TellOfRoom();
}

/// The room comes whole. What the device alone knows of it stays.
void ReplaceRoom(NetDataReader& reader) {
    try {
        const auto room = reader.Get<Shared<Lobby>>();
        room->CurrentLobbyChatData = CurrentRoom().CurrentLobbyChatData;
        room->MutedParticipants = CurrentRoom().MutedParticipants;
        MultiplayData::SetCurrentLobbyRoomData(room);
    } catch (const Error& error) {
        Log::Error("{}", error.what());
    }
    TellOfRoom();
}

void Rename(NetDataReader& reader) {
    CurrentRoom().ChangeName(reader.Get<String>());
    TellOfReload();
}

void ChangeReadiness(NetDataReader& reader) {
    const int id = reader.Get<int>();
    CurrentRoom().SetReadyStatus(id, reader.Get<bool>());
    CurrentRoom().SetLobbyState(reader.Get<LobbyState>());
    TellOfReload();
}

void ChangeCar(NetDataReader& reader) {
    const int id = reader.Get<int>();
    const auto client = FindClient(id);
    if (!client) return Log::Error("Cant find client with id: {}", id);

    client->ChangeCar(reader.Get<Shared<NetVehicleInfo>>());
    TellOfRoom();
}

void Hear(NetDataReader& reader) {
    const auto item = MM_Utilities::GetInstance<Shared<ChatItemData>>(reader);
    OnReceivedLobbyMessage(item->hubName, item);
    CurrentRoom().CurrentLobbyChatData.Add(item);
}

// Matches.

void StartMatch(NetDataReader& reader) {
    TimeTracker::End("FindRankMatch");
    TimeTracker::Start(RaceStartReports::OnlineLoadingTimer);
    const auto server = reader.Get<ConnectionInfo>();
    const auto settings = reader.Get<Shared<LobbySettingData>>();
    const auto playId = reader.Get<String>();
    const auto token = reader.Get<String>();
    PlayPvPRoomListener::OnPlayLobbyRoom({.Network = GameMode::PvP,
                                          .MirrorAddress = server.IpAddress,
                                          .MirrorPort = server.MirrorPort,
                                          .PvPPlayId = playId,
                                          .MatchToken = token},
                                         settings);
}

void EnterRankRoom(NetDataReader& reader) {
    const auto room = reader.Get<Shared<Lobby>>();
    room->IsRanked = true;
    Required(OnFindRankMatchSuccess)(room, reader.Get<int>());
}

void ChangeNetworkId(NetDataReader& reader) {
    MultiplayData::ClientData()->Data->NetWorkId = reader.Get<std::uint8_t>();
}

}  // namespace

void HandleMessage(ClientRemote code, NetDataReader& reader) {
    Log::Info("[Receive] {}", EnumName(code));
    if (ComesTooLate(code)) return;
    switch (code) {
        using enum ClientRemote;
        case Init: return Register(reader);
        case FailInitByServerFull: return BeRefused(ConnectSeverFailedReason::ServerFull);
        case FailInitByExist: return BeRefused(ConnectSeverFailedReason::HasLogin);
        case IsNotLastVersion: return AskForUpdate();
        case CheckConnection: return HandleCheckPing(reader);
        case SetPublicIPAddress:
            MatchmakingConnection::Current().PublicIpAddress = reader.Get<std::string>();
            return Log::Info("[Client] Set public IP address: {}", MatchmakingConnection::Current().PublicIpAddress);
        case ChangeMatchmakerAddress: reader.Get<int>(); return;

        case UpdateListLobby: return ReadRooms(reader);
        case ReconnectLobbyRoomFail: return ReturnToRoomFailed(reader);
        case FailJoinLobbyRoom:
        case FailToCreateLobby: return TellWhyNoRoom(reader);
        case QuickJoinLobbyRoomFail: return TellOfNoRoom(reader);

        case EnterLobby: return EnterRoom(reader);
        case ReconnectLobbyRoomSuccess: return ReturnToRoom(reader);
        case ClientJoin: return AddClient(reader);
        case ClientLeave: return RemoveClient(reader);
        case PromoteToOwner: return ChangeOwner(reader);
        case KickOutOfLobby: return KickClient(reader);
        case LobbyDissolve: return Dissolve(reader);
        case ClientRemote::AddBot: return Client_MatchMaking::AddBot(reader, OnUpdateLobbyRoomData);
        case ClientRemote::RemoveBot: return Client_MatchMaking::RemoveBot(reader);
        case UpdateLobbySetting: return ReplaceRoom(reader);
        case ChangeLobbyName: return Rename(reader);
        case SetReadyStatus: return ChangeReadiness(reader);
        case ChangeVehicle: return ChangeCar(reader);
        case ChatMessage: return Hear(reader);

        case StartGame: return StartMatch(reader);
        case ClientRemote::EnterRankRoom: return Client_MatchMaking::EnterRankRoom(reader);
        case ClientJoinRankRoom: return Required(OnOtherClientJoinRankMatch)(reader.Get<Shared<Client>>());
        case ClientLeaveRankRoom: return Required(OnClientQuitRankRoom)(reader.Get<int>());
        case AddRankBot: return Client_MatchMaking::AddBot(reader, OnUpdateRankLobbyRoomData);
        case ClientRemote::ChangeNetworkId: return Client_MatchMaking::ChangeNetworkId(reader);
    }
    throw RangeError(fmt::format("There is no message {}", EnumName(code)));
}

}  // namespace multiplayer::Client_MatchMaking
