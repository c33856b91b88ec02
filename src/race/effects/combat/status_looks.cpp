#include "race/effects/combat/status_looks.h"

#include <algorithm>

#include "common/components/hierarchy.h"
#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "race/basics/car_enums.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(LightningSilentEffectInfo, FIELD(level), FIELD(effect));
DESCRIBE(ThunderBoltSilentEffect, FIELD(_shell), FIELD(_particleSystem), METHOD(Setup));
DESCRIBE(LightningSilentEffect, FIELD(_lightningSilentEffectInfos));
DESCRIBE(StunEffect, FIELD(StunVfx));

void ThunderBoltSilentEffect::Setup(Weak<Mesh> mesh) {
    _shell->SetSharedMesh(mesh);
    _particleSystem->Shape.Surface = mesh;
}

void LightningSilentEffect::SetActive(bool active, int level) {
    const auto info = std::ranges::find(_lightningSilentEffectInfos, level, &LightningSilentEffectInfo::level);
    if (info != _lightningSilentEffectInfos.end()) info->effect->SetActive(active);
}

void LightningSilentEffect::SetActiveAll(bool isActive) {
    for (const auto& info : _lightningSilentEffectInfos) info.effect->SetActive(isActive);
}

void LightningSilentEffect::SetupMeshEffect() {
    const auto mesh = _controller ? _controller->Data().GetValue(BlackboardKeys::ColliderMesh) : nullptr;
    if (!mesh) return;
    for (const auto& look : FindAllInChildren<ThunderBoltSilentEffect>(Inactive::Include)) look->Setup(mesh);
}

void LightningSilentEffect::WhenCreated() {
    BaseCarEffect::WhenCreated();
    SetActiveAll(false);
    SetupMeshEffect();
}

void StunEffect::Process(float) {
    const bool cannotSteer = _controller->CantSteer().FinalStat() || _controller->SteerWeight().FinalStat() == 0;
    StunVfx->SetActive(cannotSteer && _controller->CurrentState == RacerState::Race);
}

void StunEffect::WhenEnabled() {
    StunVfx->SetActive(false);
    DiscreteUpdater::AddEven(this);
}

void StunEffect::WhenDisabled() {
    DiscreteUpdater::RemoveEven(this);
    Helper::SetActive(StunVfx, false);
}

}  // namespace race
