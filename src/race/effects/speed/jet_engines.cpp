/*
 * Drives the flames of a car's jets through two phases. While the rev lasts, the updater ticks
 * each jet and its power climbs or sinks with the revving; StopRev ends that for good, and from
 * then on routines ramp the power up or burn it out. Both ways end in SetJetPower, which keeps
 * mesh, shader and glow in step. JetFrameEffect counts the requests for flames and passes the
 * result to its jets.
 */
#include "race/effects/speed/jet_engines.h"

#include <algorithm>
#include <utility>

#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/basics/car_enums.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE_ENUM(JetEngineType, Nitro, Booster);
DESCRIBE(JetEngineData, FIELD(EngineType), FIELD(color), FIELD(color1), FIELD(glowColor));
DESCRIBE(JetEngineDataAsset, FIELD(JetEngineDataDictionary));
DESCRIBE(JetEngineEffect, FIELD(_engineType), FIELD(_jetEngineData), FIELD(_jetEngineMeshRenderer),
         FIELD(_glowEffect).Optional(), FIELD(_color), FIELD(_color1), FIELD(_glowColor), FIELD(_prewarmDuration));
DESCRIBE(JetFrameEffect);

void JetEngineEffect::StopRev() {
    // Only the first call gets through, so a later one cannot put out a flame that has been lit
    // since.
    if (!std::exchange(_usingRev, false)) return;
    DiscreteUpdater::RemoveEven(this);
    DeactivateJetEngine();
}

void JetEngineEffect::SetVisual(bool enable) {
    if (_usingRev && _engineType != JetEngineType::Booster) return;
    enable ? ActiveJetEngine() : DeactivateJetEngine();
}

void JetEngineEffect::SetJetPower(float power) {
    _currentPower = power;
    _jetEngineMeshRenderer->SetEnabled(power > 0);
    _jetEngineMeshRenderer->Overrides().SetFloat(ShaderIDLib::JetPower, power);
    if (!_glowEffect) return;
    _glowEffect->GetTransform()->SetLocalScale(Vector3(power));
    power > 0 ? _glowEffect->Play() : _glowEffect->StopAndClear();
}

void JetEngineEffect::SetUpJetEngine(Color color, Color color1, Color glowColor) {
    _jetEngineMeshRenderer->Overrides().SetColor(ShaderIDLib::Color, color);
    _jetEngineMeshRenderer->Overrides().SetColor(ShaderIDLib::Color1, color1);
    if (_glowEffect) _glowEffect->Tint = Gradient(glowColor, glowColor);
}

void JetEngineEffect::ActiveJetEngine() {
    const auto& looks = _jetEngineData->JetEngineDataDictionary;
    if (const auto look = std::ranges::find(looks, _engineType, &JetEngineData::EngineType); look != looks.end())
        SetUpJetEngine(look->color, look->color1, look->glowColor);
    StopRoutines();
    // Starting from the present power lets a jet that is relit halfway through its burn-out grow
    // on without a jump.
    const float from = _currentPower;
    StartRoutine(
        Ramp(_prewarmDuration, Bind(this, [=, this](float share) { SetJetPower(Math::Lerp(from, 1.0f, share)); })));
}

void JetEngineEffect::DeactivateJetEngine() {
    StopRoutines();
    StartRoutine(BurnOut());
}

void JetEngineEffect::Process(float dt) {
    constexpr float RiseRate = 5, FallRate = -2;
    // From empty to full takes 0.2 seconds and back 0.5; a tick of 0.02 at power 0.5 gives 0.6 or
    // 0.46.
    if (_usingRev) SetJetPower(Math::Clamp01(_currentPower + dt * (_isPoweringUp ? RiseRate : FallRate)));
}

void JetEngineEffect::WhenCreated() {
    SetUpJetEngine(_color, _color1, _glowColor);
}

void JetEngineEffect::WhenEnabled() {
    SetJetPower(0);
    if (_usingRev) DiscreteUpdater::AddEven(this);
}

void JetEngineEffect::WhenDisabled() {
    DiscreteUpdater::RemoveEven(this);
    StopRoutines();
}

Routine JetEngineEffect::BurnOut() {
    // Each frame takes its share of what is left, so the flame shrinks faster and faster.
    for (float elapsed = 0; elapsed < _prewarmDuration; elapsed += Time::Delta()) {
        // With 0.3 seconds and frames of 0.1, a full flame goes 1, 0.67, 0.22 and then 0.
        SetJetPower(_currentPower * (1 - elapsed / _prewarmDuration));
        co_await NextFrame();
    }
    SetJetPower(0);
}

void JetFrameEffect::SetVisualJetFlame(bool enable) {
    // Two sources switching on give 1 and 2, and the first to let go leaves 1, so the flames stay.
    // The floor at 0 keeps a stray switch-off from cancelling a later request.
    _useJetFlameCount = std::max(_useJetFlameCount + (enable ? 1 : -1), 0);
    if (_useJetFlameCount > 1) return;
    // A car that joins a running race never hears the rev end.
    _controller->CurrentState >= RacerState::Race ? EndRev() : ShowFlames();
}

void JetFrameEffect::Listen(CarEvents& car) {
    On(car.OnPlayJetFrameVFX, &JetFrameEffect::SetVisualJetFlame);
    On(car.OnRevEnd, &JetFrameEffect::EndRev);
}

void JetFrameEffect::EndRev() {
    // The rev has to end first, because SetVisual ignores jets other than boosters until it has.
    for (const auto& jet : _jetEngines) jet->StopRev();
    ShowFlames();
}

void JetFrameEffect::ShowFlames() {
    for (const auto& jet : _jetEngines) {
        if (jet) jet->SetVisual(_useJetFlameCount > 0);
    }
}

}  // namespace race
