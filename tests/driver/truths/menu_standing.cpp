#include "tests/driver/truths/menu_standing.h"

namespace driver {

List<Shared<ShowLayerData>> OpenScreens() {
    const auto menu = LayerManager::Instance();
    const auto screens = menu && !menu->IsStackShowing() ? menu->GetShowedLayerStack() : nullptr;
    return screens.IsEmpty() || screens.Last()->ShowType != ShowLayerType::Root ? nullptr : screens;
}

Weak<LayerBase> OnTop(LayerType layer) {
    const auto screens = OpenScreens();
    const bool isOnTop = !screens.IsEmpty() && screens.First()->LayerTypes.Contains(layer);
    return isOnTop ? LayerManager::Instance()->GetLayer(layer) : nullptr;
}

}  // namespace driver
