/*
 * Gives the wire numbers of the account records: signing in, listing and switching accounts,
 * linking devices and fetching a player's state. The records hold data only.
 */
#include "data/records/account/account.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(UserInfo, WIRE(1, Name), WIRE(2, Level), WIRE(3, AccountID), WIRE(4, FacebookID), WIRE(5, GoogleID),
         WIRE(6, GameCenterID), WIRE(7, RegionId), WIRE(8, AvatarId), WIRE(9, BorderId), WIRE(10, Exp),
         WIRE(11, HasCompletedTutorialOne), WIRE(12, HasCompletedTutorialSecone));
DESCRIBE(NewDataLocal, WIRE(1, CarInstanceIds));
// `dataLocal` is a nested `NewDataLocal` record, so a change to the numbers of that record changes
// this request too.
DESCRIBE(GetAccessTokenRequestData, WIRE(1, deviceId), WIRE(2, accountId), WIRE(3, googleId), WIRE(4, gameCenterId),
         WIRE(5, buildId), WIRE(6, isNew), WIRE(7, clientId), WIRE(8, secretKey), WIRE(9, dataLocal));
DESCRIBE(GetAccountsRequestData, WIRE(1, DeviceId));
DESCRIBE(GetAccountsResponseData, WIRE(1, UserInfos));
// `DeviceId` is 2 here but 1 in `GetAccountsRequestData`; each record has its own numbering.
DESCRIBE(SelectAccountRequestData, WIRE(1, AccountId), WIRE(2, DeviceId));
DESCRIBE(SelectAccountResponseData, WIRE(1, AccessToken));
DESCRIBE(GetDeviceIdRequestData, WIRE(1, AccountId), WIRE(2, NickName));
DESCRIBE(GetDeviceIdResponseData, WIRE(1, DeviceIds));
DESCRIBE(LinkDeviceToSocialRequestData, WIRE(1, SocialID), WIRE(2, ConnectSocialType));
DESCRIBE(LinkDeviceToSocialResponseData, WIRE(1, AccessToken), WIRE(2, AccountId));
DESCRIBE(GetPlayerDataRequestDatas, WIRE(1, IsUpdateTime), WIRE(2, AccountID), WIRE(3, EnergyRecoverTime));

}  // namespace data
