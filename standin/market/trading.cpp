#include "standin/market/trading.h"

#include <algorithm>
#include <array>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/rules/economy/market_fees.h"
#include "engine/platform/uuid.h"
#include "standin/mailbox.h"

namespace standin::Trading {
namespace {

constexpr int MostGold = 99'999'999;
constexpr int HalfDay = 120;  ///< The shorter of the two choices, and the next is its older form.
constexpr int OldHalfDay = 12;
constexpr int FullDay = 240;

String NameOfGoods(const MarketSellData& offer) {
    return offer.CarData ? Found(ConfigData::GetCarById(offer.CarData->Id))->Name
                         : Found(ConfigData::GetAccessoryById(offer.AccessoryData->itemId))->Name;
}

void AddNews(Database& store, const Account& player, LiveHistoryType type, const MarketSellData& offer) {
    MarketBooks(store).AddNews(
        {player.Player->NickName, type, NameOfGoods(offer), offer.Price->Gold, CurrencyId::Gold});
}

void RequireSellersLevel(const Account& seller) {
    Require(seller.Player->Level >= ConfigData::GetRequestUnlockSell()->Level, ReturnCode::NotEnoughCondition);
}

int OwnedSlots(const Account& player) {
    return QuorUtils::GetFreeSlotFromConfig() + player.Player->NumberMarketSlotBought;
}

/// Sets the price and the time, and takes the deposit.
void Agree(const Account& seller, MarketSellData& offer, const MarketSellRequestData& request) {
    const auto& price = *Found(request.Price);
    Require(price.Cash == 0 && price.Ads == 0 && price.Gold >= 1 && price.Gold <= MostGold, ReturnCode::OutOfRange);
    const std::array durations{HalfDay, OldHalfDay, FullDay};
    Require(std::ranges::count(durations, request.ListingDuration) > 0, ReturnCode::InvalidArguments);

    const auto fees = QuorUtils::GetMarketListingFinalResultUpdate(price.Gold, request.ListingDuration != FullDay);
    seller.Pay({.Gold = fees.DepositFee});
    offer.Price = New<Price>({.Gold = price.Gold});
    offer.ReceiveAmount = New<Price>({.Gold = fees.ReceiveAmount});
    offer.DepositFee = New<Price>({.Gold = fees.DepositFee});
    offer.ListingFee = New<Price>({.Gold = fees.TransactionFee});
    offer.ListingDuration = request.ListingDuration;
    offer.SellTime = DateTime::UtcNow();
}

void TakeCar(Account& seller, const String& id, MarketSellData& offer) {
    auto& player = *seller.Player;
    offer.CarData = seller.OwnedCar(id);
    Require(!offer.CarData->IsLock && offer.CarData->State != CarState::Equipped, ReturnCode::LockedItem);
    const auto isWorn = [&](const auto& part) { return part->carDataEquipId == id; };
    offer.AttachedAccessories = player.AccessoryDatas.Where(isWorn);
    player.AccessoryDatas.RemoveAll(isWorn);
    seller.RemoveCar(offer.CarData);
}

void TakeAccessory(Account& seller, const String& id, MarketSellData& offer) {
    offer.AccessoryData = seller.OwnedAccessory(id);
    Require(!offer.AccessoryData->isLocked && offer.AccessoryData->carDataEquipId.IsNullOrEmpty(),
            ReturnCode::LockedItem);
    seller.Player->AccessoryDatas.Remove(offer.AccessoryData);
}

void MoveIntoGarage(Account& owner, const MarketSellData& offer) {
    if (offer.CarData) owner.AddCar(*offer.CarData);
    for (const auto& part : offer.AttachedAccessories) owner.AddAccessory(*part);
    if (offer.AccessoryData) owner.AddAccessory(*offer.AccessoryData);
}

/// The buyer may have goods with the same ids, and an id can hold the seller's device.
void GiveNewIds(MarketSellData& goods) {
    if (goods.CarData) goods.CarData->InstanceID = Uuid::New();
    for (const auto& part : goods.AttachedAccessories) {
        part->instanceId = Uuid::New();
        part->carDataEquipId = goods.CarData->InstanceID;
    }
    if (goods.AccessoryData) goods.AccessoryData->instanceId = Uuid::New();
}

/// The seller's own offer, if it still holds what they mean.
Shared<MarketSellData> OwnOffer(Database& store, const Account& seller, const MarketSellRequestData& request) {
    const auto offer = Found(MarketBooks(store).OfferIn(seller.Id(), request.SlotIndex));
    const auto& id = offer->CarData ? offer->CarData->InstanceID : offer->AccessoryData->instanceId;
    Require(id == request.ItemInstanceId, ReturnCode::NotFound);
    return offer;
}

}  // namespace

Shared<MarketSellData> PutUp(Database& store, Account& seller, const MarketSellRequestData& request) {
    RequireSellersLevel(seller);
    MarketBooks books(store);
    const int slot = request.SlotIndex;
    Require(slot >= 0 && slot < OwnedSlots(seller), ReturnCode::ExceedAllowedSlots);
    Require(!books.OfferIn(seller.Id(), slot) && !books.UncollectedBill(seller.Id(), slot),
            ReturnCode::ExceedAllowedSlots);

    const auto offer = New<MarketSellData>({.SellerId = seller.Id(), .SlotIndex = slot});
    (request.MarketItemType == MarketItemType::Car ? TakeCar : TakeAccessory)(seller, request.ItemInstanceId, *offer);
    Agree(seller, *offer, request);
    books.PutUp(*offer);
    AddNews(store, seller, LiveHistoryType::Listed, *offer);
    seller.CountForQuests(QuestKeyType::MarketTransaction);
    return offer;
}

Shared<MarketSellData> PutUpAgain(Database& store, Account& seller, const MarketSellRequestData& request) {
    const auto offer = OwnOffer(store, seller, request);
    Require(offer->SellTime.AddHours(offer->ListingDuration) <= DateTime::UtcNow(), ReturnCode::UnsatisfyCondition);
    Agree(seller, *offer, request);
    MarketBooks(store).PutUp(*offer);
    AddNews(store, seller, LiveHistoryType::Listed, *offer);
    return offer;
}

void TakeBack(Database& store, Account& seller, const MarketSellRequestData& request) {
    const auto offer = OwnOffer(store, seller, request);
    MoveIntoGarage(seller, *offer);
    MarketBooks(store).TakeDown(*offer);
}

Shared<MarketBillData> Buy(Database& store, Account& buyer, const MarketBuyRequestData& request) {
    Require(buyer.Player->Level >= ConfigData::GetRequestUnlockPurchase()->Level, ReturnCode::NotEnoughCondition);
    Require(request.SellerId != buyer.Id(), ReturnCode::NotAllowed);
    MarketBooks books(store);
    const auto offer = Found(books.OfferIn(request.SellerId, request.SlotIndex));
    const bool isRunning = offer->SellTime.AddHours(offer->ListingDuration) > DateTime::UtcNow();
    // The request names only the slot, which may hold other goods by now, or another price.
    const bool isMeant = offer->GetMarketItemType() == request.MarketItemType && books.HasSeen(buyer.Id(), *offer);
    Require(isRunning && isMeant, ReturnCode::NotFound);

    buyer.Pay(*offer->Price);
    GiveNewIds(*offer);
    MoveIntoGarage(buyer, *offer);
    books.TakeDown(*offer);
    const auto bill =
        New<MarketBillData>({.MarketSellData = offer, .BuyerId = buyer.Id(), .PurchaseTime = DateTime::UtcNow()});
    books.AddBill(*bill);
    AddNews(store, buyer, LiveHistoryType::Purchased, *offer);
    Mailbox::Send(store, offer->SellerId,
                  {.title = "Market/MailSold",
                   .message = buyer.Player->NickName,
                   .infos = {offer->ReceiveAmount->Gold},
                   .productID = NameOfGoods(*offer),
                   .mailType = MailType::MarketItemSoldSuccess});
    buyer.CountForQuests(QuestKeyType::MarketTransaction);
    return bill;
}

Shared<MarketBillData> Collect(Database& store, Account& seller, int slot) {
    MarketBooks books(store);
    const auto bill = Found(books.UncollectedBill(seller.Id(), slot));
    seller.Earn(bill->MarketSellData->ReceiveAmount);
    books.MarkCollected(*bill);
    return bill;
}

void BuySlot(Account& player) {
    const auto slots = ConfigData::GetMarketSlotsConfig();
    const int next = OwnedSlots(player);
    Require(slots.HasIndex(next), ReturnCode::ExceedAllowedSlots);
    player.Pay(*slots[next]->Price);
    ++player.Player->NumberMarketSlotBought;
}

void TellOfEnded(MarketBooks& books, Database& store) {
    for (const auto& offer : books.TakeEnded()) {
        Mailbox::Send(store, offer->SellerId,
                      {.title = "Market/MailExpired",
                       .message = "Market/MailExpiredText",
                       .mailType = MailType::MarketItemExpired});
    }
}

}  // namespace standin::Trading
