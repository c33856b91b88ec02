/*
 * Keeps the driving cameras on the player's car and eases the live one's field of view towards a
 * value set by speed and by the current zoom request. `Init` supplies the car and picks a camera
 * by the player's setting; after that the work is done late in each frame. Cameras are switched by
 * raising one priority and lowering another. The fiction skill's dip and the sideways look-ahead
 * are held here and shared by all driving cameras.
 */
#include "race/camera/racer_camera.h"

#include <algorithm>

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/input.h"
#include "race/blackboard/game_world.h"
#include "race/camera/camera_fov_manager.h"
#include "race/camera/camera_priorities.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(RacerCameraVS, FIELD(parent), FIELD(camera), FIELD(offset), FIELD(fovByCarSpeed), FIELD(distanceByCarSpeed),
         FIELD(maxFov), FIELD(baseLerpParams), FIELD(maxLerpParam));
DESCRIBE(RotateCameraVS, FIELD(cameraPivot), FIELD(virtualCamera), FIELD(_vsCamera));
DESCRIBE(RacerCamera, FIELD(_cameraMode), FIELD(CamChangeSetting), FIELD(_racerCameraVses), FIELD(_rotateCameraVses),
         FIELD(changeByKey), FIELD(OffsetFictionMax), FIELD(_cameraMotionSpeed), FIELD(ActiveLookAhead),
         FIELD(LookAheadDistance), FIELD(LookAheadHorizontalShift), FIELD(LookAheadHorizontalClamp),
         FIELD(LookAheadParam), METHOD(ChangeCamera), METHOD(ChangeRotateCamera), METHOD(UpdateDistance),
         METHOD(SetCameraMotionSpeed));

namespace {

constexpr float FictionRampSeconds = 4.6666665f;
/// Degrees from its usual field of view within which a camera has finished easing back.
constexpr float EasedBackTolerance = 1.5f;

struct LiveRacerCamera {
    Weak<RacerCamera> Instance;
};

}  // namespace

void RacerCameraVS::UpdateDistance(float distance, float offsetFiction) {
    // The sideways position is kept. A distance of -6 and a dip of 2 put the parent at y -2 and z
    // -6.
    parent->SetLocalPosition({parent->LocalPosition().x, -offsetFiction, distance});
}

Weak<RacerCamera> RacerCamera::Ins() {
    return Global<LiveRacerCamera>().Instance;
}

void RacerCamera::Init(Weak<BaseCarController> player) {
    // Comes before `ChangeCam`, which reads the car's speed to work out a field of view.
    _carMachine = player->Machine;
    SetEnabled(true);

    const Transform& car = *player->GetTransform();
    // Puts every driving camera on standby, so it must run before `ChangeCam` raises the chosen
    // one. It also starts the pivots at the car's heading, so they do not swing in from elsewhere.
    SetPropertyAllCamera(car.Position(), car.Rotation());
    ChangeCam();
    SetPropertyRotateCamera(car.Position(), car.Rotation());
}

void RacerCamera::ChangeCamera(int index) {
    const int old = _currentIndexCam;
    if (index < 0) index = old + 1;
    // With three cameras and the last one live, -1 becomes 3, which is out of range and wraps to
    // 0.
    _currentIndexCam = index < std::ssize(_racerCameraVses) ? index : 0;

    RacerCameraVS& live = *_racerCameraVses.at(_currentIndexCam);
    // A camera on standby does not have its field of view eased, so the chosen one takes a step
    // before it is raised.
    UpdateFieldOfView(live);
    // Choosing the live one again must not put it ahead of an equal that came later, such as the cut-scene's.
    if (old != _currentIndexCam) _racerCameraVses.at(old)->camera->SetPriority(CameraPriority::Standby);
    live.camera->SetPriority(CameraPriority::Driving);
}

void RacerCamera::ChangeRotateCamera() {
    const auto car = _carMachine->GetTransform();
    // Lowers the circling camera to standby as well as placing its pivot, so the priority has to
    // be raised after this call.
    SetPropertyRotateCamera(car->Position(), car->Rotation());
    _rotateCameraVses._vsCamera->SetParent(car);
    _rotateCameraVses.virtualCamera->SetPriority(CameraPriority::AboveFinish);
}

void RacerCamera::UpdateDistance(float distance) {
    _rotateCameraVses.virtualCamera->GetTransform()->Parent()->SetLocalPosition({0, 0, distance});
}

void RacerCamera::WhenCreated() {
    GameWorld::Data().SetValue(BlackboardKeys::RaceCameras, List<Weak<RacerCameraVS>>(_racerCameraVses));
    Global<LiveRacerCamera>().Instance = this;
}

void RacerCamera::WhenEnabled() {
    ChannelCenter::AddListener(Channels::SwitchCam, Bind(this, &RacerCamera::ChangeCam));
}

void RacerCamera::WhenDisabled() {
    Global<LiveRacerCamera>().Instance = nullptr;
    ChannelCenter::RemoveListener(Channels::SwitchCam, Bind(this, &RacerCamera::ChangeCam));
}

