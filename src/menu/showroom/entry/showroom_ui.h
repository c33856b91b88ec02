#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Opens the showroom's screen in its scene.
class ShowRoomUI : public Component {
public:
    DESCRIBED(ShowRoomUI);

private:
    void WhenStarted() override;
    void Leave();
};

}  // namespace menu
