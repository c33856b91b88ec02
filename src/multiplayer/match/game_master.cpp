#include "multiplayer/match/game_master.h"

#include "engine/core/describe.h"
#include "engine/netplay/network_server.h"
#include "engine/scene/instantiate.h"
#include "multiplayer/match/herald.h"

namespace multiplayer {

DESCRIBE(GameMaster, FIELD(_heraldTemplate));

List<Weak<Herald>> GameMaster::SpawnHerald(NetworkServer& server, int count) {
    auto spawned = List<Weak<Herald>>::New();
    for (int id = 0; id < count; ++id) {
        const auto herald = Instantiate(_heraldTemplate);
        herald->NetworkId = static_cast<std::int8_t>(id);
        if (Rules) herald->Judge.emplace(Rules, id, RaceStartTime);
        server.Spawn(herald);
        spawned.Add(herald);
        _heralds.Add(herald);
    }
    return spawned;
}

}  // namespace multiplayer
