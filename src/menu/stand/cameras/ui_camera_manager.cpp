#include "menu/stand/cameras/ui_camera_manager.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/render/graphics.h"
#include "engine/scene/hidden.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"

namespace menu {
namespace {

constexpr int AnimatedCar = 110;

/// A hidden camera takes no pictures, whether it is on or off.
void RestWhenUnseen(const Camera& camera) {
    SetHidden(camera.GetObject(), !CarGarageRenderTexture::IsInView(camera.Target));
}

}  // namespace

DESCRIBE(CarOnlyCamera, FIELD(cameraCar), FIELD(camera3D));
DESCRIBE(UICameraManager, FIELD(camera3D), FIELD(carOnlyCamera), FIELD(cameraRewardCarAnim),
         FIELD(_planarReflectionSize), FIELD(delay5));

void CarOnlyCamera::WhenCreated() {
    EventManager::SetCarOnlyCameraTexture += Bind(this, &CarOnlyCamera::SetCarOnlyCameraTexture);
}

void CarOnlyCamera::LateInFrame() {
    cameraCar->FieldOfView = camera3D->FieldOfView;
    const auto backdrop = LayerMask::Of({GameLayers::CarBackdrop});
    const auto mask = cameraCar->CullingMask;
    cameraCar->CullingMask = GarageTutorialData::Current().IsInTutorial ? mask & ~backdrop : mask | backdrop;
}

void UICameraManager::WhenCreated() {
    EventManager::OnShowOnlyCamera3D += Bind(this, &UICameraManager::ShowOnlyCamera3D);
    EventManager::OnShowOnlyCameraBase.Set(Bind(this, [this] { camera3D->GetObject()->SetActive(false); }));
    EventManager::OnShowCamGarage += Bind(this, &UICameraManager::OnShowCamGarage);
    EventManager::HideBackGroundGarage.Set(Bind(this, &UICameraManager::HideGarageBg));
    EventManager::OnShowGarageReward += Bind(this, &UICameraManager::ChangeProjectionCamUI);
    EventManager::OnPointDownRotaCamGara += Bind(this, &UICameraManager::OnPointDownRotaCamGara);
    EventManager::OnActiveCamGara.Set(Bind(this, &UICameraManager::OnActiveCamGara));
    EventManager::OnPlayGarageSparkEffect += Bind(this, &UICameraManager::KeepOn);
    EventManager::OnPlayGarageSparkleEffect += Bind(this, &UICameraManager::KeepOn);
    const auto wake = Bind(this, [this] { OnPointDownRotaCamGara(true); });
    EventManager::OnSkipGarageTutorialDone += wake;
    EventManager::OnShowAnimRewardCarDone += wake;
    EventManager::ShowCarOnlyCameraTexture += Bind(this, &UICameraManager::ShowCarOnlyCameraTexture);
    EventManager::ShowBothCameraTexture += Bind(this, &UICameraManager::ShowBothCarOnlyAndCamera3D);
    EventManager::OnStopAnimRewardCar += Bind(this, [this] { cameraRewardCarAnim->StopAnimRewardCar(); });
    EventManager::OnChangeCar += Bind(this, &UICameraManager::OnChangeCar);

    _camera3DPositionOrigin = camera3D->GetTransform()->LocalPosition();
    ShowOnlyCamera3D();
    carOnlyCamera->SetActive(false);
}

void UICameraManager::WhenDestroyed() {
    if (camera3D) camera3D->Target = nullptr;
}

void UICameraManager::LateInFrame() {
    CarGarageRenderTexture::AttendAll();
    const auto cameraOfCar = carOnlyCamera->FindInChildren<Camera>(Inactive::Include);
    RestWhenUnseen(*camera3D);
    RestWhenUnseen(*cameraOfCar);

    const auto stand = CarGarageHolder::Instance();
    const bool isEmpty = stand && stand->IsChanging();
    if (isEmpty && !(IsHidden(*camera3D) && IsHidden(*cameraOfCar))) Graphics::HoldPicture();
}

void UICameraManager::ShowOnlyCamera3D() {
    camera3D->GetTransform()->SetLocalPosition(_camera3DPositionOrigin);
    camera3D->GetTransform()->SetLocalRotation(NoRotation);
    camera3D->GetObject()->SetActive(true);
    camera3D->SetEnabled(true);
}

void UICameraManager::OnShowCamGarage(Weak<RenderTexture> texture) {
    Log::Info("OnShowCamGarage");
    camera3D->Target = texture;
    if (texture) _planarReflectionSize->SetValue(texture->Size());
    CancelTurnOffCamera3D();
    ShowOnlyCamera3D();  // The new texture is still empty.
}

void UICameraManager::HideGarageBg(bool isHidden) {
    _isHideGarageBG = isHidden;
    camera3D->CullingMask = isHidden ? GameLayers::GarageWithoutBackgroundMask : GameLayers::GarageWithBackgroundMask;
}

void UICameraManager::ChangeProjectionCamUI(bool isOn) {
    HideGarageBg(false);
    if (!isOn) OnPointDownRotaCamGara(true);
}

void UICameraManager::OnPointDownRotaCamGara(bool isPressed) {
    if (!isPressed) return InvokeTurnOffCamera3D(delay5);
    CancelTurnOffCamera3D();
    camera3D->SetEnabled(true);
}

void UICameraManager::OnActiveCamGara(bool isActive) {
    _isActiveCamGara = isActive;
    OnPointDownRotaCamGara(isActive);
}

void UICameraManager::InvokeTurnOffCamera3D(float delay) {
    if (!IsTurnOffCamera3D() || _turnOff || _isActiveCamGara) return;
    _turnOff = Tweens::Delay(delay, Bind(this, &UICameraManager::TurnOffCamera3D));
}

void UICameraManager::TurnOffCamera3D() {
    CancelTurnOffCamera3D();
    camera3D->SetEnabled(false);
}

void UICameraManager::CancelTurnOffCamera3D() {
    _turnOff.Kill();
    _turnOff = nullptr;
}

bool UICameraManager::IsTurnOffCamera3D() const {
    return !_currentCarData || _currentCarData->Id != AnimatedCar;
}

void UICameraManager::ShowCarOnlyCameraTexture(bool isOn) {
    carOnlyCamera->SetActive(isOn);
    camera3D->SetEnabled(!isOn);
    if (!isOn) HideGarageBg(_isHideGarageBG);
}

void UICameraManager::ShowBothCarOnlyAndCamera3D() {
    carOnlyCamera->SetActive(true);
    camera3D->SetEnabled(true);
}

void UICameraManager::OnChangeCar(Shared<CarData> car) {
    _currentCarData = car;
    if (!carOnlyCamera->GetObject()->IsActiveSelf()) OnPointDownRotaCamGara(true);  // Or the old car would stay.
}

}  // namespace menu
