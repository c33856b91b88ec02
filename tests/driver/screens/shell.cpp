/*
 * Opens the language panel and the main menu's bars. The bars need a main screen under them and
 * two events after loading, and the shortcuts build on that by unfolding once the bars are up.
 */
#include "common/events/static_event_broker.h"
#include "engine/animation/tweens.h"
#include "engine/scene/scene.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shell/open.h"
#include "menu/shell/shortcuts/main_menu_show_hide_item.h"
#include "tests/driver/screens.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

/// Shows the bars as they lie over a main screen, with all features open.
void ShowBars() {
    QuickShowStack(
        {LayerType::MainPvPLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer, LayerType::ShortcutLayer},
        ShowLayerType::Root, [](auto) {
            // The delay starts in the stack's callback, so the events come after the layers that
            // are to react to them.
            Tweens::Delay(0.1f, [] {
                EventManager::OnCheckTopbarLayer.Raise(true);
                Broker().OnCompleteLoadingMainMenu.Raise();
            });
        });
}

// The half second leaves time for the stack and its 0.1 second delay. MainMenuShowHideItem must
// exist by then, since the result of Find is used directly.
void ShowShortcuts() {
    ShowBars();
    Tweens::Delay(0.5f, [] { Scenes::Find<MainMenuShowHideItem>()->ShowAnim(); });
}

const ScreenSet shellScreens{
    {LayerType::LanguageLayer, [] { ShowLanguagePanel(); }},
    {LayerType::TopBarLayer, ShowBars},
    {LayerType::ShortcutLayer, ShowShortcuts},
};

}  // namespace
}  // namespace driver
