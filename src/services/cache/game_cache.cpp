#include "services/cache/game_cache.h"

#include "common/events/static_event_broker.h"
#include "engine/core/global.h"

namespace services {

GameCache& GameCache::Current() {
    return Global<GameCache>();
}

void GameCache::SetIsOpenTutPvP(bool isOpen) {
    Broker().OnOpenTutPvP.Raise(isOpen);
    _isOpenTutPvP = isOpen;
}

}  // namespace services
