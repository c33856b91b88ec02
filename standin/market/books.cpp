#include "standin/market/books.h"

#include "data/wire/protobuf_serializer.h"
#include "engine/text/encoding.h"
#include "engine/text/parse.h"

namespace standin {
namespace {

constexpr int MostBills = 100;
constexpr int MostNews = 30;

template <class Record>
Shared<Record> ReadRecord(const std::string& bytes) {
    return ProtobufSerializer::Deserialize<Shared<Record>>(BytesOf(bytes));
}

template <class Record>
List<Shared<Record>> ReadRecords(const std::vector<SqlRow>& rows) {
    auto records = List<Shared<Record>>::New();
    for (const auto& row : rows) records.Add(ReadRecord<Record>(row.front()));
    return records;
}

template <class Record>
Shared<Record> ReadFirst(const std::vector<SqlRow>& rows) {
    return rows.empty() ? nullptr : ReadRecord<Record>(rows.front().front());
}

std::int64_t NumberOf(MarketItemType type) {
    return static_cast<std::int64_t>(type);
}

std::int64_t EndOf(const MarketSellData& offer) {
    return offer.SellTime.AddHours(offer.ListingDuration).Ticks();
}

std::int64_t Now() {
    return DateTime::UtcNow().Ticks();
}

}  // namespace

Shared<MarketSellData> MarketBooks::OfferIn(const String& seller, int slot) {
    return ReadFirst<MarketSellData>(
        _store.Run("SELECT offer FROM market_offers WHERE seller = ? AND slot = ?", {seller.Str(), slot}));
}

List<Shared<MarketSellData>> MarketBooks::OffersOf(const String& seller) {
    return ReadRecords<MarketSellData>(
        _store.Run("SELECT offer FROM market_offers WHERE seller = ? ORDER BY slot", {seller.Str()}));
}

List<Shared<MarketSellData>> MarketBooks::Running(MarketItemType type) {
    return ReadRecords<MarketSellData>(_store.Run(
        "SELECT offer FROM market_offers WHERE type = ? AND ends > ? ORDER BY number DESC", {NumberOf(type), Now()}));
}

void MarketBooks::NoteLook(const String& buyer, MarketItemType type) {
    // An offer's number grows with each change, so one number says what the buyer has seen.
    _store.Run(
        R"(INSERT INTO market_looks (buyer, type, number) SELECT ?1, ?2, coalesce(max(number), 0) FROM market_offers WHERE true
        ON CONFLICT (buyer, type) DO UPDATE SET number = excluded.number WHERE number <> excluded.number)",
        {buyer.Str(), NumberOf(type)});
}

bool MarketBooks::HasSeen(const String& buyer, const MarketSellData& offer) {
    return !_store
                .Run(R"(SELECT offers.number FROM market_offers offers JOIN market_looks looks
                    ON looks.buyer = ? AND looks.type = offers.type AND looks.number >= offers.number
                    WHERE seller = ? AND slot = ?)",
                     {buyer.Str(), offer.SellerId.Str(), offer.SlotIndex})
                .empty();
}

void MarketBooks::PutUp(const MarketSellData& offer) {
    _store.Run("REPLACE INTO market_offers (seller, slot, type, ends, offer) VALUES (?, ?, ?, ?, ?)",
               {offer.SellerId.Str(), offer.SlotIndex, NumberOf(offer.GetMarketItemType()), EndOf(offer),
                ProtobufSerializer::Serialize(offer)});
}

void MarketBooks::TakeDown(const MarketSellData& offer) {
    _store.Run("DELETE FROM market_offers WHERE seller = ? AND slot = ?", {offer.SellerId.Str(), offer.SlotIndex});
}

List<Shared<MarketSellData>> MarketBooks::TakeEnded() {
    return ReadRecords<MarketSellData>(
        _store.Run("UPDATE market_offers SET hasEnded = 1 WHERE hasEnded = 0 AND ends <= ? RETURNING offer", {Now()}));
}

