#include "tools/maps/map_performances.h"

#include <algorithm>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/track/race_track.h"

namespace tools {

DESCRIBE(MapPerformancesTrackController, FIELD(myCar), FIELD(carObject), FIELD(myCamera).Optional(),
         FIELD(autoMetterText), FIELD(acceleratorButton), FIELD(brakeButton), FIELD(stopButton), FIELD(carObjectButton),
         FIELD(FovSlider), FIELD(defaultCarSpeed), FIELD(carAcceleration), FIELD(defaultCameraFOV));
DESCRIBE(MapPerformancesManager, FIELD(trackController), FIELD(loadButton), FIELD(listMapDropdown),
         FIELD(listRaceMapsNames));
DESCRIBE(MapPerformancesController, FIELD(PositionInPercent));

namespace {

void PutOnTrack(Transform& rider, const RaceTrack& road, float percent) {
    const auto place = road.Path()->GetDirectionalPointAtPercent(percent);
    rider.SetPositionAndRotation(place.Position, place.Rotation());
}

}  // namespace

void MapPerformancesTrackController::WhenCreated() {
    if (!myCamera) myCamera = Camera::Main();
    acceleratorButton->OnClick += Bind(this, [this] { CarSpeedAdjustment(false); });
    brakeButton->OnClick += Bind(this, [this] { CarSpeedAdjustment(true); });
    stopButton->OnClick += Bind(this, &MapPerformancesTrackController::StopCar);
    carObjectButton->OnClick += Bind(this, &MapPerformancesTrackController::CarObjectChangeStatus);
    FovSlider->OnValueChanged += Bind(this, &MapPerformancesTrackController::OnChangeCameraFOV);
}

void MapPerformancesTrackController::Initialize() {
    _road = RaceTrack::FindInScene();
    if (!_road) return;

    SetSpeed(defaultCarSpeed);
    PositionInPercent = 0;
    FovSlider->SetValue(defaultCameraFOV);
    OnChangeCameraFOV(defaultCameraFOV);
    PutOnTrack(*myCar, *_road, 0);
}

void MapPerformancesTrackController::EachFrame() {
    if (!_road) return;
    PositionInPercent += currentCarSpeed * Time::Delta();
    PutOnTrack(*myCar, *_road, PositionInPercent);
}

void MapPerformancesTrackController::CarSpeedAdjustment(bool slowDown) {
    SetSpeed(slowDown ? std::max(currentCarSpeed - carAcceleration, 0.0f) : currentCarSpeed + carAcceleration);
}

void MapPerformancesTrackController::SetSpeed(float speed) {
    currentCarSpeed = speed;
    autoMetterText->SetText(fmt::format("{}", speed));
}

void MapPerformancesTrackController::OnChangeCameraFOV(float value) {
    currentCameraFOV = value;
    myCamera->FieldOfView = value;
}

void MapPerformancesManager::InitializeDropdownObtions() {
    listMapDropdown->ClearOptions();
    for (const auto& name : listRaceMapsNames) {
        if (Content::Has(name)) listMapDropdown->AddOption(name);
    }
}

void MapPerformancesManager::WhenCreated() {
    constexpr int engineDefault = -1;
    loadButton->OnClick += Bind(this, &MapPerformancesManager::OnLoadButtonClicked);
    InitializeDropdownObtions();
    Time::SetTargetFrameRate(engineDefault);
}

Routine MapPerformancesManager::LoadNewScene() {
    lastestSelectedRaceName = currentSelectedRaceName;
    currentSelectedRaceName = listMapDropdown->Options().at(listMapDropdown->Value());
    Scenes::Unload(lastestSelectedRaceName);

    const auto load = Scenes::LoadAsync(currentSelectedRaceName, LoadMode::Additive);
    while (!load.IsDone()) co_await NextFrame();
    trackController->Initialize();
}

void MapPerformancesController::WhenEnabled() {
    _road = RaceTrack::FindInScene();
}

void MapPerformancesController::EachFrame() {
    constexpr float secondsForTheTrack = 10;
    if (!_road) return;
    PositionInPercent += Time::Delta() / secondsForTheTrack;
    PutOnTrack(*GetTransform(), *_road, PositionInPercent);
}

}  // namespace tools
