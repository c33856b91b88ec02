#pragma once

#include <string>

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "race/layer.h"

namespace race {

class ICoreUpdater;

/// What a race needs of the features above it, which fill these in. All may stay empty.
struct SessionSlots {
    static SessionSlots& Current();

    /// Whether the tutorial runs this race.
    Handler<bool()> IsTutorial;

    /// Connects to the match server at that address and port.
    Action<String, int> StartMatchClient;
    /// The simulation's driver for an online race, with its state reset.
    Handler<Shared<ICoreUpdater>()> ResetNetworkUpdater;
    Action<std::string> JoinVoiceChannel;
    Action<> LeaveVoiceChannel;
    /// Whether a car model is on this device. While it is empty, all are.
    Handler<bool(String model)> HasBundleByModel;
};

}  // namespace race
