/*
 * Starts the selected campaign race from the menu. A press chooses the bots, works out which
 * bundles they and the track need, and either goes on to OnPlayMatch or offers the download, whose
 * end leads there through StartAfterDownload. OnPlayMatch loads the picture for the loading
 * screen, clears the menu's layers, hands the race over and asks for the new scene. Both ways in
 * share _isStarting, which stays set after a successful start and is released on failure or while
 * a download is on offer.
 */
#include "menu/campaign/prerace/play_match_button_play.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/race/car_enemy.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "engine/text/strings.h"
#include "menu/campaign/enemy_choice.h"
#include "menu/campaign/events.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/economy/energy.h"
#include "race/session/race_scenes.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/events/loading_events.h"
#include "services/race/game_mode_controller.h"
#include "services/remote/remote_config.h"
#include "services/user/load_scene_data.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

/// From the third map on, the variants of a car share the bundles of its family.
String BundleKeyOf(const String& model) {
    // At map index 2, a model "a_b_c" gives "a_b"; at index 1 it stays "a_b_c". A model without an
    // underscore is left whole on any map.
    const auto parts = Strings::Split(model.Str(), "_");
    const bool isVariant = parts.size() >= 2 && UserData::MapSelectedOnSectionIndex() >= 2;
    return isVariant ? String(parts[0] + "_" + parts[1]) : model;
}

/// What the bots and the track of the selected race need.
List<String> GetBundleNames() {
    const auto race = UserData::RaceData();
    auto keys = List<String>::New();
    for (const auto& enemy : race->Enemies) {
        const auto key = BundleKeyOf(ConfigData::GetCarEnemyInfoById(enemy->Id)->Model);
        // Several bots may drive the same car or variants of it, and each key is wanted once.
        if (!keys.Contains(key)) keys.Add(key);
    }
    auto names = List<String>::New();
    DownloadBundleHelper::AddBundleNames(names, keys);
    DownloadBundleHelper::AddMapBundleName(names, *race);
    return names;
}

String TipFor(int map, int level) {
    const auto tip = ConfigData::GetRaceLevelTip(map, level);
    // The level's own tip goes first, and the map's fills in where the level has none.
    return tip.IsNullOrEmpty() ? ConfigData::GetMapTipsConfig(map) : tip;
}

void RememberDifficulty(int map, int level) {
    // Only non-linear stages have a difficulty to remember, kept as one level per map.
    if (!UserData::SelectedStage().IsNonLinear()) return;
    auto difficulties = UserData::DictionaryDifficultSelectedOnMap();
    difficulties.Set(map, level);
    UserData::SetDictionaryDifficultSelectedOnMap(difficulties);
}

/// The race does not wait for the answer.
void PayEnergy(int map, int level) {
    const int remoteSeconds = FirebaseManager::PlayerEnergyRecoverTime();
    DataManagerStatic::ConsumeEnergy(New<ConsumeEnergyRequest>(
        {.MapIndex = map,
         .RaceIndex = level,
         .EnergyRecoverTime = remoteSeconds >= 1 ? remoteSeconds : ConfigData::GetEnergyRecoveryTime(0)}));
}

}  // namespace

DESCRIBE(PlayMatchButtonPlay);

Task<> PlayMatchButtonPlay::OnPlayButtonClicked(Weak<Button> button) {
    // Sets the flag and tests its old value in one step, so a second press during the awaits below
    // ends here.
    if (std::exchange(_isStarting, true)) co_return;

    try {
        GameModeController::SetGameMode(GameMode::PvE);
        // Has to come before the bundle check, which collects the models of the race's enemies.
        ChooseEnemies();
        if (CheckBundleEnough()) {
            button->SetInteractable(false);
            co_await OnPlayMatch();
            // Leaves without releasing _isStarting: the scene is about to change, and another
            // press must not start the race twice.
            co_return;
        }
    } catch (...) {
        Log::Exception("Starting a campaign race");
        // The button is held weakly and may have gone during the await.
        if (button) button->SetInteractable(true);
    }
    // Reached after a failure and also when a download is on offer. In the second case the flag
    // has to be free, or StartAfterDownload would give up at once.
    _isStarting = false;
}

bool PlayMatchButtonPlay::CheckBundleEnough() {
    return !OfferDownload(DownloadBundleHelper::FilterMissingBundles(GetBundleNames()),
                          Bind(this, [this] { StartAfterDownload(); }));
}

// Does not choose the bots again, because the bundles just downloaded are those of the bots chosen
// at the press.
Task<> PlayMatchButtonPlay::StartAfterDownload() {
    if (std::exchange(_isStarting, true)) co_return;
    try {
        co_await OnPlayMatch();
    } catch (...) {
        Log::Exception("Starting a campaign race");
        _isStarting = false;
    }
}

Task<> PlayMatchButtonPlay::OnPlayMatch() {
    const int map = UserData::MapSelectedOnSectionIndex();
    const int level = UserData::LevelSelectedOnSection();

    // The step that waits comes before anything is torn down. If it throws, the layers are still
    // in place and the caller lets the player try again.
    const auto picture = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<Sprite>(
        "Sprite/BackgroundLoading/" + ConfigData::GetRaceLevelLoadingImage(map, level));
    RememberDifficulty(map, level);

    LayerManager::Instance()->ClearData();
    if (GameCache::Current().IsOpenTutPvP()) GameCache::Current().SetIsOpenTutPvP(false);
    UserData::HandOverRace();
    // Map and level are captured by value, since the payment runs later, when this coroutine may
    // be over. It is registered before the scene change is requested.
    RaceScenes::PayOnceLoaded([=] { PayEnergy(map, level); });
    EventManager::LoadNewScene.CallIfSet(New<LoadSceneData>({.LoadingImage = picture,
                                                             .SceneName = RaceScenes::Preparation,
                                                             .Tip = TipFor(map, level),
                                                             .UnLoadMainMenu = false}));
}

}  // namespace menu
