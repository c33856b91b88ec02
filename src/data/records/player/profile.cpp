/*
 * Describes the wire fields of the player's own profile, of another player's profile with its
 * request, and of two short player views. The other player's profile extends the player's own, so
 * a change to the first description affects both.
 */
#include "data/records/player/profile.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car_data.h"
#include "data/records/rank/player_rank.h"
#include "data/wire/describe_record.h"

namespace data {

// The numbers have gaps at 3 to 5, 8, 15 and 17. `FavoriteCars` is the one member here given
// `PairForm`.
DESCRIBE(GetProfileResponseData, WIRE(1, timePlayed), WIRE(2, highestBounty), WIRE(6, showAd), WIRE(7, lastActivity),
         WIRE(9, adInterCount), WIRE(10, adRewardCount), WIRE(11, Description), WIRE(12, RecentUsedCars),
         WIRE(13, FavoriteCars).With(PairForm), WIRE(14, RegisteredDate), WIRE(16, FirstPlaceCount),
         WIRE(18, PvPFirstPlaceCount));
DESCRIBE(GetOtherProfileRequestData, WIRE(1, AccountId));
// The numbers start again at 1 although the base uses 1 too; they do not clash because the derived
// members travel apart from the base's.
DESCRIBE(GetOtherProfileResponseData, WIRE(1, displayName), WIRE(2, level), WIRE(3, exp), WIRE(4, regionId),
         WIRE(5, carDatas), WIRE(6, accessoryDatas), WIRE(7, avatarId), WIRE(8, borderId), WIRE(9, RaceDistance),
         WIRE(10, CampaignProcess), WIRE(11, PlayerRank), WIRE(12, TotalSecondPlayed), WIRE(13, TotalRacesFinished),
         WIRE(14, TotalInGameSeconds), WIRE(15, TotalPvPRacesFinished), WIRE(16, RankScore));
DESCRIBE(PlayerSimpleData, WIRE(1, AccountId), WIRE(2, NickName), WIRE(3, AvatarId), WIRE(4, BorderId),
         WIRE(5, RegionId), WIRE(6, PlayerRank));
DESCRIBE(ClientProfileGeneralDatas, WIRE(1, clientID), WIRE(2, inGameName), WIRE(3, avatarID), WIRE(4, borderID),
         WIRE(5, regionID));

}  // namespace data
