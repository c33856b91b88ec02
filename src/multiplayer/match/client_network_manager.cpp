#include "multiplayer/match/client_network_manager.h"

#include <numeric>

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/netplay/network_time.h"
#include "engine/scene/engine.h"
#include "engine/scene/instantiate.h"
#include "multiplayer/match/client_connection.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/match/network_updater.h"
#include "multiplayer/match/wait_for_ping.h"
#include "race/blackboard/game_world.h"
#include "race/results/race_end_analytics.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace multiplayer {

DESCRIBE(ClientNetworkManager, FIELD(_heraldTemplate), FIELD(_playerTemplate), FIELD(_startEngine).Optional(),
         FIELD(_highPingThresold), FIELD(_timeThresoldDisconnect), FIELD(_timeThresoldCountHighPing),
         FIELD(sampleSize));

namespace {

constexpr float SceneLoadingPatienceSeconds = 20;
constexpr float FirstWatchSeconds = 2;
constexpr float SecondsBetweenLooks = SilenceWatch::SecondsBetweenLooks;
constexpr int AllowedHighPings = 2;
constexpr double AllowedPauseSeconds = 10;
constexpr int MaxDisconnections = 10;
constexpr int MaxReconnectAttempts = 5;
/// From the player's finish until the last car has finished. The slowest cars take half of that.
constexpr float LongestWaitForOthersSeconds = 60;

bool HasPlayerFinished() {
    const auto car = Player::CurrentCar();
    return car && car->FinishedRace();
}

bool IsPlayerRacing() {
    const auto car = Player::CurrentCar();
    return car && car->CurrentState == RacerState::Race;
}

}  // namespace

void ClientNetworkManager::StartMatchClient(const String& address, int port) {
    if (address.IsNullOrEmpty()) return;  // A race on this device alone, under the rules of an online one.

    const auto manager = Instantiate(Content::Load<ClientNetworkManager>("ClientNetworkManager"));
    manager->_address = address;
    manager->_port = port;
    manager->Connect();
}

void ClientNetworkManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    _client.OnConnected = Bind(this, &ClientNetworkManager::OnConnected);
    _client.OnDisconnected = Bind(this, &ClientNetworkManager::OnDisconnected);
    _client.AddTemplate<Herald>(_heraldTemplate, Bind(this, &ClientNetworkManager::OnHeraldSpawned),
                                Bind(this, &ClientNetworkManager::OnHeraldDespawned));
    _client.AddTemplate<ClientConnection>(_playerTemplate);
    _client.Handle<AllReadyMessage>(Bind(this, &ClientNetworkManager::OnStartRace));
    _client.Handle<RequestSyncMessage>(Bind(this, &ClientNetworkManager::RequestSyncHandler));

    auto& broker = Broker();
    broker.OnLoadedInLevel += Bind(this, [this] { HasLoadedScene = true; });
    broker.OnReturnMainMenu += Bind(this, &ClientNetworkManager::LogEndgameSuddenlyPvPFirebaseEvent);
    broker.OnReturnMainMenu += Bind(this, &ClientNetworkManager::Shutdown);
    broker.OnPlayerFinish += Bind(
        this, [this] { Helper::Delay(this, LongestWaitForOthersSeconds, Bind(this, &ClientNetworkManager::EndRace)); });
    broker.OnChangeLatencyInGame += Bind(this, [this](float milliseconds) {
        _conditions.DelaySeconds = milliseconds / 1000;
        _client.SetConditions(_conditions);
    });
    broker.OnChangePackageLossInGame += Bind(this, [this](float percent) {
        _conditions.LossShare = percent / 100;
        _client.SetConditions(_conditions);
    });
}

void ClientNetworkManager::WhenDestroyed() {
    Broker().OnReturnMainMenu -= Bind(this, &ClientNetworkManager::LogEndgameSuddenlyPvPFirebaseEvent);
    Broker().OnReturnMainMenu -= Bind(this, &ClientNetworkManager::Shutdown);
    MonoSingleton::WhenDestroyed();
}

bool ClientNetworkManager::IsPlayer(const ClientConnection* connection) const {
    return _client.Player().Get() == connection;
}

void ClientNetworkManager::SetBlackout(bool isBlackout) {
    _conditions.IsBlackout = isBlackout;
    _client.SetConditions(_conditions);
}

// Joining.

void ClientNetworkManager::Connect() {
    const auto& token = GameStatic::Race().MatchToken.Str();
    _client.Connect(_address.Str(), _port, Bytes(token.begin(), token.end()));
}

void ClientNetworkManager::OnConnected() {
    Log::Info("Client connected to server");
    const auto endPoint = _client.EndPoint();
    _address = endPoint.substr(0, endPoint.rfind(':'));  // In digits, which an echo needs once the line is lost.
    _watch.Stop();
    _watch = StartRoutine(WatchConnection());
    // Whoever comes back replays the race up to the present.
    const auto isReady = [this] { return HasLoadedScene && _client.KnowsTime(); };
    Helper::WaitUntil(this, Bind(this, isReady), Bind(this, &ClientNetworkManager::Ready),
                      Bind(this,
                           [this] {
                               Log::Error("Timeout ready, disconect");
                               _client.Disconnect();
                               Broker().OnReturnMainMenu.Raise(HasPlayerFinished());
                           }),
                      SceneLoadingPatienceSeconds);
}

