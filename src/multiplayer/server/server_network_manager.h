#pragma once

#include <map>
#include <optional>
#include <set>

#include "common/components/singleton.h"
#include "data/records/match/start_up.h"
#include "engine/netplay/network_server.h"
#include "multiplayer/match/match_messages.h"

namespace multiplayer {

class ClientConnection;
class Herald;

/// Runs one match on its own server: lets the players in, starts the race when all are there or have been waited for,
/// gives each car to its player or to the bots, and ends the process some time after the last player has gone.
class ServerNetworkManager : public MonoSingleton<ServerNetworkManager> {
public:
    DESCRIBED(ServerNetworkManager);

    using Connection = NetworkServer::Connection;

    /// Only those who know one of the seats' tokens may connect, and each drives the car of that seat. Listens at the
    /// local address `host`, by default all. Throws `IoError` when the port cannot be had.
    void StartServerGame(int port, int clientCount, int vehicleCount, List<Shared<StartUp::SeatToken>> seats,
                         const std::string& host = {});
    /// Ends the process, unless a player has come back.
    void ShutdownServer();

    int Port() const { return _server->Port(); }

    Event<int> OnPlayerIn;  ///< With the seat, each time that a player takes it.

private:
    /// The seat that a connection may take, by its token; -1 for none.
    int SeatOf(const Bytes& greeting) const;
    void OnConnected(Connection connection);
    void OnPlayerWanted(Connection connection);
    void OnNetworkIdSet(Connection connection);
    void OnSyncComplete(Connection connection);
    void OnDisconnected(Connection connection);

    void StartRace();
    void WelcomeBack(const Connection& connection, int seat);
    void LeaveToBots(const Connection& connection, int seat);
    void ShutdownAfter(float seconds);

    Weak<Herald> HeraldOf(int seat) const;
    /// The seat that a connection has announced; -1 for none.
    static int AnnouncedSeat(const Connection& connection);
    Connection OtherWithSeat(const Connection& connection, int seat) const;
    int ReadyCount() const { return static_cast<int>(_readySeats.size()); }

    Weak<ClientConnection> _playerTemplate;
    float _waitOtherClientTimeout = 15;  ///< From the first player to the race's start.

    std::optional<NetworkServer> _server;
    List<Shared<StartUp::SeatToken>> _seats;
    std::set<int> _readySeats;  ///< Those whose player is there and has said so.
    int _maxClient = 0;
    int _vehicleCount = 0;
    bool _hasStartedRace = false;
    std::map<int, Tick> _startPauseTick;  ///< By network id: from where the car's player has to catch up.
    RoutineHandle _countdownStartRace;
    RoutineHandle _shutdown;
};

}  // namespace multiplayer
