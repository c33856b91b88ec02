/*
 * Loads the map scene and then the layout, activating the first before the second begins. Then it
 * enables what depends on them: the race's manager, the director if there is one, the item lookup
 * and lastly the loop driver, local for PvE and networked for PvP. A scene that fails to load
 * abandons the race, and those steps are skipped.
 */
#include "race/session/gameplay_starter.h"

#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "race/items/pickups/game_item.h"
#include "race/loop/core_updaters.h"
#include "race/session/race_scenes.h"
#include "race/session/session_slots.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(GameplayStarter, FIELD(_mapName), FIELD(_layoutName), FIELD(_manager), FIELD(_director).Optional(),
         FIELD(_gameItemSpatial));

Routine GameplayStarter::Start() {
    const std::array keys{_mapName->Value(), _layoutName->Value()};
    try {
        for (const auto& key : keys) {
            const auto load = SceneLoad::Begin(key, LoadMode::Additive);
            co_await load->Ready();
            Log::Info("Loaded scene: {}", key);
            co_await load->Activate();
        }
    } catch (const std::exception& error) {
        RaceScenes::Abandon(this, error.what());
        co_return;
    }

    _manager->SetEnabled(true);
    if (_director) _director->SetActive(true);
    _gameItemSpatial->PrecalculateSurroundingKeys();
    InstallLoopDriver();
}

void GameplayStarter::InstallLoopDriver() {
    const auto& slots = SessionSlots::Current();
    switch (GameStatic::Network()) {
        case GameMode::PvE: return LocalUpdater::Init();
        case GameMode::PvP:
            // The match client is started before the network updater is installed as the one that
            // drives the loop.
            slots.StartMatchClient(GameStatic::Race().MirrorAddress, GameStatic::Race().MirrorPort);
            return GameCoreUpdater::SetUpdater(slots.ResetNetworkUpdater());
    }
    throw RangeError("The race is neither local nor online");
}

}  // namespace race