void MarketBooks::AddBill(const MarketBillData& bill) {
    const auto& sold = *bill.MarketSellData;
    _store.Run("INSERT INTO market_bills (seller, slot, buyer, isCollected, bill) VALUES (?, ?, ?, 0, ?)",
               {sold.SellerId.Str(), sold.SlotIndex, bill.BuyerId.Str(), ProtobufSerializer::Serialize(bill)});
}

Shared<MarketBillData> MarketBooks::UncollectedBill(const String& seller, int slot) {
    return ReadFirst<MarketBillData>(_store.Run(
        "SELECT bill FROM market_bills WHERE seller = ? AND slot = ? AND isCollected = 0", {seller.Str(), slot}));
}

void MarketBooks::MarkCollected(const MarketBillData& bill) {
    auto collected = bill;
    collected.HasBeenClaimed = true;
    _store.Run("UPDATE market_bills SET isCollected = 1, bill = ? WHERE seller = ? AND slot = ? AND isCollected = 0",
               {ProtobufSerializer::Serialize(collected), bill.MarketSellData->SellerId.Str(),
                bill.MarketSellData->SlotIndex});
    // Those that neither side sees any more may go. A resident looks at none.
    _store.Run(R"(DELETE FROM market_bills AS old WHERE isCollected = 1 AND seller = ?1
        AND (seller IN (SELECT account FROM residents)
            OR (SELECT count(*) FROM market_bills WHERE seller = old.seller AND number > old.number) >= ?2)
        AND (buyer IN (SELECT account FROM residents)
            OR (SELECT count(*) FROM market_bills WHERE buyer = old.buyer AND number > old.number) >= ?2))",
               {bill.MarketSellData->SellerId.Str(), MostBills});
}

List<Shared<MarketBillData>> MarketBooks::PurchasesOf(const String& buyer) {
    return ReadRecords<MarketBillData>(_store.Run(
        "SELECT bill FROM market_bills WHERE buyer = ? ORDER BY number DESC LIMIT ?", {buyer.Str(), MostBills}));
}

List<Shared<MarketBillData>> MarketBooks::SalesOf(const String& seller) {
    return ReadRecords<MarketBillData>(
        _store.Run("SELECT bill FROM market_bills WHERE seller = ? ORDER BY isCollected, number DESC LIMIT ?",
                   {seller.Str(), MostBills}));
}

void MarketBooks::Announce(const MarketSale& sale) {
    _store.Run("INSERT INTO market_announcements (seller, buyer, type, slot) VALUES (?, ?, ?, ?)",
               {sale.Seller, sale.Buyer, NumberOf(sale.ItemType), sale.Slot});
}

std::vector<MarketSale> MarketBooks::TakeAnnouncements() {
    std::vector<MarketSale> sales;
    for (const auto& row : _store.Run("DELETE FROM market_announcements RETURNING seller, buyer, type, slot")) {
        const auto number = [&](int column) { return ParseNumber<int>(row.at(column)).value_or(0); };
        sales.push_back({row.at(0), row.at(1), static_cast<MarketItemType>(number(2)), number(3)});
    }
    return sales;
}

void MarketBooks::AddNews(const LiveHistoryData& line) {
    _store.Run("INSERT INTO market_news (line) VALUES (?)", {ProtobufSerializer::Serialize(line)});
    _store.Run("DELETE FROM market_news WHERE number <= (SELECT max(number) FROM market_news) - ?", {MostNews});
}

List<Shared<LiveHistoryData>> MarketBooks::News() {
    return ReadRecords<LiveHistoryData>(_store.Run("SELECT line FROM market_news ORDER BY number DESC"));
}

std::int64_t MarketBooks::Note(const std::string& name) {
    const auto rows = _store.Run("SELECT value FROM market_notes WHERE name = ?", {name});
    return rows.empty() ? 0 : ParseNumber<std::int64_t>(rows.front().front()).value_or(0);
}

void MarketBooks::SetNote(const std::string& name, std::int64_t value) {
    _store.Run("REPLACE INTO market_notes (name, value) VALUES (?, ?)", {name, value});
}

}  // namespace standin
