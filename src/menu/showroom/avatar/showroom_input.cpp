#include "menu/showroom/avatar/showroom_input.h"

#include "engine/core/describe.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE(ShowRoomInputManager, FIELD(_characterController).Optional(), FIELD(_characterCamera));
DESCRIBE(ShowRoomControlUI, FIELD(_moveJoystick), FIELD(_cameraJoystick), FIELD(_zoomController));

void ShowRoomInputManager::MoveInput(Weak<JoystickTorvic> moveJoyStick, Weak<JoystickTorvic> camJoyStick) {
    if (!_characterController) return Log::Error("CharacterController not found");
    _characterMove = _characterController->Find<ICharacterMoveable>();
    if (!_characterMove) return Log::Error("ICharacterMoveable not found on CharacterController");
    _characterMove->MoveJoyStick = moveJoyStick;

    _camera = _characterCamera->Find<IShowRoomCamera>();
    if (!_camera) return Log::Error("IShowRoomCamera not found on CharacterCamera");
    _camera->Setup(_characterController);
    _camera->CamJoyStick = camJoyStick;
    _camera->MoveJoyStick = moveJoyStick;

    camJoyStick->OnStartDragEvt += &ShowRoomInputManager::LookatTracking;
    moveJoyStick->OnStartDragEvt += &ShowRoomInputManager::MoveTracking;
}

void ShowRoomInputManager::ZoomInput(Weak<ShowRoom_ZoomController> zoomController) {
    zoomController->ZoomSlider->OnValueChanged +=
        Bind(_camera.As<ShowRoom_CameraBaseController>(), &ShowRoom_CameraBaseController::ZoomValueChange);
    zoomController->ZoomSlider->SetValue(0);
}

void ShowRoomInputManager::LookatTracking() {
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_lookaround");
}

void ShowRoomInputManager::MoveTracking() {
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_move");
}

void ShowRoomControlUI::WhenStarted() {
    const auto input = ShowRoomInputManager::Instance();
    input->MoveInput(_moveJoystick, _cameraJoystick);
    input->ZoomInput(_zoomController);
}

}  // namespace menu
