#include "menu/showroom/entry/scene_changes.h"

#include "common/loading/loading_helper.h"
#include "data/device/config.h"
#include "engine/content/scene_loading.h"
#include "engine/tasks/wait.h"
#include "menu/loading/open.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/open.h"
#include "net/store/social/showroom.h"
#include "race/session/race_scenes.h"
#include "services/cache/menu_entry.h"
#include "ui/popups/no_internet.h"

namespace menu::ShowRoomUtilities {

Task<bool> OnGotoShowRoom(String showRoomId, bool /*gotoMyShowRoom*/) {
    ShowLoadingShowRoomScene();

    const auto showRoom =
        co_await DataManagerStatic::GetShowRoomData(New<GetShowRoomDataRequest>({.AccountID = showRoomId}));
    if (!showRoom) {
        NoInternetHelper::CheckNoInternet({}, {}, {}, true);
        HideLoadingScene();
        co_return false;
    }
    Current().CurrentShowRoomData = showRoom;
    Current().GoToMyShowRoom = showRoom->AccountID == MineShowRoomID();
    LoadingMainMenuToShowRoom();
    co_return true;
}

Task<> LoadingMainMenuToShowRoom() {
    if (std::exchange(Current().IsInShowRoom, true)) co_return;  // A second tap.
    Config::Current().IsPlayed = true;
    co_await LoadingHelper::LoadSceneAsync(WorldScene, LoadMode::Additive);
    co_await NextFrame();
    co_await Scenes::UnloadAsync(std::string(RaceScenes::Menu));
}

Task<> ExitToMainMenu() {
    if (!std::exchange(Current().IsInShowRoom, false)) co_return;  // A second tap, which would bring a second menu.
    MenuEntry::Current().SetLayerToShowOnExit(OutGameLayer::MainMenuLayer);
    co_await Scenes::UnloadAsync(CarScene);
    co_await NextFrame();
    co_await Scenes::UnloadAsync(ScreenScene);
    co_await NextFrame();
    co_await LoadingHelper::LoadSceneAsync(std::string(RaceScenes::Menu), LoadMode::Additive);
    co_await NextFrame();
    co_await Scenes::UnloadAsync(WorldScene);
}

}  // namespace menu::ShowRoomUtilities
