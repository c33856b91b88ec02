#include "multiplayer/matchmaking/client_match_making.h"

#include "common/events/static_event_broker.h"
#include "data/config/config_store.h"
#include "data/config/rank_queries.h"
#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "multiplayer/matchmaking/connection.h"
#include "multiplayer/matchmaking/matchmaker_messages.h"
#include "multiplayer/matchmaking/room_requests.h"
#include "net/api/session.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/own_vehicle_info.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "services/voice/voice_chat_manager.h"

namespace multiplayer {

DESCRIBE(ClientBehaviour);

namespace Client_MatchMaking {
namespace {

constexpr float PingIntervalSeconds = 1;

MatchmakingConnection& Connection() {
    return MatchmakingConnection::Current();
}

/// The player as a member of a room.
Shared<Client> DescribePlayer() {
    const auto player = GetClientData();
    const auto client = New<Client>(player->AccountId);
    client->ChangeProfile(New<NetProfileData>(
        {.Name = player->NickName,
         .AvatarId = static_cast<std::uint8_t>(player->AvatarId),
         .BorderId = static_cast<std::uint8_t>(player->BorderId),
         .RegionId = static_cast<std::uint8_t>(player->RegionId),
         .RankPoint = player->RankPoint,
         .RankId = static_cast<std::uint8_t>(ConfigData::GetRankTypeConverterByScore(player->RankPoint)->RankId),
         .RankType = static_cast<std::uint8_t>(player->RankType),
         .WinRankStreak = static_cast<std::uint8_t>(DataManagerStatic::PlayerData()->RankWinStreak)}));
    client->ChangeCar(NetVehicleInfoSupport::GetNetVehicleInfo());
    client->Data->TotalRaceFinished = DataManagerStatic::PlayerData()->TotalPvPRaceFinished;
    return client;
}

/// An empty setting stands for the game server's own address and port.
std::pair<std::string, int> MatchmakerAddress() {
    auto [host, port] = ApiManager::ServerEndPoint();
    const auto setting = GameStatic::Setting();
    if (!setting->MatchmakerAddress.IsNullOrEmpty()) host = setting->MatchmakerAddress;
    if (setting->MatchmakerPort != 0) port = setting->MatchmakerPort;
    return {host, port};
}

Bytes Greeting() {
    NetDataWriter greeting;
    greeting.PutAll(Header::Client, GetVersion(), DescribePlayer(), String(ApiManager::GetAccessTokenLocal()));
    return greeting.Data();
}

/// Tells the lobby's screens how long the way to the server is.
Task<> WatchPing() {
    const int attempt = Connection().Attempts;
    while (Connection().Client) {
        co_await WaitSeconds(PingIntervalSeconds);
        if (Connection().Attempts != attempt) co_return;
        if (!Connection().IsConnected()) continue;
        Broker().OnUpdatePingLobby.Raise(Math::RoundToInt(Connection().ServerPeer->RoundTripSeconds() * 1000));
    }
}

Task<> OnPeerDisconnected(LinkEvent event) {
    Log::Info("[Client] Disconnect to server {}: {} {}", event.Peer->EndPoint(), EnumName(event.Reason), event.Text);
    StopClient();
    if (event.Text == MM_Utilities::UnknownToken && !std::exchange(Connection().HasRenewedToken, true)) {
        ApiManager::ForgetAccessToken();
        co_return co_await StartClient();
    }
    const int attempt = Connection().Attempts;
    co_await NextFrame();
    // Else the screens would take this for the end of the new one.
    if (Connection().Attempts == attempt) MultiplayEventManager::OnDisconnectedToServer();
    if (const auto voice = VoiceChatManager::Instance()) voice->LeaveCurrentChannel();
}

void OnNetworkReceive(const Bytes& packet) {
    constexpr std::size_t HeaderBytes = 2;
    if (packet.size() < HeaderBytes) return Log::Error("Invalid package header");

    NetDataReader reader(packet);
    reader.Get<Header>();
    HandleMessage(reader.Get<ClientRemote>(), reader);
}

void Handle(LinkEvent& event) {
    switch (event.Type) {
        case LinkEvent::Connected:
            Connection().ServerPeer = event.Peer;
            Connection().InitConnectionMeasurement = false;
            Connection().HasRenewedToken = false;
            Log::Info("[Receive] to server matchmaking: {}({})", event.Peer->EndPoint(), event.Peer->Id());
            break;
        case LinkEvent::Disconnected: OnPeerDisconnected(std::move(event)); break;
        case LinkEvent::Received: try { OnNetworkReceive(event.Data);
            } catch (const std::exception&) {
                Log::Exception("A message of the matchmaking server");
                event.Peer->Disconnect();
            }
            break;
        case LinkEvent::NetworkError: Log::Error("Error: {}", event.Text); break;
        case LinkEvent::Requested: break;  // Nobody connects to a client.
    }
}

void SetConditions(const NetworkConditions& conditions) {
    Connection().Conditions = conditions;
    if (Connection().Client) Connection().Client->SetConditions(conditions);
}

void FollowNetworkTools() {
    constexpr float MillisecondsPerSecond = 1000;
    Broker().OnChangeLatencyLobby += [](float milliseconds) {
        auto conditions = Connection().Conditions;
        conditions.DelaySeconds = milliseconds / MillisecondsPerSecond;
        SetConditions(conditions);
    };
    Broker().OnChangePackageLossLobby += [](float percent) {
        auto conditions = Connection().Conditions;
        conditions.LossShare = percent / 100;
        SetConditions(conditions);
    };
}

}  // namespace

void ConnectSlots() {
    struct Done {
        bool Value = false;
    };
    if (std::exchange(Global<Done>().Value, true)) return;

    MultiplayEventManager::Call_StartConnect.Set([] { StartClient(); });
    MultiplayEventManager::Call_Disconnect += &StopClient;
    MultiplayEventManager::GetClientPeerId += &PeerIdOnServer;
    ConnectRequests();
    FollowNetworkTools();
}

Task<> StartClient() {
    if (Connection().IsConnected()) {
        Send(ClientCommand::UpdateProfile, DescribePlayer());
        MultiplayEventManager::OnConnectToServerSuccess();
        co_return;
    }
    const int attempt = ++Connection().Attempts;
    Connection().ServerPeer = nullptr;
    Connection().Client.reset();
    Connection().ForgetRequestsAndPings();
    // What was done offline goes first, or the server would not know of a new car.
    co_await ApiManager::CheckAccessToken();
    if (Connection().Attempts != attempt) co_return;

    Connection().Client.emplace();
    Connection().Client->SetConditions(Connection().Conditions);
    const auto [host, port] = MatchmakerAddress();
    Connection().Client->Connect(host, port, Greeting());
    WatchPing();
}

void StopClient() {
    Log::Info("[Client] Stop Client");
    Connection().ServerPeer = nullptr;
    Connection().Client.reset();
}

void PollEvents() {
    // A handler may stop the client, or start it anew.
    while (auto event = Connection().Client ? Connection().Client->Poll() : std::nullopt) Handle(*event);
}

void SetBlackout(bool isBlackout) {
    auto conditions = Connection().Conditions;
    conditions.IsBlackout = isBlackout;
    SetConditions(conditions);
}

int PeerIdOnServer() {
    const auto own = MultiplayData::ClientData();
    return own ? own->Id : 0;
}

Shared<data::ClientData> GetClientData() {
    const auto car = DataManagerStatic::CarDataEquip();
    const auto rank = ConfigData::GetRankTypeConverterById(DataManagerStatic::GetPlayerRankId());
    return New<data::ClientData>({.NickName = DataManagerStatic::NickName(),
                                  .AvatarId = DataManagerStatic::AvatarId(),
                                  .BorderId = DataManagerStatic::FrameBorderID(),
                                  .RegionId = DataManagerStatic::PlayerRegionId(),
                                  .CarId = car->Id,
                                  .RankPoint = DataManagerStatic::PlayerRankScore(),
                                  .RankType = rank ? rank->RankType : 0,
                                  .AccountId = DataManagerStatic::AccountID(),
                                  .CarInstanceID = car->InstanceID});
}

String GetVersion() {
    return ConfigData::GetPVPDataVersion();
}

}  // namespace Client_MatchMaking
}  // namespace multiplayer
