#include "race/items/skills/car_skill.h"

#include "data/config/combat_queries.h"
#include "data/records/combat/combat_info.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"

namespace race {
namespace {

enum SkillConfigurationId { ThunderBoltSkillId = 1, MeteorSkillId, InvulnerableSkillId, FictionSkillId };
using SkillValues = Dictionary<SkillEffectType, float>;

SkillValues SkillValuesAt(int id, int level) {
    constexpr int skillLevels = 5;
    const auto levels = ConfigData::GetCombatSkillInfoById(id)->UpgradeInfos;
    return levels[Math::Clamp(level, 1, std::min(skillLevels, levels.Count())) - 1]->UpgradeIndex;
}

CarSkillAttributes CommonAttributes(const SkillValues& values) {
    using enum SkillEffectType;
    return {values[CoolDownStartGame], values[Cooldown], values[TimeActive], values[IncreaseSpeed]};
}

}  // namespace

DESCRIBE(CarSkill);
DESCRIBE(ThunderBoltSkill);
DESCRIBE(MeteorCarSkill);
DESCRIBE(InvulnerableSkill);
DESCRIBE(FictionSkill);
DESCRIBE(SkillManager, FIELD(_skillByCarType), FIELD(_skillAttachmentByCarType), FIELD(_skillAttachmentIconByCarType));
DESCRIBE(VehicleSkill, FIELD(_controller));

ThunderBoltSkillAttributes ThunderBoltSkill::GetThunderBoltSkillAttributesByLevel(int level) {
    using enum SkillEffectType;
    const auto values = SkillValuesAt(ThunderBoltSkillId, level);
    return {CommonAttributes(values), values[TimeImpact], values[RadiusActive], values[DecreaseSpeed],
            values[TimeImpact]};
}

void ThunderBoltSkill::SetupData(Blackboard& data, int level) const {
    data.SetValue(BlackboardKeys::ThunderBoltAttributes, GetThunderBoltSkillAttributesByLevel(level));
}

MeteorAttributes MeteorCarSkill::GetMeteorAttributesByLevel(int level) {
    const auto shared = CommonAttributes(SkillValuesAt(MeteorSkillId, level));
    return {shared, shared.TimeActive};
}

void MeteorCarSkill::SetupData(Blackboard& data, int level) const {
    data.SetValue(BlackboardKeys::MeteorAttributes, GetMeteorAttributesByLevel(level));
}

InvulnerableAttributes InvulnerableSkill::GetInvulnerableAttributesByLevel(int level) {
    return {CommonAttributes(SkillValuesAt(InvulnerableSkillId, level))};
}

void InvulnerableSkill::SetupData(Blackboard& data, int level) const {
    data.SetValue(BlackboardKeys::InvulnerableAttributes, GetInvulnerableAttributesByLevel(level));
}

FictionSkillAttributes FictionSkill::GetFictionSkillAttributesByLevel(int level) {
    if (ConfigData::GetCombatSkillInfoById(FictionSkillId))
        return {CommonAttributes(SkillValuesAt(FictionSkillId, level))};
    return {{.CooldownStartGame = 7, .CoolDown = 5, .TimeActive = 5, .SpeedUpPercent = 15}};
}

void FictionSkill::SetupData(Blackboard& data, int level) const {
    data.SetValue(BlackboardKeys::FictionAttributes, GetFictionSkillAttributesByLevel(level));
}

void SkillManager::SetSkillData(Weak<BaseCarController> car, Weak<CarSkill> skill, int level) {
    if (skill) skill->SetupData(car->Data(), level);
}

void VehicleSkill::UseSkill() {
    if (_skillAttachment && !_controller->FinishedRace()) _skillAttachment->AttachInstance(_controller);
}

void VehicleSkill::Setup() {
    const auto type = _controller->Data().TryGetValue(BlackboardKeys::SkillType);
    const auto manager = SkillManager::Instance();
    if (!type || !manager) return;

    SkillManager::SetSkillData(_controller, manager->GetSkill(*type),
                               _controller->Data().GetValue(BlackboardKeys::SkillLevel));
    _skillAttachment = manager->GetSkillAttachment(*type);
}

void VehicleSkill::WhenEnabled() {
    _controller->OnUseSkill += Bind(this, &VehicleSkill::UseSkill);
}

void VehicleSkill::WhenDisabled() {
    _controller->OnUseSkill -= Bind(this, &VehicleSkill::UseSkill);
}

}  // namespace race
