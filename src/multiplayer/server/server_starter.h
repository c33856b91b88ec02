#pragma once

#include <optional>

#include "engine/core/date_time.h"
#include "engine/net/link.h"
#include "engine/scene/component.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Starts the match that the command line describes, in the scene of a match server. Console commands may follow on the
/// standard input.
class ServerStarter : public Component {
public:
    DESCRIBED(ServerStarter);

    /// Whether the command line has all that a match needs.
    static bool HasRecords();

    DateTime ServerStartTime;  ///< When the match began, in UTC.

protected:
    void WhenStarted() override;
    void WhenDestroyed() override;
};

/// The same for a match that an allocator has asked for. An open link to the allocator shows that the server listens
/// and lives, and tells it who has come.
class Server : public ServerStarter {
public:
    DESCRIBED(Server);

private:
    void WhenStarted() override;
    void EachFrame() override;

    std::optional<engine::Link> _netManager;
};

}  // namespace multiplayer
