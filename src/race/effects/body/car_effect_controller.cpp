/*
 * Routes the car's events to sparks, the storm effect and two light trails, and hands mounted jets
 * to the optional jet effect. The trails are counted because their sources can overlap, while
 * sparks are just played.
 */
#include "race/effects/body/car_effect_controller.h"

#include <algorithm>
#include <vector>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(CarEffectController, FIELD(QuickCollideEffectLeft), FIELD(QuickCollideEffectRight), FIELD(ImpactEffectLeft),
         FIELD(ImpactEffectRight), FIELD(electricEffect), FIELD(_nitroEffect), FIELD(_boosterEffect),
         FIELD(_jetFrameEffect).Optional(), METHOD(InjectJetEngine));

void CarEffectController::InjectJetEngine(List<Weak<SceneObject>> jets) {
    if (!_jetFrameEffect || jets.Count() == 0) return;
    std::vector<Weak<JetEngineEffect>> engines;
    for (const auto& jet : jets) engines.push_back(jet->FindInChildren<JetEngineEffect>());
    _jetFrameEffect->AddJetEngine(std::move(engines));
}

void CarEffectController::PlayAffectedByStormEffect(bool isEnable, int level) {
    electricEffect->SetActive(isEnable, level);
    // Without a shield transform on the blackboard the effect stays where it is. The position is
    // copied once per call, not followed.
    if (const auto shape = _controller->Data().GetValue(BlackboardKeys::ShieldTransform))
        electricEffect->GetTransform()->SetPosition(shape->GetTransform()->Position());
}

void CarEffectController::Hold(SpeedLightTrail& trail, int& count, bool enable) {
    // Two starts and one stop leave 1, so the trail stays on until the next stop. A surplus stop
    // is held at 0 and cannot cancel a later start.
    count = std::max(count + (enable ? 1 : -1), 0);
    // At 2 or more the trail is already on; dropping from 2 to 1 just switches it on again.
    if (count <= 1) trail.SetVisual(count == 1);
}

void CarEffectController::Listen(CarEvents& car) {
    On(car.OnPlayNitroVFXSFX, &CarEffectController::HandleNitroEffect);
    On(car.OnPlayBoosterVfx, &CarEffectController::HandleBoosterEffect);
    On(car.OnPlayStormEffect, &CarEffectController::PlayAffectedByStormEffect);
    // The handler belongs to the particle system, hence the form of `On` that takes a target.
    On(car.OnQuickCollideEffectRightPlay, QuickCollideEffectRight, &ParticleSystem::Play);
    On(car.OnQuickCollideEffectLeftPlay, QuickCollideEffectLeft, &ParticleSystem::Play);
    On(car.OnImpactLeft, ImpactEffectLeft, &ParticleSystem::Play);
    On(car.OnImpactRight, ImpactEffectRight, &ParticleSystem::Play);
}

}  // namespace race
