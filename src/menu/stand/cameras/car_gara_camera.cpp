#include "menu/stand/cameras/car_gara_camera.h"

#include <algorithm>
#include <utility>

#include "data/config/game_flags.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "engine/platform/input.h"
#include "menu/shared/events/reward_events.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

// Between them the camera is neither below the floor nor above the car's roof, where it would turn over.
constexpr float LowestPitch = 8;
constexpr float HighestPitch = 60;
constexpr Vector3 BootOpen{0, 1, 0};
constexpr Vector3 HoodOpen{-27, 0, 0};
constexpr Vector3 HeadLightOpen{-60, 0, 0};
constexpr Vector3 SpoilerOpen{54, 0, 0};  // It is hinged at its front.

bool TurnsFreely(GarageTurningTab tab) {
    using enum GarageTurningTab;
    return tab == Upgrade || tab == Paint || tab == BodyKit || tab == Decal || tab == GlassSurface;
}

bool Orbits(GarageTurningTab tab) {
    using enum GarageTurningTab;
    return tab == FrontBumper || tab == RearBumper || tab == Fender || tab == Spoiler || tab == Rim || tab == Engine ||
           tab == RimSurface;
}

}  // namespace

DESCRIBE(CarGaraCamera, FIELD(RotaCamera), FIELD(carTrans), FIELD(garageTrans), FIELD(cameraTrans),
         FIELD(changeTabSpeed), FIELD(cameraGaraStates), FIELD(cameraMain), FIELD(moveEase), FIELD(_rotaSpeed),
         FIELD(_speedRota), FIELD(_rotaCamLayer));

void CarGaraCamera::WhenCreated() {
    _carRotationOrigin = carTrans->LocalRotation();
    _garageRotationOrigin = garageTrans->LocalRotation();
    _default = {.RotationParent = GetTransform()->LocalEulerAngles(),
                .PositionParent = GetTransform()->LocalPosition(),
                .PositionCamera = cameraTrans->LocalPosition(),
                .FOV = cameraMain->FieldOfView};
    if (const auto* const first = FindState(GarageTurningTab::Upgrade)) {
        const auto ownPosition = std::exchange(_default, *first).PositionCamera;
        _default.PositionCamera = ownPosition;
    }

    EventManager::OnResetCarCamera += Bind(this, &CarGaraCamera::OnChangeCar);
    EventManager::OnChangeCarAndLoadAccessoryTabDone += Bind(this, &CarGaraCamera::OnChangeCarAndLoadAccessoryTab);
    EventManager::OnChangeTabGara += Bind(this, &CarGaraCamera::ChangeTab);
    EventManager::OnPointDownRotaCamGara += Bind(this, [this](bool isPressing) { _isPressing = isPressing; });
    EventManager::OnShowPopupReward += Bind(this, &CarGaraCamera::OnShowPopupReward);
    // The shot around a new car may end anywhere.
    EventManager::OnStopAnimRewardCar += Bind(this, [this] { ChangeTab(_currentTab, true); });
    EventManager::OnShowLayerComplete += Bind(this, &CarGaraCamera::OnUpdateCameraState);
    EventManager::OnPrepareHideLayer += Bind(this, &CarGaraCamera::OnUpdateCameraState);
    EventManager::ActiveGaraCarContainer += Bind(this, &CarGaraCamera::ActiveCarConatiner);
    OnUpdateCameraState();
}

void CarGaraCamera::WhenStarted() {
    if (ConfigData::Flags().IsInShowRoom) cameraMain->GetObject()->SetActive(false);
}

void CarGaraCamera::WhenDestroyed() {
    _changeTabSequence.Kill();
    _openCloseCarboSequence.Kill();
}

void CarGaraCamera::OnChangeCar(String carName, bool isChangeCar) {
    if (carName.IsNullOrEmpty()) return;
    SetupDataBeforeChangeCar(carName);
    ChangeTab(GarageTurningTab::Upgrade, isChangeCar);
}

void CarGaraCamera::OnChangeCarAndLoadAccessoryTab(String carName, GarageTurningTab tab) {
    if (carName.IsNullOrEmpty()) return;
    SetupDataBeforeChangeCar(carName);
    ChangeTab(tab, true);
}

void CarGaraCamera::SetupDataBeforeChangeCar(const String& carName) {
    auto& views = _cameraGarageStateCar[carName.Str()];
    if (!views) views = EventManager::GetCarGarageCameraState.CallIfSet(carName);
    _currentCameraGarageStateCar = views;
}

