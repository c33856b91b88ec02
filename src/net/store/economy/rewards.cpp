/*
 * Puts won items into the player's state and tells the garage and the currency counters. Reward
 * items are applied one at a time, while currencies are also summed by id, so that a batch gives
 * one event for each currency it changed. The contents of chests take another path: they are
 * sorted into accessories, blueprints and cars first. Blueprints are kept as fragments by car, and
 * they count as ready once the design's requirement is met.
 */
#include "net/store/economy/rewards.h"

#include <algorithm>

#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/rules/cars/finishes.h"
#include "data/rules/chests/chest_reward_data.h"
#include "data/rules/economy/rewards.h"
#include "net/api/car_calls.h"
#include "net/store/economy/currency.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

/// Marks a finish as new in the garage.
void Notify(const RewardItem& reward) {
    // A finish's number contains its car: if a car had 100 finishes, finish 1205 would belong to
    // car 12.
    const int car = reward.ItemId / Rules::FinishesOfCar;
    switch (reward.RewardType) {
        case RewardType::BodySurface: return Tell(MenuSlots::AddBodySurfaceNotify, car, reward.ItemId);
        case RewardType::RimSurface: return Tell(MenuSlots::AddRimSurfaceNotify, car, reward.ItemId);
        case RewardType::GlassSurface: return Tell(MenuSlots::AddGlassSurfaceNotify, car, reward.ItemId);
        // Whatever is not named above is filed as a decal, so this must be called for finishes
        // only, as ApplyReward does.
        default: return Tell(MenuSlots::AddDecalSurfaceNotify, car, reward.ItemId);
    }
}

// A reward's car or accessory may be the design's own record, so the player gets a copy.

void AddCar(const RewardItem& reward) {
    if (!reward.CarData) return;

    const auto car = reward.CarData->Clone();
    // A design's record has no instance of its own, so the copy takes the reward's ObjectID. An id
    // that is already there is kept.
    if (car->InstanceID.IsNullOrEmpty()) car->InstanceID = reward.ObjectID;
    AddCarData({car});
}

void AddAccessory(const RewardItem& reward) {
    if (reward.AccessoryData) AddAccessoryData({reward.AccessoryData->Clone()});
}

void ApplyReward(const RewardItem& reward) {
    if (reward.RewardType == RewardType::Car) return AddCar(reward);
    if (reward.RewardType == RewardType::Accessory) return AddAccessory(reward);

    const auto* const finish = Rules::FindFinishReward(reward.RewardType);
    // Has to be read before GrantReward, which may add the finish to the owned ones. Asked
    // afterwards, a new finish would look like an old one and would not be marked; a duplicate is
    // not marked either.
    const bool isNewFinish = finish && !((*PlayerData()).*finish->Owned).Contains(reward.ItemId);
    Rules::GrantReward(*PlayerData(), reward);
    if (isNewFinish) Notify(reward);
    if (reward.RewardType == RewardType::Exp) Tell(EventManager::OnExpChange);
}

}  // namespace

void AddItemProcess(const List<Shared<RewardItem>>& rewards, bool isLocal, const String& action, const String& actionId,
                    bool haveWatchAds) {
    const auto player = PlayerData();
    if (rewards.IsEmpty() || !player) return;

    // Keyed by the currency's id, which a currency reward carries as its ItemId. Rewards of 100
    // and 50 gold become one total of 150.
    Dictionary<int, int> totals;
    for (const auto& reward : rewards) {
        if (!reward) continue;
        if (reward->RewardType == RewardType::Currency) totals.GetOrAdd(reward->ItemId) += reward->Quantity;
        ApplyReward(*reward);
    }
    // Saved once for the whole batch, and before the events, so that their listeners run after the
    // save has been asked for.
    if (!isLocal) UpdateLocalUserData();

    // Runs after all the rewards are in, so the balance that goes with a total is the final one. A
    // currency whose total is 0 is passed over, which leaves out those that were not won.
    for (const auto& currency : Rules::Currencies) {
        const int total = totals.GetOrDefault(static_cast<int>(currency.Id));
        if (total == 0) continue;
        LogEarnVirtualCurrency(EnumName(currency.Id), total, action, actionId, haveWatchAds);
        Tell(EventManager::OnChangeOf(currency.Id), total, currency.BalanceOf(*player), true);
    }
}

void AddItemProcess(const PopupRewardData& popupRewardData) {
    AddItemProcess(popupRewardData.rewardItems, popupRewardData.isLocal, popupRewardData.action,
                   popupRewardData.actionId, popupRewardData.haveWatchAds);
}

void HandleAddReward(const List<Shared<ChestReward>>& rewards) {
    const auto sorted = GetChestRewarData(rewards);
    AddAccessoryData(sorted.AccessoryDatas);
    AddBlueprintData(sorted.BlueprintDatas);
    AddCarData(sorted.CarDatas);
}

List<Shared<CarBlueprint>> CarBlueprintOwned() {
    return OfPlayer(&data::PlayerData::CarBlueprints);
}

void AddBlueprintData(const List<Shared<CarBlueprint>>& carBlueprints) {
    // Drops null entries, so a list of nothing but nulls also skips the refresh at the end.
    const auto won = carBlueprints.Where(&Shared<CarBlueprint>::operator bool);
    for (const auto& blueprint : won) {
        Rules::AddBlueprint(*PlayerData(), *blueprint);
        Tell(MenuSlots::AddBlueprintNotify, blueprint->CarId);
        Tell(EventManager::OnAddBlueprintFragmentValue, blueprint->CarId, blueprint->FragmentAmount);
    }
    // One refresh after the loop serves the whole batch, while the fragment events above go out
    // for each blueprint.
    if (!won.IsEmpty()) Tell(EventManager::RefreshItemOnGarage, RewardType::Blueprint);
}

bool CheckHasBlueprintCanUnlock() {
    return CarBlueprintOwned().Any([](const auto& blueprint) {
        const auto design = ConfigData::GetCarById(blueprint->CarId);
        // At least one fragment is needed even where the design asks for 0, so an entry with no
        // fragments never counts. With a requirement of 30, 30 fragments are enough and 29 are
        // not. A car without a design is passed over.
        return design && blueprint->FragmentAmount >= std::max(design->FragmentRequireAmount, 1);
    });
}

ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request) {
    // Goes straight to the rule, so the garage gets none of the notices that AddBlueprintData
    // sends.
    for (const auto& [carId, fragments] : request->BlueprintUnlock)
        Rules::AddBlueprint(*PlayerData(), {carId, fragments});
    return ApiManager::GetCarBlueprint(request);
}

}  // namespace net::DataManagerStatic
