#include "data/records/values/identifi_data.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(IdentifiData, WIRE(1, Id), WIRE(2, Name), WIRE(3, Description), WIRE(4, ImagePath), WIRE(5, Price),
         WIRE(6, LevelUnlock), WIRE(7, CarId), WIRE(8, Code), WIRE(9, RankId));

}  // namespace data
