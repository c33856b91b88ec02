#pragma once

#include "menu/showroom/entry/showroom_resources_manager.h"

namespace menu {

/// Builds the showroom behind the loading screen: its data, the hall, and the scenes of its screens. Builds it anew
/// when the player moves on to another one, and leads back to the menu.
class ShowRoomLoadingManager : public Component {
public:
    DESCRIBED(ShowRoomLoadingManager);

private:
    void WhenCreated() override;
    void WhenStarted() override { OnEnterShowRoom(); }

    Task<> OnEnterShowRoom();
    Task<> ReloadData();
    void OnExitShowRoom();
    Task<> Leave();
    /// Tells the player, in the menu, why they are back there.
    Task<> GiveUp();

    Task<> LoadShowRoom();
    Task<> LoadAdditveScene();
    Task<> LoadDataCompleted();

    Weak<ShowRoomResourcesManager> resourcesManager;
    Weak<SceneObject> services;  ///< What the menu's scene has as well. There is never more than one of them.
};

}  // namespace menu
