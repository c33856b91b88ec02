#include "race/camera/cutscene/cut_scene_start_race_controller.h"

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/math/random.h"
#include "engine/platform/input.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/camera/camera_priorities.h"
#include "race/vehicle/car_operations.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(CutSceneStartRaceController, FIELD(_playerDollyTrackInfo), FIELD(_otherSetupDollyTrackInfo),
         FIELD(_lockAtTransDollyTrackInfo), FIELD(_VCPlayerCutScenes), FIELD(_VCPlayerCutScenesOrtherPos),
         FIELD(_VCStart), FIELD(_lockAtTrans), FIELD(_framingTransposers), FIELD(_playables), FIELD(_obj),
         FIELD(_onFinishCutScene), METHOD(StartRace), METHOD(EndCutScene));

namespace {

constexpr float RaiseForPickup = 1;
constexpr float MonsterTruckFraming = 1.5f;
constexpr Vector3 StartCameraPlace{-0.076f, 2.28f, -4.68f};
constexpr Vector3 CabinPlace{0, 0.97f, -0.85f};
constexpr Vector3 SideCameraAngles{10, 90, 0};

}  // namespace

void CutSceneStartRaceController::Init(Weak<Transform> playerTrans, Weak<BaseCarController> car) {
    const float raise = car->Data().GetValue(BlackboardKeys::SkillType) == CarType::Pickup ? RaiseForPickup : 0;
    AttachTracks(playerTrans, raise);
    for (const auto& camera : _VCPlayerCutScenes) FollowAndLookAt(*camera, playerTrans);
    for (const auto& camera : _VCPlayerCutScenesOrtherPos) FollowAndLookAt(*camera, playerTrans);
    if (BaseCarControllerExtensions::IsMonsterTruck(car)) {
        for (const auto& framing : _framingTransposers) framing->Offset *= MonsterTruckFraming;
    }

    MountOn(*_lockAtTrans, playerTrans, CabinPlace);
    MountOn(*_VCStart->GetTransform(), playerTrans, StartCameraPlace + Vectors::Up * raise);
    _VCStart->LookAt = playerTrans;
    _VCStart->SetPriority(CameraPriority::Driving);
}

void CutSceneStartRaceController::AttachTracks(Weak<Transform> car, float raise) const {
    for (const auto& track : _playerDollyTrackInfo) track.SetTarget(car, raise);

    _otherSetupDollyTrackInfo.Carry(car, raise);
    _otherSetupDollyTrackInfo.VC->GetTransform()->SetParent(car);
    _otherSetupDollyTrackInfo.VC->GetTransform()->SetLocalEulerAngles(SideCameraAngles);

    _lockAtTransDollyTrackInfo.SetTarget(car, raise);
    _lockAtTransDollyTrackInfo.VC->GetTransform()->SetParent(car);
}

void CutSceneStartRaceController::StartRace() {
    DownPriorityAllVc();
    _onFinishCutScene->Raise();
}

void CutSceneStartRaceController::DownPriorityAllVc() {
    for (const auto& camera : _VCPlayerCutScenes) camera->SetPriority(CameraPriority::CutSceneOver);
    for (const auto& camera : _VCPlayerCutScenesOrtherPos) camera->SetPriority(CameraPriority::CutSceneOver);
    _VCStart->SetPriority(CameraPriority::CutSceneOver);
    _lockAtTransDollyTrackInfo.VC->SetPriority(CameraPriority::CutSceneOver);
}

void CutSceneStartRaceController::WhenCreated() {
    _director = _playables.at(Random::Range(0, static_cast<int>(_playables.size()) - 1));
}

void CutSceneStartRaceController::EachFrame() {
    if (!IsPlaying() || !(Input::PointerWentDown() || UserData::SkipCutScene())) return;

    _director->Stop();
    _obj->SetAlpha(0);
    StartRace();
}

}  // namespace race
