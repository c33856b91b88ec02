#pragma once

#include "menu/showroom/world/level_manager.h"

namespace menu {

/// Makes the hall and the avatar from their downloaded content.
class ShowRoomResourcesManager : public Component {
public:
    DESCRIBED(ShowRoomResourcesManager);

    /// In place of the last one. Absent when there is no record, or content lacks the hall.
    Task<Weak<ShowRoom_LevelManager>> LoadLevel(Shared<ShowRoomData> showRoomData);
    /// Gives the avatar its model, which is made once. A showroom can be seen without one.
    Task<> LoadCharacter();

private:
    Weak<Transform> _mapTransParent;
    Weak<ShowRoom_CharacterBaseController> _charController;
    Weak<ShowRoom_CameraBaseController> _cameraController;

    Weak<SceneObject> _levelAsset;
    Weak<ShowRoom_CharacterModel> _characterModel;
};

}  // namespace menu
