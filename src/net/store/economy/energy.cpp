/*
 * Keeps the player's energy in step with the server when a race spends it and when the player buys
 * more. Spending takes over the record in the reply, while buying is checked on the device and
 * then goes through Write with the matching rule.
 */
#include "net/store/economy/energy.h"

#include "data/config/campaign_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/economy/energy.h"
#include "data/rules/economy/purchases.h"
#include "net/api/currency_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {

Shared<data::EnergyData> EnergyData() {
    return PlayerData() ? Ensure(PlayerData()->EnergyData) : nullptr;
}

ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request) {
    const auto apply = [](const auto& reply) {
        // The reply's record replaces the player's instead of being copied into it, so a pointer
        // taken from EnergyData() earlier no longer shows the current state.
        if (PlayerData() && CheckNews(reply)) PlayerData()->EnergyData = reply->data->EnergyData;
    };
    return Perform(ApiManager::ConsumeEnergy(std::move(request)), apply, Save::Always, Needs::Data);
}

ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request) {
    // Money is checked before fullness, so a player who is both short and full gets NotEnoughGold.
    // Both checks need the player to be loaded.
    if (Rules::CheckBalance(*PlayerData(), *ConfigData::GetEnergyPrice(), request->PriceType) != ReturnCode::OK)
        return AnswerAtOnce(ReturnCode::NotEnoughGold);
    if (EnergyData() && Rules::IsEnergyFull(*EnergyData())) return AnswerAtOnce(ReturnCode::FullEnergy);

    return Write(ApiManager::BuyEnergy(request), ApiList::BuyEnergy, Rules::BuyEnergy, request);
}

}  // namespace net::DataManagerStatic
