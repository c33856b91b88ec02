#pragma once

#include "data/records/market/market_messages.h"
#include "standin/market/books.h"

/// The rules by which players trade, the residents included. Each throws `Refusal`, and changes the account that it is
/// given; whoever has loaded that has to save it.
namespace standin::Trading {

/// Takes the goods from the garage and the deposit from the gold.
Shared<MarketSellData> PutUp(Database& store, Account& seller, const MarketSellRequestData& request);
/// Offers what has run out again, at another price if it likes, for another deposit.
Shared<MarketSellData> PutUpAgain(Database& store, Account& seller, const MarketSellRequestData& request);
/// Returns the goods to the garage. The deposit is gone.
void TakeBack(Database& store, Account& seller, const MarketSellRequestData& request);

/// Moves the goods to the buyer's garage. The seller's gold waits at the slot.
Shared<MarketBillData> Buy(Database& store, Account& buyer, const MarketBuyRequestData& request);
/// Pays the seller for what was in that slot.
Shared<MarketBillData> Collect(Database& store, Account& seller, int slot);

/// Tells the players whose offers have run out.
void TellOfEnded(MarketBooks& books, Database& store);

}  // namespace standin::Trading
