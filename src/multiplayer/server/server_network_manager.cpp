#include "multiplayer/server/server_network_manager.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/instantiate.h"
#include "multiplayer/match/client_connection.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/server/control_authority.h"

namespace multiplayer {

DESCRIBE(ServerNetworkManager, FIELD(_playerTemplate), FIELD(_waitOtherClientTimeout));

namespace {

/// The slowest device takes minutes to load a race for the first time.
constexpr float FirstPlayerPatienceSeconds = 300;
constexpr float EmptyPatienceSeconds = 15;
/// From the start message until the cars race.
constexpr double LeadInSeconds = 7;
constexpr int NoSeat = -1;

}  // namespace

void ServerNetworkManager::StartServerGame(int port, int clientCount, int vehicleCount,
                                           List<Shared<StartUp::SeatToken>> seats, const std::string& host) {
    _maxClient = clientCount;
    _vehicleCount = vehicleCount;
    _seats = std::move(seats);
    _server.emplace(port, host);
    _server->Admits = Bind(this, [this](const Bytes& greeting) { return SeatOf(greeting) != NoSeat; });
    _server->OnConnected = Bind(this, &ServerNetworkManager::OnConnected);
    _server->OnPlayerWanted = Bind(this, &ServerNetworkManager::OnPlayerWanted);
    _server->OnDisconnected = Bind(this, &ServerNetworkManager::OnDisconnected);
    _server->Handle<OnClientSetNetworkIdMessage>(
        Bind(this, [this](Connection connection, OnClientSetNetworkIdMessage) { OnNetworkIdSet(connection); }));
    _server->Handle<SyncCompleteMessage>(
        Bind(this, [this](Connection connection, SyncCompleteMessage) { OnSyncComplete(connection); }));
    ControlAuthoritySystem::Instance()->Init(*_server);
    Log::Info("Server Start");
    ShutdownAfter(FirstPlayerPatienceSeconds);
}

void ServerNetworkManager::ShutdownAfter(float seconds) {
    _shutdown.Stop();
    _shutdown = Helper::Delay(this, seconds, Bind(this, &ServerNetworkManager::ShutdownServer));
}

void ServerNetworkManager::ShutdownServer() {
    if (ReadyCount() > 0) return Log::Warning("Any client has reconnect, stop shutdown server.");
    Log::Info("Goodbye!!");
    Application::Quit();
}

int ServerNetworkManager::SeatOf(const Bytes& greeting) const {
    const std::string token(greeting.begin(), greeting.end());
    const auto seat = _seats.Find([&](const auto& each) { return !token.empty() && each->Token == token; });
    return seat ? seat->NetworkId : NoSeat;
}

void ServerNetworkManager::OnConnected(Connection connection) {
    Log::Info("Client {} connected!!", connection->Id());
    // Each player has one connection. One that drives a car goes only when the new one takes the car over.
    for (const auto& each : std::vector(_server->Connections())) {
        const bool isSamePlayer = each != connection && each->Greeting() == connection->Greeting();
        if (isSamePlayer && AnnouncedSeat(each) == NoSeat) each->Disconnect();
    }
}

void ServerNetworkManager::OnPlayerWanted(Connection connection) {
    if (connection->Player()) return;  // It has asked twice.
    const auto player = Instantiate(_playerTemplate);
    player->GetObject()->SetName(fmt::format("{} [connId={}]", _playerTemplate->Name(), connection->Id()));
    player->IsSeatOf =
        Bind(this, [this](const Connection& owner, int seat) { return SeatOf(owner->Greeting()) == seat; });
    _server->SetPlayer(connection, player);
    Log::Info("Client {} added player", connection->Id());
    player->RpcNetworkId.To(connection);
}

void ServerNetworkManager::OnNetworkIdSet(Connection connection) {
    const int seat = AnnouncedSeat(connection);
    Log::Info("Client {} set network id: {}", connection->Id(), seat);
    if (seat == NoSeat) throw RangeError("The client has no car");
    _readySeats.insert(seat);
    OnPlayerIn.Raise(seat);
    if (_hasStartedRace) return WelcomeBack(connection, seat);

    if (ReadyCount() >= _maxClient) return StartRace();
    if (!_countdownStartRace) {
        _countdownStartRace =
            Helper::Delay(this, _waitOtherClientTimeout, Bind(this, &ServerNetworkManager::StartRace));
    }
}

void ServerNetworkManager::StartRace() {
    if (std::exchange(_hasStartedRace, true)) return;
    _countdownStartRace.Stop();
    const double start = _server->Now() + LeadInSeconds;
    GameMaster::Instance()->RaceStartTime = start;
    for (int seat = 0; seat < _vehicleCount; ++seat) _startPauseTick[seat] = Tick::At(start);

    const auto authority = ControlAuthoritySystem::Instance();
    for (const auto& herald : GameMaster::Instance()->SpawnHerald(*_server, _vehicleCount)) {
        const int seat = herald->NetworkId.Get();
        const auto player = _readySeats.contains(seat) ? OtherWithSeat(nullptr, seat) : nullptr;
        herald->IsBot = !player;
        player ? authority->SetOwned(player, herald) : authority->SetAsFloating(herald);
    }
    authority->StartGame();
    Log::Info("Start server time: {}, start tick: {}", _server->Now(), Tick::At(start).Value);
    _server->SendToAll(AllReadyMessage());
    Log::Info("Start Race");
}

void ServerNetworkManager::WelcomeBack(const Connection& connection, int seat) {
    Log::Info("Client {} reconnecting...!", connection->Id());
    const auto pauseTick = _startPauseTick[seat];
    Log::Warning("{} reconnect, disconnect tick: {}, reconnect tick: {}", seat, pauseTick.Value,
                 NetworkTick::Now().Value);
    if (const auto old = OtherWithSeat(connection, seat)) {
        Log::Info("Connection {} is pushed out by same client {} ...!", old->Id(), connection->Id());
        old->Disconnect();
    }
    _server->SendTo(connection, RequestSyncMessage{.StartPauseTick = pauseTick});
}

void ServerNetworkManager::OnSyncComplete(Connection connection) {
    const auto herald = HeraldOf(AnnouncedSeat(connection));
    if (!herald) throw RangeError("Herald not found");
    herald->IsBot = false;
    if (herald->Judge) herald->Judge->WelcomeBack();
    ControlAuthoritySystem::Instance()->SetOwned(connection, herald);
}

void ServerNetworkManager::OnDisconnected(Connection connection) {
    Log::Info("Client {} disconnect, current connections: {}", connection->Id(), _server->Connections().size());
    if (_server->Connections().empty()) ShutdownAfter(EmptyPatienceSeconds);

    const int seat = AnnouncedSeat(connection);
    if (seat != NoSeat && !OtherWithSeat(connection, seat)) {
        _readySeats.erase(seat);
        LeaveToBots(connection, seat);
    }
    ControlAuthoritySystem::Instance()->SetNotReadyToControlBot(connection);
    if (connection->Player()) Destroy(connection->Player()->GetObject());
}

void ServerNetworkManager::LeaveToBots(const Connection& connection, int seat) {
    if (!_hasStartedRace) return;
    auto& pauseTick = _startPauseTick[seat];
    pauseTick = std::max(pauseTick, NetworkTick::Now());
    Log::Warning("{} disconnect, start disconnect tick: {}", seat, pauseTick.Value);

    const auto herald = HeraldOf(seat);
    if (!herald) return Log::Error("Herald not found");
    Log::Warning("Set herald by conn as bot{}", connection->Id());
    herald->IsBot = true;
    ControlAuthoritySystem::Instance()->SetAsFloating(herald);
}

Weak<Herald> ServerNetworkManager::HeraldOf(int seat) const {
    return GameMaster::Instance()->Heralds().Find([&](const auto& each) { return each->NetworkId == seat; });
}

int ServerNetworkManager::AnnouncedSeat(const Connection& connection) {
    const auto player = connection->Player().As<ClientConnection>();
    return player ? player->NetWorkId.Get() : NoSeat;
}

ServerNetworkManager::Connection ServerNetworkManager::OtherWithSeat(const Connection& connection, int seat) const {
    for (const auto& each : _server->Connections()) {
        if (each != connection && AnnouncedSeat(each) == seat) return each;
    }
    return nullptr;
}

}  // namespace multiplayer
