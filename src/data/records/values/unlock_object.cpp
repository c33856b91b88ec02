#include "data/records/values/unlock_object.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(UnlockObject, WIRE(1, UnlockMethod), WIRE(2, UserLevel), WIRE(3, Stage), WIRE(4, IsUnlocked),
         WIRE(5, IsAnimPlayed), WIRE(6, ItemKeyIds));
DESCRIBE(UnlockConfig, WIRE(1, UnlockObjects));

}  // namespace data
