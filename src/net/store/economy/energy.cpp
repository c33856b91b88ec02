#include "net/store/economy/energy.h"

#include <algorithm>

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
namespace {

constexpr int EnergyItemId = 1;

}  // namespace

Shared<data::EnergyData> EnergyData() {
    return PlayerData() ? Ensure(PlayerData()->EnergyData) : nullptr;
}

ApiCall<Shared<ConsumeEnergyResponse>> ConsumeEnergy(Shared<ConsumeEnergyRequest> request) {
    const auto apply = [](const auto& reply) {
        if (PlayerData()) PlayerData()->EnergyData = reply->data->EnergyData;
    };
    return Perform(ApiManager::ConsumeEnergy(std::move(request)), apply, Save::Always, Needs::Data);
}

ApiCall<> BuyEnergy(Shared<BuyEnergyRequest> request) {
    if (Rules::CheckBalance(*PlayerData(), *ConfigData::GetEnergyPrice(), request->PriceType) != ReturnCode::OK)
        return AnswerAtOnce(ReturnCode::NotEnoughGold);
    if (EnergyData() && Rules::IsEnergyFull(*EnergyData())) return AnswerAtOnce(ReturnCode::FullEnergy);

    return Write(ApiManager::BuyEnergy(request), ApiList::BuyEnergy, Rules::BuyEnergy, request);
}

void UpdateEnergy(const Shared<RewardItem>& reward) {
    if (EnergyData() && reward->ItemId == EnergyItemId) EnergyData()->Amount += reward->Quantity;
}

void UpdateEnergy(const Shared<UpdateRaceResultRequest>& request) {
    const auto level = ConfigData::GetRaceLevel(request->RaceInfo->MapIndex, request->RaceInfo->LevelIndex);
    const auto energy = EnergyData();
    if (!level || !energy) return;

    // A full bar has not been recovering, so the next point is counted from now.
    if (energy->Amount == energy->MaxEnergy) energy->LastTimeGetEnergy = RequestResponeHandler::UtcNow();
    energy->Amount = std::max(0, energy->Amount - level->EnergyConsumed);
}

}  // namespace net::DataManagerStatic
