#pragma once

#include "data/records/showroom/showroom_messages.h"
#include "standin/database.h"

/// The showrooms by their points. Of two equal ones, the older is better.
namespace standin::ShowRoomRanking {

/// Puts the account's showroom where its points belong, which are counted for it.
void Enter(Database& database, Account& account);

/// The best of the world, of the account's region and of its friends, and the account's own line in each.
GetShowRoomRankReponse Best(Database& database, Account& account);
List<Shared<ShowRoomInfoData>> FriendsOf(Database& database, const Account& account);

}  // namespace standin::ShowRoomRanking
