#pragma once

#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Takes the device's player straight into their showroom, in a scene that is started without the menu.
class QuickEnterShowRoom : public Component {
public:
    DESCRIBED(QuickEnterShowRoom);

private:
    void WhenCreated() override { Enter(); }
    Task<> Enter();
};

}  // namespace menu
