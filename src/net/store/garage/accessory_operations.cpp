#include "net/store/garage/accessory_operations.h"

#include <string>

#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/values/price.h"
#include "data/records/workshop/workshop.h"
#include "data/rules/player/belongings.h"
#include "engine/core/log.h"
#include "net/api/accessory_calls.h"
#include "net/store/economy/ad_unlocks.h"
#include "net/store/economy/currency.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/events/market_events.h"

namespace net::DataManagerStatic {
namespace {

void TakeGuide(const AccessoryGuide& guide, const BuyAccessoryGuideRequest& request,
               const Shared<BuyAccessoryGuideResponse>& response) {
    const auto paidWith = request.PriceType;
    if (paidWith != PriceType::Cash && paidWith != PriceType::Gold && paidWith != PriceType::Ads) {
        Log::Error("Unsupported PriceType encountered");
    }
    const int itemId = guide.AccessoryData->itemId;
    const Purchase purchase{guide.Price, AdUnlockType::AccessoryGuide, guide.Id, ApiList::BuyAccessoryGuide,
                            std::to_string(itemId)};
    if (!PayFor(purchase, paidWith)) return;

    PlayerData()->AccessoryGuideOwned.Add(guide.Id);
    if (!response || !response->AccessoryData) return;

    if (const auto design = ConfigData::GetAccessoryById(itemId)) {
        Rules::FreeAccessorySlot(*PlayerData(), request.CarInstanceId, design->Type);
    }
    AddAccessoryData({response->AccessoryData}, true);
}

}  // namespace

ApiCall<> OnEquipCarAccessory(String accessoryId, String carInstanceId) {
    const auto design = DesignOfOwnedAccessory(accessoryId);
    const auto replaced = GetAccessoryCarEquip(carInstanceId, design ? design->Type : AccessoryType::None);
    const auto replacedId = replaced ? replaced->instanceId : String();

    return Perform(ApiManager::EquipAccessory(New<EquipAccessoryRequest>({carInstanceId, accessoryId, replacedId})),
                   [=] { OnEquipAccessorySuccess(accessoryId, replacedId, carInstanceId); });
}

ApiCall<> OnUnEquipCarAccessory(AccessoryType type, String carInstanceId) {
    const auto fitted = GetAccessoryCarEquip(carInstanceId, type);
    return fitted ? OnEquipCarAccessory(fitted->instanceId, carInstanceId) : AnswerAtOnce(ReturnCode::NotFound);
}

ApiCall<> UnEquipCarAccessoriesOnCar(String carInstanceId) {
    const auto request = New<UnEquipAllAccessoryOnCarRequest>({carInstanceId});
    const auto reply = co_await Perform(ApiManager::UnEquipAllAccessoryOnCar(request),
                                        [=] { Rules::FreeAccessorySlots(*PlayerData(), carInstanceId); });
    Tell(EventManager::OnUnEquipCarAccessorySuccess);
    co_return reply;
}

void OnEquipAccessorySuccess(const String& accessoryInstanceId, const String& accessoryEquipId,
                             const String& carInstanceId) {
    const auto fitted = GetAccessoryDataByInstanceId(accessoryInstanceId);
    const auto replaced =
        GetListAccessoryEquipOnCar(carInstanceId).Find(Having(&AccessoryData::instanceId, accessoryEquipId));
    // In this order, because the two are one when an accessory is taken off.
    if (fitted) fitted->carDataEquipId = carInstanceId;
    if (replaced) replaced->carDataEquipId = "";
    OnCarEquippedPowerChange();
}

ApiCall<> SellAccessories(List<String> instanceIds) {
    return Perform(ApiManager::SellAccessories(New<SellAccessoriesRequest>({instanceIds})), [=] {
        const auto sold =
            AccessoryDataOwnerList().Where([&](const auto& owned) { return instanceIds.Contains(owned->instanceId); });
        auto value = New<Price>();
        for (const auto& accessory : sold) {
            const auto design = ConfigData::GetAccessoryById(accessory->itemId);
            if (design && design->Price) value = value + design->Price;
        }
        ReceiveCurrency(value, ApiList::SellAccessories, "");
        RemoveAccessoryDatas(sold);
    });
}

ApiCall<> OnLockAccessory(String accessoryInstanceId, bool isLock) {
    return Perform(ApiManager::LockAccessory(New<LockAccessoryRequest>({accessoryInstanceId, isLock})), [=] {
        if (const auto accessory = GetAccessoryDataByInstanceId(accessoryInstanceId)) accessory->isLocked = isLock;
    });
}

ApiCall<> ConfirmAccessoryDatas(Shared<ConfirmAccessoriesRequest> request) {
    const auto apply = [=] {
        if (request->accessoryIds.IsEmpty()) return;
        for (const auto& id : request->accessoryIds) {
            if (const auto accessory = GetAccessoryDataByInstanceId(id)) accessory->isNew = false;
        }
        GetAllAccessoryNewByCar(true);
        UpdateLocalUserData();
    };
    return Perform(ApiManager::ConfirmAccessoryData(request), apply, Save::Never);
}

ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request) {
    const auto reply = co_await ApiManager::BuyAccessoryGuide(request);
    if (IsResponseFail(reply)) {
        Log::Error("Error purchasing accessory guide or invalid response");
        co_return reply;
    }

    const auto guide = ConfigData::GetAccessoryGuideById(request->AccessoryGuideId);
    if (!guide) {
        Log::Error("Accessory guide not found for ID: {}", request->AccessoryGuideId);
        co_return nullptr;
    }
    TakeGuide(*guide, *request, reply->data);
    UpdateLocalUserData();
    co_return reply;
}

}  // namespace net::DataManagerStatic
