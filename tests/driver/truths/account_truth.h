#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "engine/json/json.h"
#include "tests/driver/truths/truth.h"

namespace standin {
class GameServer;
}

namespace driver {

inline constexpr std::string_view AgreementTruth = "After a minute online, device and server agree.";

/// The player's state as this program's game holds it, with the relations to other players. Null while the server's may
/// differ: without a network, asleep, in a race or the garage's tutorial, and before the player has been loaded.
Json HeldPlayer();

/// Holds a game to one truth: after a minute online, device and server agree on the player, however the game was
/// started.
class AccountWitness {
public:
    static constexpr double SecondsToAgree = 60;

    /// Call it after each frame, with the time that has gone by in the game. Now and then it asks for `HeldPlayer`,
    /// from whichever program the game runs in. Gives a complaint when the truth is broken, and otherwise nothing.
    template <class Held>
    std::string Watch(standin::GameServer& server, double seconds, Held held) {
        _sinceLastLook += seconds;
        return _sinceLastLook < SecondsBetweenLooks ? "" : Look(server, held(), std::exchange(_sinceLastLook, 0));
    }
    /// The same at once.
    std::string Look(standin::GameServer& server, const Json& held, double seconds);
    /// Whether the two have differed at the last look.
    bool IsInDoubt() const { return !_doubts.empty(); }

private:
    static constexpr double SecondsBetweenLooks = 5;

    double _sinceLastLook = 0;
    std::map<std::string, double> _doubts;  ///< For how long each field has differed.
};

}  // namespace driver
