// The steps of `TutorialController`.

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/geometry/relative_position.h"
#include "common/time/delays.h"
#include "common/time/time_system.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/props/stone_arch.h"
#include "race/items/vehicle_ability.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/session/control_manager.h"
#include "race/track/race_gate.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "race/tutorial/tutorial_cameras.h"
#include "race/tutorial/tutorial_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/sound/sound_manager.h"

namespace race {
namespace {

using TutStep = QuorUtils::GamePlayTutStep;

// How far past a marker a car still counts as having passed it. Too small a value could let a fast
// car skip the whole zone between two frames.
constexpr float MarkerReach = 20;

void PlayPraise(Weak<AudioClip> clip) {
    if (const auto sound = SoundManager::Instance()) sound->PlayOneShotFx(clip);
}

// Closes a step with the check mark, the praise if a clip is given, and the log entry.
void TickOff(TutStep step, Weak<AudioClip> praise = {}) {
    Broker().OnShowCheckMark.Raise();
    if (praise) PlayPraise(praise);
    QuorUtils::LogGamePlayTut(step);
}

}  // namespace

// Runs the steps strictly one after another. A cue is made before the steps during which its event
// may already come, and awaited after them. As a cue never resets, each pickup needs a new one.
Routine TutorialController::Lesson() {
    InitializationStep();
    co_await StartTutorialWithoutCutscene();
    Broker().OnStartStoryTutorial.Raise();
    co_await UntilPassed(_posPromptSwipeHand);
    co_await PromptSwipeHand();

    Broker().OnShowNitroButton.Raise();
    // A tank taken while PromptNitro is still on screen counts, and the later wait then ends at
    // once.
    const auto blueNitro = Cue::Of(_playerCar->OnCollisionNitroTank);
    co_await UntilPassed(_posPrompNitro);
    co_await PromptNitro();
    co_await Until(blueNitro);
    co_await PromptQuickNitro();

    // The box may be hit during its own prompt, before the wait for the item begins.
    const auto item = Cue::Of(_playerCar->OnChangUsageAbility);
    co_await CheckApproachItemBox();
    co_await PrompItemBox();
    co_await Until(item);
    co_await PrompUseItem();
    // Made before the approach is watched, so that a hit during that step is not lost.
    const auto hit = Cue::Of(_playerCar->OnRocketInteractCar);
    co_await CheckRocketApproachTarget();
    co_await CheckRocketHitTarget(hit);

    // Made only now, because the first tank raised the same event and must not count for this one.
    const auto yellowNitro = Cue::Of(_playerCar->OnCollisionNitroTank);
    co_await UntilPassed(_posBotFireRocket);
    co_await BotFireRocket();
    co_await PromptDodgeRocket();
    co_await RocketExplosion();
    co_await PromptFullQuickNitro(yellowNitro);
    co_await CheckUserPassRockArch();
}

void TutorialController::InitializationStep() {
    ChannelCenter::Invoke(Channels::OnCompleteLoadingTut1);
    Broker().OnStartRace.Raise();
    _onStartFirstTutorial.Raise();

    _cameraControl->SetCameraBotFire(BotFire().Car->GetTransform());
    RaceGate::Instance()->ShowVisual(false);
    for (const auto& bot : _bots) bot.SetEngineSound(false);
    // Sets the throttle of an undriven car to 1 in a race with the brake, so that the car rolls
    // through the opening while the controls are locked.
    SetOnOffAutoBreak(false);
}

Routine TutorialController::StartTutorialWithoutCutscene() {
    constexpr float OpeningSeconds = 0.5f;
    // With the default wait of 1.5 seconds, the player gets the controls after 0.5 + 1.5 = 2
    // seconds.
    Broker().SetLockControl.Raise(true);
    co_await WaitSeconds(OpeningSeconds);
    _cameraControl->ChangeToVC(VirtualCameraName::Main);
    Broker().OnShowHub.Raise(_showHubDurarion);

    co_await WaitSeconds(_waitOutStepCutScene);
    Broker().SetLockControl.Raise(false);
    ChangeStateBots(EscortBehaviour::BehindPlayer);
}

Routine TutorialController::PromptSwipeHand() {
    const auto control = ControlManager::Instance();
    // Cleared before the cue is made, so that only a swipe which crosses the threshold during the
    // prompt ends it.
    control->ResetCheckSwipeThreshol.Raise();
    Broker().OnShowSwipeHandTutorial.Raise(true);
    _playerCar->SteerWeight().AddModify(_steeringScalerSwipeHand);

    co_await SlowUntil(Cue::Of(control->OnHorizontalSwipeThresholdReached), {_slowMotionRatio1, 0.4f}, 0.5f);
    // The brake for a released finger starts only here, once the player has shown that they can
    // steer.
    SetOnOffAutoBreak(true);
    _playerCar->SteerWeight().RemoveModify(_steeringScalerSwipeHand);
    Broker().OnShowSwipeHandTutorial.Raise(false);
    TickOff(TutStep::PromptSwipteHand, _notBadClip);
}

Routine TutorialController::PromptNitro() {
    Broker().OnShowNitroTut.Raise(true);
    co_await SlowUntil(Cue::Of(_onPlayerTapScreen), {_slowMotionRatioPromptTapUseNitro, 0.2f}, 0.3f);
    Broker().OnShowNitroTut.Raise(false);
    QuorUtils::LogGamePlayTut(TutStep::PromptNitro);
}

Routine TutorialController::PromptQuickNitro() {
    // Held until half a real second after the nitro use, so that double taps stay locked for the
    // whole prompt.
    Broker().SetLockDoubleTapControl.Raise(true);
    Broker().OnShowTapUseNitroTut.Raise(true);
    co_await SlowUntil(NitroUse(), {_slowMotionRatioPromptTapUseNitro, 0.2f}, 0.5f);
    Broker().OnShowTapUseNitroTut.Raise(false);
    Broker().SetLockDoubleTapControl.Raise(false);
    TickOff(TutStep::PromptQuickNitro, _youGotItClip);
}

Routine TutorialController::CheckApproachItemBox() {
    // Waits for the nitro to burn out before the target moves ahead. The marker is the second way
    // out: a long burn could otherwise carry the car beyond the marker's reach, and the next wait
    // would never end.
    co_await Until([this] { return !_playerCar->IsNitroring() || HasPassed(_nearItemBoxTut); });
    BotTarget().Behaviour = EscortBehaviour::FrontPlayer;
    co_await UntilPassed(_nearItemBoxTut);
}

Routine TutorialController::PrompItemBox() {
    Broker().OnShowItemBoxTutorial.Raise(true);
    co_await SlowUntil(Cue::Of(_onPlayerTapScreen), {_slowMotionRatio3, 0.5f}, 0.5f);
    Broker().OnShowItemBoxTutorial.Raise(false);
    Broker().OnShowItemButton.Raise();
    QuorUtils::LogGamePlayTut(TutStep::PromptItemBox);
}

Routine TutorialController::PrompUseItem() {
    Broker().OnShowUseItemTutorial.Raise(true);
    co_await SlowUntil(Cue::Of(_playerCar->OnUseAbility), {_slowMotionRatio4, 0.5f}, 0);
    Broker().OnShowUseItemTutorial.Raise(false);
    BotFire().Behaviour = EscortBehaviour::BehindAwayPlayer;
    TickOff(TutStep::PromtUseItem);
}

Routine TutorialController::CheckRocketApproachTarget() {
    const auto escort = BotTarget().Car;
    // The camera stands on the escort's own side of the road, and an offset of exactly 0 counts as
    // right. It is prepared here but shown only when the rocket is near.
    _cameraControl->SetTargetVC(escort->GetTransform(), VirtualCameraName::PreviousTarget,
                                escort->Offset() >= 0 ? TargetVCDirection::Right : TargetVCDirection::Left);
    co_await UntilRocketFlies();
    // A rocket that is gone also ends the wait, so a miss cannot hold up the lesson. Capturing by
    // reference works because this routine outlives the wait.
    co_await Until([&] { return IsRocketGoneOrWithin(escort, _botRocketTargetDistance); });

    Broker().SetLockControl.Raise(true);
    _cameraControl->ChangeToVC(VirtualCameraName::PreviousTarget);
    SetOnOffAutoBreak(false);
    BotTarget().SetEngineSound(true);
}

Routine TutorialController::CheckRocketHitTarget(Shared<Cue> hit) {
    constexpr float WatchSeconds = 1.5f;
    // The rocket may vanish without a hit, and the lesson goes on then as well.
    co_await Until([&] { return hit->HasCome || !IsRocketFlying(); });
    // The empty callback turns the call into a plain wait, counted in real seconds.
    co_await Helper::UnscaleDelayCall(WatchSeconds, [] {}, true);

    _cameraControl->ChangeToVC(VirtualCameraName::Main);
    BotTarget().Behaviour = EscortBehaviour::BehindPlayer;
    BotTarget().SetEngineSound(false);
    Broker().SetLockControl.Raise(false);
}

Routine TutorialController::BotFireRocket() {
    constexpr float WatchSeconds = 0.8f;  // Before the shot, and again after it.
    const auto bot = BotFire().Car;
    // It may have missed the boxes, or have found them taken.
    bot->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Rocket, 1));
    Broker().SetLockControl.Raise(true);
    _cameraControl->ChangeToVC(VirtualCameraName::BotTarget);
    BotFire().SetEngineSound(true);
    // The alert stays hidden while the camera is on the bot, and returns together with the main
    // view.
    Broker().ShowAlertRocket.Raise(false);

    co_await WaitSeconds(WatchSeconds);
    // Forgets the player's rocket before the shot, so that the wait below can end only with the
    // new one. Cleared after the shot, it could wipe out the rocket just recorded.
    _rocket = nullptr;
    bot->OnUseAbility.Raise();
    co_await UntilRocketFlies();

    _rocket->OnChangeSecondTarget += Bind(this, [this] { PlayPraise(_amazingClip); });
    Broker().SetLockControl.Raise(false);
    ChangeStateBots(EscortBehaviour::BehindAwayPlayer);
    // Does not hold up the lesson: the next step already watches the rocket's distance while the
    // camera is still on the bot. The controls are back before the view is.
    Helper::Delay(this, WatchSeconds, [this] {
        _cameraControl->ChangeToVC(VirtualCameraName::Main);
        Broker().ShowAlertRocket.Raise(true);
        BotFire().SetEngineSound(false);
    });
}