const CameraGaraState* CarGaraCamera::FindState(GarageTurningTab tab) const {
    const bool hasOwn = _currentCameraGarageStateCar && !_currentCameraGarageStateCar->cameraGaraStates.empty();
    const auto& states = hasOwn ? _currentCameraGarageStateCar->cameraGaraStates : cameraGaraStates;
    const auto found = std::ranges::find(states, tab, &CameraGaraState::Tab);
    return found == states.end() ? nullptr : &*found;
}

void CarGaraCamera::ChangeTab(GarageTurningTab tab, bool isChangeCar) {
    if (tab == _currentTab && !isChangeCar) return;

    Log::Info("CarGaraCamera Change Tab:{}", EnumName(tab));
    _currentTab = tab;
    _pendingTurn = 0;
    Tweens::Kill(carTrans);
    carTrans->SetLocalPosition(Vectors::Zero);
    Tweens::Kill(garageTrans);
    _changeTabSequence.Kill();
    _openCloseCarboSequence.Kill();
    if (isChangeCar) {
        RestoreTurns();
    } else if (!RotaCamera) {
        Tweens::RotateLocal(carTrans, _carRotationOrigin, changeTabSpeed).With(moveEase);
        Tweens::RotateLocal(garageTrans, _garageRotationOrigin, changeTabSpeed).With(moveEase);
    }

    const bool closesAtOnce = isChangeCar && tab != GarageTurningTab::Engine;
    OpenCloseCarbo(closesAtOnce);
    Log::Info("Open Carbo: {}", closesAtOnce ? "True" : "False");

    const auto* const state = FindState(tab);
    const auto target = state ? *state : _default;
    const auto pivot = GetTransform();
    cameraTrans->SetLocalRotation(NoRotation);
    if (isChangeCar) {
        cameraTrans->SetLocalPosition(target.PositionCamera);
        cameraMain->FieldOfView = target.FOV;
        pivot->SetLocalPosition(target.PositionParent);
        pivot->SetLocalEulerAngles(target.RotationParent);
        return;
    }
    const auto zoom = TweenProperty::Of(cameraMain, &Camera::FieldOfView);
    _changeTabSequence =
        Tweens::Sequence(this)
            .With(moveEase)
            .Join(Tweens::MoveLocal(cameraTrans, target.PositionCamera, changeTabSpeed).With(Ease::Linear))
            .Join(Tweens::To(zoom, target.FOV, changeTabSpeed).With(Ease::Linear))
            .Join(Tweens::MoveLocal(pivot, target.PositionParent, changeTabSpeed).With(Ease::Linear))
            .Join(Tweens::RotateLocal(pivot, target.RotationParent, changeTabSpeed).With(Ease::Linear));
}

void CarGaraCamera::RestoreTurns() {
    carTrans->SetLocalRotation(_carRotationOrigin);
    garageTrans->SetLocalRotation(_garageRotationOrigin);
    cameraTrans->SetLocalPosition(_default.PositionCamera);
}

Weak<Transform> CarGaraCamera::GetCarboByType(CarboType type) const {
    if (type == CarboType::Custom) return _currentCameraGarageStateCar->customCarbo.CarboTrans;
    const auto stand = CarGarageHolder::Instance();
    return stand ? stand->GetCarCarboByType(type) : nullptr;
}

Weak<Transform> CarGaraCamera::PartOverEngine() const {
    const auto car = _currentCameraGarageStateCar;
    return car && car->carboType != CarboType::None ? GetCarboByType(car->carboType) : nullptr;
}

Weak<Transform> CarGaraCamera::CarHeadLight() const {
    const auto stand = CarGarageHolder::Instance();
    return stand ? stand->GetCarHeadLight() : nullptr;
}

void CarGaraCamera::OpenCloseCarbo(bool isChangeCar) {
    const auto part = PartOverEngine();
    if (!part) return;

    const auto car = _currentCameraGarageStateCar;
    const auto& custom = car->customCarbo;
    const bool isOpen = !isChangeCar && _currentTab == GarageTurningTab::Engine;
    const auto move = [&](Vector3 position) {
        if (isChangeCar) return part->SetLocalPosition(position);
        _openCloseCarboSequence.Append(Tweens::MoveLocal(part, position, changeTabSpeed));
    };
    const auto turn = [&](Vector3 angles) {
        if (isChangeCar) return part->SetLocalEulerAngles(angles);
        _openCloseCarboSequence.Append(Tweens::RotateLocal(part, angles, changeTabSpeed));
    };
    if (!isChangeCar) _openCloseCarboSequence = Tweens::Sequence(this);
    switch (car->carboType) {
        case CarboType::Hood: turn(isOpen ? HoodOpen : Vectors::Zero); break;
        case CarboType::Spoiler: turn(isOpen ? SpoilerOpen : Vectors::Zero); break;
        case CarboType::Boot: move(isOpen ? BootOpen : Vectors::Zero); break;
        default:
            move(isOpen ? custom.OpenPosition : custom.ClosePosition);
            turn(isOpen ? custom.OpenRotate : custom.CloseRotate);
    }
}

