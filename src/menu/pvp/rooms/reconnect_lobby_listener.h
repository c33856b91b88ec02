#pragma once

#include "common/components/singleton.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Brings a player who has raced from a room back into it. The menu scene has one.
class ReconnectLobbyListener : public MonoSingleton<ReconnectLobbyListener> {
public:
    DESCRIBED(ReconnectLobbyListener);

    /// `onFail` runs at most once, whatever it is that fails.
    void ReconnectLobby(Action<> onFail);

private:
    void WhenCreated() override;

    Task<> StartConnect(Action<> onFail);
    static void SendServerReconnect();
};

}  // namespace menu
