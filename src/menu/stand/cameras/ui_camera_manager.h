#pragma once

#include "common/variables/vector_variables.h"
#include "data/records/cars/car_data.h"
#include "engine/render/camera.h"
#include "engine/tasks/routine.h"
#include "menu/layer.h"
#include "menu/stand/cameras/camera_reward_car_anim.h"
#include "services/events/menu_enums.h"

namespace menu {

/// Films only the car, for screens that show it before a backdrop of their own. It stands beside the garage's camera.
class CarOnlyCamera : public Component {
public:
    DESCRIBED(CarOnlyCamera);

    void SetCarOnlyCameraTexture(Weak<RenderTexture> texture) { cameraCar->Target = texture; }
    void SetActive(bool isActive) { GetObject()->SetActive(isActive); }

private:
    void WhenCreated() override;
    void LateInFrame() override;

    Weak<Camera> cameraCar;
    Weak<Camera> camera3D;  ///< Gives the field of view.
};

/// Switches the garage's cameras on and off. The one that films the garage goes off some seconds after the player lets
/// go of the car, and the picture stays; one whose picture is on no screen rests.
class UICameraManager : public Component {
public:
    DESCRIBED(UICameraManager);

    void TurnOffCamera3D();
    void InvokeTurnOffCamera3D(float delay);
    void CancelTurnOffCamera3D();
    /// The animated special car is always filmed.
    bool IsTurnOffCamera3D() const;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void LateInFrame() override;

    void ShowOnlyCamera3D();
    void OnShowCamGarage(Weak<RenderTexture> texture);
    void HideGarageBg(bool isHidden);
    void ChangeProjectionCamUI(bool isOn);
    void OnPointDownRotaCamGara(bool isPressed);
    void OnActiveCamGara(bool isActive);
    void ShowCarOnlyCameraTexture(bool isOn);
    void ShowBothCarOnlyAndCamera3D();
    void OnChangeCar(Shared<CarData> car);
    void KeepOn() { OnActiveCamGara(true); }

    Weak<Camera> camera3D;
    Weak<CarOnlyCamera> carOnlyCamera;
    Weak<CameraRewardCarAnim> cameraRewardCarAnim;
    Weak<Vector2Variable> _planarReflectionSize;  ///< Gets the size of the garage's picture.
    float delay5 = 5;

    Tween _turnOff;
    bool _isActiveCamGara = false;
    bool _isHideGarageBG = false;
    Vector3 _camera3DPositionOrigin;
    Shared<CarData> _currentCarData;
};

}  // namespace menu
