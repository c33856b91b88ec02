/*
 * Numbers the mail records; an update carries three separate lists of ids, and a read request
 * names one mail with its type.
 */
#include "data/records/social/mail.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

// The numbers go from 13 straight to 16, so they do not follow the count of members.
DESCRIBE(MailData, WIRE(1, mailObjectID), WIRE(2, title), WIRE(3, message), WIRE(4, timeReceiveUTC), WIRE(5, lifeTime),
         WIRE(6, wasOpened), WIRE(7, owners), WIRE(8, vCode), WIRE(9, owner), WIRE(10, reward), WIRE(11, wasClaimed),
         WIRE(12, infos), WIRE(13, productID), WIRE(16, mailType));
DESCRIBE(GetMailResponseData, WIRE(1, mails));
DESCRIBE(ReadMailRequestData, WIRE(1, mailObjectID), WIRE(2, mailType));
DESCRIBE(UpdateMailRequestData, WIRE(1, mailNewsIds), WIRE(2, mailRewardIds), WIRE(4, mailMarketIds));

}  // namespace data
