/*
 * Lays skid marks, smoke and sound under the wheels. Process starts or stops the skid from the
 * drift state each tick, unless OnDriftVFX has taken over. StartSkidding may be called again and
 * again: the sound starts once, while the volume and wheel positions are refreshed. Each tyre
 * keeps its own smoke and borrows a mark from the pool until the skid ends.
 */
#include "race/effects/wheels/drift_effect.h"

#include <cmath>
#include <utility>

#include "common/loops/discrete_updater.h"
#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(DriftEffect, FIELD(_skidPrefab));

void DriftEffect::HandleBlink() {
    for (const Tyre& tyre : _tyres) {
        // Without this the next point would be joined to those from before the blink.
        if (tyre.Mark) tyre.Mark->Clear();
    }
}

void DriftEffect::OnSkidding() {
    for (Tyre& tyre : _tyres) SetEffectPosition(tyre);
}

void DriftEffect::Process(float) {
    if (!_autoSkid) return;
    _drift->IsDrifting && !_controller->IsInBlinkDimension ? StartSkidding() : StopSkidding();
}

void DriftEffect::WhenEnabled() {
    BaseCarEffect::WhenEnabled();
    _drift = _controller->FindInChildren<Drift>();
    DiscreteUpdater::AddEven(this);
}

void DriftEffect::WhenStarted() {
    constexpr int MarksOfARace = 20;
    Pool::PrespawnObjectToPool(_skidPrefab, MarksOfARace);
    const auto smoke = SmokeFactory::Load()->GetDriftSmoke();
    // Until this has run the list is empty, and the loops over tyres do nothing.
    for (const auto& wheel : _controller->FindAllInChildren<WheelEffect>())
        _tyres.push_back({wheel, Instantiate(smoke, _controller), nullptr});
}

void DriftEffect::WhenDisabled() {
    BaseCarEffect::WhenDisabled();
    DiscreteUpdater::RemoveEven(this);
    StopSkidding();
}

void DriftEffect::Listen(CarEvents& car) {
    On(car.OnDriftVFX, &DriftEffect::OnPlayVFX);
    On(car.OnCarBlink, &DriftEffect::HandleBlink);
    On(car.OnRespawn, &DriftEffect::StopSkidding);
}

void DriftEffect::OnPlayVFX(bool isPlay) {
    // On false the skid is not ended here: the next tick takes over again and stops it if the car
    // is not drifting.
    _autoSkid = !isPlay;
    if (isPlay) StartSkidding();
}

void DriftEffect::StartSkidding() {
    if (!std::exchange(_isSkidding, true)) {
        _audioSource = _controller->Data().GetValue(BlackboardKeys::SkidAudioSource);
        if (_audioSource) _audioSource->Play();
    }
    // The root lifts small slips: 0.25 gives a volume of 0.5.
    if (_audioSource) _audioSource->SetVolume(_autoSkid ? std::sqrt(_drift->Slip()) : 1);
    OnSkidding();
}

void DriftEffect::StopSkidding() {
    if (!std::exchange(_isSkidding, false)) return;
    if (_audioSource) _audioSource->Stop();
    for (Tyre& tyre : _tyres) {
        if (tyre.Smoke) tyre.Smoke->Stop();
        if (const auto mark = std::exchange(tyre.Mark, nullptr)) mark->Disconnect();
    }
}

void DriftEffect::SetEffectPosition(Tyre& tyre) const {
    constexpr float Lift = 0.05f;
    const auto hit = tyre.Wheel->Hit();
    // A wheel in the air adds no point but keeps a mark it already has.
    if (!hit) return;

    // A mark is taken only once the wheel is down, or it would be drawn from wherever it was used last.
    if (!tyre.Mark) {
        tyre.Mark = Pool::GetFromPool(_skidPrefab);
        tyre.Mark->Clear();
        tyre.Smoke->Play();
    }
    const Vector3 place = hit->Point + hit->Normal * Lift;
    tyre.Mark->Extrude(place);
    tyre.Smoke->GetTransform()->SetPosition(place);
}

}  // namespace race
