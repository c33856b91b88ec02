#pragma once

#include <optional>

#include "data/records/market/market_listing.h"
#include "standin/database.h"

namespace standin {

/// A sale that the seller has yet to hear of.
struct MarketSale {
    std::string Seller;
    std::string Buyer;
    MarketItemType ItemType{};
    int Slot = 0;
};

/// What is on offer in the players' market, the bills of what has been sold, and the news. The books only keep; the
/// rules are in "trading.h".
class MarketBooks {
public:
    explicit MarketBooks(Database& store) : _store(store) {}

    // An offer holds the goods, which are in no garage meanwhile. Its seller and slot identify it.

    /// Absent when the slot has none. One that has run out still lies there.
    Shared<MarketSellData> OfferIn(const String& seller, int slot);
    List<Shared<MarketSellData>> OffersOf(const String& seller);
    /// What can be bought now, the latest first.
    List<Shared<MarketSellData>> Running(MarketItemType type);
    /// The buyer is being shown all that is running.
    void NoteLook(const String& buyer, MarketItemType type);
    /// Whether they have been shown the offer as it is now.
    bool HasSeen(const String& buyer, const MarketSellData& offer);
    /// Replaces what the slot had.
    void PutUp(const MarketSellData& offer);
    void TakeDown(const MarketSellData& offer);
    /// Those that have run out since the last call.
    List<Shared<MarketSellData>> TakeEnded();

    void AddBill(const MarketBillData& bill);
    /// Absent when there is no gold to collect at that slot.
    Shared<MarketBillData> UncollectedBill(const String& seller, int slot);
    void MarkCollected(const MarketBillData& bill);
    // The latest ones. Of the sales, all that are still to be collected.
    List<Shared<MarketBillData>> PurchasesOf(const String& buyer);
    List<Shared<MarketBillData>> SalesOf(const String& seller);

    /// For sales that no device announces: they wait here for the social server.
    void Announce(const MarketSale& sale);
    std::vector<MarketSale> TakeAnnouncements();

    void AddNews(const LiveHistoryData& line);
    /// The latest first.
    List<Shared<LiveHistoryData>> News();

    /// A number that the books keep between calls; 0 at first.
    std::int64_t Note(const std::string& name);
    void SetNote(const std::string& name, std::int64_t value);

private:
    Database& _store;
};

}  // namespace standin
