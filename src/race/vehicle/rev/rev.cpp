/*
 * Runs the rev minigame before the start: the needle climbs while the rev is held and sinks
 * otherwise, and time in the green zone pays nitro into the tank. `WhenEnabled` takes the gauge,
 * `EachFrame` moves the needle and reports its zone, and `Apply` fires the result and switches the
 * component off. Results of other cars arrive through `RpcApplyRev`.
 */
#include "race/vehicle/rev/rev.h"

#include "common/events/static_event_broker.h"
#include "common/time/schedule.h"
#include "data/config/race_tuning_queries.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(Rev, FIELD(_controller), FIELD(startRevRemoveConfig), FIELD(_nitroAttachment),
         FIELD(_cameraFovAttachment).Optional(), FIELD(_decreaseGreenRangeSpeed), FIELD(_perfectThreshold),
         FIELD(_overThreshold), FIELD(StopControllingEffect), FIELD(OnApply), METHOD(SetStartRev), METHOD(Apply));
DESCRIBE(RpmUI, FIELD(NumbersUI), FIELD(startRevRemoveConfig));

// Switching off comes last because `WhenDisabled` raises `OnStopSpeedLine` for the same source; a
// speed line begun after that would get no stop from here.
void Rev::Apply() {
    ScheduleCollection()
        .Chain(Bind(this, &Rev::FireResult))
        .Chain(Bind(this, [this] { OnApply.Raise(); }))
        .Chain(Bind(this, [this] { _controller->OnPlaySpeedLine.Raise(this); }))
        .Chain(Bind(this, [this] { SetEnabled(false); }))
        .Run();
}

void Rev::RpcApplyRev(float value) {
    // The player's own car gets its nitro in `FireResult`, so it must not be given it again here.
    if (_controller->IsPlayerCar) return;

    const auto tank = _controller->NitroTank;
    _controller->IsPvPBot ? tank->AddNitroWithoutEffect(value) : tank->SetNitroStartGame(value);
    _nitroAttachment->AttachInstance(_controller);
    Log::Info("{}[PVP Rev] invoke nitro by rev: {}", Name(), tank->Amount());
}

void Rev::ApplyPerfectRevFOV() {
    if (_cameraFovAttachment) _cameraFovAttachment->AttachInstance(_controller);
}

// Red is tested first: with green from 5 to 6.5 and red from 6 to 8, a value of 6.2 is `Over` here
// but `Perfect` in `EachFrame`. The upper end is excluded, so a range from 8 to 8 holds nothing.
RevState Rev::GetState() const {
    const auto holds = [this](Vector2 range) { return range.x <= Value && Value < range.y; };
    if (holds(_gauge.Red)) return RevState::Over;
    return holds(_gauge.Green) ? RevState::Perfect : RevState::Normal;
}

void Rev::PlayJetEffect(bool play) {
    for (const auto* effects : {&_wheelEffects, &_jetEngineEffects}) {
        for (const auto& effect : *effects) {
            if (effect) effect->SetRevving(play);
        }
    }
}

void Rev::WhenEnabled() {
    _wheelEffects = _controller->FindAllInChildren<IRevEffect>();
    _previousState = RevState::Normal;
    _bonusNitro = ConfigData::GetRevConfig()->BonusNitro;
    _minigameActive = startRevRemoveConfig->IsMinigameActive();
    // Taken anew at each switch-on, because `Rise` narrows the green zone of this copy.
    if (_minigameActive) _gauge = RevGauge::OfPlayerCar();
}

void Rev::EachFrame() {
    if (!IsPlayed()) return;

    // The needle sinks even while the rev is held, at half the speed of the zone it was in a frame
    // ago. At a zone speed of 4 it loses 2 and gains 4 a second, a net rise of 2.
    Value = std::max(0.0f, Value - _revDecreaseSpeed * Time::Delta());
    const bool isGreen = _gauge.Green.x <= Value && Value < _gauge.Green.y;  // Here green wins where the zones overlap.
    const auto state = isGreen ? RevState::Perfect : GetState();
    const float speed = _gauge.Config->RevSpeed[isGreen                   ? CarRevType::Green
                                                : state == RevState::Over ? CarRevType::Red
                                                                          : CarRevType::Yellow];
    _revDecreaseSpeed = speed / 2;
    if (IsRevving && _controller->IsPlayerCar) Rise(speed);

    if (StopControllingEffect) PlayJetEffect(IsRevving);
    OnRevValue.Raise(Value);
    // The event goes out only on a change of zone, but the state is stored each frame, and
    // `FireResult` reports the stored one.
    if (std::exchange(_previousState, state) != state) _controller->OnRevStateChange.Raise(state);
}

void Rev::WhenDisabled() {
    PlayJetEffect(false);
    if (_controller) _controller->OnStopSpeedLine.Raise(this);
}

// Online, the cars of other players pass as well, but `EachFrame` lets only the player's car rise.
bool Rev::IsPlayed() const {
    if (!_minigameActive || !StartRev) return false;
    return GameStatic::Network() == GameMode::PvP ? !_controller->IsPvPBot : _controller->IsPlayerCar;
}

void Rev::Rise(float speed) {
    constexpr float NarrowestGreen = 0.5f;
    auto& green = _gauge.Green;
    Value = std::min(_gauge.MaxRev, Value + speed * Time::Delta());
    if (Value < green.x || Value > green.y) return;

    _controller->NitroTank->AddNitroWithoutEffectStartGame(_bonusNitro * Time::Delta());
    // The lower edge climbs at half the setting: at 4, a zone from 5 to 7 loses 2 a second and
    // stops at 6.5 after 0.75 seconds, which leaves the narrowest width.
    green.x = Math::Clamp(green.x + _decreaseGreenRangeSpeed / 2 * Time::Delta(), 0, green.y - NarrowestGreen);
}

void Rev::FireResult() {
    auto& car = *_controller;
    car.OnRevStop.Raise(_previousState);
    car.OnRevEnd.Raise();

    const bool isOnline = GameStatic::Network() == GameMode::PvP;
    if (car.IsPlayerCar && !(isOnline && car.IsPvPBot)) {
        _nitroAttachment->AttachInstance(_controller);
        if (isOnline) {
            Log::Info("{}[PVP Rev] player invoke nitro by rev: {}", Name(), car.NitroTankAmount());
            car.OnHeraldApplyRev.Raise(car.NitroTankAmount());
        }
    }
    // Raised outside the condition, so also for a car that gets no nitro here.
    Broker().OnLevelRaceStart.Raise();
}

void RpmUI::WhenStarted() {
    if (!startRevRemoveConfig->IsMinigameActive()) return;

    // A greatest rev of 8.7 lights the numerals 0 to 8, or fewer if the list is shorter.
    const int maxRev = Math::TruncateToInt(RevGauge::OfPlayerCar().MaxRev);
    for (int numeral = 0; numeral <= maxRev && numeral < NumbersUI.Count(); ++numeral)
        NumbersUI[numeral]->SetActive(true);
}

}  // namespace race