Routine TutorialController::PromptDodgeRocket() {
    constexpr float WarningDistance = 35;
    constexpr float SwerveStrength = 0.9f;
    constexpr float SwerveSeconds = 0.25f;
    // The prompt appears even when the rocket is already gone, so the step is never skipped.
    co_await Until([this] { return IsRocketGoneOrWithin(_playerCar, WarningDistance); });

    const auto control = ControlManager::Instance();
    control->ResetCheckSwipeThreshol.Raise();  // For a finger that has steered since before the rocket.
    Broker().OnShowDodgeRocketTut.Raise(true);
    // A ratio of 0 brings the game to a stop within 0.4 real seconds, and it stays there until the
    // swipe. The later stages of the slowing then change nothing.
    co_await SlowUntil(Cue::Of(control->OnHorizontalSwipeThresholdReached), {0, 0.4f}, 0);
    Broker().OnShowDodgeRocketTut.Raise(false);
    // The swipe event has set the direction by the time the cue is polled again. A direction of -1
    // steers with -0.9 for a quarter of a second, so even a short swipe becomes a clear swerve.
    _playerControl->AutoSteer(_swipeDirection * SwerveStrength, SwerveSeconds);
    QuorUtils::LogGamePlayTut(TutStep::PromptDodgeRocket);
}

