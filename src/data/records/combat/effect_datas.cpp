#include "data/records/combat/effect_datas.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CarEffect, WIRE(1, Duration), WIRE(2, AddSpeed), WIRE(3, BlockUseItem), WIRE(4, BlockUseNitro),
         WIRE(5, StopNitroImmediate));
DESCRIBE(EffectItem, WIRE(1, EffectType), WIRE(2, ActiveTime), WIRE(3, CoolDown), WIRE(4, Duration), WIRE(5, Range),
         WIRE(6, MyCar), WIRE(7, OtherCar));
DESCRIBE(EffectItemPos, WIRE(1, Position), WIRE(2, ReSpawnTime));
DESCRIBE(EffectDatas, WIRE(1, EffectItems), WIRE(2, Rates), WIRE(3, NitroData));

}  // namespace data
