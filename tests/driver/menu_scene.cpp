/*
 * Starts the game or leaves a race, and holds the script until the menu can be used. Both ways go
 * through WaitForMenu, which is given the action as a function and polls until a new layer manager
 * shows its home or the tutorial is asked for.
 */
#include "tests/driver/menu_scene.h"

#include "engine/gui/screen_reader.h"
#include "menu/shared/events/screen_events.h"
#include "race/session/race_scenes.h"
#include "services/events/loading_events.h"
#include "services/user/load_scene_data.h"
#include "tests/driver/script.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

void WaitForMenu(Driver& driver, void (*go)()) {
    // Has to be read before go(): when the menu is loaded again, the old manager may still be
    // there, and only a different one proves that the new menu has come.
    const auto former = LayerManager::Instance();
    bool isNewPlayer = false;
    Tracked listener;
    // Set before go(), so that the request cannot come too early to be noticed. It only raises the
    // flag, which ends the wait for a new player, who has no home screen to wait for.
    EventManager::LoadTutorial.Set(Bind(&listener, [&] {
        isNewPlayer = true;
        return Task<>();
    }));
    go();
    constexpr double longestStart = 300;  // On a network that comes and goes.
    const auto hasArrived = [&] {
        // A device with two accounts asks who is playing.
        const auto account = Driver::Visible("SignInButton");
        // Tried at every poll, so the button is pressed once it can be reached, even if it shows
        // up late.
        if (const auto place = account ? ScreenReader::PressPoint(account) : std::nullopt) driver.Hold(*place, 0);
        return isNewPlayer || (LayerManager::Instance() != former && IsInMenu());
    };
    driver.WaitUntil("the menu", hasArrived, longestStart);
}

const CommandSet menuCommands{
    {"launch-menu", "", "start the game, up to the home", [](Driver& driver, Words&) { LaunchIntoMenu(driver); }},
};

}  // namespace

bool IsInMenu() {
    const auto manager = LayerManager::Instance();
    if (!manager || manager->IsStackShowing() || Driver::Visible("LoadingScreen")) return false;
    const auto stack = manager->GetShowedLayerStack();
    // Last() is asked only of a stack that is not empty. A top layer of another type than Root
    // means that something lies over the home.
    return !stack.IsEmpty() && stack.Last()->ShowType == ShowLayerType::Root;
}

void LaunchIntoMenu(Driver& driver) {
    WaitForMenu(driver, StartGame);
}

void ReturnToMenu(Driver& driver) {
    WaitForMenu(driver, [] {
        EventManager::LoadNewScene(New<LoadSceneData>({.SceneName = RaceScenes::Menu, .UnLoadMainMenu = false}));
    });
    driver.RunFrames(2);  // Until the scenes that it replaces have gone.
}

}  // namespace driver
