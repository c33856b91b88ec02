#pragma once

#include "data/records/rank/leaderboard.h"
#include "data/records/rank/rank_messages.h"
#include "standin/database.h"

/// Ranked play's seasons, which follow the clock, and the players' order in each.
namespace standin::Ladder {

/// The running season. It begins when the one before is over, and its best are then rewarded by mail.
PVPSeasonInfo Season(Database& database);
/// Ends the season ahead of its time.
void EndSeason(Database& database);

/// Lets the account's score and claims start afresh in a new season. What it has earned and not claimed comes by mail.
void Renew(Database& database, Account& account);
/// Puts the account where its score belongs.
void Enter(Database& database, const Account& account);

/// The best of the world and of the account's region, and the account's place among them.
GetPVPLeaderBoardResponse Best(Database& database, const Account& account, int most);

}  // namespace standin::Ladder
