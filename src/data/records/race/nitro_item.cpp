/*
 * Position is a point on the track in NitroItem but a race place in NitroAds.
 */
#include "data/records/race/nitro_item.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(NitroItem, WIRE(1, Type), WIRE(2, PercentNitro), WIRE(3, Position), WIRE(4, ReSpawnTime));
DESCRIBE(NitroAds, WIRE(1, Progress), WIRE(2, Position));

}  // namespace data
