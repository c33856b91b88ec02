#include "menu/pvp/entry/find_match_button.h"

#include "engine/core/describe.h"
#include "menu/pvp/open.h"
#include "services/cache/game_cache.h"
#include "services/events/tutorial_events.h"

namespace menu {

DESCRIBE(FindMatchButtonHandle, METHOD(OnFindRankMatch));

void FindMatchButtonHandle::OnFindRankMatch() {
    EventManager::OnCompletePvPTutorial.Raise();
    if (GameCache::Current().IsOpenTutPvP()) GameCache::Current().SetIsOpenTutPvP(false);
    ShowFindMatchLayer();
}

}  // namespace menu
