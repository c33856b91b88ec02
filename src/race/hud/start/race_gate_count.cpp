/*
 * Drives the board and lamps at the gate. WhenStarted sets the opening picture, StartCountDown
 * runs the 3-2-1 routine that ends on green and lap 1, and the player's lap event later changes
 * the board to the next lap or the finish. In the tutorial there is no countdown, and the finish
 * text shows from the start.
 */
#include "race/hud/start/race_gate_count.h"

#include "common/time/delays.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"
#include "race/session/session_slots.h"
#include "race/track/race_gate.h"
#include "race/track/trackside/led_tv.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE_ENUM(TrafficLight::LightType, None, Red, Yellow, Green);
DESCRIBE(TrafficLight, FIELD(Index), FIELD(TypeLight), FIELD(LightMaterial));
DESCRIBE(RaceGateCount, FIELD(_raceGate), FIELD(_ledTV), FIELD(greenTextColor), FIELD(redTextColor), FIELD(lights),
         FIELD(_lightMeshs), METHOD(StartCountDown));

void RaceGateCount::StartCountDown() {
    // The exchange sets the flag as it reads it, so a second call does nothing.
    if (!std::exchange(_hasCounted, true) && !SessionSlots::Current().IsTutorial()) StartRoutine(CountDown());
}

// The board announces what the player will reach on the next pass. With three laps, beginning lap
// 1 puts up lap 2, beginning lap 2 puts up lap 3, and beginning lap 3 puts up the finish. The
// delay lets the car drive away before the text changes.
void RaceGateCount::OnPlayerPassGate(int lap) {
    constexpr float OutOfSightSeconds = 2;
    if (lap == 1) _raceGate->ClearRoadMarking();
    Helper::UnscaledDelay(this, OutOfSightSeconds,
                          [this, lap] { lap < GameStatic::LapCount() ? ShowLap(lap + 1, true) : ShowFinish(); });
}

void RaceGateCount::SetColorLight(TrafficLight::LightType type) const {
    // The search runs from the end, so the last entry wins if a type is listed twice. A type
    // without an entry leaves the lamps as they are.
    const auto light = std::ranges::find(lights.rbegin(), lights.rend(), type, &TrafficLight::TypeLight);
    if (light == lights.rend()) return;

    // The entry's index must lie within the renderer list, as at() throws otherwise.
    const auto lit = _lightMeshs.at(light->Index);
    for (const auto& lamp : _lightMeshs) lamp->GetObject()->SetActive(lamp == lit);
    lit->SetSharedMaterial(light->LightMaterial);
}

void RaceGateCount::WhenEnabled() {
    if (const auto player = Player::Ins()) player->OnPlayerChangeLap += Bind(this, &RaceGateCount::OnPlayerPassGate);
}

void RaceGateCount::WhenStarted() {
    const bool isTutorial = SessionSlots::Current().IsTutorial();
    _ledTV->ChangeArrowMove(isTutorial ? greenTextColor : redTextColor);
    // The 3 stands still here until the countdown shows it again with its animation.
    isTutorial ? ShowFinish() : _ledTV->TextAnimation("3", redTextColor, false);
}

void RaceGateCount::WhenDisabled() {
    if (const auto player = Player::Ins()) player->OnPlayerChangeLap -= Bind(this, &RaceGateCount::OnPlayerPassGate);
}

Routine RaceGateCount::CountDown() {
    using enum TrafficLight::LightType;
    // The lamps lag one behind the numbers: 3 asks for the None entry, 2 for red and 1 for yellow,
    // which leaves green for the go.
    for (const auto& [number, light] : {std::pair{"3", None}, {"2", Red}, {"1", Yellow}}) {
        SetColorLight(light);
        _ledTV->TextAnimation(number, redTextColor, true);
        co_await WaitSeconds(1);
    }
    _ledTV->FlashTransition();
    _ledTV->TextAnimation(Terms::Get("ui_main_linfo_go"), greenTextColor, true);
    _ledTV->ChangeArrowMove(greenTextColor);
    SetColorLight(Green);
    co_await WaitRealSeconds(1);
    ShowLap(1, false);
}

void RaceGateCount::ShowLap(int lap, bool isAnimated) const {
    _ledTV->TextAnimation(fmt::format("{} {}", Terms::Get("ui_ingame_result_lap"), lap), Colors::White, isAnimated);
}

void RaceGateCount::ShowFinish() const {
    _ledTV->TextAnimation(Strings::ToUpper(Terms::Get("ui_ingame_result_finish")), greenTextColor, true);
}

}  // namespace race
