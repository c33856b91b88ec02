#include "multiplayer/server/control_authority.h"

#include <algorithm>
#include <limits>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace multiplayer {

DESCRIBE(ControlAuthoritySystem);

namespace {

constexpr float SecondsBetweenElections = 0.5f;
/// By so much must another client be nearer to the server to take the bots over.
constexpr double WorthwhileGainSeconds = 0.1;

constexpr float SecondsUntilPauseWatch = 10;

}  // namespace

void ClientOwnershipManager::SetController(const Connection& connection) {
    if (IsCurrentClientControl(connection)) return;
    _currentClientControl = connection;
    for (const auto& object : _netControleds) _server.SetOwner(object, connection);
}

void ClientOwnershipManager::AssignControled(Weak<NetworkBehaviour> object) {
    if (!IsControled(object)) _netControleds.push_back(object);
    _server.SetOwner(object, _currentClientControl);
}

void ClientOwnershipManager::RemoveControled(const Weak<NetworkBehaviour>& object) {
    if (std::erase(_netControleds, object) > 0) _server.SetOwner(object, nullptr);
}

bool ClientOwnershipManager::IsControled(const Weak<NetworkBehaviour>& object) const {
    return std::ranges::find(_netControleds, object) != _netControleds.end();
}

double ClientOwnershipManager::GetRtt() const {
    return _currentClientControl ? _currentClientControl->RoundTripSeconds() : std::numeric_limits<double>::max();
}

void ControlAuthoritySystem::Init(NetworkServer& server) {
    _clientControl.emplace(server);
}

void ControlAuthoritySystem::SetOwned(const Connection& connection, Weak<NetworkBehaviour> relay) {
    if (std::ranges::find(_readyConnForBotControl, connection) == _readyConnForBotControl.end()) {
        _readyConnForBotControl.push_back(connection);
    }
    _clientControl->RemoveControled(relay);
    _clientControl->Give(relay, connection);
}

void ControlAuthoritySystem::SetNotReadyToControlBot(const Connection& connection) {
    std::erase(_readyConnForBotControl, connection);
    if (_clientControl->IsCurrentClientControl(connection)) Elect(GetBestConnection());
}

void ControlAuthoritySystem::StartGame() {
    Elect(GetBestConnection());
    StartRoutine(Monitor());
    StartRoutine(WatchForPauses());
}

ControlAuthoritySystem::Connection ControlAuthoritySystem::GetBestConnection() const {
    const auto best = std::ranges::min_element(_readyConnForBotControl, {},
                                               [](const auto& each) { return each->RoundTripSeconds(); });
    return best == _readyConnForBotControl.end() ? Connection() : *best;
}

void ControlAuthoritySystem::Elect(const Connection& connection) {
    _clientControl->SetController(connection);
    OnChangedControl.Raise(connection);
}

Routine ControlAuthoritySystem::Monitor() {
    for (;; co_await WaitSeconds(SecondsBetweenElections)) {
        const auto best = GetBestConnection();
        if (!best || _clientControl->IsCurrentClientControl(best)) continue;
        if (_clientControl->GetRtt() - best->RoundTripSeconds() > WorthwhileGainSeconds) Elect(best);
    }
}

Routine ControlAuthoritySystem::WatchForPauses() {
    for (co_await WaitSeconds(SecondsUntilPauseWatch);; co_await WaitSeconds(SilenceWatch::SecondsBetweenLooks)) {
        for (const auto& connection : std::vector(_readyConnForBotControl)) CheckForPause(connection);
    }
}

void ControlAuthoritySystem::CheckForPause(const Connection& connection) {
    if (!_silences[connection->Id()].IsTooLong(connection->LastMessageTime())) return;
    Log::Info("Set as bot: {}", connection->Id());
    connection->Disconnect("Silence");
}

}  // namespace multiplayer
