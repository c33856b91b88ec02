/*
 * Lets several players trade over HTTP and checks that goods and gold are neither lost nor
 * doubled. Do and Ask switch the shared Token to the player who acts, and PutUp, Buy and Look
 * build on them. Buy looks first, because an offer can only be bought at a price that the buyer
 * has seen. Goods and Gold add up accounts and market books, so a test can compare totals around
 * its calls. The expected sums rest on a deposit of 10 gold, or 20 for 240 hours, and on a tenth
 * of the price that the market keeps.
 */
#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/records/market/market_messages.h"
#include "data/records/social/mail.h"
#include "data/rules/cars/new_car.h"
#include "standin/mailbox.h"
#include "standin/market/books.h"
#include "standin/residents.h"
#include "tests/standin/game_server_test.h"

namespace standin {
namespace {

using enum ReturnCode;

/// Ann, Bob and Cid each race with the car "NAME-first" and own the car "NAME-car", which wears the hood "NAME-worn",
/// and the loose spoiler "spoiler", whose id all players share. Everybody has 1,000 gold.
class MarketTest : public GameServerTest {
protected:
    // The base class has already joined "me", who is not in _tokens and so counts in no total.
    MarketTest() {
        for (const std::string id : {"Ann", "Bob", "Cid"}) AddPlayer(id);
    }

    void AddPlayer(const std::string& id) {
        // PassHours and RestartServer build the device's name from the id in the same way, so the
        // two forms have to stay alike.
        _tokens[id] = Join(id + " phone", id, {id + "-first"});
        Server.Change(id, [&](Account& account) {
            // High enough to sell; a player of level 6 is refused.
            account.Player->Level = 7;
            account.Player->Gold = 1000;
            account.Player->NickName = id;
            account.AddCar(*CarHelper::CreateCarData(*ConfigData::GetCarById(101), Quality::Rare, id + "-car"));
            // The hood is fitted by naming the car's id, so it goes up for sale and changes hands
            // together with the car.
            account.AddAccessory({.instanceId = id + "-worn", .itemId = 10171, .carDataEquipId = id + "-car"});
            account.AddAccessory({.instanceId = "spoiler", .itemId = 10141});
        });
    }
    /// Their access tokens are new too.
    void RestartServer() {
        Server.Start();
        // No time passes here; the call is for the new tokens.
        PassHours(0);
    }

    /// The access tokens last for a day.
    void PassHours(float hours) {
        LetPass(hours * 3600);
        // Comes after the wait, since tokens fetched before it could have run out by now.
        for (auto& [id, token] : _tokens) token = TokenFor({.deviceId = id + " phone"});
    }

    template <class Request>
    ReturnCode Do(const std::string& who, std::string_view route, const Request& request) {
        Token = _tokens.at(who);
        return Code(route, ToJson(request));
    }
    // The answer is JSON around a protobuf message, so it is unpacked in two steps. The return
    // code is not looked at, so use this only for calls that are expected to bring data.
    template <class Reply, class Request = Json>
    Shared<Reply> Ask(const std::string& who, std::string_view route, const Request& request = {}) {
        Token = _tokens.at(who);
        const auto reply = HttpResponse<Shared<Bytes>>::Parse(Post(route, ToJson(request)).Body);
        return ProtobufSerializer::Deserialize<Shared<Reply>>(*reply->data);
    }

    // Only the id "spoiler" makes an accessory. For any other part, such as a worn hood, the test
    // has to set the type itself.
    static MarketSellRequestData Item(const char* id, int gold = 100, int slot = 0, int hours = 120) {
        const auto type = std::string_view(id) == "spoiler" ? MarketItemType::Accessory : MarketItemType::Car;
        return {type, id, New<Price>({.Gold = gold}), slot, nullptr, hours};
    }
    ReturnCode PutUp(const std::string& who, const MarketSellRequestData& item) {
        return Do(who, ApiList::SellItemToMarket, item);
    }
    /// After a look at what is on offer.
    ReturnCode Buy(const std::string& who, const char* seller, MarketItemType type, int slot = 0) {
        Look(who, type);
        return Do(who, ApiList::BuyItemFromMarket, MarketBuyRequestData{type, seller, slot});
    }
    List<Shared<MarketSellData>> Look(const std::string& who, MarketItemType type) {
        return Ask<GetMarketSellDataResponseData>(who, ApiList::GetMarketSellData, GetMarketSellDataRequestData{type})
            ->MarketSellDatas;
    }

