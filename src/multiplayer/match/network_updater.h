#pragma once

#include "common/stats/modifiable_stat.h"
#include "multiplayer/match/tick.h"
#include "race/loop/core_updaters.h"

namespace multiplayer {

/// Drives the loop of an online race: in whole ticks, paced by the clock that all its machines share. After a lost
/// connection it replays the ticks that were missed, several a frame.
class NetworkUpdater final : public ICoreUpdater {
public:
    static constexpr int MaxAllowedTickDiff = 2;
    static constexpr int RECONNECT_SPEED = 15;         ///< How many ticks a replay runs in each frame.
    static constexpr float RECONNECT_SCALE_TIME = 20;  ///< How much faster the game's time runs during a replay.

    static Shared<NetworkUpdater> Instance();
    static NetworkUpdater& Get() { return *Instance(); }

    void Process(float dt) override;
    /// Forgets the last race.
    void Refresh();
    /// Prepares a replay from that tick. It begins once `IsReconnecting` is set.
    void StartReconnect(Tick pauseTick);
    /// Whether other human players take part.
    static bool CheckNumOfClients();

    /// The tick that the loop has run last, or runs now.
    Tick CurrentTick() const { return _currentTick; }
    double CurrentTime() const { return _localTime; }
    bool HasReplay() const { return _reconnectTicks >= 0; }

    bool IsReconnecting = false;  ///< The loop waits for its replay, or runs it.
    double StartGameTime = 0;     ///< When this client's race began, by the shared clock; 0 before.

private:
    void ProcessLive(float dt);
    void ReconnectProcess();
    void RunTick();
    void FinishReplay(double now);

    Shared<FloatStatModify> _timeScaler =
        New<FloatStatModify>("Reconnect Controller", FloatStatModify::Multiply, RECONNECT_SCALE_TIME);
    double _localTime = 0;       ///< Follows the frames, within two ticks of the shared clock.
    double _lastUpdateTime = 0;  ///< `_localTime` when ticks were last counted.
    double _timer = 0;           ///< Time not spent on ticks yet; up to half a tick below 0.
    bool _hasReceivedFirstTime = false;
    Tick _currentTick;
    int _reconnectTicks = -1;  ///< How many are left to replay; -1 without a replay.
};

}  // namespace multiplayer
