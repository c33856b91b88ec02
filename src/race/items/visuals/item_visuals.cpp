#include "race/items/visuals/item_visuals.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/field/steal_nitro.h"
#include "race/items/gadgets/magnet.h"
#include "race/items/gadgets/radar.h"
#include "race/items/gadgets/vacuum.h"

namespace race {

DESCRIBE(LastingAbilityVisual);
DESCRIBE(BlinkAbilityVisual, FIELD(_blinkAttributesVSByLevel));
DESCRIBE(ShieldAbilityVisual, FIELD(_shieldVisualAttributesByLevel));
DESCRIBE(ShockwaveAbilityVisual);
DESCRIBE(OilAbilityVisual, FIELD(_oilAttributesVSByLevel));
DESCRIBE(SpikeAbilityVisual, FIELD(_spikeVisualAttributesByLevel), FIELD(_spikeTransLowLevel),
         FIELD(_spikeTransMaxLevel));
DESCRIBE(ElectricStormAbilityVisual, FIELD(_stormAttributesVSByLevel));
DESCRIBE(MagnetAbilityVisual, FIELD(_magnetVisualAttributesByLevel));
DESCRIBE(VacuumAbilityVisual, FIELD(_suckingPoint), FIELD(_fxByLevel));
DESCRIBE(StealNitroAbilityVisual, FIELD(_stealNitroAttributesVSByLevel));
DESCRIBE(RadarAbilityVisual, FIELD(_radarEffectByLevel));

void LastingAbilityVisual::Active() {
    Play("Loop");
    AbilityVisual::Active();
}

void LastingAbilityVisual::Hide() {
    const bool isAtWork = static_cast<bool>(FindDeployed());
    if (isAtWork) Play(CloseState);
    ShutdownItem(isAtWork ? OpenSecondsAfterUse() : 0, ClosingSeconds);
}

void LastingAbilityVisual::Tick(float dt) {
    if (IsShuttingDown() && !FindDeployed()) AbilityVisual::Hide();
    AbilityVisual::Tick(dt);
}

void BlinkAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::BlinkAttributes, {Uses(), Tuning(BlinkDistance)});
    data.SetValue(BlackboardKeys::BlinkVisualAttributes, AtLevel(_blinkAttributesVSByLevel, _level));
}

void ShieldAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::ShieldAttributes, {Uses(), Tuning(TimeActive)});
    data.SetValue(BlackboardKeys::ShieldVisualAttributes, AtLevel(_shieldVisualAttributesByLevel, _level));
}

void ShockwaveAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::ShockwaveAttributes, {Hit(), Tuning(RadiusActive), _level});
}

void OilAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::OilAttributes, {Hit(), Tuning(RadiusActive), Tuning(TimeActive)});
    data.SetValue(BlackboardKeys::OilVisualAttributes, AtLevel(_oilAttributesVSByLevel, _level));
}

void SpikeAbilityVisual::ResetAbilityModel() {
    _spikeTransLowLevel->SetActive(true);
    for (const auto& mine : _spikeTransMaxLevel) mine->SetActive(true);
}

void SpikeAbilityVisual::SetupAbilityPos(int index) {
    if (!IsMaxLevel()) return _spikeTransLowLevel->SetActive(false);
    if (index < std::ssize(_spikeTransMaxLevel)) _spikeTransMaxLevel.at(index)->SetActive(false);
}

void SpikeAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::SpikeAttributes, {Hit(), Tuning(RadiusActive)});
    data.SetValue(BlackboardKeys::SpikeVisualAttributes, AtLevel(_spikeVisualAttributesByLevel, _level));
}

void ElectricStormAbilityVisual::Active() {
    Play("Attack");
    AbilityVisual::Active();
}

void ElectricStormAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::ElectricstormAttributes, {Hit(), Tuning(RadiusActive), Tuning(TimeActive), _level});
    data.SetValue(BlackboardKeys::ElectricstormVisualAttributes, AtLevel(_stormAttributesVSByLevel, _level));
}

void MagnetAbilityVisual::Active() {
    SetupMesh(false);
    AbilityVisual::Active();
}

void MagnetAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::MagnetAttributes,
                  {Uses(), Tuning(TimeActive), Tuning(IncreaseSpeed), Tuning(DecreaseSpeed)});
    data.SetValue(BlackboardKeys::MagnetVisualAttributes, AtLevel(_magnetVisualAttributesByLevel, _level));
}

Weak<Attachment> MagnetAbilityVisual::FindDeployed() const {
    return _carController->FindAttachment<MagnetSpawnerAttachment>();
}

void VacuumAbilityVisual::Active() {
    AtLevel(_fxByLevel, _level)->SetActive(true);
    LastingAbilityVisual::Active();
}

void VacuumAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::VacuumAttributes,
                  {Uses(), Tuning(TimeActive), Tuning(RadiusActive), _suckingPoint, _level});
}

Weak<Attachment> VacuumAbilityVisual::FindDeployed() const {
    return _carController->FindAttachment<VacuumAttachment>();
}

void StealNitroAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::StealNitroAttributes,
                  {Uses(), Tuning(NitroAmountAdd), Tuning(NitroAmountSteal), Tuning(TimeActive), Tuning(RadiusActive)});
    data.SetValue(BlackboardKeys::StealNitroVisualAttributes, AtLevel(_stealNitroAttributesVSByLevel, _level));
}

Weak<Attachment> StealNitroAbilityVisual::FindDeployed() const {
    return _carController->FindAttachment<StealNitroSpawner>();
}

void RadarAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::RadarAttributes,
                  {Uses(), Tuning(TimeActive), static_cast<int>(Tuning(TargetAmount))});
    data.SetValue(BlackboardKeys::RadarEffect, AtLevel(_radarEffectByLevel, _level));
}

Weak<Attachment> RadarAbilityVisual::FindDeployed() const {
    return _carController->FindAttachment<RadarDefendAttachment>();
}

}  // namespace race