Routine TutorialController::RocketExplosion() {
    co_await Until([this] { return !IsRocketFlying(); });
    if (const auto arch = GameWorld::Data().GetValue(BlackboardKeys::StoneArch)) arch->Explosion();
    _cameraControl->RocketExplosionShake();
}

Routine TutorialController::PromptFullQuickNitro(Shared<Cue> pickup) {
    constexpr float FillSeconds = 0.2f;
    co_await Until(pickup);
    // Made before the short wait, so that a use during it answers the prompt as well.
    const auto use = NitroUse();
    co_await Helper::UnscaleDelayCall(FillSeconds, [] {}, true);

    Broker().OnShowDoubleTapUseNitroTut.Raise(true);
    ChangeStateBots(EscortBehaviour::KeepSpeed);
    // More urgent than the other prompts: 0.08 seconds to slow, 1.42 of patience and 0.5 to stop,
    // so the game stands still after 2 real seconds.
    co_await SlowUntil(use, {_slowMotionRatioPromptTapUseNitro, 0.08f, 1.5f, 0.5f}, 0);
    Broker().OnShowDoubleTapUseNitroTut.Raise(false);
    _cameraControl->RockFallShake();
    TickOff(TutStep::PromptFullQuickNitro, _dontStopClip);
}

Routine TutorialController::CheckUserPassRockArch() {
    constexpr float AftershockSeconds = 2;
    Broker().SetLockControl.Raise(true);
    RaceGate::Instance()->ShowVisual(true);
    for (const auto& bot : _bots) bot.Car->StopRacing();

    // The car drives itself to the middle offset while the player is locked out, and the target is
    // renewed in each frame until the marker is behind it.
    while (!HasPassed(_posPassStoneArch)) {
        _playerCar->playerAutoDrive->SetTargetOffset(0);
        co_await NextFrame();
    }
    Broker().SetLockControl.Raise(false);
    // The shake outlasts this step by two seconds, without delaying the return of the controls.
    Helper::Delay(this, AftershockSeconds, [this] { _cameraControl->RockFallStopShake(); });
}

