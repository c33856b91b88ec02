/*
 * Checks the showroom, where cars on display earn money by the hour, through the calls a client
 * makes. A slot goes through a fixed order: a car is put on, the slot is started, a period passes
 * and the income is claimed, and the tests try the steps out of order, twice or too early. Calls
 * act for whichever player Token belongs to, and equal RequestIds mark a repeated call. Results
 * are read from the stored account, and the clock is moved by hand.
 */
#include <gmock/gmock.h>

#include "data/config/showroom_queries.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/showroom/showroom_income.h"
#include "data/records/showroom/showroom_messages.h"
#include "data/rules/showroom/income.h"
#include "standin/mailbox.h"
#include "standin/relations.h"
#include "standin/showroom/guest_book.h"
#include "tests/standin/game_server_test.h"

namespace standin {
namespace {

using enum ReturnCode;
using enum ShowRoomSlotState;
using testing::ElementsAre;

// The id under which the gold slot is started and claimed; the slots for cars count from 0.
constexpr int Gold = -1;
constexpr float Hour = 3600;

/// A new account has three slots and one car, a common sports car of level 1. It earns 30 in the first level's hour:
/// 5 for its level, 10 for its quality and 15 for its tier.
class ShowRoomTest : public GameServerTest {
protected:
    // Opens the showroom before anything is put on, as AddOwner does with Visit for other players.
    ShowRoomTest() { Code(ApiList::GetShowRoomData, R"({"AccountID": "me"})"); }

    // The car must belong to the player whose Token is set. Doubled braces are plain ones to fmt.
    ReturnCode PutOn(int slot, const char* car = "car") {
        return Code(ApiList::SaveShowRoomItemData,
                    fmt::format(R"({{"Id": {}, "State": 5, "Data": {{"Type": 1, "InstanceId": "{}"}}}})", slot, car));
    }
    ReturnCode Start(int slot) { return Code(ApiList::ActiveShowRoomSlot, Ids("ActiveSlotIds", slot)); }
    ReturnCode Claim(int slot) { return Code(ApiList::ClaimShowRoomCoinIncome, Ids("claimSlotIds", slot)); }
    // The body is a bare number. Another slot than the gold one is passed only to see it refused.
    ReturnCode ClaimGold(int slot = Gold) { return Code(ApiList::ClaimShowRoomGoldIncome, std::to_string(slot)); }
    ReturnCode Collect(const char* owner) {
        return Code(ApiList::ReceiveIncomeOtherShowRoom, fmt::format("\"{}\"", owner));
    }
    // Names the id twice, as in [0, 0], so each start, claim and cancel also shows that a repeated
    // slot counts once: a claim pays 30 and not 60.
    static std::string Ids(const char* member, int id) { return fmt::format(R"({{"{}": [{}, {}]}})", member, id, id); }

    // Read from the server on each call, and null once the showroom has been cleared.
    Shared<ShowRoomData> Own() { return Server.Account("me")->ShowRoom; }
    // Only for slots that the showroom has, as the result of the search is used directly.
    ShowRoomSlotState StateOf(int slot) {
        return Own()->ShowRoomCarSlots.Find([=](const auto& each) { return each->Id == slot; })->State;
    }
    // Sets the amount and does not add to it.
    void GiveMoney(int amount) {
        Server.Change("me", [=](auto& account) { account.Player->ShowRoomMoney = amount; });
    }
    // Fetches a new token after the jump, so that later calls do not depend on how long the old
    // one lasts.
    void LetHoursPass(float hours) {
        LetPass(hours * Hour);
        Token = TokenFor({.deviceId = "phone"});
    }

    // The answer is wrapped twice: a response whose data are bytes, and in these the protobuf
    // message. It is for calls that succeed, as the data are used without a check of the code.
    template <class Reply>
    Shared<Reply> Get(std::string_view route, const std::string& body = "null") {
        const auto reply = HttpResponse<Shared<Bytes>>::Parse(Post(route, body).Body);
        return ProtobufSerializer::Deserialize<Shared<Reply>>(*reply->data);
    }
    Shared<ShowRoomData> Visit(const char* owner) {
        return Get<GetShowRoomDataReponse>(ApiList::GetShowRoomData, fmt::format(R"({{"AccountID": "{}"}})", owner))
            ->ShowRoomData;
    }

