#include "menu/pvp/entry/find_match_button.h"

#include "engine/core/describe.h"
#include "menu/pvp/open.h"
#include "menu/shared/events/tutorial_events.h"
#include "services/cache/game_cache.h"

namespace menu {

DESCRIBE(FindMatchButtonHandle, METHOD(OnFindRankMatch));

void FindMatchButtonHandle::OnFindRankMatch() {
    EventManager::OnCompletePvPTutorial.Raise();
    if (GameCache::Current().IsOpenTutPvP()) GameCache::Current().SetIsOpenTutPvP(false);
    ShowFindMatchLayer();
}

}  // namespace menu
