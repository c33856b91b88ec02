#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Opens the showroom's screen in its scene, and takes away those that the scene has below this object.
class ShowRoomUI : public Component {
public:
    DESCRIBED(ShowRoomUI);

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void Leave();
};

}  // namespace menu
