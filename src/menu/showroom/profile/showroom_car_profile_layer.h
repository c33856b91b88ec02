#pragma once

#include <vector>

#include "engine/gui/layout/safe_area.h"
#include "engine/scene/component.h"
#include "menu/showroom/hud/screen_orientation.h"

namespace menu {

/// On the layer that shows one car of the showroom. The hall rests while that is open.
class ShowRoomCarProfileLayer : public Component {
public:
    DESCRIBED(ShowRoomCarProfileLayer);

private:
    void WhenCreated() override;
    void OnLayerOpen();
    void FollowScreen();  ///< Also when it gets another shape meanwhile.
    void OnLayerClose() { ShowStand(false); }
    static void ShowStand(bool isOn);

    std::vector<ScreenOrientationRectUI> ScreenOrientationUIList;
    Weak<SafeArea> _safe;
};

}  // namespace menu
