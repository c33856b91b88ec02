/*
 * Tells the checks what the menu shows right now: OnTop looks only into the first entry of the
 * stack that OpenScreens returns, and both give null while nothing can be judged.
 */
#include "tests/driver/truths/menu_standing.h"

#include "menu/loading/loading_manager.h"

namespace driver {
namespace {

bool IsLoading() {
    const auto screen = menu::LoadingManager::Instance();
    return screen && screen->GetObject()->IsActiveInHierarchy();
}

}  // namespace

List<Shared<ShowLayerData>> OpenScreens() {
    const auto menu = LayerManager::Instance();
    const auto screens = menu && !menu->IsStackShowing() && !IsLoading() ? menu->GetShowedLayerStack() : nullptr;
    // A null list counts as empty, so Last is read only from a real one.
    return screens.IsEmpty() || screens.Last()->ShowType != ShowLayerType::Root ? nullptr : screens;
}

Weak<LayerBase> OnTop(LayerType layer) {
    const auto screens = OpenScreens();
    const bool isOnTop = !screens.IsEmpty() && screens.First()->LayerTypes.Contains(layer);
    return isOnTop ? LayerManager::Instance()->GetLayer(layer) : nullptr;
}

}  // namespace driver
