#include "menu/shared/prices/checkout.h"

#include "engine/text/format.h"
#include "menu/showroom/open.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "ui/popups/currency_shortfall.h"

namespace menu {
namespace {

std::int64_t BalanceOf(const Rules::Cost& cost) {
    return Rules::FindCurrency(cost.Currency)->BalanceOf(std::as_const(*DataManagerStatic::PlayerData()));
}

bool IsMissing(const Rules::Cost& cost) {
    return BalanceOf(cost) < cost.Amount;
}

}  // namespace

bool CanPay(const Bill& bill) {
    if (std::ranges::none_of(bill.Costs, IsMissing)) return true;

    OfferRest(bill);
    return false;
}

void OfferRest(const Bill& bill) {
    const auto missing = std::ranges::find_if(bill.Costs, IsMissing);
    const auto& cost = missing == bill.Costs.end() ? bill.Costs.front() : *missing;
    if (bill.RefusedSound) SoundManager::Instance()->PlayOneShotFx(bill.RefusedSound);
    if (cost.Currency == CurrencyId::ShowroomMoney) return OfferShowRoomMoney(BalanceOf(cost), cost.Amount);

    PopupNotEnoughCurrency::Open({.PopupID = Format(bill.ShortfallId.Str(), static_cast<int>(cost.Currency)),
                                  .CurrencyId = cost.Currency,
                                  .CurrentValue = BalanceOf(cost),
                                  .RequiredValue = cost.Amount});
}

}  // namespace menu
