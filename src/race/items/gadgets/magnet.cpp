#include "race/items/gadgets/magnet.h"

#include "engine/core/describe.h"
#include "engine/effects/line_renderer.h"
#include "engine/scene/transform.h"
#include "race/audio/item_sounds.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/vehicle_slots.h"

namespace race {

DESCRIBE(MagnetConfig, FIELD(Duration));
DESCRIBE(MagnetAttachment, FIELD(_duration), FIELD(_slowSpeed));
DESCRIBE(MagnetSpawnerAttachment, FIELD(_config), FIELD(_magnetAttachment), FIELD(_magnet), FIELD(_rock));

void MagnetAttachment::Begin() {
    constexpr auto id = Ability::Identity::Magnet;
    const auto tuning = Master->Data().TryGetValue(BlackboardKeys::MagnetAttributes);
    auto& machine = *_target->Machine;
    _timer = (tuning ? tuning->TimeImpact : _duration) * Vulnerability(_target, id) * machine.DamageScale;
    _effectObj.Show(Master->Data().GetValue(BlackboardKeys::MagnetVisualAttributes).magnerTargetVisual,
                    _target->BzkHolderPos);
    if (std::exchange(_target->IsBlockedMagnet, false)) return;

    // A special stat that lengthens the hold softens the cut.
    const float softening = std::max(1 - BaseCarControllerExtensions::GetSpecialStat(_target, id) / 100, 0.1f);
    const float share = (tuning ? tuning->DecreaseSpeed / 100 : _slowSpeed) * (1 - _target->Resistance()) * softening;
    CutSpeed(CalculateSlowPercent(machine.BaseCarSpeed(), machine.ForwardSpeed, share, true) * machine.DamageScale);
    machine.CurrentAcceleration.AddModify(_slow);
}

void MagnetAttachment::Tick(float dt) {
    if (const auto effect = _effectObj.Instance(); effect && Master)
        effect->GetTransform()->LookAt(Master->RocketHolderPos->Position());
    if ((_timer -= dt) < 0) Detach();
}

void MagnetAttachment::End() {
    _target->Machine->CurrentAcceleration.RemoveModify(_slow);
    _effectObj.Hide();
}

void MagnetAttachment::CutSpeed(float share) {
    _target->MagnetCooldown = _timer;
    if (share <= _target->MagnetSlowDown) return;

    _target->Machine->ScaleSpeedNonShakeCamera(1 - (share - _target->MagnetSlowDown));
    _target->MagnetSlowDown = share;
}

void MagnetSpawnerAttachment::MultiplayerInteract(Weak<BaseCarController> car) {
    _magnetAttachment->AttachInstance(car, _target);
    if (std::ranges::count(_listCarInteracted, car) > 0) return;

    _listCarInteracted.push_back(car);
    _target->OnMagnetoInteractCar.Raise(car);
    car->OnMagnetInteractCar.Raise(_target);
}

void MagnetSpawnerAttachment::Combine(Weak<UniqueAttachment> additive) {
    if (!additive.Is<MagnetSpawnerAttachment>()) return;

    ReleaseTarget();
    StartClock();
}

void MagnetSpawnerAttachment::Begin() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::MagnetAttributes);
    _currentTarget = nullptr;
    StartClock();
    _target->AddMultiplayInteractItem(MultiplayerInteractType::Magnet, this);
    _speedUp.Start(*_target->Machine, 1 + (tuning ? tuning->IncreaseSpeed / 100 : 0));

    if (const auto look = _target->Data().TryGetValue(BlackboardKeys::MagnetVisualAttributes)) {
        _magnet->SetSharedMaterial(look->_magnetVFX);
        _effectObj.Show(look->magnerVisual, _target->RocketHolderPos);
    }
    SetShown(true);
    _listCar = RaceOrder();
}

void MagnetSpawnerAttachment::Tick(float dt) {
    if ((_timer += dt) > _duration) return Detach();

    if (_target->Machine->HasAccelerationAdaptivelyConfig) _speedUp.Update(*_target->Machine);
    CheckDistance();
}

void MagnetSpawnerAttachment::LateInFrame() {
    const auto effect = _effectObj.Instance();
    if (!effect || !_currentTarget) return;

    effect->GetTransform()->LookAt(_currentTarget->RocketHolderPos->Position());
    const auto tip = effect->FindDescendant("MagnetPoint");
    const Vector3 from = (tip ? tip : effect)->GetTransform()->Position();
    for (const auto& line : {_magnet, _rock}) line->Points.assign({from, _currentTarget->BzkHolderPos->Position()});
}

void MagnetSpawnerAttachment::End() {
    ReleaseTarget();
    _target->RemoveMultiplayInteractItem(MultiplayerInteractType::Magnet, this);
    _speedUp.End(*_target->Machine);
    _effectObj.Hide();
    SetShown(false);
}

void MagnetSpawnerAttachment::Interrupt() {
    _timer = _duration;
    ReleaseTarget();
    _target->OnInterruptAbility.Raise();
}

void MagnetSpawnerAttachment::StartClock() {
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::MagnetAttributes);
    _duration = tuning ? tuning->TimeImpact : _config->Duration;
    _timer = 0;
    _listCarInteracted.clear();
}

void MagnetSpawnerAttachment::SetShown(bool shown) {
    for (const auto& line : {_magnet, _rock}) {
        line->Points.clear();
        line->SetEnabled(shown);
    }
    if (_target->IsPlayerCar) Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Booster, shown);
    ItemSoundSlots::Instance().OnAbilitySound.Raise(_target, Ability::Identity::Magnet, shown);
}

void MagnetSpawnerAttachment::CheckDistance() {
    const int place = _listCar.IndexOf(_target);
    if (place < 0 || _listCar.Count() < 2) return Log::Warning("Có ít hơn 2 xe, không tìm được mục tiêu để hút");

    const auto ahead = _listCar[place == 0 ? 1 : place - 1];
    if (ahead == _currentTarget) return;

    ReleaseTarget();
    if (!CanBeHit(*ahead, MultiplayerInteractType::Magnet)) return;

    _currentTarget = ahead;
    if (!ahead->FindAttachment<MagnetAttachment>()) HitOrReport(*this, ahead, _target, MultiplayerInteractType::Magnet);
}

void MagnetSpawnerAttachment::ReleaseTarget() {
    const auto released = std::exchange(_currentTarget, nullptr);
    const auto hold = released ? released->FindAttachment<MagnetAttachment>() : nullptr;
    if (hold && hold->Master == _target) hold->Detach();
    for (const auto& line : {_magnet, _rock}) line->Points.clear();
}

}  // namespace race
