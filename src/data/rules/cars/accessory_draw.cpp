#include "data/rules/cars/accessory_draw.h"

#include <optional>

#include "data/config/weighted_random.h"

namespace data::Rules {
namespace {

constexpr float StatNotUnlocked = -1;

using DrawnEffects = List<Shared<ItemPassiveEffectData>>;

void SetAccessoryStat(AccessoryData& accessory, StatType stat, float roll) {
    switch (stat) {
        case StatType::Speed: accessory.speed = roll; break;
        case StatType::Acceleration: accessory.acceleration = roll; break;
        case StatType::Durability: accessory.durable = roll; break;
        case StatType::Nitro: accessory.nitro = roll; break;
    }
}

/// Speed gets its own weight unless it came first, and the other three share the rest.
Dictionary<StatType, float> UpdateStatTypeUnlockRate(const GachaConfig& tables, StatType first) {
    const float speed =
        first == StatType::Speed ? 0 : tables.StatTypeUnlockRateWhenFirstUnlockIsSpeed.GetOrDefault(StatType::Speed);
    const float other = (100 - speed) / 3;
    return {{StatType::Speed, speed},
            {StatType::Acceleration, other},
            {StatType::Durability, other},
            {StatType::Nitro, other}};
}

/// One of the effects with a drawn strength; an empty list when there are none.
DrawnEffects GetRandomEffect(const List<Shared<ItemEffectBase>>& effects) {
    if (effects.IsEmpty()) return DrawnEffects::New();
    return {
        New<ItemPassiveEffectData>({.id = effects[Random::Range(0, effects.Count())]->Id, .value = Random::Value()})};
}

DrawnEffects GetFilteredRandomEffect(const List<Shared<ItemEffectBase>>& effects, const DrawnEffects& excluded) {
    return GetRandomEffect(
        effects.Where([&](const auto& effect) { return excluded.IsEmpty() || effect->Id != excluded.First()->id; }));
}

}  // namespace

Shared<AccessoryData> GetAccessoryData(const GachaConfig& tables, const Accessory& accessory) {
    const auto owned = New<AccessoryData>({
        .itemId = accessory.Id,
        .speed = StatNotUnlocked,
        .acceleration = StatNotUnlocked,
        .durable = StatNotUnlocked,
        .nitro = StatNotUnlocked,
        .carDefaultId = accessory.CarId,
        .isNew = true,
        .combatItemId = Extensions::DrawFrom(tables.AccessoryLevelUpUnlockRateByItem),
    });
    const auto stats =
        tables.AccessoryStatMapping.IsNull()
            ? GetStatsType(tables, tables.ExtraIndicesCountByAccessoryQuality[accessory.Quality], accessory.Quality)
            : List<StatType>{tables.AccessoryStatMapping[accessory.Type]};
    for (const auto stat : stats) SetAccessoryStat(*owned, stat, Random::Value());

    owned->disadvantageEffectForItem = GetRandomEffect(accessory.DisadvantageEffectForItem);
    owned->advantageEffectForItem =
        GetFilteredRandomEffect(accessory.AdvantageEffectForItem, owned->disadvantageEffectForItem);
    return owned;
}

List<StatType> GetStatsType(const GachaConfig& tables, int extraIndicesCount, Quality quality) {
    auto stats = List<StatType>::New();
    auto rates = tables.StatTypeUnlockRate.Copy();
    while (stats.Count() < extraIndicesCount) {
        stats.Add(Extensions::DrawFrom(rates));
        if (stats.Count() == 1 && quality >= Quality::Epic) rates = UpdateStatTypeUnlockRate(tables, stats.First());
        rates.Remove(stats.Last());
    }
    return stats;
}

}  // namespace data::Rules
