#pragma once

#include "multiplayer/match/match_notices.h"

namespace multiplayer {

/// The round trip to the matchmaking server, with the region of the match servers in use.
class MatchmakingPingUi : public Component {
public:
    DESCRIBED(MatchmakingPingUi);

    void UpdatePingLobby(int ping);
    /// Allows longer pings than a race does.
    static ConnectionQuality EvaluateConnectionQuality(int ping);
    /// The region's code for the match server in use, or else its address.
    static std::string AddressToCodeName();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    Task<> ListenLater();

    Weak<Text> _pingText;
};

}  // namespace multiplayer
