/*
 * Sends each accessory action to the server together with the local change that belongs to it. The
 * request is built once and used for both, so the rule works from the same ids as the server.
 * Actions with follow-up steps of their own use `Perform` with a callback, while the plain ones
 * hand their rule to `Write`.
 */
#include "net/store/garage/accessory_operations.h"

#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/rules/cars/accessories.h"
#include "engine/core/log.h"
#include "net/api/accessory_calls.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {

// Looks up what sits in the slot before the call, as the request must name the accessory that has
// to make room. An empty slot sends an empty id. Without a design the slot is `None`, and the
// request still goes out.
ApiCall<> OnEquipCarAccessory(String accessoryId, String carInstanceId) {
    const auto design = DesignOfOwnedAccessory(accessoryId);
    const auto replaced = GetAccessoryCarEquip(carInstanceId, design ? design->Type : AccessoryType::None);
    const auto request =
        New<EquipAccessoryRequest>({carInstanceId, accessoryId, replaced ? replaced->instanceId : String()});
    return Perform(ApiManager::EquipAccessory(request), [=] {
        // No index needs a rebuild here: fitting leaves the player's list as it is, and
        // `GetListAccessoryEquipOnCar` reads `carDataEquipId` from the records on each call.
        Rules::EquipAccessory(PlayerData(), *request);
        OnCarEquippedPowerChange();
    });
}

// Works by fitting the accessory a second time. With "x" in the slot, the lookup in
// `OnEquipCarAccessory` finds "x" again, so the request names it both as the one to fit and as the
// one replaced.
ApiCall<> OnUnEquipCarAccessory(AccessoryType type, String carInstanceId) {
    const auto fitted = GetAccessoryCarEquip(carInstanceId, type);
    return fitted ? OnEquipCarAccessory(fitted->instanceId, carInstanceId) : AnswerAtOnce(ReturnCode::NotFound);
}

ApiCall<> UnEquipCarAccessoriesOnCar(String carInstanceId) {
    const auto request = New<UnEquipAllAccessoryOnCarRequest>({carInstanceId});
    const auto reply = co_await Perform(ApiManager::UnEquipAllAccessoryOnCar(request),
                                        [=] { Rules::UnEquipAllAccessoryOnCar(PlayerData(), *request); });
    // Stands after the wait and outside the callback, so it does not depend on what the reply
    // says.
    Tell(EventManager::OnUnEquipCarAccessorySuccess);
    co_return reply;
}

ApiCall<> SellAccessories(List<String> instanceIds) {
    const auto request = New<SellAccessoriesRequest>({instanceIds});
    return Write(ApiManager::SellAccessories(request), ApiList::SellAccessories, Rules::SellAccessories, request);
}

ApiCall<> OnLockAccessory(String accessoryInstanceId, bool isLock) {
    const auto request = New<LockAccessoryRequest>({accessoryInstanceId, isLock});
    return Write(ApiManager::LockAccessory(request), ApiList::LockAccessory, Rules::LockAccessory, request);
}

ApiCall<> ConfirmAccessoryDatas(Shared<ConfirmAccessoriesRequest> request) {
    return Perform(ApiManager::ConfirmAccessoryData(request), [=] {
        Rules::ConfirmAccessories(PlayerData(), *request);
        // Confirmed accessories are no longer new, so this index has to drop them. The rebuild
        // also raises `CheckNotifyNewAccessory`.
        GetAllAccessoryNewByCar(true);
    });
}

ApiCall<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(Shared<BuyAccessoryGuideRequest> request) {
    return Perform(ApiManager::BuyAccessoryGuide(request), [=](const auto& reply) {
        const auto accessory = reply->data ? reply->data->AccessoryData : nullptr;
        // A copy, so the caller's request stays as it was. It takes over the instance id from the
        // reply, so the rule works with the id that the server gave. A reply without an accessory
        // leaves the id as the caller set it, and the rule runs all the same.
        auto bought = *request;
        if (accessory) bought.AccessoryInstanceId = accessory->instanceId;
        const auto change = Rules::BuyAccessoryGuide(PlayerData(), bought, RequestResponeHandler::UtcNow());
        TakeGoods(reply, &BuyAccessoryGuideResponse::AccessoryData, change.NewAccessories);
        Announce(change, ApiList::BuyAccessoryGuide);
    });
}

}  // namespace net::DataManagerStatic
