/*
 * Runs the dodge game on the late ticks of the game core. Monitor events show or hide the markers
 * and switch steering on; each tick with a rocket alert then writes the verdict to the monitor
 * and, if steering is on, moves the marker. The distance between marker and sight is the whole
 * state of the game, so a reset puts both back at the same spot. Listeners and the tick
 * registration last from enable to disable.
 */
#include "race/hud/controls/rocket_mini_game_controller.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "race/audio/items_sound_config.h"
#include "race/basics/listening.h"
#include "race/hud/controls/rocket_alerts.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(RocketMiniGameController, FIELD(centerUI), FIELD(matchingUI), FIELD(alertUI), FIELD(_canvasGroup),
         FIELD(normalAudio), FIELD(fastAudio), FIELD(_alert), FIELD(MatchingThreshold), FIELD(maxDif), FIELD(speed),
         FIELD(LerpSpeed));

void RocketMiniGameController::TickUpdate(float dt) {
    const auto car = Player::CurrentCar();
    // Returns before the verdict is written, so without a rocket the monitor keeps its last one.
    if (!car || !car->HasRocketAlert()) return alertUI->GetObject()->SetActive(false);

    // Measured before the marker moves, so the verdict is for the position the previous tick left.
    alertUI->GetObject()->SetActive(MatchingUI());
    if (CheckInput) MovingMatchingUI(dt);
}

void RocketMiniGameController::ResetData() {
    GameplayMonitor::Current().CanPlayerDodgeRocket = false;
    for (const auto& marker : {centerUI, matchingUI, alertUI}) {
        marker->GetObject()->SetActive(false);
        marker->SetAnchoredPosition({});
    }
    HandleRocketGetCloseToPlayer(false);
}

void RocketMiniGameController::WhenCreated() {
    // Looked up once. If there is no car yet it stays empty, steering reads as 0 and the marker
    // drifts to the sight.
    if (const auto car = Player::CurrentCar()) _controlAttachment = car->FindAttachment<BaseControlAttachment>();
}

void RocketMiniGameController::WhenEnabled() {
    ResetData();
    Listen(true);
    GameCore::AddLate(this);
}

void RocketMiniGameController::WhenStarted() {
    normalAudio->SetClip(ItemSound(ItemSoundType::RocketComingAlertNormal));
    fastAudio->SetClip(ItemSound(ItemSoundType::RocketComingAlertFast));
}

void RocketMiniGameController::WhenDisabled() {
    GameCore::RemoveLate(this);
    Listen(false);
}

// One list serves both to add and to remove the handlers, so the two can't drift apart.
void RocketMiniGameController::Listen(bool isListening) {
    using Self = RocketMiniGameController;
    const Listening listen(this, isListening);
    auto& monitor = GameplayMonitor::Current();
    listen(monitor.OnPlayerBecomeRocketTarget, &Self::HandlePlayerBecomeRocketTarget);
    listen(monitor.ConcludePlayerCanDodgeRocket, &Self::HandleConcludePlayerCanDodgeRocket);
    listen(monitor.OnRocketGetCloseToPlayer, &Self::HandleRocketGetCloseToPlayer);
    listen(monitor.OnPlayerDodgeRocketUsingBlink, &Self::HandlePlayerDodgeRocketUsingBlink);
    listen(monitor.ResetDataRocketTargetUI, &Self::ResetData);
    listen(Broker().ShowAlertRocket, &Self::ShowUi);
}

void RocketMiniGameController::HandlePlayerBecomeRocketTarget(bool isActive) {
    ShowMarkers(isActive);
    alertUI->GetObject()->SetActive(isActive);
    CheckInput = isActive;
}

void RocketMiniGameController::HandleConcludePlayerCanDodgeRocket(bool canDodge) {
    ShowMarkers(false);
    alertUI->GetObject()->SetActive(!canDodge);
}

void RocketMiniGameController::HandleRocketGetCloseToPlayer(bool isVeryClose) {
    using enum BlinkingRocketAlert::BlinkState;
    normalAudio->SetEnabled(!isVeryClose);
    fastAudio->SetEnabled(isVeryClose);
    _alert->SetState(isVeryClose ? RocketClose : Normal);
}

void RocketMiniGameController::HandlePlayerDodgeRocketUsingBlink(bool hasDodged) {
    // A blink that dodged ends the game like a won verdict, hiding the markers and the alert;
    // false changes nothing.
    if (hasDodged) HandleConcludePlayerCanDodgeRocket(true);
}

void RocketMiniGameController::ShowMarkers(bool areShown) {
    centerUI->GetObject()->SetActive(areShown);
    matchingUI->GetObject()->SetActive(areShown);
}

bool RocketMiniGameController::MatchingUI() const {
    auto& monitor = GameplayMonitor::Current();
    // The sign is kept for the monitor, but only the distance decides. With the sight at 0 and the
    // marker at -120, the threshold of 111 is passed and the alert goes dark.
    monitor.DodgeDifference = matchingUI->AnchoredPosition().x - centerUI->AnchoredPosition().x;
    monitor.CanPlayerDodgeRocket = std::abs(monitor.DodgeDifference) >= MatchingThreshold;
    return !monitor.CanPlayerDodgeRocket;
}

// By the tick's time: a slow frame has several ticks.
void RocketMiniGameController::MovingMatchingUI(float dt) {
    constexpr float NoSteering = 1e-5f;
    const float steer = _controlAttachment && Input::IsPointerHeld() ? _controlAttachment->RawInput : 0;
    const float center = centerUI->AnchoredPosition().x;
    const float x = matchingUI->AnchoredPosition().x;
    // Without steering the marker covers a share of the remaining way each tick: 5 * 0.02 is a
    // tenth of it.
    if (std::abs(steer) < NoSteering) return matchingUI->SetAnchoredX(Math::Lerp(x, center, LerpSpeed * dt));

    // Positive steering lowers x. At a steady 1 and 30 units a second, the marker needs 3.7
    // seconds to get from the sight to 111.
    const float moved = x - steer * speed * dt;
    // A step that would pass maxDif is dropped, not shortened, so the marker stops just short of
    // the limit or on it.
    if (std::abs(moved - center) <= maxDif) matchingUI->SetAnchoredX(moved);
}

}  // namespace race
