#include "menu/showroom/entry/showroom_loading_manager.h"

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "engine/tasks/wait.h"
#include "menu/loading/open.h"
#include "menu/showroom/cars/showroom_car_manager.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/entry/scene_changes.h"
#include "menu/showroom/events.h"
#include "net/store/garage/cars.h"
#include "race/session/race_scenes.h"
#include "services/analytics/analytics.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(ShowRoomLoadingManager, FIELD(resourcesManager), FIELD(services));

void ShowRoomLoadingManager::WhenCreated() {
    ShowRoomEventManager::OnExitShowRoom += Bind(this, &ShowRoomLoadingManager::OnExitShowRoom);
    ShowRoomEventManager::OnUpgrade += Bind(this, [] { ShowRoomEventManager::OnReloadUI.Raise(); });
    ShowRoomEventManager::OnReload.Set(Bind(this, &ShowRoomLoadingManager::ReloadData));
}

Task<> ShowRoomLoadingManager::OnEnterShowRoom() {
    DataManagerStatic::CacheCarIcon();
    try {
        co_await WaitUntil([] { return !Scenes::Named(RaceScenes::Menu); }, DestructionToken());
        services->SetActive(true);
        co_await LoadShowRoom();
        co_await LoadAdditveScene();
        co_await LoadDataCompleted();
    } catch (...) {
        if (!IsAlive()) co_return;
        Log::Exception("Loading the showroom");
        GiveUp();
    }
}

Task<> ShowRoomLoadingManager::ReloadData() {
    try {
        co_await LoadShowRoom();
        co_await LoadDataCompleted();
    } catch (...) {
        if (!IsAlive()) co_return;
        Log::Exception("Loading another showroom");
        GiveUp();
    }
}

Task<> ShowRoomLoadingManager::LoadShowRoom() {
    if (const auto cars = ShowRoomCarManager::Instance()) cars->ClearShowRoomCars();
    if (const auto data = ShowRoomDataManager::Instance()) co_await data->LoadShowRoomData();
    co_await resourcesManager->LoadCharacter();
    const auto level = co_await resourcesManager->LoadLevel(ShowRoomDataManager::ShowRoomData());
    if (!level) co_return;
    co_await level->SetData(ShowRoomDataManager::PlayerData(), ShowRoomDataManager::ShowRoomData(),
                            ShowRoomDataManager::IsMineShowRoom());
}

Task<> ShowRoomLoadingManager::LoadAdditveScene() {
    for (const auto* scene : {ShowRoomUtilities::ScreenScene, ShowRoomUtilities::CarScene}) {
        co_await NextFrame();
        co_await LoadingHelper::LoadSceneAsync(scene, LoadMode::Additive);
    }
    co_await WaitFrames(2);
}

Task<> ShowRoomLoadingManager::LoadDataCompleted() {
    Broker().OnCompleteLoadingShowroom.Raise();
    ShowRoomEventManager::OnReloadUI.Raise();
    ChannelCenter::Invoke(Channels::OnDoneLoadingToShowroom);
    FirebaseManager::FirebaseEvent("showroom")->LogEvent();
    ShowRoomEventManager::ActiveCharacterCamera.CallIfSet(true);
    ShowRoomEventManager::OnLoadingDataCompleted.Raise();
    co_await ShowRoomEventManager::OnReloadChangeFloorUI.CallIfSet();
    HideLoadingScene();
}

void ShowRoomLoadingManager::OnExitShowRoom() {
    ShowLoadingShowRoomScene();
    Leave();
}

Task<> ShowRoomLoadingManager::Leave() {
    if (services) Destroy(services);
    return ShowRoomUtilities::ExitToMainMenu();
}

Task<> ShowRoomLoadingManager::GiveUp() {
    co_await Leave();
    NoInternetHelper::CheckNoInternet({}, {}, {}, true);
}

}  // namespace menu
