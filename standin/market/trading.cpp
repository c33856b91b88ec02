/*
 * Carries market goods from listing to payout. PutUp turns goods taken from the seller's garage
 * into an offer in a numbered slot, and Buy turns that offer into a bill which Collect pays out.
 * An unsold offer goes back through TakeBack or, once it has run out, is renewed by PutUpAgain.
 * Changes to an account go through its Keep, while slots, bills and news are shared through
 * MarketBooks. Conditions that do not hold end a call by throwing.
 */
#include "standin/market/trading.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/rules/economy/market.h"
#include "engine/platform/uuid.h"
#include "standin/mailbox.h"

namespace standin::Trading {
namespace {

String NameOfGoods(const MarketSellData& offer) {
    return offer.CarData ? Found(ConfigData::GetCarById(offer.CarData->Id))->Name
                         : Found(ConfigData::GetAccessoryById(offer.AccessoryData->itemId))->Name;
}

void AddNews(Database& store, const Account& player, LiveHistoryType type, const MarketSellData& offer) {
    MarketBooks(store).AddNews(
        {player.Player->NickName, type, NameOfGoods(offer), offer.Price->Gold, CurrencyId::Gold});
}

/// Writes down what has been agreed on.
void Agree(MarketSellData& offer, const MarketSellRequestData& request) {
    // The fees are worked out once, here, and stored in the offer. Collect later pays from the
    // stored offer, not from a new calculation.
    const auto fees = Rules::ListingFeesOf(request);
    offer.Price = New<Price>({.Gold = request.Price->Gold});
    offer.ReceiveAmount = New<Price>({.Gold = fees.ReceiveAmount});
    offer.DepositFee = New<Price>({.Gold = fees.DepositFee});
    offer.ListingFee = New<Price>({.Gold = fees.TransactionFee});
    offer.ListingDuration = request.ListingDuration;
    offer.SellTime = DateTime::UtcNow();
}

/// The buyer may have goods with the same ids, and an id can hold the seller's device.
void GiveNewIds(MarketSellData& goods) {
    if (goods.CarData) goods.CarData->InstanceID = Uuid::New();
    for (const auto& part : goods.AttachedAccessories) {
        part->instanceId = Uuid::New();
        // A part names its car by id, so the car must have its new id before this loop runs. With
        // the old one, the part would point to a car that the buyer does not have.
        part->carDataEquipId = goods.CarData->InstanceID;
    }
    if (goods.AccessoryData) goods.AccessoryData->instanceId = Uuid::New();
}

/// The seller's own offer, if it still holds what they mean.
Shared<MarketSellData> OwnOffer(Database& store, const Account& seller, const MarketSellRequestData& request) {
    const auto offer = Found(MarketBooks(store).OfferIn(seller.Id(), request.SlotIndex));
    // A slot number alone may mean other goods than the seller saw, so the id of what lies there
    // has to match too.
    const auto& id = offer->CarData ? offer->CarData->InstanceID : offer->AccessoryData->instanceId;
    Require(id == request.ItemInstanceId, ReturnCode::NotFound);
    return offer;
}

}  // namespace

Shared<MarketSellData> PutUp(Database& store, Account& seller, const MarketSellRequestData& request) {
    MarketBooks books(store);
    const int slot = request.SlotIndex;
    // Slots count from 0: with 4 of them, 3 is the last that is accepted and 4 is refused.
    Require(slot >= 0 && slot < Rules::SellSlotsOf(*seller.Player), ReturnCode::ExceedAllowedSlots);
    // A sold slot stays taken until its bill is collected. Bills are found by seller and slot, so
    // a second sale there would make two of them hard to tell apart.
    Require(!books.OfferIn(seller.Id(), slot) && !books.UncollectedBill(seller.Id(), slot),
            ReturnCode::ExceedAllowedSlots);

    const auto change = seller.Keep(Rules::SellItemToMarket(seller.Player, request));
    // The offer is built from what the rule has really taken out of the garage, not from the
    // request. Without a car, there has to be an accessory among it.
    const auto offer =
        New<MarketSellData>({.SellerId = seller.Id(), .CarData = change.GoneCars.FirstOrDefault(), .SlotIndex = slot});
    if (offer->CarData) offer->AttachedAccessories = change.GoneAccessories;
    if (!offer->CarData) offer->AccessoryData = change.GoneAccessories.First();
    Agree(*offer, request);
    books.PutUp(*offer);
    AddNews(store, seller, LiveHistoryType::Listed, *offer);
    return offer;
}

Shared<MarketSellData> PutUpAgain(Database& store, Account& seller, const MarketSellRequestData& request) {
    const auto offer = OwnOffer(store, seller, request);
    // The exact end counts as run out here and as no longer running in Buy, so no moment allows
    // both. What was listed at 10:00 for 24 hours can be renewed from 10:00 the next day, and
    // bought only before that.
    Require(offer->SellTime.AddHours(offer->ListingDuration) <= DateTime::UtcNow(), ReturnCode::UnsatisfyCondition);
    seller.Keep(Rules::ModifyListingItem(seller.Player, request));
    Agree(*offer, request);
    MarketBooks(store).PutUp(*offer);
    AddNews(store, seller, LiveHistoryType::Listed, *offer);
    return offer;
}

void TakeBack(Database& store, Account& seller, const MarketSellRequestData& request) {
    const auto offer = OwnOffer(store, seller, request);
    MarketBooks(store).TakeDown(*offer);
    seller.Keep(Rules::UnlistItemFromMarket(seller.Player, *offer));
}

Shared<MarketBillData> Buy(Database& store, Account& buyer, const MarketBuyRequestData& request) {
    Require(request.SellerId != buyer.Id(), ReturnCode::NotAllowed);
    MarketBooks books(store);
    const auto offer = Found(books.OfferIn(request.SellerId, request.SlotIndex));
    const bool isRunning = offer->SellTime.AddHours(offer->ListingDuration) > DateTime::UtcNow();
    // The request names only the slot, which may hold other goods by now, or another price.
    const bool isMeant = offer->GetMarketItemType() == request.MarketItemType && books.HasSeen(buyer.Id(), *offer);
    Require(isRunning && isMeant, ReturnCode::NotFound);

    // This comes before the garage and the bill get the goods, so that both are given the new ids.
    GiveNewIds(*offer);
    buyer.Keep(Rules::BuyItemFromMarket(buyer.Player, *offer));
    books.TakeDown(*offer);
    // The bill holds the whole offer, with the amount due to the seller, because the offer itself
    // has just left the books.
    const auto bill =
        New<MarketBillData>({.MarketSellData = offer, .BuyerId = buyer.Id(), .PurchaseTime = DateTime::UtcNow()});
    books.AddBill(*bill);
    AddNews(store, buyer, LiveHistoryType::Purchased, *offer);
    // The mail only reports the sale and its amount. The gold is paid by Collect.
    Mailbox::Send(store, offer->SellerId,
                  {.title = "Market/MailSold",
                   .message = buyer.Player->NickName,
                   .infos = {offer->ReceiveAmount->Gold},
                   .productID = NameOfGoods(*offer),
                   .mailType = MailType::MarketItemSoldSuccess});
    return bill;
}

Shared<MarketBillData> Collect(Database& store, Account& seller, int slot) {
    MarketBooks books(store);
    // This finds only bills that are not yet marked, so a second call for the same sale is refused
    // instead of paying twice.
    const auto bill = Found(books.UncollectedBill(seller.Id(), slot));
    seller.Keep(Rules::ClaimCurrencyFromSoldItem(seller.Player, *bill->MarketSellData));
    books.MarkCollected(*bill);
    return bill;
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
