#include "tools/items/keyboard_control.h"

#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/scene/scene.h"
#include "race/hud/controls/input_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/player.h"

namespace tools {

DESCRIBE(KeyboardControl, FIELD(_steerSensitive), FIELD(_accelSensitive));
DESCRIBE(PlayerAttachmentHolder, FIELD(attachment));

namespace {

/// -1, 0 or 1.
float RawAxis(Key lower, Key lowerLetter, Key upper, Key upperLetter) {
    const auto held = [](Key key, Key letter) { return Input::IsKeyHeld(key) || Input::IsKeyHeld(letter) ? 1.0f : 0; };
    return held(upper, upperLetter) - held(lower, lowerLetter);
}

}  // namespace

void KeyboardControl::WhenEnabled() {
    _touchInput = Scenes::Find<InputController>();
    if (_touchInput) _touchInput->SetEnabled(false);
    _controlAttachment = _target->FindAttachment<BaseControlAttachment>();
}

void KeyboardControl::WhenDisabled() {
    if (_touchInput) _touchInput->SetEnabled(true);
}

void KeyboardControl::EachFrame() {
    const float steer = RawAxis(Key::LeftArrow, Key::A, Key::RightArrow, Key::D) * _steerSensitive;
    const float accel = RawAxis(Key::DownArrow, Key::S, Key::UpArrow, Key::W) * _accelSensitive;
    if (!_controlAttachment) return _target->Machine->SetControl(steer, accel);

    const bool isDriving = !Approximately(Vector2(steer, accel), Vector2());
    if (isDriving && _target->IsAutoDrive) _controlAttachment->Active();
    if (!isDriving && !_target->IsAutoDrive) _controlAttachment->Inactive();
    _controlAttachment->ReceiveInput(steer);
    if (const auto direct = _controlAttachment.As<ControlAttachment>()) direct->Brake(-accel);
}

void PlayerAttachmentHolder::WhenStarted() {
    if (const auto car = Player::CurrentCar()) _attached = attachment->AttachInstance(car);
}

void PlayerAttachmentHolder::WhenDestroyed() {
    if (_attached) _attached->Detach();
}

}  // namespace tools
