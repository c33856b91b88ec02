#include "net/store/economy/currency.h"

#include <algorithm>
#include <string>

#include "common/loops/time_manager.h"
#include "data/config/config_store.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/rules/economy/rewards.h"
#include "engine/core/log.h"
#include "net/api/currency_calls.h"
#include "net/api/profile_calls.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/analytics/tracking.h"
#include "services/events/player_events.h"

namespace net::DataManagerStatic {
namespace {

int BalanceNamed(const String& currencyName) {
    if (currencyName == "Cash") return CurrentCash();
    if (currencyName == "Gold") return CurrentGold();
    if (currencyName == "ShowroomMoney" && PlayerData()) return static_cast<int>(PlayerData()->ShowRoomMoney);
    return 0;
}

}  // namespace

void UpdateCurrency(const Shared<Price>& price, const String& action, const String& actionId, int amount, int sign,
                    bool waitEffectUpdateText) {
    const auto player = PlayerData();
    if (!price || !player) return;

    const auto settle = [&](const char* name, int part, std::int64_t& balance, const auto& onChange) {
        if (part == 0) return;
        balance -= sign * part;
        Tell(onChange, -sign * part, balance, waitEffectUpdateText);
        if (sign < 1) {
            LogEarnVirtualCurrency(name, part, action, actionId, false);
        } else {
            LogSpendVirtualCurrency(name, part, action, actionId, amount);
        }
    };
    settle("Cash", price->Cash, player->Cash, EventManager::OnCashChange);
    settle("Gold", price->Gold, player->Gold, EventManager::OnGoldChange);
}

void ReceiveCurrency(const Shared<Price>& price, const String& action, const String& actionId) {
    UpdateCurrency(price, action, actionId, 1, -1, true);
}

void UpdateCurrency(const Shared<RewardItem>& reward) {
    if (PlayerData()) Rules::AddCurrency(*PlayerData(), reward->ItemId, reward->Quantity);
}

void UpdateShowroomCurrency(int price, const String& action, const String& actionId, int amount) {
    const auto player = PlayerData();
    if (!player) return;

    player->ShowRoomMoney -= price;
    Tell(EventManager::OnShowroomMoneyChange, -price, player->ShowRoomMoney, false);
    LogSpendVirtualCurrency("ShowroomMoney", price, action, actionId, amount);
}

Shared<Price> PartPaidWith(const Shared<Price>& price, PriceType type) {
    const auto part = New<Price>();
    if (price && type == PriceType::Cash) part->Cash = price->Cash;
    if (price && type == PriceType::Gold) part->Gold = price->Gold;
    return part;
}

void LogEarnVirtualCurrency(const String& currencyName, int amount, const String& action, const String& actionId,
                            bool watchAds) {
    TimeManager::ExecuteOnMainThread([=, balance = BalanceNamed(currencyName)] {
        FirebaseManager::LogIncome(currencyName, balance, amount, action, actionId, watchAds);
    });
}

void LogSpendVirtualCurrency(const String& currencyName, int value, const String& action, const String& actionId,
                             int quantity) {
    TimeManager::ExecuteOnMainThread([=, balance = BalanceNamed(currencyName)] {
        FirebaseManager::LogOutCome(currencyName, balance, value, quantity, action, actionId);
    });
}

void UpdateExp(int exp) {
    if (PlayerData()) Rules::AddExp(*PlayerData(), exp);
}

void UpdateLevel(const Shared<RewardItem>& reward) {
    if (PlayerData()) Guarded("UpdateLevel", [&] { Rules::AddLevelExp(*PlayerData(), reward->Quantity); });
}

ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId) {
    const auto pack = ConfigData::GetShopCashItemById(cashId);
    if (!pack) return AnswerAtOnce<Shared<UpdateCashResponseData>>(ReturnCode{});

    const int gold = pack->GetPrice();
    if (CurrentGold() < gold) return AnswerAtOnce<Shared<UpdateCashResponseData>>(ReturnCode::NotEnoughGold);

    return Perform(ApiManager::UpdateCash(cashId),
                   [=] { UpdateCurrency(New<Price>({.Gold = gold}), ApiList::UpdateCash, std::to_string(cashId)); });
}

ApiCall<> UpLevelAndClaimReward(Rules::LevelGain gain, bool isX2Reward) {
    return Perform(ApiManager::UpLevelAndClaimReward(isX2Reward), [gain] { Rules::ReachLevel(*PlayerData(), gain); });
}

Task<std::pair<bool, int>> GetCurrentExpFromServer() {
    if (ConfigData::NoInternet()) co_return {false, 0};

    const auto reply = co_await ApiManager::GetCurrentExpFromServer();
    if (!IsOk(reply)) Log::Error("không lấy được exp trên server!");
    co_return {IsOk(reply), reply ? reply->data : 0};
}

}  // namespace net::DataManagerStatic
