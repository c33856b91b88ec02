#pragma once

#include "data/records/enums/ability_identity.h"
#include "data/records/record.h"

/// What a match server is told as it starts, each record as one argument: on its command line, or where one of them is
/// a secret, in a file.
namespace data::StartUp {

struct ConnectionInfo {
    DESCRIBED(ConnectionInfo);

    String IpAddress{};          ///< Where the clients find the server, which does not read it itself.
    std::uint16_t MirrorPort{};  ///< Where it listens.
    String ListenAddress{};      ///< The local address there; by default all.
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

/// How often an item can be used, and how soon again, at its best level.
struct ItemPace {
    DESCRIBED(ItemPace);

    AbilityIdentity Item{};
    int Uses{};
    float Cooldown{};  ///< In seconds.
};

/// What the server has to know of a race to tell driving from claiming. Without it, only what no car can do anywhere is
/// refused.
struct RaceRules {
    DESCRIBED(RaceRules);

    float LapLength{};  ///< In metres.
    int LapCount{};
    List<float> BoxRows{};    ///< How far round the lap there are item boxes, in order.
    List<float> TopSpeeds{};  ///< Of the cars, by seat, in m/s.
    List<Shared<ItemPace>> Items{};
};

}  // namespace data::StartUp
