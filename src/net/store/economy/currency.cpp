/*
 * Reports currency changes to analytics, and sends the requests that buy cash, raise the level and
 * read the experience. The two purchases of progress do their local checks or notes first, then
 * hand Write the server call, the route's name and the matching rule. Reading the experience
 * changes nothing in the store.
 */
#include "net/store/economy/currency.h"

#include <string>

#include "common/loops/time_manager.h"
#include "data/config/config_store.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/rules/economy/cash_packs.h"
#include "data/rules/economy/currencies.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/level_up.h"
#include "engine/core/log.h"
#include "net/api/currency_calls.h"
#include "net/api/profile_calls.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "services/analytics/tracking.h"
#include "services/events/player_events.h"

namespace net::DataManagerStatic {
namespace {

// Gives 0 for a name that is no CurrencyId, for an id that the rules do not list, and without a
// player.
int BalanceNamed(const String& currencyName) {
    const auto id = ParseEnum<CurrencyId>(currencyName.Str());
    const auto* const currency = id ? Rules::FindCurrency(*id) : nullptr;
    return currency && PlayerData() ? static_cast<int>(currency->BalanceOf(*PlayerData())) : 0;
}

}  // namespace

void LogEarnVirtualCurrency(const String& currencyName, int amount, const String& action, const String& actionId,
                            bool watchAds) {
    // The capture list reads the balance on the calling thread. Read inside the body, it could
    // already include later changes.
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

ApiCall<Shared<UpdateCashResponseData>> UpdateCash(int cashId) {
    const auto pack = ConfigData::GetShopCashItemById(cashId);
    if (!pack) return AnswerAtOnce<Shared<UpdateCashResponseData>>(ReturnCode{});

    // With a price of 50, a player with 50 gold goes on, and one with 49 is turned away without a
    // call.
    if (CurrentGold() < pack->GetPrice())
        return AnswerAtOnce<Shared<UpdateCashResponseData>>(ReturnCode::NotEnoughGold);

    const auto request = New<UpdateCashRequestData>({.cashID = cashId});
    return Write(ApiManager::UpdateCash(cashId), ApiList::UpdateCash, Rules::UpdateCash, request);
}

ApiCall<> UpLevelAndClaimReward(bool isX2Reward) {
    // The chests are noted before the request goes out, so that a lost reply does not lose them.
    // LevelsDue reads the player as he is now, so this must also come before the level changes.
    ExpectChests(Rules::LevelsDue(*PlayerData()).Rewards);
    const auto request = New<LevelUpRequestData>({.IsX2Reward = isX2Reward});
    return Write(ApiManager::UpLevelAndClaimReward(isX2Reward), ApiList::UpLevelAndClaimReward,
                 Rules::UpLevelAndClaimReward, request);
}

Task<std::pair<bool, int>> GetCurrentExpFromServer() {
    if (ConfigData::NoInternet()) co_return {false, 0};

    const auto reply = co_await ApiManager::GetCurrentExpFromServer();
    if (!IsOk(reply)) Log::Error("không lấy được exp trên server!");
    // A missing reply gives 0, while a refusal passes on the number it carries, so the flag has to
    // be read first.
    co_return {IsOk(reply), reply ? reply->data : 0};
}

}  // namespace net::DataManagerStatic
