#include "multiplayer/match/network_updater.h"

#include <algorithm>
#include <cmath>

#include "common/events/static_event_broker.h"
#include "common/time/time_system.h"
#include "engine/core/log.h"
#include "engine/netplay/network_time.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/match/match_messages.h"
#include "race/loop/game_core.h"
#include "race/vehicle/player.h"

namespace multiplayer {
namespace {

constexpr double TickSeconds = Tick::SEC_PER_TICK;
/// The shared clock stands still while the connection is lost. So far ahead of it, a race is.
constexpr double LostMatchSeconds = 15.000001;

struct CurrentUpdater {
    Shared<NetworkUpdater> Instance = New<NetworkUpdater>();
};

}  // namespace

Shared<NetworkUpdater> NetworkUpdater::Instance() {
    return Global<CurrentUpdater>().Instance;
}

void NetworkUpdater::Refresh() {
    TimeSystem::RemoveModify(_timeScaler);
    *this = NetworkUpdater();
}

void NetworkUpdater::Process(float dt) {
    const auto manager = ClientNetworkManager::Instance();
    if (!manager || !manager->IsConnected()) {
        TimeSystem::RemoveModify(_timeScaler);  // The way back would run out of time at once.
        return;
    }
    if (IsReconnecting) {
        Log::Info("RECONNECTING...");
        return ReconnectProcess();
    }
    if (_hasReceivedFirstTime) return ProcessLive(dt);

    const double now = NetworkTime::Now();
    if (now == 0) return;
    _currentTick = NetworkTick::Now();
    _localTime = _lastUpdateTime = now;
    _hasReceivedFirstTime = true;
    Log::Info("First time: {} first tick: {}", _localTime, _currentTick.Value);
}

void NetworkUpdater::ProcessLive(float dt) {
    _localTime += dt;
    const double now = NetworkTime::Now();
    const double difference = now - _localTime;
    if (std::abs(difference) > MaxAllowedTickDiff * TickSeconds && now > _lastUpdateTime) {
        Log::Warning("Too big diff time: {} Delta time: {}", difference, dt);
        _localTime = now;
    }
    if (difference < -LostMatchSeconds) {
        const auto car = Player::CurrentCar();
        Broker().OnReturnMainMenu.Raise(car && car->FinishedRace());
    }
    _timer += _localTime - std::exchange(_lastUpdateTime, _localTime);
    // A frame that comes a little early still gets its tick. The cars would halt and leap otherwise.
    for (double due = TickSeconds / 2; _timer >= due; due = TickSeconds) {
        _timer -= TickSeconds;
        RunTick();
    }
}

void NetworkUpdater::RunTick() {
    ++_currentTick;
    GameCore::Process(Tick::SEC_PER_TICK);
}

void NetworkUpdater::StartReconnect(Tick pauseTick) {
    if (StartGameTime == 0) StartGameTime = NetworkTick::TimeOf(pauseTick + 1);
    _currentTick = std::min(pauseTick, NetworkTick::Now());  // Whoever is back before the start has missed nothing.
    _reconnectTicks = std::max(0, NetworkTick::Now() - pauseTick);
    _hasReceivedFirstTime = true;
    Log::Warning("Update: {} ticks", _reconnectTicks);
    Log::Warning("Last update tick: {} start pause tick: {} target tick: {}", Tick::At(_lastUpdateTime).Value,
                 pauseTick.Value, NetworkTick::Now().Value);
}

void NetworkUpdater::ReconnectProcess() {
    const double now = NetworkTime::Now();
    if (!HasReplay()) {
        Log::Warning("Reset timer");
        _timer = 0;
        _lastUpdateTime = now;
        return;
    }
    TimeSystem::AddUniqueModify(_timeScaler);
    for (int count = std::min(_reconnectTicks, RECONNECT_SPEED); count > 0; --count) {
        --_reconnectTicks;
        RunTick();
    }
    if (_reconnectTicks == 0) FinishReplay(now);
}

void NetworkUpdater::FinishReplay(double now) {
    // The replay has taken time too. With another human in the race, that already counts as live.
    if (CheckNumOfClients()) IsReconnecting = false;
    for (double elapsed = now - _lastUpdateTime + TickSeconds; elapsed >= TickSeconds; elapsed -= TickSeconds)
        RunTick();

    _lastUpdateTime = _localTime = now;
    IsReconnecting = false;
    _reconnectTicks = -1;
    TimeSystem::RemoveModify(_timeScaler);
    ClientNetworkManager::Instance()->Send(SyncCompleteMessage());
}

bool NetworkUpdater::CheckNumOfClients() {
    const auto manager = ClientNetworkManager::Instance();
    if (!manager) return false;
    const auto count = std::ranges::count_if(manager->Heralds(), [](const Weak<Herald>& herald) {
        return !herald->IsBot && herald->Vehicle() != Player::CurrentCar();
    });
    Log::Info("Number of other clients: {}", count);
    return count > 0;
}

}  // namespace multiplayer
