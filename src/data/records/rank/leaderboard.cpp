/*
 * Assigns wire numbers to the campaign and PvP leaderboard messages, their lines, and the record
 * that shows another player.
 */
#include "data/records/rank/leaderboard.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(PlayerInfoLeaderboard, WIRE(1, AccountID), WIRE(2, NickName), WIRE(3, AvatarID), WIRE(4, BorderID),
         WIRE(5, Score), WIRE(6, RankType), WIRE(7, RegionID), WIRE(8, Level), WIRE(9, State), WIRE(10, Online));
DESCRIBE(GetLeaderBoardRequest, WIRE(1, RegionID), WIRE(2, Start), WIRE(3, Stop));
DESCRIBE(GetLeaderBoardDataResponse, WIRE(1, WorldLeaderBoardItems), WIRE(2, CountryLeaderBoardItems),
         WIRE(3, RewardClaimProgress), WIRE(4, SeasonData));
// CarID takes number 5, so the score and rank type sit at 6 and 7, one higher than in
// PlayerInfoLeaderboard.
DESCRIBE(LeaderBoardItem, WIRE(1, AccountID), WIRE(2, NickName), WIRE(3, AvatarID), WIRE(4, BorderID), WIRE(5, CarID),
         WIRE(6, EloScore), WIRE(7, RankType), WIRE(8, RegionID), WIRE(9, Level));
DESCRIBE(SeasonData, WIRE(1, SeasonNumber), WIRE(2, TimeToEndSeason));
// PvP asks for an amount of lines, where the campaign request gives a start and a stop.
DESCRIBE(GetPVPLeaderBoardRequest, WIRE(1, RegionID), WIRE(2, Amount));
// The player's own places travel apart from the two lists, unlike in the campaign reply.
DESCRIBE(GetPVPLeaderBoardResponse, WIRE(1, WorldLeaderBoardItems), WIRE(2, CountryLeaderBoardItems),
         WIRE(3, PlayerWorldRank), WIRE(4, PlayerCountryRank));
DESCRIBE(PVPLeaderBoardData, WIRE(1, AccountID), WIRE(2, NickName), WIRE(3, AvatarID), WIRE(4, BorderID),
         WIRE(5, RegionID), WIRE(6, RankScore));

}  // namespace data
