// Whether the player can go on.

#include "engine/core/global.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "menu/loading/loading_manager.h"
#include "race/session/race_manager.h"
#include "tests/driver/controls.h"
#include "tests/driver/truths/menu_standing.h"

namespace driver {
namespace {

std::string LoadingScreen() {
    const auto screen = menu::LoadingManager::Instance();
    if (!screen || !screen->IsActiveAndEnabled()) return "";
    std::string scenes;
    for (const auto& scene : Scenes::Loaded()) scenes += " " + scene->Name();
    return "it covers" + scenes;
}

/// The menu that has had a screen. A new one may take its time until its first.
struct Standing {
    Weak<LayerManager> Menu;
};

std::string DeadMenu() {
    auto& standing = Global<Standing>().Menu;
    if (!OpenScreens().IsEmpty()) standing = LayerManager::Instance();
    if (!standing || race::RaceManager::Instance() || !ControlsInReach().empty()) return "";
    const auto names = standing->GetShowingLayerType().Select(&EnumName<LayerType>).Items();
    return names.empty() ? "it has no screen" : "it shows " + Strings::Join(", ", names);
}

constexpr double SecondsToLoad = 60;    // On the slowest line, or while another player's device loads.
constexpr double SecondsToAnswer = 20;  // The spinner lets the player go after eight.

const TruthSet standstillTruths{
    {"The loading screen goes by itself.", LoadingScreen, SecondsToLoad},
    {"In the menu there is always something to tap.", DeadMenu, SecondsToAnswer},
};

}  // namespace
}  // namespace driver
