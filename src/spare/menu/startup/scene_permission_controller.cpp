#include "spare/menu/startup/scene_permission_controller.h"

#include "data/device/config.h"
#include "engine/core/describe.h"
#include "menu/startup/scene_controllers.h"
#include "services/events/loading_events.h"

namespace menu {

DESCRIBE(ScenePermissionController);

void ScenePermissionController::WhenCreated() {
    Config::Current().IsPlayed = false;
    AddMenuScene();
}

}  // namespace menu
