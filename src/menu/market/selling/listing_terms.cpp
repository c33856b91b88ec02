#include "menu/market/selling/listing_terms.h"

#include "data/rules/economy/market_fees.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"

namespace menu {

DESCRIBE(ListingTerms, FIELD(transactionFeeTxt), FIELD(depositFeeText), FIELD(receiveAmountText));

void ListingTerms::Show(int price, bool isHalfDay) {
    const auto fees = QuorUtils::GetMarketListingFinalResultUpdate(price, isHalfDay);
    const auto text = [&](int amount) { return price > 0 ? ToText(amount, "N0") : std::string("-"); };
    transactionFeeTxt->SetText(text(-fees.TransactionFee));
    depositFeeText->SetText(text(-fees.DepositFee));
    receiveAmountText->SetText(text(fees.ReceiveAmount));
}

}  // namespace menu
