/*
 * Builds the record that a new player starts with, and the ids of what they own. The configured
 * starting data is deep-copied first, so that writing fresh ids into the cars leaves the
 * configuration as it was; the copied values and lists then go into one new record. Each car's id
 * begins with the device's id, and the public form of an id cuts that beginning off again.
 */
#include "data/rules/player/new_account.h"

#include "data/config/car_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/other_config.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "engine/core/copy.h"
#include "engine/platform/uuid.h"

namespace data::Rules {

String NewInstanceId(std::string_view deviceId) {
    return std::string(deviceId) + Uuid::New();
}

String PublicInstanceId(const String& instanceId) {
    // The text form of a UUID: 32 hex digits and 4 hyphens.
    constexpr std::size_t UuidLength = 36;
    const auto& id = instanceId.Str();
    // Cut from the end, since the device's id has no fixed length here: of 50 characters the last
    // 36 remain.
    return id.size() > UuidLength ? String(id.substr(id.size() - UuidLength)) : instanceId;
}

Shared<PlayerData> MakeNewAccount(std::string_view deviceId, DateTime now) {
    const auto start = DeepCopy(ConfigData::GetNewAccountData());
    for (const auto& car : start->OwnedCars) car->InstanceID = NewInstanceId(deviceId);
    return New<PlayerData>({
        .NickName = ConfigData::GetStartName() + "No1",
        .Level = start->Level,
        .Exp = start->Exp,
        .Gold = start->Gold,
        .Cash = start->Cash,
        .EnergyData = New<EnergyData>(
            {.Amount = start->EnergyData->Amount, .LastTimeGetEnergy = now, .MaxEnergy = ConfigData::GetMaxEnergy()}),
        .AvatarId = start->AvatarId,
        .OwnedAvatar = start->OwnedAvatar,
        .BorderId = start->BorderId,
        .OwnedBorder = start->OwnedBorder,
        .RegionID = start->RegionId,
        .CampaignProcess = start->CampaignProcess,
        .FreeGoldHaveAds = New<FreeGoldHaveAds>(),
        .CarDatas = start->OwnedCars.Copy(),
        .AccessoryDatas = List<Shared<AccessoryData>>::New(),
        .ChangeNameTimes = start->ChangeNameTime,
        .OwnedEmoteIDs = start->OwnedEmoteIDs,
        .EquipedEmoteIDs = start->EquippedEmoteIDs,
    });
}

}  // namespace data::Rules
