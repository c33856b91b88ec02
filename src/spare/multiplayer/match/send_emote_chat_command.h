#pragma once

#include "multiplayer/match/network_data.h"

namespace multiplayer {

/// An emote as an action of its car. The match server keeps none: emotes are the heralds' calls.
struct SendEmoteChatCommandBlueprint {
    Shared<NetworkCommandBlueprint::Command> CreateCommand() const;

    std::int8_t NetworkId = 0;
    int EmoteId = 0;
};

}  // namespace multiplayer
