#pragma once

#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/values/price.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// The chests of the shop and of rewards. The server, or its offline twin, only draws; the store pays and grants.

using ChestCall = ApiCall<Shared<OpenChestResponseData>>;

/// `customApiForTracking` labels the payment; null stands for the route and the chest's kind. With `mayBeOpen`, the
/// server may have opened the chest in an earlier attempt, so the device draws nothing for it.
ChestCall OpenChest(Shared<OpenChestRequestData> request, Shared<Price> price, String customApiForTracking = {},
                    bool mayBeOpen = false);
ChestCall OpenMultipleChests(Shared<OpenMultipleChestRequestData> request);
/// For showroom money. There is no reply after a refusal.
ChestCall OpenShowroomChest(Shared<OpenChestRequestData> request);
/// Grants what the chest held, then pays. Nothing without a list of rewards.
void OnOpenChestSuccess(const Shared<OpenChestRequestData>& request, const Shared<OpenChestResponseData>& response,
                        const Shared<Price>& price, const String& customApiForTracking);

/// The player's own list of claims on free chests.
List<Shared<ChestClaimInfo>> ChestClaimInfos();
Shared<ChestClaimInfo> GetChestClaimInfo(const String& chestID);
/// Adds the record, or copies its free claims and its time into the chest's entry.
void SetChestClaimInfo(const Shared<ChestClaimInfo>& newInfo);
/// Whether the shop's free chest can be claimed.
bool HasFreeChest();

// The openings that count towards a chest's guaranteed quality, and towards its special reward.
int GetOpenChestAttemptById(const String& chestId);
void SetOpenChestAttemptById(const String& chestId, int value);
int GetOpenChestAttemptForSpecialRewardById(const String& chestId);
void SetOpenChestAttemptForSpecialRewardById(const String& chestId, int value);

}  // namespace net::DataManagerStatic
