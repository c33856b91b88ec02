/*
 * Describes the pick-up effects and draws one by weight.
 */
#include "data/records/combat/effect_datas.h"

#include "data/wire/describe_record.h"
#include "engine/math/random.h"

namespace data {

DESCRIBE(CarEffect, WIRE(1, Duration), WIRE(2, AddSpeed), WIRE(3, BlockUseItem), WIRE(4, BlockUseNitro),
         WIRE(5, StopNitroImmediate));
DESCRIBE(EffectItem, WIRE(1, EffectType), WIRE(2, ActiveTime), WIRE(3, CoolDown), WIRE(4, Duration), WIRE(5, Range),
         WIRE(6, MyCar), WIRE(7, OtherCar));
DESCRIBE(EffectItemPos, WIRE(1, Position), WIRE(2, ReSpawnTime));
DESCRIBE(EffectDatas, WIRE(1, EffectItems), WIRE(2, Rates), WIRE(3, NitroData));

Shared<EffectItem> EffectDatas::GetCurrentEffect(int number) const {
    // A row too short for the column counts as weight 0.
    const auto weightOf = [&](const List<int>& row) { return row.HasIndex(number) ? row[number] : 0; };
    const int total = Rates.Values().Sum(weightOf);

    if (total > 0) {
        int rest = Random::Range(0, total);
        for (const auto& [type, row] : Rates) {
            // With weights 3, 0 and 2 the total is 5: draws 0 to 2 pick the first effect, 3 and 4
            // the third. A zero weight cannot turn `rest` negative, so it is never picked.
            rest -= weightOf(row);
            if (rest < 0) return EffectItems.Find([&](const auto& item) { return item->EffectType == type; });
        }
    }
    return EffectItems.IsEmpty() ? nullptr : EffectItems[Random::Range(0, EffectItems.Count())];
}

}  // namespace data
