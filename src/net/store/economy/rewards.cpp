#include "net/store/economy/rewards.h"

#include <algorithm>

#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/rules/chests/chest_reward_data.h"
#include "data/rules/economy/rewards.h"
#include "net/api/car_calls.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/energy.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

/// A paint item's id has its car's in the hundreds.
int CarOfPaintItem(const Shared<RewardItem>& reward) {
    return reward->ItemId / 100;
}

void ApplyReward(const Shared<RewardItem>& reward) {
    switch (reward->RewardType) {
        case RewardType::Currency:
        case RewardType::Scale: return UpdateCurrency(reward);
        case RewardType::Exp: return UpdateExp(reward->Quantity);
        case RewardType::Energy: return UpdateEnergy(reward);
        case RewardType::Level: return UpdateLevel(reward);
        case RewardType::Frame: return UpdateFrame(reward);
        case RewardType::Car: return AddCar(reward);
        case RewardType::Accessory: return AddAccessory(reward);
        case RewardType::Decal: return UpdateDecal(reward);
        case RewardType::BodySurface: return UpdateBodySurface(reward);
        case RewardType::GlassSurface: return UpdateGlassSurface(reward);
        case RewardType::RimSurface: return UpdateRimSurface(reward);
        case RewardType::SkipAds: PlayerData()->SkipAdsAmount += reward->Quantity; return;
        default: return;
    }
}

}  // namespace

void AddItemProcess(const List<Shared<RewardItem>>& rewards, bool isLocal, const String& action, const String& actionId,
                    bool haveWatchAds) {
    const auto player = PlayerData();
    if (rewards.IsEmpty() || !player) return;

    Dictionary<int, int> totals;
    for (const auto& reward : rewards) {
        if (!reward) continue;
        if (reward->RewardType == RewardType::Currency) totals.GetOrAdd(reward->ItemId) += reward->Quantity;
        ApplyReward(reward);
    }
    if (!isLocal) UpdateLocalUserData();

    const auto announce = [&](CurrencyId currency, std::int64_t balance, const auto& onChange) {
        const int total = totals.GetOrDefault(static_cast<int>(currency));
        if (total == 0) return;
        LogEarnVirtualCurrency(EnumName(currency), total, action, actionId, haveWatchAds);
        Tell(onChange, total, balance, true);
    };
    announce(CurrencyId::Gold, player->Gold, EventManager::OnGoldChange);
    announce(CurrencyId::Cash, player->Cash, EventManager::OnCashChange);
    announce(CurrencyId::ShowroomMoney, player->ShowRoomMoney, EventManager::OnShowroomMoneyChange);
}

void AddItemProcess(const PopupRewardData& popupRewardData) {
    AddItemProcess(popupRewardData.rewardItems, popupRewardData.isLocal, popupRewardData.action,
                   popupRewardData.actionId, popupRewardData.haveWatchAds);
}

// A reward's car or accessory may be the design's own record, so the player gets a copy.

void AddCar(const Shared<RewardItem>& reward) {
    if (!PlayerData() || !reward->CarData) return;

    const auto car = reward->CarData->Clone();
    if (car->InstanceID.IsNullOrEmpty()) car->InstanceID = reward->ObjectID;
    AddCarData({car});
}

void AddAccessory(const Shared<RewardItem>& reward) {
    if (reward->AccessoryData) AddAccessoryData({reward->AccessoryData->Clone()});
}

void UpdateFrame(const Shared<RewardItem>& reward) {
    OfPlayer(&data::PlayerData::OwnedBorder).Add(reward->ItemId);
}

void UpdateDecal(const Shared<RewardItem>& reward) {
    PlayerData()->DecalOwned.Add(reward->ItemId);
    Tell(MenuSlots::AddDecalSurfaceNotify, CarOfPaintItem(reward), reward->ItemId);
}

void UpdateBodySurface(const Shared<RewardItem>& reward) {
    if (PlayerData()->BodySurfaceOwned.Contains(reward->ItemId)) return;
    PlayerData()->BodySurfaceOwned.Add(reward->ItemId);
    Tell(MenuSlots::AddBodySurfaceNotify, CarOfPaintItem(reward), reward->ItemId);
}

void UpdateGlassSurface(const Shared<RewardItem>& reward) {
    if (PlayerData()->GlassSurfaceOwned.Contains(reward->ItemId)) return;
    PlayerData()->GlassSurfaceOwned.Add(reward->ItemId);
    Tell(MenuSlots::AddGlassSurfaceNotify, CarOfPaintItem(reward), reward->ItemId);
}

void UpdateRimSurface(const Shared<RewardItem>& reward) {
    auto& owned = PlayerData()->RimSurfaceOwned;
    owned.Add(reward->ItemId);
    owned = WithoutRepeats(owned);
    Tell(MenuSlots::AddRimSurfaceNotify, CarOfPaintItem(reward), reward->ItemId);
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
    const auto won = carBlueprints.Where(&Shared<CarBlueprint>::operator bool);
    for (const auto& blueprint : won) {
        Rules::AddBlueprint(*PlayerData(), *blueprint);
        Tell(MenuSlots::AddBlueprintNotify, blueprint->CarId);
        Tell(EventManager::OnAddBlueprintFragmentValue, blueprint->CarId, blueprint->FragmentAmount);
    }
    if (!won.IsEmpty()) Tell(EventManager::RefreshItemOnGarage, RewardType::Blueprint);
}

bool CheckHasBlueprintCanUnlock() {
    return CarBlueprintOwned().Any([](const auto& blueprint) {
        const auto design = ConfigData::GetCarById(blueprint->CarId);
        return design && blueprint->FragmentAmount >= std::max(design->FragmentRequireAmount, 1);
    });
}

ApiCall<> GetCarBlueprint(Shared<GetBlueprintRequestData> request) {
    for (const auto& [carId, fragments] : request->BlueprintUnlock)
        Rules::AddBlueprint(*PlayerData(), {carId, fragments});
    return ApiManager::GetCarBlueprint(request);
}

}  // namespace net::DataManagerStatic
