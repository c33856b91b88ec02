/*
 * Sells cash for gold: the pack is looked up in the shop's design by the requested id, its price
 * is paid in gold, and its amount of cash is added to the change's rewards.
 */
#include "data/rules/economy/cash_packs.h"

#include <string>

#include "data/config/shop_queries.h"

namespace data::Rules {

Change UpdateCash(const Shared<PlayerData>& player, const UpdateCashRequestData& request) {
    const auto pack =
        Found(ConfigData::GetCashPackShop().Find([&](const auto& each) { return each->Id == request.cashID; }));
    Change change(player);
    change.Pay({.Gold = pack->GetPrice()}, std::to_string(pack->Id));
    change.Rewards.Add(
        RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Cash), pack->GetRewardAmount()));
    return change;
}

}  // namespace data::Rules