    // Returns a copy, so a number such as the slots bought stays as it was while later calls
    // change the account.
    PlayerData PlayerOf(const std::string& who) { return *Server.Account(who)->Player; }
    std::int64_t GoldOf(const std::string& who) { return PlayerOf(who).Gold; }
    // Looks in the garage only: what is on offer has left the account and is not found here.
    bool Owns(const std::string& who, const char* id) {
        const auto player = PlayerOf(who);
        return Rules::FindCar(player, id) || Rules::FindAccessory(player, id);
    }

    /// The design and the number of each thing that anybody owns, in a garage or on offer.
    std::map<int, int> Goods() {
        // Counts by design and not by instance id, because a part can get a new id when it is
        // sold. A car on offer brings its fitted parts along, and they are counted one by one.
        std::map<int, int> goods;
        const auto count = [&](const auto& cars, const auto& parts) {
            for (const auto& car : cars) ++goods[car->Id];
            for (const auto& part : parts) ++goods[part->itemId];
        };
        for (const auto& [id, token] : _tokens) {
            const auto player = PlayerOf(id);
            count(player.CarDatas, player.AccessoryDatas);
            for (const auto& offer : MarketBooks(Server->Store()).OffersOf(id)) {
                if (offer->CarData) ++goods[offer->CarData->Id];
                if (offer->AccessoryData) ++goods[offer->AccessoryData->itemId];
                for (const auto& part : offer->AttachedAccessories) ++goods[part->itemId];
            }
        }
        return goods;
    }
    /// All players' gold, with what waits for them at their slots.
    std::int64_t Gold() {
        // A sale counts with what the seller receives, before and after the claim alike. When Bob
        // pays 100 and 90 wait for Ann, the total falls by 10 at the sale and stays the same when
        // she claims.
        std::int64_t gold = 0;
        for (const auto& [id, token] : _tokens) {
            gold += GoldOf(id);
            for (const auto& sale : MarketBooks(Server->Store()).SalesOf(id))
                if (!sale->HasBeenClaimed) gold += sale->MarketSellData->ReceiveAmount->Gold;
        }
        return gold;
    }

    static constexpr auto Car = MarketItemType::Car;
    static constexpr auto Accessory = MarketItemType::Accessory;