void ClientNetworkManager::Ready() {
    _client.Ready();
    _client.WantPlayer();
}

void ClientNetworkManager::OnHeraldSpawned(Weak<Herald> herald) {
    _heralds.Add(herald);
    herald->CallNetFinished = _heraldEndRaces.contains(herald->NetworkId.Get());
    herald->OnNetFinish += Bind(this, &ClientNetworkManager::OnHeralConfirmEndRace);
}

void ClientNetworkManager::OnHeraldDespawned(Weak<Herald> herald) {
    herald->OnNetFinish -= Bind(this, &ClientNetworkManager::OnHeralConfirmEndRace);
    _heralds.Remove(herald);
}

void ClientNetworkManager::OnStartRace() {
    ResetLoop();
    _start.Stop();  // Whoever was away for a moment during the start begins it anew.
    _start = Helper::Delay(this, 1, Bind(this, &ClientNetworkManager::StartGame));
}

void ClientNetworkManager::ResetLoop() {
    NetworkUpdater::Get().Refresh();
    GameCoreUpdater::SetUpdater(NetworkUpdater::Instance());
}

void ClientNetworkManager::StartGame() {
    constexpr float SecondsUntilRev = 3;
    Broker().OnStartGameMultiplay.Raise();
    _start = Helper::Delay(this, SecondsUntilRev, Bind(this, [this] {
                               Broker().OnStartRevPhase.Raise();
                               if (_startEngine) _startEngine->Raise();
                           }));
}

void ClientNetworkManager::RequestSyncHandler(RequestSyncMessage message) {
    if (NetworkUpdater::Get().HasReplay()) return;
    _replay.Stop();
    const auto car = Player::CurrentCar();
    const bool hasRaced = car && car->CurrentState != RacerState::Idle;
    if (hasRaced || _heralds.Count() < 2) return NetworkUpdater::Get().StartReconnect(message.StartPauseTick);

    constexpr float SecondsUntilReplay = 7;
    Log::Warning("Start game by reconnect because load scene slowly");
    OnStartRace();
    NetworkUpdater::Get().IsReconnecting = true;
    _replay = Helper::Delay(this, SecondsUntilReplay,
                            Bind(this, [message] { NetworkUpdater::Get().StartReconnect(message.StartPauseTick); }));
}

// Watching.

Routine ClientNetworkManager::WatchConnection() {
    co_await WaitSeconds(FirstWatchSeconds);
    _silence = {};
    for (;; co_await WaitSeconds(SecondsBetweenLooks)) {
        if (IsConnected() && !NetworkUpdater::Get().IsReconnecting) CheckConnection();
    }
}

void ClientNetworkManager::CheckConnection() {
    if (IsPlayerRacing()) {
        CheckHighPing();
        CalcAveragePing();
    }
    CheckSilence();
}

void ClientNetworkManager::CheckHighPing() {
    if (_client.RoundTripSeconds() * 1000 <= _highPingThresold) {
        _timerHighPing = 0;
        _hasCountHighPing = false;
        return;
    }
    _timerHighPing += SecondsBetweenLooks;
    if (_timerHighPing >= _timeThresoldCountHighPing && !std::exchange(_hasCountHighPing, true)) ++_highPingCount;
    if (_timerHighPing < _timeThresoldDisconnect && _highPingCount <= AllowedHighPings) return;

    Log::Error("DISCONNECTED DUE TO HIGH PING");
    _timerHighPing = 0;
    _highPingCount = 0;
    _hasCountHighPing = false;
    BackToMainMenu(true);
}

void ClientNetworkManager::CalcAveragePing() {
    pingSamples.push_back(static_cast<float>(_client.RoundTripSeconds() * 1000));
    if (std::ssize(pingSamples) > sampleSize) pingSamples.pop_front();
    _averagePing = std::reduce(pingSamples.begin(), pingSamples.end()) / static_cast<float>(pingSamples.size());
}

void ClientNetworkManager::CheckSilence() {
    if (!_silence.IsTooLong(_client.LastMessageTime())) return;
    _isConnecting = false;
    Log::Error("DISCONNECTED BY TIMEOUT");
    _client.Disconnect();
}

void ClientNetworkManager::WhenPaused(bool isPaused) {
    if (isPaused) {
        _startPauseTime = Engine::SleeplessClock();
        return _client.Disconnect();
    }
    if (Engine::SleeplessClock() - _startPauseTime <= AllowedPauseSeconds) return;
    Log::Error("DISCONNECTED BY TIMEOUT");
    BackToMainMenu(true);
}

// Coming back.

