#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Loads the menu scene beside its own, for a build that starts without the intro.
class ScenePermissionController : public Component {
public:
    DESCRIBED(ScenePermissionController);

private:
    void WhenCreated() override;
};

}  // namespace menu
