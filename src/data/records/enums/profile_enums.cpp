#include "data/records/enums/profile_enums.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(ProfileDecorateType, Avatar, Border, Region);
DESCRIBE_ENUM(MailType, SystemNews, SystemReward, ClanNews, ClanReward, PersonNews, PersonReward, MarketItemSoldSuccess,
              MarketItemExpired);
DESCRIBE_ENUM(EmotePack, BasisPack, LmaoPack);
DESCRIBE_ENUM(ShowRoomItemType, Car, Currency, Decorator);
DESCRIBE_ENUM(ShowRoomSlotState, Locked, Unlocked, Equiped, Actived, Claimable);
DESCRIBE_ENUM(SexType, Male, Female);

}  // namespace data
