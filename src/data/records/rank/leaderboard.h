#pragma once

#include "data/records/enums/social_enums.h"
#include "data/records/record.h"

namespace data {

struct LeaderBoardItem;
struct PVPLeaderBoardData;
struct SeasonData;

/// Another player, as searches, friend lists and showroom visits show them.
struct PlayerInfoLeaderboard {
    DESCRIBED(PlayerInfoLeaderboard);

    String AccountID{};
    String NickName{};
    int AvatarID{};
    int BorderID{};
    int Score{};
    int RankType{};
    int RegionID{};
    int Level{};
    FriendStatus State{};  ///< Their friendship with the local player.
    bool Online{};
};

/// Asks for a range of places of the campaign leaderboard.
struct GetLeaderBoardRequest {
    DESCRIBED(GetLeaderBoardRequest);

    int GetStart() const { return Start < Stop ? Start : Stop - 1; }
    /// The last place; 99 when none was asked for.
    int GetEnt() const { return Stop != 0 ? Stop : 99; }

    int RegionID{};
    int Start{};
    int Stop{};
};

/// The campaign leaderboard, best first.
struct GetLeaderBoardDataResponse {
    DESCRIBED(GetLeaderBoardDataResponse);

    List<Shared<LeaderBoardItem>> WorldLeaderBoardItems{};
    List<Shared<LeaderBoardItem>> CountryLeaderBoardItems{};
    List<int> RewardClaimProgress{};  ///< Claimed rank milestones.
    Shared<data::SeasonData> SeasonData{};
};

/// One line of the campaign leaderboard.
struct LeaderBoardItem {
    DESCRIBED(LeaderBoardItem);

    String AccountID{};
    String NickName{};
    int AvatarID{};
    int BorderID{};
    int CarID{};
    int EloScore{};
    int RankType{};
    int RegionID{};
    int Level{};
};

/// The season of the campaign leaderboard.
struct SeasonData {
    DESCRIBED(SeasonData);

    int SeasonNumber{};
    TimeSpan TimeToEndSeason{};
};

/// Asks for the PvP leaderboard.
struct GetPVPLeaderBoardRequest {
    DESCRIBED(GetPVPLeaderBoardRequest);

    int RegionID{};
    int Amount{};  ///< How many lines.
};

/// The PvP leaderboard, best first.
struct GetPVPLeaderBoardResponse {
    DESCRIBED(GetPVPLeaderBoardResponse);

    List<Shared<PVPLeaderBoardData>> WorldLeaderBoardItems{};
    List<Shared<PVPLeaderBoardData>> CountryLeaderBoardItems{};
    int PlayerWorldRank{};
    int PlayerCountryRank{};
};

/// One line of the PvP leaderboard.
struct PVPLeaderBoardData {
    DESCRIBED(PVPLeaderBoardData);

    String AccountID{};
    String NickName{};
    int AvatarID{};
    int BorderID{};
    int RegionID{};
    int RankScore{};
};

}  // namespace data
