#include "race/items/visuals/launcher_visuals.h"

#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(RocketAbilityVisual, FIELD(_rocketVisualAttributesByLevel), FIELD(_rocketTranLowLv), FIELD(_rocketTransLvMax));
DESCRIBE(BazookaAbilityVisual, FIELD(_bzkrocketVisualAttributesByLevel), FIELD(_abilityMaterialTargetByLevel),
         FIELD(_renderersTarget), FIELD(_bazookaTransLowLv), FIELD(_bazookaTransLvMax));

void RocketAbilityVisual::ResetAbilityModel() {
    _rocketTranLowLv->GetObject()->SetActive(true);
    for (const auto& point : _rocketTransLvMax) point->GetObject()->SetActive(true);
}

void RocketAbilityVisual::SetupAbilityPos(int index) {
    const auto point = IsMaxLevel() ? _rocketTransLvMax.at(Math::Clamp(index, 0, 1)) : _rocketTranLowLv;
    _carController->RocketModelTrans = point;
    point->GetObject()->SetActive(false);
}

void RocketAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::RocketAttributes, {Hit(), 1 + Tuning(MoveSpeed) / 100});
    data.SetValue(BlackboardKeys::RocketVisualAttributes, AtLevel(_rocketVisualAttributesByLevel, _level));
}

void BazookaAbilityVisual::SetLevel(int level) {
    AbilityVisual::SetLevel(level);
    Finish(_renderersTarget, _abilityMaterialTargetByLevel);
}

void BazookaAbilityVisual::ResetAbilityModel() {
    currentSpawnIndex = 0;
    for (const auto& shell : _bazookaTransLowLv) shell->SetActive(true);
    for (const auto& shell : _bazookaTransLvMax) shell->SetActive(true);
}

void BazookaAbilityVisual::SetupAbilityPos(int index) {
    const auto& shells = IsMaxLevel() ? _bazookaTransLvMax : _bazookaTransLowLv;
    const int count = static_cast<int>(shells.size());
    shells.at(currentSpawnIndex)->SetActive(false);
    currentSpawnIndex = (currentSpawnIndex + 1) % count;
    if (currentSpawnIndex > 0) return;

    for (int shell = 0; shell < std::min(index, count); ++shell) shells[shell]->SetActive(true);
}

void BazookaAbilityVisual::WriteTuning(Blackboard& data) const {
    data.SetValue(BlackboardKeys::BazookaAttributes, {Hit(), Tuning(RadiusActive), Tuning(MoveSpeed)});
    data.SetValue(BlackboardKeys::BazookaVisualAttributes, AtLevel(_bzkrocketVisualAttributesByLevel, _level));
}

void BazookaAbilityVisual::Tick(float dt) {
    constexpr float leastSteering = 0.01f;
    AbilityVisual::Tick(dt);
    if (!_carController || !_carController->IsPlayerCar) return;

    auto& car = *_carController;
    const bool canAim = IsActiveAndEnabled() && !car.CantSteer().FinalStat() &&
                        car.SteerWeight().FinalStat() > leastSteering && car.CurrentState != RacerState::Finish;
    (canAim ? car.OnTurnOnBzkPos : car.OnTurnOffBzkPos).Raise();
}

}  // namespace race
