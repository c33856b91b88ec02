#include <algorithm>

#include "app/campaign_race.h"
#include "common/events/static_event_broker.h"
#include "data/config/campaign_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/rules/race/race_rewards.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "engine/scene/component.h"
#include "engine/tasks/wait.h"
#include "menu/downloads/open.h"
#include "menu/loading/open.h"
#include "menu/startup/open.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/player.h"
#include "race/session/race_scenes.h"
#include "services/events/loading_events.h"
#include "services/user/load_scene_data.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"

namespace app {
namespace {

struct CampaignStage {
    int Map = 0;
    int Level = 0;
};

std::vector<CampaignStage> AllStages() {
    std::vector<CampaignStage> stages;
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level) stages.push_back({map, level});
    }
    return stages;
}

bool HasPassed(CampaignStage stage) {
    return Rules::IsWinningPlace(ConfigData::GetRaceLevel(stage.Map, stage.Level),
                                 Rules::BestPlaceSoFar(*DataManagerStatic::PlayerData(), stage.Map, stage.Level));
}

/// The first that is unfinished. When none is, they come round in turn.
CampaignStage NextStage() {
    const auto stages = AllStages();
    if (const auto open = std::ranges::find_if_not(stages, HasPassed); open != stages.end()) return *open;

    const int stagesBehind = std::max(UserData::Current().MatchDisplayIndexSelectedOnSection, 0);
    return stages.at(stagesBehind % stages.size());
}

BundleResourceCheckResult CheckBundles(CampaignStage stage) {
    List<String> names;
    DownloadBundleHelper::AddMapBundleName(names, *ConfigData::GetRaceLevel(stage.Map, stage.Level));
    DownloadBundleHelper::AddEquippedCarBundles(names);
    return {DownloadBundleHelper::FilterMissingBundles(names)};
}

/// Finishes when the player has closed the popup, and any that followed it.
Task<> OfferDownload(List<String> bundleNames) {
    co_await DownloadBundleHelper::ShowDownloadPopup(bundleNames, {}, {}, {}, false);
    Broker().OnCompleteLoadingMainMenu.Raise();
    co_await WaitUntil([] {
        const auto layers = LayerManager::Instance();
        return !layers->IsStackShowing() && layers->GetShowedLayerStack().IsEmpty();
    });
}

}  // namespace

/// Takes the place of the menu's screens: wherever one would open, it starts the player's next campaign stage. It lives
/// on the persistent root.
class CampaignLoop : public Component {
public:
    DESCRIBED(CampaignLoop);

private:
    void WhenCreated() override {
        MenuFeatures::ReplaceFirstScreen.Set(Bind(this, &CampaignLoop::RaceOn));
        Broker().OnCompleteLoadingMatch += Bind(this, [this] { _isRaceLoading = false; });
    }

    Task<> RaceOn() {
        // The scenes that the menu replaces have to be gone first.
        co_await WaitFrames(2);
        // A race that cannot start comes back here, and would do so for ever.
        if (_isRaceLoading) co_await ShowRetryNotice();

        auto stage = NextStage();
        if (const auto check = CheckBundles(stage); !check.HasEnoughResources()) {
            co_await OfferDownload(check.ListBundleNameMissing);
            if (!CheckBundles(stage).HasEnoughResources()) stage = {};
        }

        SelectCampaignStage(stage.Map, stage.Level);
        _isRaceLoading = true;
        EventManager::LoadNewScene(New<LoadSceneData>(
            {.LoadingImage = Content::Find<Sprite>(ConfigData::GetRaceLevelLoadingImage(stage.Map, stage.Level)),
             .SceneName = RaceScenes::Preparation,
             .Tip = ConfigData::GetRaceLevelTip(stage.Map, stage.Level),
             .UnLoadMainMenu = false}));
    }

    bool _isRaceLoading = false;
};

DESCRIBE(CampaignLoop);

}  // namespace app