void RacerCamera::LateInFrame() {
    if (!_carMachine) return;
    if (changeByKey && Input::KeyWentDown(Key::V)) ChangeCamera(-1);

    const auto live = _racerCameraVses.at(_currentIndexCam);
    UpdateFieldOfView(*live);
    FollowCar(*live);
    // The others follow too, so that a switch starts from a current pose. Their field of view is
    // left alone.
    for (const auto& other : _racerCameraVses) {
        if (other != live) FollowCar(*other);
    }
}

void RacerCamera::SetPropertyAllCamera(Vector3 position, Quaternion rotation) {
    for (const auto& vs : _racerCameraVses) {
        vs->camera->SetPriority(CameraPriority::Standby);
        vs->GetTransform()->SetPositionAndRotation(position, rotation);
    }
}

void RacerCamera::SetPropertyRotateCamera(Vector3 position, Quaternion rotation) {
    _rotateCameraVses.virtualCamera->SetPriority(CameraPriority::Standby);
    _rotateCameraVses.cameraPivot->SetPositionAndRotation(position, rotation);
}

float RacerCamera::SpeedInKmh() const {
    return _carMachine->MovementSpeed * KmhPerMetrePerSecond;
}

CamFormat RacerCamera::FilterCamData(const CamFormat& data, float fov) const {
    const bool isEasingBack = data.state == CamModeState::In;
    // A default request, or an ease back that is nearly done, yields the neutral format. With a
    // usual 60 degrees, easing back counts as done at 61 but not at 62.
    if (data.type == CamModeType::Default || (isEasingBack && std::abs(_baseFov - fov) < EasedBackTolerance)) return {};

    // The request gives only its type and state; the scalers come from `CamChangeSetting`.
    const auto found =
        std::ranges::find_if(CamChangeSetting, [&](const CamFormat& each) { return each.Is(data.type, data.state); });
    CamFormat format = found == CamChangeSetting.end() ? CamFormat() : *found;
    // Easing back aims at the usual field of view whatever the setting holds, and takes only the
    // rate from it.
    if (isEasingBack) format.fovScaler = 1;
    return format;
}

void RacerCamera::UpdateFieldOfView(RacerCameraVS& vs) {
    // Stored before `FilterCamData` is called, because that compares the camera with it.
    _baseFov = vs.EvaluateFov(SpeedInKmh());
    const CamFormat format = FilterCamData(CameraFovManager::Instance()->CalculateCamData(), vs.FOV());
    const float rate = Math::Clamp(format.lerpParamScaler * vs.baseLerpParams, 0, vs.maxLerpParam);
    const float target = Math::Clamp(format.fovScaler * _baseFov, 0, vs.maxFov);
    // With a usual 60 degrees, scalers of 1.3 and 1.5 and a base rate of 5, the target is 78 and
    // the rate 7.5. A frame of 0.02 s then covers 0.15 of the gap, from 60 to 62.7.
    vs.UpdateFOV(Math::Lerp(vs.FOV(), target, rate * Time::Delta()));
}

void RacerCamera::FollowCar(RacerCameraVS& vs) {
    vs.UpdateDistance(vs.EvaluateDistance(SpeedInKmh()), OffsetFiction);
    AdvanceFictionRamp();

    const Transform& car = *_carMachine->GetTransform();
    Transform& pivot = *vs.GetTransform();
    // The position is set outright while the heading is eased, so the car stays in place in the
    // view and turns ahead of the camera.
    pivot.SetPositionAndRotation(car.TransformPoint(vs.offset), Slerp(pivot.Rotation(), LookRotation(car.Forward()),
                                                                      _cameraMotionSpeed * Time::Delta()));
    if (ActiveLookAhead) return LookAhead(vs);
    // Clears the turn that `LookAhead` leaves on the camera once it is switched off.
    vs.camera->GetTransform()->SetLocalRotation(NoRotation);
}

void RacerCamera::AdvanceFictionRamp() {
    const auto car = Player::CurrentCar();
    if (!car || (!car->UsingFictionSkill && !car->StartDisableFictionSkill)) return;

    // When both flags are set, rising wins over sinking.
    const bool isRising = car->StartDisableFictionSkill;
    if (isRising && OffsetFiction == 0) {
        // Fully risen. The flag is cleared only once the skill is no longer in use.
        if (!car->UsingFictionSkill) car->StartDisableFictionSkill = false;
        return;
    }
    _elapsedTime = Math::Clamp(_elapsedTime + (isRising ? -Time::Delta() : Time::Delta()), 0, FictionRampSeconds);
    // Halfway along the ramp, a maximum of 2 gives a dip of 1.
    OffsetFiction = OffsetFictionMax * (_elapsedTime / FictionRampSeconds);
}

void RacerCamera::LookAhead(RacerCameraVS& vs) {
    // With a shift of 10 and a clamp of 5, a steer of 0.3 asks for 3, and a steer of 1 is held to
    // 5.
    const float desired =
        Math::Clamp(LookAheadHorizontalShift * _carMachine->Steer, -LookAheadHorizontalClamp, LookAheadHorizontalClamp);
    _lookAheadX = Math::Lerp(_lookAheadX, desired, LookAheadParam * Time::Delta());
    vs.camera->GetTransform()->LookAt(_carMachine->GetTransform()->TransformPoint({_lookAheadX, 0, LookAheadDistance}));
}

}  // namespace race
