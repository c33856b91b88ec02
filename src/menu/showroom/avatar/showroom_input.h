#pragma once

#include "common/components/singleton.h"
#include "menu/showroom/avatar/camera.h"
#include "menu/showroom/avatar/zoom_controller.h"

namespace menu {

/// Connects the controls on the screen with the avatar and its camera.
class ShowRoomInputManager : public MonoSingleton<ShowRoomInputManager> {
public:
    DESCRIBED(ShowRoomInputManager);

    void MoveInput(Weak<JoystickTorvic> moveJoyStick, Weak<JoystickTorvic> camJoyStick);
    void ZoomInput(Weak<ShowRoom_ZoomController> zoomController);

private:
    static void MoveTracking();
    static void LookatTracking();

    Weak<ShowRoom_CharacterBaseController> _characterController;
    Weak<ShowRoom_CameraBaseController> _characterCamera;
    Weak<ICharacterMoveable> _characterMove;
    Weak<IShowRoomCamera> _camera;
};

/// The two joysticks and the zoom slider.
class ShowRoomControlUI : public Component {
public:
    DESCRIBED(ShowRoomControlUI);

private:
    void WhenStarted() override;

    Weak<JoystickTorvic> _moveJoystick, _cameraJoystick;
    Weak<ShowRoom_ZoomController> _zoomController;
};

}  // namespace menu