Routine TutorialController::EndStep() {
    constexpr float CelebrationSeconds = 3;
    QuorUtils::LogGamePlayTut(TutStep::Final);
    GameCache::Current().IsChainTrackingGamePlayTutStep = true;
    Broker().OnShowEndGameTutorial.Raise(true);
    PlayPraise(_endTutClip);

    co_await WaitSeconds(CelebrationSeconds);
    Broker().OnShowEndGameTutorial.Raise(false);
    GamePlayTutorialManager::ReturnToMenu();
}

Shared<TutorialController::Cue> TutorialController::NitroUse() const {
    // The button does nothing while the nitro burns, and at a standstill it would burn for ever.
    const auto use = Cue::Of(_playerControl->OnUseNitro);
    // A burn that is already under way counts as the answer, so the prompt ends at its first
    // check.
    use->HasCome = _playerCar->IsNitroring();
    return use;
}

// True only in the half circle of 20 units ahead of the marker. With the marker at 0 facing +z, a
// car at z = 5 has passed, one at z = -5 has not, and one at z = 25 is out of reach. The limit
// keeps a distant stretch of road from counting.
bool TutorialController::HasPassed(Weak<Transform> marker) const {
    const Vector3 away = _playerCar->GetTransform()->Position() - marker->Position();
    return SqrLength(away) <= MarkerReach * MarkerReach && Dot(away, marker->Forward()) >= 0;
}

// A rocket that has not started to move looks the same as one that is gone, so a step has to wait
// for the flight before it waits for its end.
bool TutorialController::IsRocketFlying() const {
    return _rocket && _rocket->IsActiveAndEnabled() && _rocket->IsMoving();
}

bool TutorialController::IsRocketGoneOrWithin(Weak<BaseCarController> car, float distance) const {
    // The flight is checked first, as the distance needs a rocket that exists.
    return !IsRocketFlying() ||
           QuorUtilGP::DistanceInRange(_rocket->GetTransform()->Position(), car->GetTransform()->Position(), distance);
}

// Tests once per frame, and not at all during a pause. The condition is taken by value because the
// routine keeps it across frames.
Routine TutorialController::Until(Handler<bool()> condition) {
    while (TimeSystem::IsPause() || !condition()) co_await NextFrame();
}

Routine TutorialController::Until(Shared<Cue> cue) {
    // The cue is captured by value: this function returns before the wait is over, and the copy
    // keeps the cue alive.
    return Until([cue] { return cue->HasCome; });
}

Routine TutorialController::UntilPassed(Weak<Transform> marker) {
    return Until([this, marker] { return HasPassed(marker); });
}

Routine TutorialController::UntilRocketFlies() {
    return Until([this] { return IsRocketFlying(); });
}

}  // namespace race
