#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Decides, whenever a room is drawn anew, whether its race is about to start: its owner is ready, and nobody is still
/// racing. Each player's device counts down by itself.
class LobbyForceReadyListener : public Component {
public:
    DESCRIBED(LobbyForceReadyListener);

    void OnSetupRoomDataComplete(const Lobby& room);
    /// In seconds: less when the owner has nobody to wait for.
    int GetCountDownReadyTime(const Lobby& room) const;

private:
    void StartCountDownReady(const Lobby& room);
    static void StopCountDownReady();
    /// At the end of the countdown: confirms the start, or leaves the room for want of content.
    static void ReadyStartLobbyMatch();

    int countDownReadyTime = 5;
    int countDownReadyTimeWaiting = 10;
};

}  // namespace menu