    std::map<std::string, std::string> _tokens;
};

TEST_F(MarketTest, OnlyWhatThePlayerMaySellGoesUpAndForAFairPriceOnly) {
    // The lock does not hold back the car that wears the hood: the car goes up below with the hood
    // attached.
    Server.Change("Ann", [](Account& account) { account.OwnedAccessory("Ann-worn")->isLocked = true; });
    Server.Change("Cid", [](Account& account) { account.Player->Level = 6; });
    auto inCash = Item("Ann-car");
    inCash.Price = New<Price>({.Cash = 100, .Gold = 100});
    auto worn = Item("Ann-worn");
    // Item has taken this id for a car.
    worn.MarketItemType = Accessory;
    // The order matters, as all cases share one server. The refusals leave slot 0 free, the
    // listing that succeeds fills it, and the last case needs it full.
    const struct {
        const char* Case;
        const char* Who;
        MarketSellRequestData Item;
        ReturnCode Code;
    } cases[] = {
        {"below the level", "Cid", Item("Cid-car"), NotEnoughCondition},
        {"somebody else's", "Ann", Item("Bob-car"), NotFound},
        {"the racing car", "Ann", Item("Ann-first"), LockedItem},
        {"fitted to a car", "Ann", worn, LockedItem},
        {"for nothing", "Ann", Item("Ann-car", 0), OutOfRange},
        {"too dear", "Ann", Item("Ann-car", 100'000'000), OutOfRange},
        {"for cash too", "Ann", inCash, OutOfRange},
        {"a slot that is not theirs", "Ann", Item("Ann-car", 100, 2), ExceedAllowedSlots},
        {"for a week", "Ann", Item("Ann-car", 100, 0, 168), InvalidArguments},
        {"as it should be", "Ann", Item("Ann-car"), OK},
        {"a slot that is taken", "Ann", Item("spoiler"), ExceedAllowedSlots},
    };
    for (const auto& [name, who, item, code] : cases) EXPECT_EQ(PutUp(who, item), code) << name;

    // Refused calls cost nothing, so only the one deposit of 10 is gone.
    EXPECT_EQ(GoldOf("Ann"), 990);
    EXPECT_FALSE(Owns("Ann", "Ann-car") || Owns("Ann", "Ann-worn"));
    EXPECT_TRUE(Look("Ann", Car).IsEmpty()) << "one's own is not for sale to oneself";
    const auto shown = Look("Bob", Car).First();
    EXPECT_EQ(shown->AttachedAccessories.Count(), 1);
    // The seller gets 100 less a tenth.
    EXPECT_EQ(shown->ReceiveAmount->Gold, 90);
}

TEST_F(MarketTest, ASaleMovesTheGoodsAtOnceAndTheGoldAtTheSlot) {
    ASSERT_EQ(PutUp("Ann", Item("Ann-car")), OK);
    ASSERT_EQ(PutUp("Ann", Item("spoiler", 50, 1)), OK);
    EXPECT_EQ(Buy("Ann", "Ann", Car), NotAllowed);
    EXPECT_EQ(Buy("Bob", "Ann", Accessory), NotFound) << "that slot has a car";
    EXPECT_EQ(Buy("Bob", "Ann", Car), OK);
    EXPECT_EQ(Buy("Cid", "Ann", Car), NotFound);
    EXPECT_EQ(Buy("Bob", "Ann", Accessory, 1), OK);

    EXPECT_EQ(GoldOf("Bob"), 1000 - 100 - 50);
    EXPECT_EQ(GoldOf("Cid"), 1000);
    const auto bob = PlayerOf("Bob");
    const auto car = bob.CarDatas.Last();
    EXPECT_TRUE(bob.AccessoryDatas.Any([&](const auto& part) { return part->carDataEquipId == car->InstanceID; }));
    // Bob now has four parts, his own hood and spoiler and Ann's two. Both spoilers had the same
    // id before the sale, so one of them must have got a new id for the set to be as long as the
    // list.
    const std::set<std::string> ids = [&] {
        std::set<std::string> all;
        for (const auto& part : bob.AccessoryDatas) all.insert(part->instanceId);
        return all;
    }();
    EXPECT_EQ(std::ssize(ids), bob.AccessoryDatas.Count()) << "he has a spoiler of the same id";

    EXPECT_EQ(Do("Ann", ApiList::UnlistItemFromMarket, Item("Ann-car")), NotFound);
    EXPECT_EQ(PutUp("Ann", Item("Ann-first")), ExceedAllowedSlots) << "the gold still lies there";
    // Two deposits of 10 have been paid; the price of the car comes only with the claim.
    EXPECT_EQ(GoldOf("Ann"), 1000 - 20);
    // The 5000 in the request changes nothing: Ann gets the 90 that the sale left for her.
    EXPECT_EQ(Do("Ann", ApiList::ClaimCurrencyFromSoldItem, Item("Ann-car", 5000)), OK);
    EXPECT_EQ(Do("Ann", ApiList::ClaimCurrencyFromSoldItem, Item("Ann-car", 5000)), NotFound);
    EXPECT_EQ(GoldOf("Ann"), 1000 - 20 + 90);

    const auto mails = Mailbox::Of(Server->Store(), "Ann").Where([](const auto& mail) {
        return mail->mailType == MailType::MarketItemSoldSuccess;
    });
    EXPECT_EQ(mails.Count(), 2);
    // The car was sold first and its mail stands last, so the newest mail comes first.
    EXPECT_EQ(mails.Last()->infos.First(), 90);
    EXPECT_EQ(Ask<GetMarketBuyHistoryResponseData>("Bob", ApiList::GetBuyHistory)->MarketBillDatas.Count(), 2);
    const auto sales = Ask<GetMarketSellHistoryResponseData>("Ann", ApiList::GetSellHistory)->MarketBillDatas;
    // The spoiler's gold still lies in slot 1.
    EXPECT_EQ(sales.Count(&MarketBillData::HasBeenClaimed), 1);
}

TEST_F(MarketTest, WhatHasRunOutWaitsInItsSlotAndOnlyItsOwnerCanUseIt) {
    const auto firstIds = PlayerOf("Ann").CarDatas.Count();
    ASSERT_EQ(PutUp("Ann", Item("Ann-car")), OK);
    Look("Bob", Car);
    // A listing can only be changed once its time is over.
    EXPECT_EQ(Do("Ann", ApiList::ModifyListingItem, Item("Ann-car", 70)), UnsatisfyCondition) << "it still runs";

    // One hour more than the 120 that the offer runs.
    PassHours(121);
    EXPECT_TRUE(Look("Bob", Car).IsEmpty());
    EXPECT_EQ(Buy("Bob", "Ann", Car), NotFound);
    const auto expired = [&] {
        return Mailbox::Of(Server->Store(), "Ann").Count([](const auto& mail) {
            return mail->mailType == MailType::MarketItemExpired;
        });
    };
    EXPECT_EQ(expired(), 1);

    // Bob looks while the offer is out of date, so he never sees the new price of 70. His call
    // below goes through Do and not through Buy, which would look again and spoil the case.
    Look("Bob", Car);
    EXPECT_EQ(Do("Ann", ApiList::ModifyListingItem, Item("Ann-car", 70, 0, 240)), OK);
    EXPECT_EQ(Do("Bob", ApiList::BuyItemFromMarket, MarketBuyRequestData{Car, "Ann", 0}), NotFound)
        << "he has not seen this price";
    EXPECT_EQ(Do("Ann", ApiList::UnlistItemFromMarket, Item("spoiler")), NotFound) << "the slot has something else";
    EXPECT_EQ(Do("Ann", ApiList::UnlistItemFromMarket, Item("Ann-car")), OK);
    EXPECT_TRUE(Owns("Ann", "Ann-car") && Owns("Ann", "Ann-worn"));
    EXPECT_EQ(PlayerOf("Ann").CarDatas.Count(), firstIds);
    // The deposits are 10 for the first listing and 20 for the 240 hours of the second. Neither
    // comes back when the car is withdrawn.
    EXPECT_EQ(GoldOf("Ann"), 1000 - 10 - 20);
    // The second listing was withdrawn before its time, so it adds no mail.
    EXPECT_EQ(expired(), 1);
}

TEST_F(MarketTest, OfAllWhoWantTheSameCarAtOnceOneGetsIt) {
    // "Buyer 2" to "Buyer 7" join these two, which makes eight buyers and, with Ann, nine players.
    std::vector<std::string> buyers{"Bob", "Cid"};
    while (buyers.size() < 8) AddPlayer(buyers.emplace_back(fmt::format("Buyer {}", buyers.size())));
    ASSERT_EQ(PutUp("Ann", Item("Ann-car")), OK);
    for (const auto& buyer : buyers) Look(buyer, Car);
    const auto goods = Goods();

    // The calls are kept and not awaited until all are sent, so that they can overlap on the
    // server.
    std::vector<Task<Http::Response>> calls;
    const auto send = [&](const std::string& who, std::string_view route, const auto& request) {
        // Send copies the token into the request at once, so the next call can change it while
        // this one is under way.
        Token = _tokens.at(who);
        calls.push_back(Send(route, ToJson(request)));
    };
    for (const auto& buyer : buyers) {
        // True once only, after four buyers: Ann's own call makes the fifth, and the number has
        // passed 4 from then on. Nine calls compete in all.
        if (calls.size() == 4) send("Ann", ApiList::UnlistItemFromMarket, Item("Ann-car"));
        send(buyer, ApiList::BuyItemFromMarket, MarketBuyRequestData{Car, "Ann", 0});
    }
    const auto hasWon = [&](auto& call) { return HttpResponse<>::Parse(Await(call).Body)->returnCode == OK; };
    EXPECT_EQ(std::ranges::count_if(calls, hasWon), 1);
    EXPECT_EQ(Goods(), goods);
    // Ann may win as well, and then the car is back in her garage.
    const bool isSold = !Owns("Ann", "Ann-car");
    // Nine players start with 9000 gold, and the deposit leaves 8990. A sale takes the market's 10
    // as well and leaves 8980, with the seller's 90 still waiting at the slot.
    EXPECT_EQ(Gold(), 9 * 1000 - 10 - (isSold ? 10 : 0));
}

/// With `TESSALOON_LONG_TESTS` many more calls are sent.
TEST_F(MarketTest, WhateverIsSentNothingIsLostOrDoubled) {
    const int calls = std::getenv("TESSALOON_LONG_TESTS") ? 2000 : 150;
    // "nobody" has no account. It can be drawn as the seller but not as the caller, since the draw
    // for the caller stops before the fourth name.
    const std::vector<std::string> names{"Ann", "Bob", "Cid", "nobody"};
    // Selling and buying stand here twice, so that they are drawn twice as often as the others.
    const std::string_view routes[] = {ApiList::SellItemToMarket,     ApiList::SellItemToMarket,
                                       ApiList::BuyItemFromMarket,    ApiList::BuyItemFromMarket,
                                       ApiList::ModifyListingItem,    ApiList::ClaimCurrencyFromSoldItem,
                                       ApiList::UnlistItemFromMarket, ApiList::BuyMoreSellSlot};
    for (const auto& name : names)
        if (name != "nobody") Server.Change(name, [](Account& account) { account.Player->Gold = 100'000; });
    const auto goods = Goods();
    // A fixed seed draws the same numbers in each run, so a failure can be repeated.
    RandomGenerator random(7);
    const auto oneOf = [&](const auto& values) { return values[random.Range(0, static_cast<int>(std::size(values)))]; };
    std::map<std::string_view, int> successes;

    for (int call = 0; call < calls; ++call) {
        const auto& who = names[random.Range(0, 3)];
        const auto& seller = oneOf(names);
        const auto route = oneOf(routes);
        const auto player = PlayerOf(who);
        // Slot 2 is drawn too, though a player has only slots 0 and 1 until more are bought.
        const int slot = random.Range(0, 3);
        const auto own = MarketBooks(Server->Store()).OfferIn(who, slot);
        const auto others = MarketBooks(Server->Store()).OfferIn(seller, slot);
        // The million is a claim about an amount that Item leaves null; the checks on gold below
        // would show it if the server went by it.
        MarketSellRequestData item{Car,  player.CarDatas.Last()->InstanceID, New<Price>({.Gold = random.Range(1, 900)}),
                                   slot, New<Price>({.Gold = 1'000'000}),    oneOf(std::vector{12, 120, 240})};
        // Follows what already lies in the slot. In an empty one every third call offers an
        // accessory and the others a car.
        if (own ? !own->CarData : call % 3 == 0) {
            item.MarketItemType = Accessory;
            item.ItemInstanceId = player.AccessoryDatas.IsEmpty() ? "" : player.AccessoryDatas.Last()->instanceId;
        }
        // The server refuses a call that names something other than what the slot holds, so
        // without this line changes, claims and withdrawals would hardly ever succeed.
        if (own) item.ItemInstanceId = own->CarData ? own->CarData->InstanceID : own->AccessoryData->instanceId;
        MarketBuyRequestData wish{others && !others->CarData ? Accessory : Car, seller, slot};
        // Has to come before the purchase, which needs a price that was seen, and before the
        // switch, which may spoil the type.
        Look(who, wish.MarketItemType);
        // Six of the sixteen numbers spoil a field, and the other ten leave the request as it is.
        switch (random.Range(0, 16)) {  // Nonsense, for some of them.
            case 0: item.MarketItemType = wish.MarketItemType = static_cast<MarketItemType>(9); break;
            case 1: item.Price->Gold = oneOf(std::vector{-5, 0, 2'000'000'000}); break;
            case 2: item.SlotIndex = wish.SlotIndex = oneOf(std::vector{-1, 5, 99}); break;
            case 3: item.ItemInstanceId = oneOf(std::vector{"Ann-car", "Bob-worn", "", "' OR 1=1"}); break;
            case 4: item.ListingDuration = -7; break;
            case 5: item.Price = nullptr; break;
            default: break;
        }
        const auto send = [&] {
            return route == ApiList::BuyItemFromMarket ? Do(who, route, wish)
                   : route == ApiList::BuyMoreSellSlot ? Do(who, route, Json())
                                                       : Do(who, route, item);
        };

        const auto before = Gold();
        // Read from the copy that was made before the call.
        const int slotsBefore = player.NumberMarketSlotBought;
        // Each round has its own id, so only the repeat below counts as the same call. The repeat
        // has to bring the first result and change nothing.
        RequestId = fmt::format("call {}", call);
        const auto result = send();
        const auto spent = before - Gold();
        if (result == OK) ++successes[route];
        if (random.Range(0, 4) == 0) EXPECT_EQ(send(), result) << "the first answer was lost";
        if (random.Range(0, 30) == 0) RestartServer();
        if (random.Range(0, 12) == 0) PassHours(121);
        // Keeps the next round's look at the offers from carrying this round's id.
        RequestId.clear();

        // Neither the repeat nor a restart nor five days of waiting may move any gold.
        EXPECT_EQ(before - Gold(), spent);
        const bool isDeposit = route == ApiList::SellItemToMarket || route == ApiList::ModifyListingItem;
        // A purchase lowers the total by the market's share only, as the rest waits for the
        // seller. Claims and withdrawals leave the total alone.
        const bool isFee = route == ApiList::BuyItemFromMarket || route == ApiList::BuyMoreSellSlot;
        if (result != OK || !(isDeposit || isFee)) EXPECT_EQ(spent, 0) << route;
        if (result == OK && isDeposit) EXPECT_EQ(spent, item.ListingDuration == 240 ? 20 : 10);
        if (result == OK && isFee) EXPECT_GT(spent, 0);
        EXPECT_EQ(PlayerOf(who).NumberMarketSlotBought - slotsBefore,
                  result == OK && route == ApiList::BuyMoreSellSlot ? 1 : 0);
        // Stops at the first call that loses or doubles something, since later rounds would only
        // carry the error on.
        ASSERT_EQ(Goods(), goods) << route << " of call " << call;
    }
    // The eight routes hold six different ones, because two of them stand there twice.
    EXPECT_EQ(successes.size(), 6u) << "each kind of call has worked";
}

TEST_F(MarketTest, SlotsOpenOneByOneAtTheirPrices) {
    // The prices double: 50, 100, 200 and 400 take 1000 down to 250. The fifth call is refused for
    // the number of slots and not for lack of gold.
    for (const int left : {950, 850, 650, 250}) {
        EXPECT_EQ(Do("Ann", ApiList::BuyMoreSellSlot, Json()), OK);
        EXPECT_EQ(GoldOf("Ann"), left);
    }
    EXPECT_EQ(Do("Ann", ApiList::BuyMoreSellSlot, Json()), ExceedAllowedSlots);
}

TEST_F(MarketTest, AnAccountTakesItsOffersAlongAndLeavesTheBillsOfOthers) {
    ASSERT_EQ(PutUp("Ann", Item("Ann-car")), OK);
    ASSERT_EQ(PutUp("Ann", Item("spoiler", 50, 1)), OK);
    ASSERT_EQ(Buy("Bob", "Ann", Car), OK);
    // Deletes the account while one slot holds a sale and the other a running offer. The offer has
    // to vanish with it, but Bob's bill for the car is his own and stays.
    Server->Store().Delete("Ann");
    EXPECT_TRUE(Look("Bob", Accessory).IsEmpty());
    EXPECT_EQ(Ask<GetMarketBuyHistoryResponseData>("Bob", ApiList::GetBuyHistory)->MarketBillDatas.Count(), 1);
}

TEST_F(MarketTest, ResidentsOfferSomethingOfEveryKindAndTakeWhatIsCheap) {
    Residents::MoveIn(Server->Store());
    const auto cars = Look("Ann", Car), parts = Look("Ann", Accessory);
    EXPECT_GT(cars.Count(), 50);
    EXPECT_GT(parts.Count(), 110);
    std::set<int> levels, slots;
    std::set<std::pair<int, Quality>> kinds;
    for (const auto& listing : cars) {
        kinds.emplace(listing->CarData->Id, listing->CarData->Quality);
        levels.insert(listing->CarData->Level);
    }
    for (const auto& listing : parts)
        slots.insert(static_cast<int>(ConfigData::GetAccessoryById(listing->AccessoryData->itemId)->Type));
    // Four qualities of each car; the set counts a pair once, however many offers there are of it.
    EXPECT_EQ(std::ssize(kinds), 4 * ConfigData::GetCarList().Count()) << "each car in each quality";
    EXPECT_EQ(levels.size(), 10u);
    EXPECT_EQ(slots.size(), 8u);
    EXPECT_TRUE(cars.Any([](const auto& listing) { return listing->AttachedAccessories.Count() > 1; }));
    constexpr int goldAtLevelSix = 150;
    // More than 20 parts have to cost 37 gold or less: 4 times 37 is 148, while 4 times 38 is 152
    // and over the limit.
    EXPECT_GT(parts.Count([](const auto& listing) { return listing->Price->Gold * 4 < goldAtLevelSix; }), 20);

    // They ask at least 60 % of the worth: of 12 for the spoiler, and of 102 for the car with its hood.
    ASSERT_EQ(PutUp("Ann", Item("spoiler", 7)), OK);
    // 60 % of 102 is 61.2, so 62 is just too dear, while the 7 for the spoiler lie just under 60 %
    // of 12, which is 7.2.
    ASSERT_EQ(PutUp("Ann", Item("Ann-car", 62, 1)), OK);
    // An id that begins like this must not make a resident of an ordinary player. The account pays
    // its deposit of 10 like others do and gets nothing for its offer.
    constexpr const char* impostor = "resident-917x";
    AddPlayer(impostor);
    ASSERT_EQ(PutUp(impostor, Item("spoiler", 9'000'000)), OK);
    // Forty rounds of 0.1 hours are 4 hours, so Ann's offers of 120 hours are still running at the
    // end.
    for (int round = 0; round < 40; ++round) {
        PassHours(0.1f);
        Look("Ann", round % 2 == 0 ? Car : Accessory);
    }
    const auto sales = Ask<GetMarketSellHistoryResponseData>("Ann", ApiList::GetSellHistory)->MarketBillDatas;
    ASSERT_EQ(sales.Count(), 1);
    // Slot 0 held the cheap spoiler; the car in slot 1 found no buyer.
    EXPECT_EQ(sales.First()->MarketSellData->SlotIndex, 0);
    EXPECT_EQ(GoldOf(impostor), 990);

    // 720 hours go by in a single frame, three times the longest listing used in these tests, so
    // the shelves have to be filled anew.
    PassHours(30 * 24);
    EXPECT_GT(Look("Ann", Accessory).Count(), 110) << "they go on after a long time alone";
}

}  // namespace
}  // namespace standin
