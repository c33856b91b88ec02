#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/math/curve.h"
#include "race/camera/zoom_formats.h"
#include "race/vehicle/player.h"

namespace race {

class BaseCarMachine;

/// One driving camera. Its own object is the pivot, which `RacerCamera` keeps on the car.
class RacerCameraVS : public Component {
public:
    DESCRIBED(RacerCameraVS);

    // By the car's speed in km/h.
    float EvaluateFov(float value) const { return fovByCarSpeed.Evaluate(value); }
    float EvaluateDistance(float value) const { return distanceByCarSpeed.Evaluate(value); }

    void UpdateDistance(float distance, float offsetFiction);
    float FOV() const { return camera->FieldOfView; }
    void UpdateFOV(float fov) { camera->FieldOfView = fov; }

    Weak<Transform> parent;  ///< Between the pivot and the camera: carries the distance and the fiction skill's dip.
    Weak<VirtualCamera> camera;
    Vector3 offset{0, 0, 1.38f};  ///< Of the pivot, in the car's space.
    Curve fovByCarSpeed;
    Curve distanceByCarSpeed;  ///< Negative is behind the car.
    float maxFov = 120;
    float baseLerpParams = 5;  ///< The field of view's easing rate, a second.
    float maxLerpParam = 20;
};

/// The camera that circles the car.
struct RotateCameraVS {
    DESCRIBED(RotateCameraVS);

    Weak<Transform> cameraPivot;
    Weak<VirtualCamera> virtualCamera;
    Weak<Transform> _vsCamera;  ///< Carries the other two, and is put under the car.
};

/// The view from behind the player's car: one of several driving cameras, by the player's setting. It is disabled until
/// `Init`, and needs a `CameraFovManager` in the scene.
class RacerCamera : public CarDependant {
public:
    DESCRIBED(RacerCamera);

    static Weak<RacerCamera> Ins();

    void Init(Weak<BaseCarController> player) override;

    /// A negative index means the next one, and one beyond the last the first.
    void ChangeCamera(int index);
    /// To the one that the setting names.
    void ChangeCam() { ChangeCamera(_cameraMode->Value()); }
    /// To the circling camera, for good.
    void ChangeRotateCamera();
    /// Of the circling camera.
    void UpdateDistance(float distance);
    /// The rate at which the cameras turn towards the car's heading.
    void SetCameraMotionSpeed(float speed) { _cameraMotionSpeed = speed; }

    std::vector<CamFormat> CamChangeSetting;  ///< What each zoom request does. One that is not here does nothing.
    bool changeByKey = false;                 ///< V cycles the cameras.
    float OffsetFictionMax = 2;
    float OffsetFiction = 0;  ///< How far the cameras have sunk for the fiction skill.

    bool ActiveLookAhead = false;  ///< They look at a point ahead of the car, which steering moves aside.
    float LookAheadDistance = 15;
    float LookAheadHorizontalShift = 10;
    float LookAheadHorizontalClamp = 5;
    float LookAheadParam = 5;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;

    void SetPropertyAllCamera(Vector3 position, Quaternion rotation);
    void SetPropertyRotateCamera(Vector3 position, Quaternion rotation);
    float SpeedInKmh() const;
    CamFormat FilterCamData(const CamFormat& data, float fov) const;
    void UpdateFieldOfView(RacerCameraVS& vs);
    void FollowCar(RacerCameraVS& vs);
    void AdvanceFictionRamp();
    void LookAhead(RacerCameraVS& vs);

    Weak<IntegerVariable> _cameraMode;
    std::vector<Weak<RacerCameraVS>> _racerCameraVses;
    RotateCameraVS _rotateCameraVses;
    float _cameraMotionSpeed = 5;

    Weak<BaseCarMachine> _carMachine;
    int _currentIndexCam = 0;
    float _baseFov = 0;
    float _elapsedTime = 0;  ///< On the fiction ramp.
    float _lookAheadX = 0;
};

}  // namespace race
