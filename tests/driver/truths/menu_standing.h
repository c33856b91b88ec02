#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "tests/driver/truths/truth.h"
#include "ui/layers/layer_manager.h"

// What is open in the menu, so that a truth need not search anything else.
namespace driver {

/// The entries of the menu's stack, the top first. None while there is no menu, while it changes, behind the loading
/// screen, or where a test has opened a screen without a root below it.
List<Shared<ShowLayerData>> OpenScreens();

/// A layer of the topmost entry. One that lies below a popup may wait for that.
Weak<LayerBase> OnTop(LayerType layer);

/// Those in the layers of the topmost entry.
template <class T>
std::vector<Weak<T>> AllOnTop() {
    std::vector<Weak<T>> all;
    const auto screens = OpenScreens();
    if (screens.IsEmpty()) return all;
    for (const auto type : screens.First()->LayerTypes) {
        const auto layer = LayerManager::Instance()->GetLayer(type);
        if (layer) std::ranges::copy(layer->template FindAllInChildren<T>(), std::back_inserter(all));
    }
    return all;
}

}  // namespace driver
