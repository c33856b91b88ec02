#include "tests/driver/menu_scene.h"

#include "menu/startup/open.h"
#include "race/session/race_scenes.h"
#include "services/events/loading_events.h"
#include "services/user/load_scene_data.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

void WaitForMenu(Driver& driver, void (*go)()) {
    bool hasArrived = false;
    Tracked listener;
    const auto arrive = [&] { hasArrived = true; };
    MenuFeatures::ReplaceFirstScreen.Set(Bind(&listener, arrive));
    EventManager::LoadTutorial.Set(Bind(&listener, [&] {
        arrive();
        return Task<>();
    }));
    go();
    constexpr double longestStart = 300;  // On a network that comes and goes.
    driver.WaitUntil("the menu", [&] { return hasArrived; }, longestStart);
}

const CommandSet menuCommands{
    {"launch-menu", "", "start the game, and stay in the menu scene",
     [](Driver& driver, Words&) { LaunchIntoMenu(driver); }},
};

}  // namespace

void LaunchIntoMenu(Driver& driver) {
    WaitForMenu(driver, StartGame);
}

void ReturnToMenu(Driver& driver) {
    WaitForMenu(driver, [] {
        EventManager::LoadNewScene(New<LoadSceneData>({.SceneName = RaceScenes::Menu, .UnLoadMainMenu = false}));
    });
    driver.RunFrames(2);  // The scenes that it replaces go.
}

}  // namespace driver
