/*
 * On creation the manager turns on the objects and the controller of one minigame, or prepares a
 * start without one. In that case the rev controller stays enabled to report a press, which
 * removes the pulsing text. A second component waits for a press on the controls, logs it, raises
 * the engine's start event and disables itself.
 */
#include "race/hud/start/start_race_minigame_manager.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "race/hud/controls/input_controller.h"
#include "race/hud/start/rev_qte_version_ui.h"
#include "race/hud/start/rev_ui.h"
#include "race/session/race_names.h"
#include "race/session/session_slots.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE_ENUM(MinigameType, Random, REVAutometer, QuickTimeEvent);
DESCRIBE(StartRaceMinigameManager, FIELD(startRevRemoveConfig), FIELD(IgnoreABTest), FIELD(CurrentMinigame),
         FIELD(REV_Objects), FIELD(QTE_Objects), FIELD(REV_controller), FIELD(QTE_controller),
         FIELD(GameStartTypeText));
DESCRIBE(StartEngineUI, FIELD(_controlUI), FIELD(_startEngine));

void StartRaceMinigameManager::WhenCreated() {
    if (!startRevRemoveConfig->IsMinigameActive()) return StartWithoutMinigame();

    const auto chosen = Chosen();
    // Objects and controllers are all set from the one choice, so at most one minigame is on.
    REV_Objects->SetActive(chosen == MinigameType::REVAutometer);
    REV_controller->SetEnabled(chosen == MinigameType::REVAutometer);
    QTE_Objects->SetActive(chosen == MinigameType::QuickTimeEvent);
    QTE_controller->SetEnabled(chosen == MinigameType::QuickTimeEvent);
}

MinigameType StartRaceMinigameManager::Chosen() const {
    constexpr int RevNumber = static_cast<int>(MinigameType::REVAutometer);
    if (IgnoreABTest) return CurrentMinigame;
    // The rev's number, 1, is also the default, so a player with no stored value gets the rev
    // minigame, while 0 and 2 both give the timing game.
    return Preferences::GetInt(PreferenceKey, RevNumber) == RevNumber ? MinigameType::REVAutometer
                                                                      : MinigameType::QuickTimeEvent;
}

void StartRaceMinigameManager::StartWithoutMinigame() {
    constexpr float PulseScale = 1.1f;
    constexpr float PulseSeconds = 0.7f;
    REV_Objects->SetActive(false);
    QTE_Objects->SetActive(true);
    // The timing game's objects are shown, but without its controller no ring is run on them.
    QTE_controller->SetEnabled(false);
    REV_controller->SetEnabled(true);  // It reports the press, and hands over to the HUD.
    REV_controller->OnPressing += Bind(this, &StartRaceMinigameManager::TurnOffText);

    // The player's car has to exist by the time this component is created.
    Player::CurrentCar()->NitroTank->AddNitro(NitroTankAttachment::Capacity);
    GameStartTypeText->GetObject()->SetActive(true);
    // This repeats without end, so TurnOffText has to kill it.
    _pulse =
        Tweens::Scale(GameStartTypeText->GetTransform(), PulseScale, PulseSeconds).Repeat(Tween::Forever, Loop::Yoyo);
}

void StartRaceMinigameManager::TurnOffText() {
    _pulse.Kill();
    GameStartTypeText->GetObject()->SetActive(false);
    // OnPressing is raised on each frame of a press; unbinding here lets the text be turned off
    // just once.
    REV_controller->OnPressing -= Bind(this, &StartRaceMinigameManager::TurnOffText);
}

void StartEngineUI::WhenCreated() {
    if (SessionSlots::Current().IsTutorial() || GameStatic::Network() == GameMode::PvP) SetEnabled(false);
}

void StartEngineUI::EachFrame() {
    using namespace FirebaseManager;
    if (!_controlUI->IsPressing()) return;
    // The map is logged counting from one: map 0 is sent as 1.
    UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_TAP_TO_PLAY, GameStatic::Stage().Map + 1,
               RaceNames::StageId());
    // Disabled before the event is raised, so a finger that stays down is not reported again on
    // the next frame.
    SetEnabled(false);
    _startEngine->Raise();
}

}  // namespace race
