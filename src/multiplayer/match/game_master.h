#pragma once

#include "common/components/singleton.h"
#include "engine/core/list.h"
#include "multiplayer/layer.h"

namespace data::StartUp {
struct RaceRules;
}
namespace engine {
class NetworkServer;
}

namespace multiplayer {

class Herald;

/// Spawns the relays of a match's cars, on the match server.
class GameMaster : public GameSingletonPersistent<GameMaster> {
public:
    DESCRIBED(GameMaster);

    /// With the network ids from 0 up, and without owners. Returns the new ones.
    List<Weak<Herald>> SpawnHerald(NetworkServer& server, int count);
    const List<Weak<Herald>>& Heralds() const { return _heralds; }

    double RaceStartTime = 0;          ///< When the cars start to race, by the shared clock.
    Shared<StartUp::RaceRules> Rules;  ///< Absent for a race that nobody has described.

private:
    Weak<Herald> _heraldTemplate;
    List<Weak<Herald>> _heralds = List<Weak<Herald>>::New();
};

}  // namespace multiplayer
