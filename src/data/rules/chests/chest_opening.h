#pragma once

#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"

/// Opening chests: check, draw, then record. Paying and granting the rewards are left to the caller.
namespace data::Rules {

/// Whether the player has a free claim left, where the chest needs one, and the gold. Throws for an unknown chest.
ReturnCode CheckChestOpening(const PlayerData& player, const OpenChestRequestData& request, DateTime now);

/// New records, with instance ids. A chest with default rewards gives them once, whatever the amount. Throws when the
/// draw tables fall short.
List<Shared<ChestReward>> GenerateChestRewards(const PlayerData& player, const OpenChestRequestData& request,
                                               std::string_view deviceId);

/// The same for one opening of the player's own, which a device may do by itself when the chest is free. All of them
/// and the server then draw the same.
List<Shared<ChestReward>> DrawOpenedChest(const PlayerData& player, const OpenChestRequestData& request,
                                          std::string_view deviceId);

/// Uses the free claim and counts the openings towards the guarantees. Gives the reply, with copies of the rewards.
Shared<OpenChestResponseData> RecordChestOpening(PlayerData& player, const OpenChestRequestData& request,
                                                 const List<Shared<ChestReward>>& rewards, DateTime now);

/// The player's claims on a free chest of the shop, with the daily refill if one is due. A chest that has never been
/// claimed has all of them.
ChestClaimInfo FreeClaimsAt(const PlayerData& player, const ChestItem& chest, DateTime now);
/// Takes the free claim, or else one of those for ads.
void UseFreeClaim(PlayerData& player, const ChestItem& chest, DateTime now);

/// The first daily reset after that time.
DateTime GetNextClaimTime(DateTime lastClaimTime);

/// When a device that was offline can first have opened its next free chest of the shop: not before `firstPlayed`, and
/// at the latest `now`.
DateTime EarliestClaimTime(const PlayerData& player, const String& chestId, DateTime firstPlayed, DateTime now);

}  // namespace data::Rules
