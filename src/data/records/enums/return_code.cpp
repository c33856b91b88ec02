#include "data/records/enums/return_code.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE_ENUM(ReturnCode, OK, Created, NoContent, BadRequest, TokenExpired, NotAllowed, NotFound, UnprocessableEntity,
              TooManyRequests, InternalServerError, NotEnoughMoney, AlreadyLinked, LockedItem, AmountOutOfBounds,
              MailRewardInvalid, MailRewardExpired, MailRewardWasClaimed, AdUnitIDInvalid, RecentGameNotFound,
              CannotGetReward, RecentGameWasRewarded, AdNotReady, AlreadyExisted, InvalidArguments, AccountIsInvalid,
              UnfinishedQuest, AlreadyClaimRewards, ExceedAllowedSlots, NotEquip, TurnOff, OutOfTimesChangeQuest,
              UnsatisfyCondition, InvalidNickname, NotLinked, NotEnoughCash, NotEnoughGold, AlreadyAccept,
              LimitInvitePerDay, OutOfSession, AlreadyAddFriend, AlreadyUnFriend, AlreadyAceptFriend, FullEnergy,
              OldAccount, ReNewSocial, AccountRestricted, AlreadyBuyAvatar, OfflineMode, NotEnoughMaterial, OutOfRange,
              LimitPurchasePerDay, MaxUpgrade, AlreadyCountdown, NoCountdown, OtherInCountdown, PurchaseCancel,
              AlreadyBlockFriend, ConfigDataNull, NotEnoughCondition, NotEnoughShowroomMoney, LimitReceivedPerDay);

}  // namespace data
