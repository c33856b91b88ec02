#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/record.h"

namespace data {

/// What the settings of a private room offer. Times are in seconds.
struct LobbyRoomSetting {
    DESCRIBED(LobbyRoomSetting);

    List<MultiPlayMode> Modes{};
    List<int> NumberOfPlayers{};
    List<int> NumberOfLaps{};
    int TimeToDissolve{};  ///< Until a room that its owner leaves untouched is dissolved.
    int InviteTimeOut{};   ///< Until a player can be invited again.
    int TimeForceReady{};  ///< The countdown before a match; 0 leaves it to the caller.
};

}  // namespace data
