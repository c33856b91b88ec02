#pragma once

#include "data/records/showroom/showroom_data.h"
#include "standin/database.h"

/// A showroom is a part of its owner's account. The server's clock alone decides what it has earned.
namespace standin::ShowRooms {

/// Opened on first need, with the slots of its first level. What has earned for its whole period is claimable.
Shared<ShowRoomData> Of(Account& account);

/// For a visitor: without the owner's own visits, and without the ids by which the owner's device could be played.
Shared<ShowRoomData> AsOthersSee(Account& account);

/// Sends what the cars had earned that have gone in this call.
void MailIncome(Database& database, Account& account);

/// Counts the points anew, which also change with the cars.
void CountPoints(Account& account);

}  // namespace standin::ShowRooms
