#include "net/store/garage/workshop.h"

#include <algorithm>
#include <string>

#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/economy/purchases.h"
#include "net/api/accessory_calls.h"
#include "net/store/economy/currency.h"
#include "net/store/garage/accessories.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"

namespace net::DataManagerStatic {

Shared<WorkShop> WorkShopData() {
    return OfPlayer(&data::PlayerData::WorkShop);
}

Shared<Price> GetFusePrice(const FuseAccessoryRequest& request) {
    const auto fused = DesignOfOwnedAccessory(request.AccessoryFuse);
    if (!fused) return New<Price>();
    return Rules::FusePrice(*WorkShopData(), *fused, request.Ingredients.Select(DesignOfOwnedAccessory));
}

ApiCall<Shared<FuseAccessoryResponse>> OnFuseAccessory(Shared<FuseAccessoryRequest> request) {
    return Perform(ApiManager::OnFuseAccessory(request), [=](const auto& reply) {
        const auto price = GetFusePrice(*request);
        RemoveAccessoryData(request->Ingredients);

        const auto result = reply->data ? reply->data->AccessoryData : nullptr;
        if (result) {
            RemoveAccessoryData({request->AccessoryFuse});
            AddAccessoryData({result}, true);
        }
        UpdateCurrency(price, ApiList::FuseAccessory, result ? std::to_string(result->itemId) : "");
        UpdateQuestResponseData({QuestKeyType::UpgradeAccessory});
        if (reply->data && reply->data->WorkShop) PlayerData()->WorkShop = reply->data->WorkShop;
    });
}

ApiCall<> OnUpgradeWorkShop(Shared<UpgradeWorkShopRequest> request) {
    return Perform(ApiManager::OnUpgradeWorkShop(request), [=] {
        const auto workshop = WorkShopData();
        const int cost = Rules::WorkshopUpgradeCost(*workshop);
        workshop->Exp = 0;
        workshop->Level = std::min(workshop->Level + 1, ConfigData::GetMaxLevelWorkShop());
        UpdateCurrency(PartPaidWith(New<Price>({.Cash = cost, .Gold = cost}), request->PriceType),
                       ApiList::UpgradeWorkShop, std::to_string(workshop->Level));
    });
}

}  // namespace net::DataManagerStatic
