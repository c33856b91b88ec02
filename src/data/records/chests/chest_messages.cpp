#include "data/records/chests/chest_messages.h"

#include "data/records/chests/chest_config.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetChestResponseData, WIRE(1, CarChestItems), WIRE(2, AccessoryChestItems), WIRE(3, FreeChestInShopItems),
         WIRE(4, FreeChestOtherItems));

}  // namespace data