void CarGaraCamera::OpenHeadLight(Weak<Transform> headLight, bool isChangeCar) const {
    const auto angles = _currentTab == GarageTurningTab::Hood ? HeadLightOpen : Vectors::Zero;
    Tweens::Kill(headLight);
    if (isChangeCar) return headLight->SetLocalEulerAngles(angles);
    Tweens::RotateLocal(headLight, angles, changeTabSpeed);
}

void CarGaraCamera::OnUpdateCameraState() {
    const auto layers = LayerManager::Instance() ? LayerManager::Instance()->GetLastStackLayerType() : nullptr;
    _isInLayerRotate =
        layers.Any([&](LayerType layer) { return std::ranges::find(_rotaCamLayer, layer) != _rotaCamLayer.end(); });
}

void CarGaraCamera::OnShowPopupReward() {
    RestoreTurns();
}

void CarGaraCamera::ActiveCarConatiner(bool isActive) {
    carTrans->GetObject()->SetActive(isActive);
}

void CarGaraCamera::EachFrame() {
    if (_changeTabSequence || _lockRota || !LayerManager::Instance() || !_isInLayerRotate) return;
    if (TurnsFreely(_currentTab)) TurnFreely(TakeMovement());
    if (Orbits(_currentTab)) Orbit(TakeMovement());
}

Vector2 CarGaraCamera::TakeMovement() {
    const auto position = _isPressing ? std::optional(Input::PointerPosition()) : std::nullopt;
    const auto last = std::exchange(_lastPosition, position);
    return position && last ? *position - *last : Vector2();
}

void CarGaraCamera::TurnFreely(Vector2 moved) {
    _pendingTurn += moved.x * _rotaSpeed * Time::Delta();
    if (_pendingTurn == 0) return;

    const float step = _pendingTurn * Math::Clamp01(_speedRota * Time::Delta());
    _pendingTurn -= step;
    if (RotaCamera) return GetTransform()->SetRotation(Euler(0, step, 0) * GetTransform()->Rotation());
    carTrans->SetRotation(Euler(0, -step, 0) * carTrans->Rotation());
    garageTrans->SetRotation(Euler(0, -step, 0) * garageTrans->Rotation());
}

void CarGaraCamera::Orbit(Vector2 moved) {
    constexpr float LeastRange = 0.1f;
    const auto* const state = FindState(_currentTab);
    if (moved == Vector2() || !state || state->MaxRotaY - state->MinRotaY <= LeastRange) return;

    const auto pivot = GetTransform();
    const Vector2 turn = moved * _rotaSpeed * Time::Delta();
    pivot->SetRotation(Euler(0, turn.x, 0) * pivot->Rotation() * AngleAxis(turn.y, Vectors::Left));

    auto angles = pivot->LocalEulerAngles();
    if (state->isLock) angles.y = std::clamp(angles.y, state->MinRotaY, state->MaxRotaY);
    const bool isBelowTheFloor = angles.x > 180;  // Just below 0 reads as just below 360.
    angles.x = isBelowTheFloor ? LowestPitch : std::clamp(angles.x, LowestPitch, HighestPitch);
    pivot->SetLocalEulerAngles(angles);
}

ShutCar::ShutCar(Weak<CarGaraCamera> garage) {
    if (!garage) return;
    for (const auto& hinge : {garage->PartOverEngine(), garage->CarHeadLight()}) {
        if (hinge) _parts.push_back({hinge, hinge->LocalPosition(), hinge->LocalRotation()});
    }
    garage->OpenCloseCarbo(true);
    if (const auto light = garage->CarHeadLight()) light->SetLocalEulerAngles(Vectors::Zero);
}

ShutCar::~ShutCar() {
    for (const auto& [hinge, position, rotation] : _parts) {
        hinge->SetLocalPosition(position);
        hinge->SetLocalRotation(rotation);
    }
}

}  // namespace menu
