/*
 * Numbers the emote records; BuyEmoteReponseData and EmoteData have no members, so their
 * descriptions name only the type.
 */
#include "data/records/social/emote.h"

#include "data/records/values/price.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(Emote, WIRE(1, Id), WIRE(2, Name), WIRE(3, Pack), WIRE(4, ImagePath), WIRE(5, Price));
DESCRIBE(BuyEmoteRequestData, WIRE(1, emoteID), WIRE(2, priceType));
DESCRIBE(BuyEmoteReponseData);
DESCRIBE(UserEmotesData, WIRE(1, equipedEmoteIDs), WIRE(2, ownedEmoteIDs));
DESCRIBE(EmoteData);

}  // namespace data
