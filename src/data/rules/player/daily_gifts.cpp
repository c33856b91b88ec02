#include "data/rules/player/daily_gifts.h"

#include "data/config/accessory_queries.h"
#include "data/config/progression_queries.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"

namespace data::Rules {
namespace {

constexpr int GiftFallbackCarId = 101;

}  // namespace

Shared<GetDailyGiftResponseData> DailyGiftState(const PlayerData& player, int day) {
    const auto& claimedDays = player.DailyGiftRewardDay;
    return New<GetDailyGiftResponseData>({.RewardDay = claimedDays.Count(), .Claimed = claimedDays.Contains(day)});
}

List<Shared<RewardItem>> DailyGiftOf(const PlayerData& player, int day) {
    const int mayOwn = day <= player.DailyGiftRewardDay.Count() ? 1 : 0;
    const auto isOwnedCar = [&](const Shared<RewardItem>& gift) {
        return gift->RewardType == RewardType::Car && player.CarDatas.Count([&](const auto& car) {
            return car->Id == gift->ItemId && car->Quality == gift->CarData->Quality;
        }) > mayOwn;
    };
    auto configured = ConfigData::GetDailyGiftReward(day, false);
    if (configured.Any(isOwnedCar)) configured = ConfigData::GetDailyGiftReward(day, true);
    if (configured.IsNull()) return nullptr;

    const auto gifts = configured.Select([](const auto& gift) { return gift->Clone(); });
    for (const auto& gift : gifts) {
        if (gift->RewardType == RewardType::Accessory) GetAccessoryGiftID(player, *gift);
    }
    return gifts;
}

List<Shared<RewardItem>> NextDailyGift(const PlayerData& player, std::string_view deviceId) {
    const auto gifts = DailyGiftOf(player, player.DailyGiftRewardDay.Count() + 1);
    for (const auto& gift : gifts) {
        if (gift->RewardType == RewardType::Car) gift->ObjectID = NewInstanceId(deviceId);
        if (gift->AccessoryData) gift->AccessoryData->instanceId = NewInstanceId(deviceId);
    }
    return gifts;
}

void GetAccessoryGiftID(const PlayerData& player, RewardItem& rewardItem) {
    const auto accessory = rewardItem.AccessoryData;
    if (!accessory) return;
    const auto car = FindEquippedCar(player);
    const int carId = car ? car->Id : GiftFallbackCarId;
    const auto design = ConfigData::GetRandomAccessory(carId, accessory->Type, accessory->Quality).FirstOrDefault();
    if (!design) return;
    rewardItem.ItemId = accessory->itemId = design->Id;
    accessory->carDefaultId = carId;
}

}  // namespace data::Rules
