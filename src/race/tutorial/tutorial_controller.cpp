/*
 * Sets up the tutorial race, starts its lesson and closes it at the finish. Init stores the cars,
 * connects the input and finish events and starts the Lesson routine, which then runs beside
 * Process. Process turns pointer presses into the tap event that some prompts wait for, and
 * updates the bots. Bot 0 is the player's target and bot 1 the one that shoots, so their order
 * matters. The finish stops the lesson wherever it stands and hands over to EndStep.
 */
#include "race/tutorial/tutorial_controller.h"

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "common/time/time_system.h"
#include "engine/audio/audio_clip.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/scene/transform.h"
#include "net/store/progress/tutorials.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/props/stone_arch.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/session/control_manager.h"
#include "race/session/preparation/game_play_preprocessing.h"
#include "race/track/park_points.h"
#include "race/tutorial/tutorial_cameras.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "services/analytics/step_tracking.h"

namespace race {

DESCRIBE(TutorialController, FIELD(_cameraControl), FIELD(_posPromptSwipeHand), FIELD(_posPrompNitro),
         FIELD(_nearItemBoxTut), FIELD(_posBotFireRocket), FIELD(_posPassStoneArch), FIELD(_showHubDurarion),
         FIELD(_waitOutStepCutScene), FIELD(_slowMotionRatio1), FIELD(_slowMotionRatio3), FIELD(_slowMotionRatio4),
         FIELD(_slowMotionRatioPromptTapUseNitro), FIELD(_botRocketTargetDistance), FIELD(_steeringScalerSwipeHand),
         FIELD(_onStartFirstTutorial), FIELD(_onEndRace), FIELD(_notBadClip), FIELD(_youGotItClip), FIELD(_amazingClip),
         FIELD(_dontStopClip), FIELD(_endTutClip), FIELD(_autoAccel));

namespace {

// Nobody waits for this task, so a failed save is only logged and the ending goes on.
Task<> AsyncCallSetDoneTut() {
    if (!IsSuccess(co_await DataManagerStatic::SetDoneFirstTutorial(false, true))) Log::Error("Lỗi hoàn thành tut");
}

}  // namespace

// Needs at least two bots, since the lesson reaches them by the indices 0 and 1 with a checked
// access that throws.
void TutorialController::Init(Weak<BaseCarController> playerCar, const std::vector<Weak<BaseCarController>>& botCars) {
    _playerCar = playerCar;
    _playerControl = playerCar->FindAttachment<BaseControlAttachment>();
    _isAutoBreak = GamePlayABConfig::UseAutoBreak();
    for (const auto& car : botCars) _bots.emplace_back(car, playerCar, _isAutoBreak);

    _playerControl->OnDrivingControlChanged += Bind(this, &TutorialController::DrivingControlChangedHandler);
    // Kept for PromptDodgeRocket, which steers the car to the side of the latest swipe.
    ControlManager::Instance()->OnHorizontalSwipeThresholdReached +=
        Bind(this, [this](float direction) { _swipeDirection = direction; });
    playerCar->OnFinish.AddListener(Bind(this, &TutorialController::OnFinishedHandler));

    _cameraControl->Init(playerCar->GetTransform());
    HandOutParkPoints();
    _lesson = StartRoutine(Lesson());
}

void TutorialController::Process(float) {
    // A press while the pause panel is open must not count as the answer to a prompt.
    if (!_forgetInteract && Input::PointerWentDown()) _onPlayerTapScreen.Raise();
    for (auto& bot : _bots) bot.Update(_isPlayerDriving);
}

void TutorialController::WhenEnabled() {
    Broker().GetRocketTarget.Set(Bind(this, &TutorialController::GetRocketTarget));
    Broker().OnOpenSettingInGame += Bind(this, &TutorialController::HandlerShowHidePopup);
    Broker().OnItemSpawnInScene += Bind(this, &TutorialController::RecordRocket);
    QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::None);
    // The modifier is in place from the start with a value of 1, so it changes nothing until a
    // prompt lowers that value.
    TimeSystem::AddUniqueModify(TimeScaler);
    GameLoop::Add(this);
}

void TutorialController::WhenDisabled() {
    Broker().GetRocketTarget.Clear();
    Broker().OnOpenSettingInGame -= Bind(this, &TutorialController::HandlerShowHidePopup);
    Broker().OnItemSpawnInScene -= Bind(this, &TutorialController::RecordRocket);
    TimeSystem::RemoveModify(TimeScaler);
    GameLoop::Remove(this);

    // A skip may come during a prompt or a brake's pause, and the next race must inherit neither.
    StopRoutines();
    BreakResume();
}

Shared<RocketTarget> TutorialController::GetRocketTarget(Weak<Transform> carTrans) const {
    const auto arch = GameWorld::Data().GetValue(BlackboardKeys::StoneArch);
    // Only the second bot gets the planned shot, with the player's car and a point on the arch.
    // Another car, or a world with no arch, gets a default target.
    if (!arch || carTrans != _bots.at(1).Car->GetTransform()) return New<RocketTarget>();
    return New<RocketTarget>(_playerCar, arch->TargetPoint(), true);
}

void TutorialController::RecordRocket(Weak<Component> item) {
    // Other spawned items pass through here too and leave the recorded rocket as it was.
    if (const auto rocket = item.As<RocketBrainExtend>()) _rocket = rocket;
}

void TutorialController::HandOutParkPoints() {
    const auto points = GameWorld::Data().GetValue(BlackboardKeys::ParkPointBotTut);
    // Pairs bots and points by index and stops at the shorter list: two bots and three points
    // leave the third unused. The pointer is tested first in the condition, so missing points skip
    // the loop without being read.
    for (std::size_t index = 0; points && index < std::min(_bots.size(), points->ParkPointList.size()); ++index)
        _bots[index].Car->Find<VirtualAutoDrive>()->SetParkPoint(points->ParkPointList[index]);
}

void TutorialController::ChangeStateBots(EscortBehaviour behaviour) {
    for (auto& bot : _bots) bot.Behaviour = behaviour;
}

void TutorialController::OnFinishedHandler() {
    // The finish ends the lesson also when the player has slipped past one of its steps.
    _lesson.Stop();
    // The slowing is a routine of its own, which would go on lowering the time scale after the
    // lesson has stopped.
    ResumeFullSpeed();
    SetOnOffAutoBreak(false);

    _onEndRace.Raise();
    AsyncCallSetDoneTut();
    // Runs outside the stopped lesson, so the ending plays no matter which step was reached.
    StartRoutine(EndStep());
}

}  // namespace race
