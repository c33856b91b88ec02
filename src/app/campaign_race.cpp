/*
 * Fills the global stores that a campaign race reads, and picks its stage. `SelectCampaignStage`
 * needs the configuration, as even its range check asks `ConfigData`, so `StartCampaignStage`
 * loads first, then selects, then opens the preparation scene.
 */
#include "app/campaign_race.h"

#include "common/loading/loading_helper.h"
#include "data/config/campaign_queries.h"
#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/content/scene_loading.h"
#include "menu/campaign/enemy_choice.h"
#include "net/offline/local_account.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "race/session/race_scenes.h"
#include "services/race/game_mode_controller.h"
#include "services/user/user_data.h"

namespace app {
namespace {

template <class Root>
Task<Shared<Root>> LoadDesignFile(std::string_view name) {
    const auto bytes = co_await LoadingHelper::LoadConfigAsync(std::string(name));
    co_return ProtobufSerializer::Deserialize<Shared<Root>>(*bytes);
}

}  // namespace

Task<> LoadLocalGame() {
    // Configuration and player are checked apart, so that a player is still loaded when only the
    // configuration is there.
    if (!ConfigData::GetConfigData()) {
        ConfigData::SetMetaFileCollection(co_await LoadDesignFile<MetaFileCollection>(Config::NameFileMetaData));
        ConfigData::SetCarConfig(co_await LoadDesignFile<CarConfig>(Config::NameFileSharedData));
        ConfigData::SetBattleConfig(co_await LoadDesignFile<BattleConfig>(Config::NameFileBattleData));
        // Takes no arguments and works on what the setters have stored, so it has to follow all
        // three.
        ConfigData::MergeDataFile();
    }
    if (DataManagerStatic::PlayerData()) co_return;

    DataManagerStatic::SetPlayerData(LocalDatabaseManager::LoadUserData());
    co_await DataManagerStatic::GetAccount();
}

void SelectCampaignStage(int map, int level) {
    // Comes before any change, so a throw leaves the earlier selection as it was. The map is
    // tested first, so `GetMaxMatchOnMap` is asked only about a map that exists.
    if (map < 0 || map >= ConfigData::GetTotalMap() || level < 0 || level >= ConfigData::GetMaxMatchOnMap(map))
        throw RangeError(fmt::format("The campaign has no level {} on map {}", level, map));

    GameModeController::SetGameMode(GameMode::PvE);
    // The calls below are not told the stage, so it has to be selected before them.
    UserData::SelectStage({map, level});
    UserData::HandOverRace();
    UserData::GenerateNewTriggerStartRaceSessionID();
    ChooseEnemies();
}

Task<> StartCampaignStage(int map, int level) {
    co_await LoadLocalGame();
    SelectCampaignStage(map, level);
    co_await Scenes::LoadAsync(std::string(RaceScenes::Preparation));
}

}  // namespace app
