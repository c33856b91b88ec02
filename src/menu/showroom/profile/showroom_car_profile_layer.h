#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// On the layer that shows one car of the showroom. The hall rests while that is open.
class ShowRoomCarProfileLayer : public Component {
public:
    DESCRIBED(ShowRoomCarProfileLayer);

private:
    void OnLayerOpen() { ShowStand(true); }
    void OnLayerClose() { ShowStand(false); }
    static void ShowStand(bool isOn);
};

}  // namespace menu