void ClientNetworkManager::OnDisconnected(DisconnectReason reason, const std::string& text) {
    Log::Info("Client disconnected to server: {} {}", EnumName(reason), text);
    _isConnecting = false;
    if (++_disconnectCount == MaxDisconnections) {
        Log::Error("DISCONNECTED BY SERVER SHUTDOWN");
        BackToMainMenu(true);
    }
    Log::Info("Disconnect check count: {} - {}", _heraldEndRaces.size(), _heralds.Count());
    const auto car = Player::CurrentCar();
    const bool isOver = car && car->CurrentState == RacerState::Finish && _hasEnded;
    if (isOver || _reconnect) return;
    _watch.Stop();
    _reconnect = StartRoutine(Reconnect());
}

Routine ClientNetworkManager::Reconnect() {
    constexpr float PingSeconds = 0.5f;
    constexpr int MaxFailedPings = 12;
    for (int failures = 0; !_isConnecting;) {
        Log::Info("No network connection. Waiting for network... Bật mạng lên đi bạn eiii");
        const WaitForPing ping(_address.Str(), _port, PingSeconds);
        _isConnecting = co_await ping;
        if (_isConnecting) break;
        Log::Error("Ping failed to {}. Retrying...", _address.Str());
        if (++failures == MaxFailedPings) {
            Log::Info("No network connection. Time out. Return to main menu.");
            OnReconnectFailed();
            co_return;
        }
        co_await WaitSeconds(PingSeconds);
    }
    Log::Info("Network connected!");
    Log::Info("Network detected. Attempting to reconnect...");
    NetworkUpdater::Get().IsReconnecting = true;
    for (int attempt = 1; attempt <= MaxReconnectAttempts; ++attempt) {
        if (_client.IsActive()) {
            // That attempt still goes on, and its failure begins all this anew.
            Log::Info("Already connected or connecting. Exiting retry loop.");
            _reconnect = {};
            co_return;
        }
        Log::Info("Trying to reconnect to server (Attempt {}/{})...", attempt, MaxReconnectAttempts);
        Connect();
        if (co_await WaitUntil([this] { return IsConnected(); }).OrAfter(1)) {
            Log::Info("Reconnect success");
            _reconnect = {};
            co_return;
        }
    }
    OnReconnectFailed();
}

void ClientNetworkManager::OnReconnectFailed() {
    _reconnect = {};
    Log::Error("Reconnect failed");
    BackToMainMenu(false);
}

void ClientNetworkManager::BackToMainMenu(bool hasInternet) {
    if (HasPlayerFinished()) return EndRace();

    constexpr float SecondsForLoading = 10;
    const auto ask = [hasInternet] { Broker().OnShowPopupReturnMenuMultiplay.Raise(hasInternet); };
    if (HasLoadedScene) return ask();
    Helper::Delay(this, SecondsForLoading, ask);
}

// The end.

void ClientNetworkManager::OnHeralConfirmEndRace(int networkId) {
    _heraldEndRaces.insert(networkId);
    const auto herald = _heralds.Find([&](const auto& each) { return each->NetworkId == networkId; });
    if (herald && herald->Vehicle() == Player::CurrentCar()) {
        GameStatic::Current().TrackingResultPvP = {.AveragePing = Math::RoundToInt(_averagePing),
                                                   .NumDisconnect = _disconnectCount};
    }
    // After a lost connection, the relays come back one by one.
    const int cars = std::max(_heralds.Count(), GameWorldBlackboard::GetStoredVehicleList().Count());
    Log::Info("Num herald finish: {} / {}", _heraldEndRaces.size(), cars);
    if (std::ssize(_heraldEndRaces) < cars) return;

    // The server may tell of all finishes before this device has caught up with the race.
    const auto hasCaughtUp = [] { return HasPlayerFinished() && !NetworkUpdater::Get().IsReconnecting; };
    Helper::WaitUntil(this, Bind(this, hasCaughtUp), Bind(this, &ClientNetworkManager::EndRace));
}

void ClientNetworkManager::EndRace() {
    if (std::exchange(_hasEnded, true)) return;

    constexpr float SecondsUntilShutdown = 5;
    for (const auto& each : _heralds) {
        if (each->Vehicle()) each->TakeAchievements();
    }
    ChannelCenter::Invoke(Channels::Finish);
    Helper::Delay(this, SecondsUntilShutdown, Bind(this, [this] {
                      if (!GameStatic::Race().IsNotPvPCustom) Broker().OnQuickShowEndGameUI();
                      Shutdown();
                  }));
}

void ClientNetworkManager::LogEndgameSuddenlyPvPFirebaseEvent(bool returnWhenGameEnd) {
    if (returnWhenGameEnd || GameStatic::Network() == GameMode::PvE) return;
    GameStatic::Current().TrackingResultPvP = {.AveragePing = Math::RoundToInt(_averagePing),
                                               .NumDisconnect = _disconnectCount};
    RaceEndAnalytics::LogEndgameSuddenlyPvPFirebaseEvent();
    Broker().OnReturnMainMenu -= Bind(this, &ClientNetworkManager::LogEndgameSuddenlyPvPFirebaseEvent);
}

void ClientNetworkManager::Shutdown() {
    Log::Info("Shutdown client");
    Destroy(GetObject());
}

}  // namespace multiplayer
