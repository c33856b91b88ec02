#pragma once

#include "engine/scene/component.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Starts the match server beside it for the race that is loaded, and joins it as the only player: an online race in
/// one process, for trials.
class HostStarter : public Component {
public:
    DESCRIBED(HostStarter);

private:
    void WhenStarted() override;
};

}  // namespace multiplayer
