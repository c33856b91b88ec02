#include "spare/race/hud/minimap/mini_map_camera.h"

#include <utility>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace race {

DESCRIBE(MiniMapCamera, FIELD(_camera), FIELD(_distance), FIELD(_height), FIELD(_smoothTime), FIELD(_rotateX),
         METHOD(Init));
DESCRIBE(ArrowStackUIController, FIELD(Arrows), METHOD(SetColorAll));

void MiniMapCamera::Init(Weak<Transform> target) {
    _target = target;
    GetTransform()->SetPosition(WantedPosition());
    LookAhead();
    Helper::Delay(this, 0.8f, Bind(this, [this] { _camera->Far = _farCam; }));
}

void MiniMapCamera::WhenCreated() {
    _farCam = std::exchange(_camera->Far, _camera->Near + 0.1f);
}

void MiniMapCamera::LateInFrame() {
    if (!_target) return;

    LookAhead();
    GetTransform()->SetPosition(
        SmoothDamp(GetTransform()->Position(), WantedPosition(), _currentV, _smoothTime, Time::Delta()));
}

Vector3 MiniMapCamera::WantedPosition() const {
    return _target->Position() - _target->Forward() * _distance + Vectors::Up * _height;
}

void MiniMapCamera::LookAhead() {
    GetTransform()->LookAt(_target->Position() + _target->Forward() * _rotateX);
}

void ArrowStackUIController::SetColorAll(Color newColor) {
    for (const auto& arrow : Arrows) arrow->SetColor(newColor);
}

}  // namespace race
