/*
 * Hands out the player's workshop record and runs its two operations. After the server has
 * accepted one, a rule repeats it on the device's player; fusing also needs the reply for that,
 * since it tells which accessory came out.
 */
#include "net/store/garage/workshop.h"

#include "data/records/api/api_list.h"
#include "data/records/player/player_data.h"
#include "data/rules/cars/accessories.h"
#include "net/api/accessory_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"

namespace net::DataManagerStatic {

Shared<WorkShop> WorkShopData() {
    return OfPlayer(&data::PlayerData::WorkShop);
}

ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request) {
    return Perform(ApiManager::OnFuseAccessory(request), [=](const auto& reply) {
        const auto better = reply->data ? reply->data->AccessoryData : nullptr;
        auto drawn = *request;
        // The rule learns the outcome from this id, which stays blank when no accessory came. It
        // goes into a copy, so the caller's request is unchanged.
        drawn.AccessoryInstanceId = better ? better->instanceId : String();
        const auto change = Rules::FuseAccessory(PlayerData(), drawn);
        TakeGoods(reply, &FuseAccessoryResponse::AccessoryData, change.NewAccessories);
        Announce(change, ApiList::FuseAccessory);
    });
}

ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request) {
    return Write(ApiManager::OnUpgradeWorkShop(request), ApiList::UpgradeWorkShop, Rules::UpgradeWorkShop, request);
}

}  // namespace net::DataManagerStatic