    /// Another player, whose only car has begun to earn.
    void AddOwner(const char* id) {
        // Token is the new player's until the end, so Visit, PutOn and Start act for them and not
        // for "me". The car bears the player's id. The checks between do not leave the function
        // when they fail, so the old token comes back in any case.
        const auto own = std::exchange(Token, Join(id, id, {id}));
        Visit(id);
        EXPECT_EQ(PutOn(0, id), OK);
        EXPECT_EQ(Start(0), OK);
        Token = own;
    }
};

TEST_F(ShowRoomTest, ACarPaysOnePeriodOnceHoweverLateAndOnlyByTheServersClock) {
    EXPECT_EQ(Start(0), NotEquip);
    EXPECT_EQ(PutOn(0), OK);
    EXPECT_EQ(StateOf(0), Equiped);
    EXPECT_EQ(Claim(0), CannotGetReward);
    EXPECT_EQ(Start(0), OK);
    // A slot that is already earning cannot be started again, which would begin its period anew.
    EXPECT_EQ(Start(0), NotEquip);
    LetHoursPass(0.99f);
    EXPECT_EQ(Claim(0), CannotGetReward);
    EXPECT_EQ(Player()->ShowRoomMoney, 0);

    // Almost 51 hours have gone by since the start, yet one period of 30 is all that is paid.
    LetHoursPass(50);
    RequestId = "a claim whose answer was lost";
    EXPECT_EQ(Claim(0), OK);
    EXPECT_EQ(Claim(0), OK);
    RequestId = "the same slot again";
    // The repeated id above got the first answer once more. This new one is a claim of its own,
    // and the slot has to be started again before it pays.
    EXPECT_EQ(Claim(0), CannotGetReward);
    EXPECT_EQ(Player()->ShowRoomMoney, 30);
    EXPECT_EQ(Own()->EarnCoinByItems.First()->EarnCoin, 30);
}

TEST_F(ShowRoomTest, WhatASoldCarHadEarnedComesByMail) {
    Server.Change("me", [](auto& account) {
        // The copy keeps the first car's level and kind, so it earns 30 as well.
        auto spare = *account.Player->CarDatas.First();
        spare.InstanceID = "spare";
        spare.State = CarState::None;
        account.AddCar(spare);
    });
    const auto incomes = [&] {
        return Mailbox::Of(Server->Store(), "me").Where([](const auto& mail) {
            return mail->title == "Your showroom";
        });
    };
    EXPECT_EQ(PutOn(0, "spare"), OK);
    EXPECT_EQ(Start(0), OK);
    // The period is over before the sale, so its income is due although nobody has claimed it.
    LetHoursPass(1.1f);
    EXPECT_EQ(Code(ApiList::SellCar, R"({"CarIDSells": ["spare"]})"), OK);
    ASSERT_EQ(incomes().Count(), 1);
    EXPECT_EQ(incomes()[0]->reward[0]->Quantity, 30);
    EXPECT_EQ(StateOf(0), Unlocked);
}

TEST_F(ShowRoomTest, GoldHasASlotOfItsOwn) {
    EXPECT_EQ(ClaimGold(), CannotGetReward);
    // Gold needs no car: the slot starts without a PutOn.
    EXPECT_EQ(Start(Gold), OK);
    EXPECT_EQ(ClaimGold(), CannotGetReward);
    LetHoursPass(1.1f);
    // Each of the two claims refuses the other's slot, and neither refusal spends the gold that is
    // due.
    EXPECT_EQ(Claim(Gold), CannotGetReward);
    EXPECT_EQ(ClaimGold(0), CannotGetReward);
    EXPECT_EQ(ClaimGold(), OK);
    EXPECT_EQ(ClaimGold(), CannotGetReward);
    EXPECT_EQ(Player()->Gold, 100 + 1);
}

TEST_F(ShowRoomTest, AForgedCallChangesNothing) {
    // The only car stands in slot 1, so putting it into slot 0 is refused as AlreadyExisted.
    EXPECT_EQ(PutOn(1), OK);
    // One less than 200, the smallest of the amounts that the test of growth below spends.
    GiveMoney(199);
    const auto before = State();
    // The calls name things the player lacks, slots below and above the range, a negative amount
    // and calls kept for developers. Each has a refusal of its own, so a check that is skipped
    // shows up as a wrong code.
    const struct {
        std::string_view Route;
        std::string Body;
        ReturnCode Expected;
    } calls[] = {
        {ApiList::SaveShowRoomItemData, R"({"Id": 0, "Data": {"Type": 1, "InstanceId": "stolen"}})", NotFound},
        {ApiList::SaveShowRoomItemData, R"({"Id": 0, "Data": {"Type": 1, "InstanceId": "car"}})", AlreadyExisted},
        {ApiList::SaveShowRoomItemData, R"({"Id": 3, "Data": {"Type": 1, "InstanceId": "car"}})", LockedItem},
        {ApiList::SaveShowRoomItemData, R"({"Id": 0, "Data": {"Type": 3, "InstanceId": "car"}})", InvalidArguments},
        {ApiList::SaveShowRoomItemData, R"({"Id": 0, "State": 5})", InvalidArguments},
        {ApiList::UnlockShowRoomSlot, R"({"SlotID": 0})", AlreadyExisted},
        {ApiList::UnlockShowRoomSlot, R"({"SlotID": 3})", LockedItem},
        {ApiList::UnlockShowRoomSlot, R"({"SlotID": -7})", LockedItem},
        {ApiList::UnlockShowRoomSlot, R"({"SlotID": 1000})", LockedItem},
        {ApiList::UpgradeShowRoomLevel, "null", NotEnoughShowroomMoney},
        {ApiList::UpgradeShowRoomFloor, "null", NotEnoughCondition},
        {ApiList::SelectShowRoomSex, R"({"sexType": 7})", InvalidArguments},
        {ApiList::OpenShowroomChest, R"({"ChestId": "5003", "ChestAmount": 1})", NotEnoughShowroomMoney},
        {ApiList::OpenShowroomChest, R"({"ChestId": "1001", "ChestAmount": 1})", NotFound},
        {ApiList::OpenShowroomChest, R"({"ChestId": "5003", "ChestAmount": -1})", AmountOutOfBounds},
        {ApiList::ReceiveIncomeOtherShowRoom, R"("me")", NotFound},
        {ApiList::ReceiveIncomeOtherShowRoom, R"("nobody")", NotFound},
        {ApiList::FastClaimShowRoomItemData, "null", NotAllowed},
        {ApiList::ClearShowRoomData, "null", NotAllowed},
    };
    for (const auto& call : calls) {
        SCOPED_TRACE(std::string(call.Route) + " " + call.Body);
        EXPECT_EQ(Code(call.Route, call.Body), call.Expected);
        // Compared after each call with the state before the first, so the trace names the call
        // that first left something behind.
        EXPECT_EQ(State(), before);
    }
}

TEST_F(ShowRoomTest, GrowsByLevelsFloorsAndSlotsForWhatEachCosts) {
    // The 3500 are just what the steps below cost together, so the 0 at the end shows that refused
    // steps took nothing.
    GiveMoney(500 + 200 + 1000 + 1500 + 300);
    EXPECT_EQ(Code(ApiList::UpgradeShowRoomLevel), OK);
    EXPECT_EQ(Code(ApiList::UnlockShowRoomSlot, R"({"SlotID": 5})"), OK);
    EXPECT_EQ(Code(ApiList::UpgradeShowRoomLevel), OK);
    EXPECT_EQ(Code(ApiList::UpgradeShowRoomLevel), NotEnoughCondition);  // Its floor comes first.
    EXPECT_EQ(Code(ApiList::UpgradeShowRoomFloor), OK);
    // The 300 left at this point are all needed for the chest, so this refusal must not cost
    // anything.
    EXPECT_EQ(Code(ApiList::UpgradeShowRoomFloor), NotEnoughCondition);
    EXPECT_EQ(Code(ApiList::OpenShowroomChest, R"({"ChestId": "5003", "ChestAmount": 1})"), OK);
    EXPECT_EQ(Player()->ShowRoomMoney, 0);
    EXPECT_EQ(Player()->AccessoryDatas.Count(), 1);

    // Slot 5, bought above, takes a car like the first three.
    EXPECT_EQ(PutOn(5), OK);
    const auto own = Own();
    EXPECT_EQ(std::pair(own->Level, own->ShowRoomFloor), std::pair(2, 1));
    // The two upgrades gave 50 and 75 points.
    EXPECT_EQ(own->ShowRoomPoint->LevelPoint, 50 + 75);
    // The common car of level 1 brings 17 points, the same number that the rivals show in the test
    // of rankings.
    EXPECT_EQ(own->ShowRoomPoint->CarPoint, 2 + 10 + 5);
}

TEST_F(ShowRoomTest, OnlyTheFirstCharacterIsFree) {
    EXPECT_EQ(Code(ApiList::SelectShowRoomSex, R"({"sexType": 1})"), OK);
    EXPECT_EQ(Player()->Gold, 100);
    EXPECT_EQ(Code(ApiList::SelectShowRoomSex, R"({"sexType": 1})"), AlreadyExisted);
    EXPECT_EQ(Code(ApiList::SelectShowRoomSex, R"({"sexType": 2})"), OK);
    // The second character costs 50 of the 100 gold. Asking again for the one already chosen was
    // refused and cost nothing.
    EXPECT_EQ(Player()->Gold, 50);
}

TEST_F(ShowRoomTest, ACarThatIsSoldOrTakenOffLosesItsPeriod) {
    Server.Change("me", [](auto& account) { account.AddCar({.Id = 101, .InstanceID = "second", .Level = 1}); });
    for (const auto& [slot, car] : {std::pair(0, "car"), std::pair(1, "second")}) {
        EXPECT_EQ(PutOn(slot, car), OK);
        EXPECT_EQ(Start(slot), OK);
    }
    // Both periods are complete, but neither slot pays after its car has gone. What a sold car had
    // earned goes to the mailbox, as an earlier test shows.
    LetHoursPass(2);
    EXPECT_EQ(Code(ApiList::CancelShowRoomSlot, Ids("CancelSlotIds", 0)), OK);
    EXPECT_EQ(Code(ApiList::SellCar, R"({"CarIDSells": ["second"]})"), OK);
    for (const int slot : {0, 1}) {
        EXPECT_EQ(Claim(slot), CannotGetReward);
        EXPECT_EQ(StateOf(slot), Unlocked);
    }
    EXPECT_EQ(Own()->ShowRoomPoint->CarPoint, 0);
}

TEST_F(ShowRoomTest, AVisitorGetsATenthOncePerShowroomAndDay) {
    // Moves on to the next midnight in UTC. Without it the 1.1 hours below could cross into a new
    // day, and ann's showroom would pay again.
    LetPass(static_cast<float>((DateTime::UtcNow().Date().AddDays(1) - DateTime::UtcNow()).TotalSeconds()));
    Token = TokenFor({.deviceId = "phone"});
    for (const char* owner : {"ann", "ben"}) AddOwner(owner);
    EXPECT_EQ(Collect("ann"), NotEquip);  // Whoever collects has a car on display, too.
    EXPECT_EQ(PutOn(0), OK);

    EXPECT_EQ(Collect("ann"), OK);
    EXPECT_EQ(Collect("ann"), NotFound);
    // Ben's refusal is a matter of waiting: 1.1 hours later the same call succeeds, while ann's
    // showroom stays used up for the day.
    EXPECT_EQ(Collect("ben"), LimitReceivedPerDay);
    LetHoursPass(1.1f);
    EXPECT_EQ(Collect("ann"), NotFound);
    EXPECT_EQ(Collect("ben"), OK);
    // A tenth of 30 from each of the two.
    EXPECT_EQ(Player()->ShowRoomMoney, 3 + 3);
    EXPECT_EQ(Server.Account("ann")->Player->ShowRoomMoney, 0);

    LetHoursPass(24);
    EXPECT_EQ(Collect("ann"), OK);
    // The collections of the day before are no longer kept, so only the new one from ann remains.
    EXPECT_EQ(Own()->ReceiveIncomeOtherTimes.Count(), 1);
}

TEST_F(ShowRoomTest, AVisitorLearnsNoIdOfTheOwnersDevice) {
    const std::string device = "the-owners-phone-", uuid = "0b0a8ee9-4f3c-4f0e-9a51-0123456789ab";
    AddOwner((device + uuid).c_str());
    // The car's id is made of device and uuid here. The visitor gets just the part after the
    // device's name.
    EXPECT_EQ(Visit((device + uuid).c_str())->ShowRoomCarSlots.First()->Data->InstanceId, uuid);
    EXPECT_FALSE(Visit("me")->ShowRoomCarSlots.IsEmpty());
}

TEST_F(ShowRoomTest, RankingsAlwaysHaveThePlayersOwnLine) {
    // With 55 rivals "me" is the 56th account and, having no car on display, the last. Ranks count
    // from 0, so that is 55, well outside the 50 rows.
    for (int rival = 0; rival < 55; ++rival) AddOwner(fmt::format("rival{}", rival).c_str());
    Relations::Ask(Server->Store(), "me", "rival7");
    Relations::Accept(Server->Store(), "rival7", "me");
    // Another region must not keep a friend off the friends' board.
    Server.Change("rival7", [](auto& account) { account.Player->RegionID = 9; });

    const auto ranks = Get<GetShowRoomRankReponse>(ApiList::GetShowRoomRanks);
    EXPECT_EQ(ranks->ShowRoomWorldRanks.Count(), 50);
    EXPECT_EQ(ranks->PlayerWorldRank->Rank, 55);
    EXPECT_EQ(ranks->ShowRoomWorldRanks.First()->ShowRoomPoint, 17);
    EXPECT_THAT(ranks->ShowRoomFriendRanks.Select(&ShowRoomInfoData::AccountID), ElementsAre("rival7", "me"));
    // The friends' board includes the player, second behind rival7, whereas the list of friends'
    // showrooms below has rival7 alone.
    EXPECT_EQ(ranks->PlayerFriendRank->Rank, 1);
    EXPECT_EQ(Get<GetFriendShowRoomResponse>(ApiList::GetFriendShowRoomData)->FriendShowRoomData.Count(), 1);
}

TEST_F(ShowRoomTest, TheGuestBookKeepsAVisitNotEachStep) {
    Join("ann", "ann");
    auto& store = Server->Store();
    // The first id is the showroom's owner and the second the visitor: the visits are read back as
    // "me".
    EXPECT_TRUE(GuestBook::Sign(store, "me", "ann"));
    EXPECT_FALSE(GuestBook::Sign(store, "me", "ann"));
    EXPECT_FALSE(GuestBook::Sign(store, "me", "me"));
    EXPECT_FALSE(GuestBook::Sign(store, "nobody", "me"));
    LetHoursPass(1);
    EXPECT_TRUE(GuestBook::Sign(store, "me", "ann"));
    Relations::Block(store, "me", "ann");
    LetHoursPass(1);
    EXPECT_FALSE(GuestBook::Sign(store, "me", "ann"));
    // Only the first visit and the one an hour later count. The immediate repeat, the visit to
    // oneself, the unknown owner and the blocked visitor left no entry.
    EXPECT_EQ(Get<GetShowRoomVisitHistoryReponse>(ApiList::GetShowRoomVisitors)->VisitTimes.Count(), 2);
}

TEST_F(ShowRoomTest, DevelopersNeedNotWaitForAPeriodsEnd) {
    EXPECT_EQ(PutOn(0), OK);
    EXPECT_EQ(Start(0), OK);
    RestartForDevelopers();
    EXPECT_EQ(Code(ApiList::FastClaimShowRoomItemData), OK);
    // The call for developers ends the waiting but pays nothing itself; the money comes with the
    // usual claim.
    EXPECT_EQ(Player()->ShowRoomMoney, 0);
    EXPECT_EQ(Claim(0), OK);
    EXPECT_EQ(Player()->ShowRoomMoney, 30);
    EXPECT_EQ(Code(ApiList::ClearShowRoomData), OK);
    EXPECT_FALSE(Own());
}

}  // namespace
}  // namespace standin
