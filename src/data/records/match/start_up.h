#pragma once

#include "data/records/record.h"

/// What a match server is told on its command line, each record as one argument.
namespace data::StartUp {

struct ConnectionInfo {
    DESCRIBED(ConnectionInfo);

    String IpAddress{};          ///< Where the clients find the server, which does not read it itself.
    std::uint16_t MirrorPort{};  ///< Where it listens.
};

struct LobbyData {
    DESCRIBED(LobbyData);

    int ClientCount{};  ///< Human players.
    int BotCount{};
    int LobbyId{};
};

/// Where the allocator waits for the server's link.
struct AllocInfo {
    DESCRIBED(AllocInfo);

    int AllocPort{};
    String AllocKey{};
};

/// A human player's place among the cars, and the secret that proves a connection to be that player's. Never log it.
struct SeatToken {
    DESCRIBED(SeatToken);

    int NetworkId{};
    String Token{};
};

struct SeatTokens {
    DESCRIBED(SeatTokens);

    List<Shared<SeatToken>> Seats{};
};

}  // namespace data::StartUp
