/*
 * Gathers the light renderers when enabled, then compares the braking state with the remembered
 * one each frame and acts on a change. Until the wait at the start is over the lights are switched
 * on every frame; after that `_endIdle` stays set and braking alone decides.
 */
#include "race/effects/body/brake_effect.h"

#include <string>
#include <utility>

#include "engine/core/describe.h"
#include "race/basics/car_enums.h"
#include "race/effects/shader_id_lib.h"
#include "race/vehicle/attachments/attachment_markers.h"

namespace race {

DESCRIBE(BrakeEffect, FIELD(_backLightTurnOnColor), FIELD(_backLightTurnOffColor));

bool BrakeEffect::IsBraking() const {
    constexpr float LeastSpeed = 0.1f;
    return _controller->Machine->Brake.FinalStat() > 0 && _controller->ForwardSpeed() > LeastSpeed;
}

void BrakeEffect::WhenEnabled() {
    _tailLights = _controller->FindAllInChildren<Renderer>(Inactive::Include);
    std::erase_if(_tailLights, [](Weak<Renderer> part) { return part->Name().find("Light") == std::string::npos; });
    SetLit(false);
}

void BrakeEffect::EachFrame() {
    const auto state = _controller->CurrentState;
    if (!_endIdle) {
        _endIdle = state != RacerState::Idle && state != RacerState::Rev &&
                   !_controller->FindAttachment<IInvisibleAttachment>();
        SetLit(!_endIdle);
    }
    if (_isBraking == IsBraking()) return;

    _isBraking = !_isBraking;
    // After the finish the lights still follow the brake, but no event is raised.
    if (state != RacerState::Finish)
        (_isBraking ? _controller->OnPlayBrakeStart : _controller->OnPlayBrakeStop).Raise();
    SetLit(_isBraking);
}

void BrakeEffect::WhenDisabled() {
    // `exchange` clears the flag and returns its old value, so a car that was not braking raises
    // no stop event here.
    if (!std::exchange(_isBraking, false)) return;
    _controller->OnPlayBrakeStop.Raise();
    SetLit(false);
}

void BrakeEffect::SetLit(bool isLit) {
    for (const auto& light : _tailLights) {
        // A renderer may be destroyed after the list was made, which leaves its weak handle empty.
        if (!light) continue;
        light->Overrides().SetColor(ShaderIDLib::EmissionColor, isLit ? _backLightTurnOnColor : _backLightTurnOffColor);
    }
}

}  // namespace race
