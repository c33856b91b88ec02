#pragma once

#include "menu/showroom/world/level_manager.h"

namespace menu {

/// Makes the hall from its downloaded content.
class ShowRoomResourcesManager : public Component {
public:
    DESCRIBED(ShowRoomResourcesManager);

    /// In place of the last one. Absent when there is no record, or content lacks the hall.
    Task<Weak<ShowRoom_LevelManager>> LoadLevel(Shared<ShowRoomData> showRoomData);

private:
    Weak<Transform> _mapTransParent;
    Weak<Transform> _cameraController;

    Weak<SceneObject> _levelAsset;
};

}  // namespace menu
