#include "menu/workshop/fuse_figures.h"

#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/display/stat_labels.h"
#include "data/rules/cars/combat_power.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "menu/workshop/fuse_selection.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(FuseFigure, FIELD(preValueTxt), FIELD(nextValueTxt), FIELD(arrowGO));
DESCRIBE(WSAccessoryIndex, FIELD(Type));
DESCRIBE(WSFuseCombatPower);
DESCRIBE(WSCombatItem, FIELD(combatItemIconSO), FIELD(combatItemImage));
DESCRIBE(WSAccessoryFusePayload);
DESCRIBE(FuseFigures, FIELD(rows), FIELD(indexCanvasGroups).Optional(), FIELD(indexDuration));

void FuseFigure::SetupData(const Shared<AccessoryData>& accessory) {
    GetObject()->SetActive(AppliesTo(*accessory));
    const auto fused = FusedForm(accessory);
    preValueTxt->SetText(ValueOf(accessory));
    arrowGO->SetActive(static_cast<bool>(fused));
    nextValueTxt->GetObject()->SetActive(static_cast<bool>(fused));
    if (fused) nextValueTxt->SetText(ValueAfterFusion(fused));
}

float WSAccessoryIndex::RollOf(const AccessoryData& accessory) const {
    switch (Type) {
        case StatType::Speed: return accessory.speed;
        case StatType::Acceleration: return accessory.acceleration;
        case StatType::Durability: return accessory.durable;
        case StatType::Nitro: return accessory.nitro;
        default: return 0;
    }
}

std::string WSAccessoryIndex::ValueOf(const Shared<AccessoryData>& accessory) const {
    const auto ranges = DesignOfAccessory(accessory)->AccessoryBaseInfo;
    const Vector2D range = Type == StatType::Speed          ? ranges->Speed
                           : Type == StatType::Acceleration ? ranges->Acceleration
                           : Type == StatType::Durability   ? ranges->Durable
                                                            : ranges->NitroTime;
    return TUtilitis::FormatIndexStat(range.At(Math::Clamp01(RollOf(*accessory))), Type);
}

std::string WSFuseCombatPower::ValueOf(const Shared<AccessoryData>& accessory) const {
    return std::to_string(CombatPowerHelper::CalculateCombatPower(accessory));
}

std::string WSFuseCombatPower::ValueAfterFusion(const Shared<AccessoryData>& fused) const {
    const int least = CombatPowerHelper::CalculateCombatPower(fused);
    const int best = CombatPowerHelper::CalculateCombatPowerMax(fused);
    return least < best ? std::to_string(least) + "~" + std::to_string(best) : std::to_string(best);
}

std::string WSCombatItem::ValueOf(const Shared<AccessoryData>& accessory) const {
    QuorUtils::TrySetSprite(combatItemImage, combatItemIconSO->GetIconSource(accessory->combatItemId));
    return "+" + std::to_string(ConfigData::GetLevelCombatItem(DesignOfAccessory(accessory)->Quality));
}

std::string WSAccessoryFusePayload::ValueOf(const Shared<AccessoryData>& accessory) const {
    return std::to_string(ConfigData::GetAccessoryPayloadCapacity(accessory));
}

void FuseFigures::SetupData(const Shared<AccessoryData>& accessory) {
    for (const auto& row : rows) row->SetupData(accessory);
}

Tween FuseFigures::PlayEntrance() {
    const auto block = RectTransform::Of(this);
    Layout::RebuildNow(block);
    const auto entrance = Tweens::Sequence(this)
                              .Join(Tweens::Scale(block, 1, indexDuration).From(0).With(Ease::OutBack))
                              .Join(Tweens::Fade(indexCanvasGroups, 1, indexDuration).From(0).With(Ease::Linear));
    std::optional<Vector2> first;
    for (const auto& row : rows) {
        if (!row->GetObject()->IsActiveSelf()) continue;
        const auto rect = RectTransform::Of(row);
        const Vector2 place = rect->AnchoredPosition();
        if (!first) first = place;
        entrance.Join(Tweens::Slide(rect, place, indexDuration).From(*first).With(Ease::Linear));
    }
    return entrance;
}

}  // namespace menu
