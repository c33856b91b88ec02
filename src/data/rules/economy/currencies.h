#pragma once

#include <algorithm>
#include <array>
#include <string_view>
#include <vector>

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/records/values/price.h"

namespace data::Rules {

/// What tells one kind of money from another.
struct Currency {
    std::int64_t& BalanceOf(PlayerData& player) const { return player.*Balance; }
    std::int64_t BalanceOf(const PlayerData& player) const { return player.*Balance; }
    /// The part of the price that is in this currency.
    int PartOf(const Price& price) const { return InPrice ? price.*InPrice : 0; }
    bool Covers(const PlayerData& player, const Price& price) const {
        return PartOf(price) <= 0 || BalanceOf(player) >= PartOf(price);
    }

    CurrencyId Id;
    PriceType PaidWith;    ///< How a purchase names it. None for showroom money, which only the showroom takes.
    int Price::* InPrice;  ///< Null for the same reason: its prices are plain numbers.
    std::int64_t PlayerData::* Balance;
    ReturnCode Shortfall;
    std::string_view Term;  ///< Its name.
    std::string_view Icon;
};

/// In the order in which a price is paid.
inline constexpr std::array Currencies{
    Currency{CurrencyId::Cash, PriceType::Cash, &Price::Cash, &PlayerData::Cash, ReturnCode::NotEnoughCash,
             "popup_cash", "icons[cash]"},
    Currency{CurrencyId::Gold, PriceType::Gold, &Price::Gold, &PlayerData::Gold, ReturnCode::NotEnoughGold,
             "popup_gold", "icons[gold]"},
    Currency{CurrencyId::ShowroomMoney, PriceType{}, nullptr, &PlayerData::ShowRoomMoney,
             ReturnCode::NotEnoughShowroomMoney, "Showroom/Money", "ShowroomMoney_1"},
};

/// Null for any other number, such as that of real money.
constexpr const Currency* FindCurrency(CurrencyId id) {
    const auto found = std::ranges::find(Currencies, id, &Currency::Id);
    return found == Currencies.end() ? nullptr : &*found;
}

/// Null for a purchase that is paid with ads or real money.
constexpr const Currency* FindCurrency(PriceType paidWith) {
    const auto found = std::ranges::find(Currencies, paidWith, &Currency::PaidWith);
    return found == Currencies.end() || !found->InPrice ? nullptr : &*found;
}

/// What a price in a single currency is paid with. Anything would do for one of nothing.
inline PriceType PaidWith(const Price& price) {
    const auto* const currency = FindCurrency(price.GetCurrencyId());
    return currency ? currency->PaidWith : PriceType::Cash;
}

/// An amount of one currency.
struct Cost {
    CurrencyId Currency{};
    std::int64_t Amount{};
};

/// The parts of a price in money, in the order in which they are paid.
inline std::vector<Cost> CostsOf(const Price& price) {
    std::vector<Cost> costs;
    for (const auto& currency : Currencies) {
        if (const int part = currency.PartOf(price); part > 0) costs.push_back({currency.Id, part});
    }
    return costs;
}

/// Only the part that `paidWith` names.
inline std::vector<Cost> CostsOf(const Price& price, PriceType paidWith) {
    const auto* const currency = FindCurrency(paidWith);
    return currency ? std::vector{Cost{currency->Id, currency->PartOf(price)}} : std::vector<Cost>();
}

}  // namespace data::Rules
