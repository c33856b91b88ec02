#include "race/items/visuals/ability_visual.h"

#include "common/pools/pool.h"
#include "data/config/combat_queries.h"
#include "data/config/race_tuning_queries.h"
#include "engine/animation/animator.h"
#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/items/ability_core.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(LevelPart, FIELD(Part), FIELD(From), FIELD(To));
DESCRIBE(AbilityVisual, FIELD(_levelParts), FIELD(_abilityMaterialByLevel), FIELD(_animator), FIELD(_renderers));

void AbilityVisual::SetLevel(int level) {
    _level = level;
    _usage = Uses().Usage;
    Finish(_renderers, _abilityMaterialByLevel);
    for (const auto& part : _levelParts) part.Part->SetActive(level >= part.From && level <= part.To);
}

void AbilityVisual::Setup(Weak<Transform> parent, Vector3 pos, Quaternion rot, Weak<BaseCarController> host) {
    GetObject()->SetParent(parent, Keep::LocalPose);
    GetTransform()->SetPositionAndRotation(pos, rot);
    _carController = host;
    WriteTuning(host->Data());
}

void AbilityVisual::Show() {
    GetObject()->SetActive(true);
    Play("Open");
}

void AbilityVisual::Active() {
    if (--_usage <= 0) ShutdownItem(OpenSecondsAfterUse(), ClosingSeconds);
}

void AbilityVisual::ShutdownItem(float timeActive, float timeDelay) {
    if (OnDisabling || !IsActiveAndEnabled()) return;

    _isStarted = true;
    _timeActive = timeActive;
    _timeDelay = timeActive + timeDelay;
    _timer = 0;
}

void AbilityVisual::Tick(float dt) {
    if (!_isStarted) return;

    _timer += dt;
    if (_timer >= _timeActive && !OnDisabling) {
        OnDisabling = true;
        WhenClosing();
        if (!_animator->IsInState(CloseState)) Play(CloseState);
    }
    if (_timer < _timeDelay) return;

    Pool::ReturnToPool(Weak(this));
    GetObject()->SetActive(false);
}

float AbilityVisual::Tuning(SkillEffectType effect) const {
    return _combatItemInfo->UpgradeInfos[_level]->UpgradeIndex[effect];
}

bool AbilityVisual::IsMaxLevel() const {
    return _level == AbilityCore::MaxLevel;
}

void AbilityVisual::Finish(const std::vector<Weak<MeshRenderer>>& renderers,
                           const ByLevel<Weak<Material>>& materials) const {
    const auto material = AtLevel(materials, _level);
    if (!material) return;
    for (const auto& renderer : renderers) renderer->SetSharedMaterial(material);
}

void AbilityVisual::SetupMesh(bool isActive) const {
    for (const auto& renderer : _renderers) renderer->SetEnabled(isActive);
}

void AbilityVisual::Play(std::string_view state) const {
    _animator->Play(state);
}

void AbilityVisual::WhenCreated() {
    if (_renderers.empty()) _renderers = FindAllInChildren<MeshRenderer>(Inactive::Include);
    LoadConfig(AbilityCore::ConfigurationId(_id));
}

void AbilityVisual::WhenDisabled() {
    _isStarted = false;
    OnDisabling = false;
    GameLoop::Remove(this);
}

void AbilityVisual::LoadConfig(int id) {
    const bool isLauncher = _id == Ability::Identity::Rocket || _id == Ability::Identity::Bazooka;
    if (isLauncher && GameStatic::Mode() == ModePlay::Rocket) {
        _combatItemInfo = ConfigData::GetCombatItemInfo_RocketMode(GameStatic::Race().RaceLevel, id);
    }
    if (!_combatItemInfo) _combatItemInfo = ConfigData::GetCombatItemInfoById(id);
}

}  // namespace race
