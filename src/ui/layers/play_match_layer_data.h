#pragma once

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "ui/layers/layer_type.h"

namespace ui {

/// For the bar below a screen that is opened with a way back: which car it acts on, and where the player came from.
struct PlayMatchLayerData {
    List<LayerType> LayerTypes{};
    List<LayerType> LayerTypeAdds{};
    String CarInstanceId{};  ///< Null keeps the bar's car.
};

}  // namespace ui
