#pragma once

#include <map>
#include <optional>
#include <vector>

#include "common/components/singleton.h"
#include "engine/netplay/network_server.h"
#include "multiplayer/layer.h"
#include "multiplayer/match/silence.h"

namespace multiplayer {

/// Who drives the floating cars: those of the bots and of absent players. They all follow one client.
class ClientOwnershipManager {
public:
    using Connection = NetworkServer::Connection;

    explicit ClientOwnershipManager(NetworkServer& server) : _server(server) {}

    void SetController(const Connection& connection);
    void AssignControled(Weak<NetworkBehaviour> object);
    void RemoveControled(const Weak<NetworkBehaviour>& object);
    /// Gives a car that does not float to its player's client.
    void Give(const Weak<NetworkBehaviour>& object, const Connection& connection) {
        _server.SetOwner(object, connection);
    }

    const Connection& CurrentClientControl() const { return _currentClientControl; }
    bool IsCurrentClientControl(const Connection& connection) const { return connection == _currentClientControl; }
    bool IsControled(const Weak<NetworkBehaviour>& object) const;
    /// The round trip to the client that drives the floating cars; infinite when there is none.
    double GetRtt() const;

private:
    NetworkServer& _server;
    Connection _currentClientControl;
    std::vector<Weak<NetworkBehaviour>> _netControleds;
};

/// Gives each car of a match to the client that drives it. The bots go to the ready client with the shortest way to the
/// server, and a client that falls silent is disconnected.
class ControlAuthoritySystem : public GameSingleton<ControlAuthoritySystem> {
public:
    DESCRIBED(ControlAuthoritySystem);

    using Connection = NetworkServer::Connection;

    /// Call it before anything else.
    void Init(NetworkServer& server);

    /// Gives the car back to its player, who may drive bots too from now on.
    void SetOwned(const Connection& connection, Weak<NetworkBehaviour> relay);
    void SetAsFloating(Weak<NetworkBehaviour> relay) { _clientControl->AssignControled(relay); }
    void SetNotReadyToControlBot(const Connection& connection);

    void StartGame();
    void EndGame() { StopRoutines(); }

    Event<Connection> OnChangedControl;  ///< With the new controller, if there is one.

private:
    Connection GetBestConnection() const;
    void Elect(const Connection& connection);
    Routine Monitor();
    Routine WatchForPauses();
    void CheckForPause(const Connection& connection);

    std::optional<ClientOwnershipManager> _clientControl;
    std::vector<Connection> _readyConnForBotControl;
    std::map<int, SilenceWatch> _silences;  ///< By connection id.
};

}  // namespace multiplayer
