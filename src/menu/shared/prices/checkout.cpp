#include "menu/shared/prices/checkout.h"

#include "engine/gui/input/pointer_router.h"
#include "engine/text/format.h"
#include "menu/shared/ads/rewarded_ad.h"
#include "menu/showroom/open.h"
#include "net/store/changes.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "ui/popups/currency_shortfall.h"
#include "ui/popups/refusal.h"

namespace menu {
namespace {

std::int64_t BalanceOf(const Rules::Cost& cost) {
    return Rules::FindCurrency(cost.Currency)->BalanceOf(std::as_const(*DataManagerStatic::PlayerData()));
}

bool IsMissing(const Rules::Cost& cost) {
    return BalanceOf(cost) < cost.Amount;
}

bool SaysMoneyIsMissing(ReturnCode code) {
    return code == ReturnCode::NotEnoughMoney ||
           std::ranges::find(Rules::Currencies, code, &Rules::Currency::Shortfall) != Rules::Currencies.end();
}

/// Whether the player has the money. If not, the missing rest of the first currency that is short is offered.
bool HasMoney(const Bill& bill) {
    const auto missing = std::ranges::find_if(bill.Costs, IsMissing);
    if (missing == bill.Costs.end()) return true;

    const auto [currency, amount] = *missing;
    if (bill.RefusedSound) SoundManager::Instance()->PlayOneShotFx(bill.RefusedSound);
    if (currency == CurrencyId::ShowroomMoney) {
        OfferShowRoomMoney(BalanceOf(*missing), amount);
    } else {
        PopupNotEnoughCurrency::Open({.PopupID = Format(bill.ShortfallId.Str(), static_cast<int>(currency)),
                                      .CurrencyId = currency,
                                      .CurrentValue = BalanceOf(*missing),
                                      .RequiredValue = amount});
    }
    return false;
}

}  // namespace

Task<bool> PrepareToPay(Bill bill) {
    if (bill.Ad && !co_await WatchRewardedAd(*bill.Ad)) co_return false;
    bill.Report();
    co_return HasMoney(bill);
}

Task<bool> Conclude(Bill bill, Shared<data::ReplyStatus> reply) {
    if (!reply) {  // The call itself has told of the silence.
        if (bill.Ad) KeepRewardedAd(*bill.Ad);
        co_return false;
    }
    if (reply->IsSuccess()) {
        PointerRouter::IgnoreSecondTapThere();  // The button may sell something else by now, at another price.
        co_return true;
    }

    if (!bill.Costs.empty() && SaysMoneyIsMissing(reply->returnCode)) {
        co_await OfferRest(bill);
    } else if (bill.Explain) {
        bill.Explain(reply->returnCode);
    } else {
        TellOfRefusal();
    }
    co_return false;
}

Task<> OfferRest(Bill bill) {
    co_await Covered(DataManagerStatic::CatchUpWithServer());
    if (HasMoney(bill)) TellOfRefusal();  // It was something else after all.
}

}  // namespace menu
