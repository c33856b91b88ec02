#include "menu/shared/items/accessories/accessory_detail_passive.h"

#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"

namespace menu {
namespace {

AccessoryPassiveEffect DescribeEffect(const ItemPassiveEffectData& effect, const CombatItemInfo& item,
                                      const Accessory& design, PassiveEffects::Side side) {
    const auto strength = PassiveEffects::Strength(effect, PassiveEffects::Of(design, side));
    return {.CombatItemID = effect.id,
            .Value = effect.value,
            .Description = strength ? PassiveEffects::Sentence(side, item, *strength) : "Chưa config Desctiption i2",
            .IsAdvantage = side == PassiveEffects::Side::Advantage};
}

}  // namespace

DESCRIBE(PassiveItem, FIELD(_combatItemIconSO), FIELD(_combatItemIcon), FIELD(_effectText), FIELD(_arrowIcon),
         FIELD(_descriptionColors), FIELD(_arrowSprites));
DESCRIBE(AccessoryDetail_Passive, FIELD(_passiveItemSource), FIELD(_passiveItemContainer), FIELD(IsCurrent),
         FIELD(IsCompare));

void PassiveItem::LoadData(const AccessoryPassiveEffect& accessoryPassiveEffect) {
    const int side = accessoryPassiveEffect.IsAdvantage ? 0 : 1;
    _combatItemIcon->SetSprite(_combatItemIconSO->GetIconSource(accessoryPassiveEffect.CombatItemID));
    _effectText->SetText(accessoryPassiveEffect.Description);
    _effectText->SetColor(_descriptionColors.at(side));
    _arrowIcon->SetSprite(_arrowSprites.at(side));
}

List<AccessoryPassiveEffect> AccessoryDetail_Passive::LoadItemPassive(const AccessoryData& accessoryData,
                                                                      const Accessory& accessoryConfig) {
    auto result = List<AccessoryPassiveEffect>::New();
    for (const auto side : {PassiveEffects::Side::Advantage, PassiveEffects::Side::Disadvantage}) {
        const auto owned = PassiveEffects::Of(accessoryData, side);
        if (owned.IsNull() || PassiveEffects::Of(accessoryConfig, side).IsNull()) return nullptr;

        for (const auto& effect : owned) {
            const auto item = ConfigData::GetCombatItemInfoById(effect->id);
            if (item) result.Add(DescribeEffect(*effect, *item, accessoryConfig, side));
        }
    }
    return result;
}

void AccessoryDetail_Passive::LoadPassiveItem(const Shared<AccessoryData>& accessoryData,
                                              const Shared<Accessory>& accessoryConfig) {
    const auto effects = LoadItemPassive(*accessoryData, *accessoryConfig);
    const bool isShown = !effects.IsEmpty();
    _passiveItemContainer->GetObject()->SetActive(isShown);
    EventManager::OnCheckPassiveEffect.Raise(isShown);
    if (IsCompare) EventManager::OnCheckPassiveCompare.Raise(isShown, true);
    if (IsCurrent) EventManager::OnCheckPassiveCurrent.Raise(isShown, true);
    if (!isShown) return;

    if (!_passiveItemPool) _passiveItemPool.emplace(_passiveItemSource, _passiveItemContainer);
    _passiveItemPool->BeginSetup();
    for (const auto& effect : effects) _passiveItemPool->Get()->LoadData(effect);
    _passiveItemPool->EndSetup();
}

}  // namespace menu
