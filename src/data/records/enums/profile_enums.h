#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The kind of a profile decoration.
enum class ProfileDecorateType : std::int32_t { Avatar = 1, Border = 2, Region = 3 };
DESCRIBED_ENUM(ProfileDecorateType);

/// The kind of a mail, by sender and content.
enum class MailType : std::int32_t {
    SystemNews = 0,
    SystemReward = 1,
    ClanNews = 2,
    ClanReward = 3,
    PersonNews = 4,
    PersonReward = 5,
    MarketItemSoldSuccess = 8,
    MarketItemExpired = 9,
};
DESCRIBED_ENUM(MailType);

/// The emote packs.
enum class EmotePack : std::int32_t { BasisPack = 0, LmaoPack = 1 };
DESCRIBED_ENUM(EmotePack);

/// What a showroom item is.
enum class ShowRoomItemType : std::int32_t { Car = 1, Currency = 2, Decorator = 3 };
DESCRIBED_ENUM(ShowRoomItemType);

/// The state of a showroom car slot.
enum class ShowRoomSlotState : std::int32_t { Locked = 1, Unlocked = 2, Equiped = 3, Actived = 4, Claimable = 5 };
DESCRIBED_ENUM(ShowRoomSlotState);

/// The sex of the showroom character.
enum class SexType : std::int32_t { Male = 1, Female = 2 };
DESCRIBED_ENUM(SexType);

}  // namespace data
