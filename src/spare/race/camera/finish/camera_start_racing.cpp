/*
 * Follows a car with one camera and circles it with another. StartFinishCam sets the car and
 * switches both cameras on, and CurrentCarFinish starts the routine that swings the second one
 * round. The routine changes only the angle and the priority; LateInFrame moves the cameras, using
 * the current angle once _isFinishRace allows the orbit.
 */
#include "spare/race/camera/finish/camera_start_racing.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/camera/camera_priorities.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(CameraStartRacing, FIELD(VirtualFollow), FIELD(VirtualRota), FIELD(Following), FIELD(Height),
         FIELD(StartRotaAngle), METHOD(StartFinishCam), METHOD(CurrentCarFinish));

namespace {

constexpr float OrbitRadius = 10;
constexpr float OrbitStartDelay = 0.05f;
constexpr float OrbitCutDelay = 0.01f;
/// Of the wait before the swing, and of the swing.
constexpr float SwingSeconds = 1.25f;

}  // namespace

void CameraStartRacing::StartFinishCam(Weak<BaseCarController> car) {
    _currentCar = car;
    // Holds the orbit back until the delay below has passed.
    _isFinishRace = false;
    SetCamerasActive(true);
    Helper::Delay(this, OrbitStartDelay, Bind(this, [this] { _isFinishRace = true; }));
}

void CameraStartRacing::CurrentCarFinish(Weak<BaseCarController> car, float angle) {
    // The swing starts on the side opposite to the angle's sign: with StartRotaAngle at 40, an
    // angle of 15 swings from -40 to 40.
    StartRoutine(SwingAround(car, -Math::Sign(angle) * StartRotaAngle));
}

void CameraStartRacing::SetNewOffset(Vector3 offset) {
    Following.FollowOffset = offset;
    // Needs a current car. Snapping puts the camera at the new offset at once instead of letting
    // the chase drift there.
    Following.Snap(*VirtualFollow->GetTransform(), _currentCar->GetTransform()->Position(), offset);
}

void CameraStartRacing::WhenCreated() {
    SetCamerasActive(false);
}

void CameraStartRacing::LateInFrame() {
    if (!_currentCar) return;

    const Vector3 offset = Following.FollowOffset + Following.ShakeAt(_currentCar->ForwardSpeed());
    Following.Chase(*VirtualFollow->GetTransform(), _currentCar->GetTransform()->Position(), offset, _velocity,
                    Time::Delta());
    if (_isFinishRace) Orbit();
}

void CameraStartRacing::SetCamerasActive(bool active) const {
    for (const auto& camera : {VirtualFollow, VirtualRota}) camera->GetObject()->SetActive(active);
}

Routine CameraStartRacing::SwingAround(Weak<BaseCarController> car, float fromAngle) {
    co_await WaitRealSeconds(OrbitCutDelay);
    // During the wait the car may have gone or StartFinishCam may have chosen another, and a late
    // finish must not take over the cameras.
    if (!car || car != _currentCar) co_return;

    _isFinishRace = true;
    _rotaAngle = fromAngle;
    VirtualRota->SetPriority(CameraPriority::Orbit);
    // The starting angle is held for 1.25 seconds, and the swing takes as long again.
    co_await WaitSeconds(SwingSeconds);
    co_await Helper::IETo(fromAngle, Bind(this, [this](float angle) { _rotaAngle = angle; }), -fromAngle, SwingSeconds);
}

void CameraStartRacing::Orbit() const {
    const Transform& car = *_currentCar->GetTransform();
    Transform& camera = *VirtualRota->GetTransform();
    // The offset is in the car's own space, so the orbit turns with the car. At angle 0 the camera
    // is 10 behind it and Height above.
    camera.SetPosition(car.TransformPoint(Euler(0, _rotaAngle, 0) * Vector3(0, Height, -OrbitRadius)));
    camera.LookAt(car.Position() + Vectors::Up);
}

}  // namespace race
