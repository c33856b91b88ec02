/*
 * Fills the hooks through which the race session reaches the online layer: one starts a match
 * client, one supplies the updater, and one gives the car debugger its clock. They are set when
 * the component is created.
 */
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/network_updater.h"
#include "race/hud/elements/connection_notices.h"
#include "race/session/session_slots.h"

namespace multiplayer {

/// Lets a race run online.
class MatchSlots : public Component {
public:
    DESCRIBED(MatchSlots);

private:
    void WhenCreated() override {
        SessionSlots::Current().StartMatchClient = &ClientNetworkManager::StartMatchClient;
        // Refreshes the updater before handing it over as the session's `ICoreUpdater`.
        SessionSlots::Current().ResetNetworkUpdater = [] {
            NetworkUpdater::Instance()->Refresh();
            return Shared<ICoreUpdater>(NetworkUpdater::Instance());
        };
        CarDebugger::Source() = [] {
            const auto& updater = *NetworkUpdater::Instance();
            return CarDebugger::Reading{static_cast<float>(updater.CurrentTime()), updater.CurrentTick().Value};
        };
    }
};

DESCRIBE(MatchSlots);

}  // namespace multiplayer
