#pragma once

#include <deque>
#include <set>

#include "common/components/singleton.h"
#include "common/events/event_object.h"
#include "engine/net/bad_network.h"
#include "engine/netplay/network_client.h"
#include "multiplayer/match/match_messages.h"
#include "multiplayer/match/silence.h"

namespace multiplayer {

class ClientConnection;
class Herald;

/// The player's side of an online race, from its loading to its end: joins the match server, starts the race with the
/// others, watches the connection, and comes back after a loss of it.
class ClientNetworkManager : public MonoSingleton<ClientNetworkManager> {
public:
    DESCRIBED(ClientNetworkManager);

    /// Makes one from the template, and connects. The token proves the player's seat.
    static void StartMatchClient(const String& address, int port);

    bool IsConnected() const { return _client.IsConnected(); }
    /// The results have been called for.
    bool HasEnded() const { return _hasEnded; }
    const NetworkClient& Connection() const { return _client; }
    template <NetworkMessage M>
    void Send(const M& message, Delivery delivery = Delivery::ReliableOrdered) {
        _client.Send(message, delivery);
    }
    /// The relays of the cars, in the order in which they have come.
    const List<Weak<Herald>>& Heralds() const { return _heralds; }
    bool IsPlayer(const ClientConnection* connection) const;

    /// For testers: nothing gets through the connection, either way, until it is lifted.
    void SetBlackout(bool isBlackout);

    /// The race's scene and cars are there, so that relays can be bound to them.
    bool HasLoadedScene = false;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void WhenPaused(bool isPaused) override;

    // Joining.
    void Connect();
    void OnConnected();
    void Ready();
    void OnHeraldSpawned(Weak<Herald> herald);
    void OnHeraldDespawned(Weak<Herald> herald);
    void OnStartRace();
    void ResetLoop();
    void StartGame();
    void RequestSyncHandler(RequestSyncMessage message);

    // Watching.
    Routine WatchConnection();
    void CheckConnection();
    void CheckHighPing();
    void CalcAveragePing();
    void CheckSilence();

    // Coming back.
    void OnDisconnected(DisconnectReason reason, const std::string& text);
    Routine Reconnect();
    void OnReconnectFailed();
    /// Tells a player who is still racing that the race is over for them. Whoever has finished gets the results.
    void BackToMainMenu(bool hasInternet);

    // The end.
    void OnHeralConfirmEndRace(int networkId);
    /// Shows the results, with those who have yet to finish as they stand.
    void EndRace();
    void LogEndgameSuddenlyPvPFirebaseEvent(bool returnWhenGameEnd);
    void Shutdown();

    Weak<Herald> _heraldTemplate;
    Weak<ClientConnection> _playerTemplate;
    Weak<EventObject> _startEngine;  ///< Raised when the engines may be revved.
    int _highPingThresold = 500;     ///< Milliseconds.
    float _timeThresoldDisconnect = 5;
    float _timeThresoldCountHighPing = 3;
    int sampleSize = 1000;

    NetworkClient _client;
    String _address;
    int _port = 0;
    List<Weak<Herald>> _heralds = List<Weak<Herald>>::New();
    std::set<int> _heraldEndRaces;  ///< Whose finish is settled.
    bool _hasEnded = false;
    NetworkConditions _conditions;

    bool _isConnecting = true;  ///< False after a loss: first, the network must be back.
    int _disconnectCount = 0;
    std::deque<float> pingSamples;
    float _averagePing = 0;
    SilenceWatch _silence;
    int _highPingCount = 0;
    float _timerHighPing = 0;
    bool _hasCountHighPing = false;
    double _startPauseTime = 0;
    RoutineHandle _start;
    RoutineHandle _replay;  ///< To come, for a start that others have had already.
    RoutineHandle _watch;
    RoutineHandle _reconnect;
};

}  // namespace multiplayer
