#include "data/records/social/friends.h"

#include <gmock/gmock.h>

#include "data/records/cars/car_data.h"
#include "data/records/player/profile.h"
#include "data/records/player/profile_requests.h"
#include "data/records/rank/leaderboard.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "tests/standin/game_server_test.h"

namespace standin {
namespace {

using enum ReturnCode;

/// Players who each have a phone of their own.
class FriendsTest : public GameServerTest {
protected:
    // The residents move in before anybody joins, for a new player finds requests from them; a
    // test below counts 4 for Ann.
    FriendsTest() {
        Residents::MoveIn(Server->Store());
        for (const auto* id : {"Ann", "Bob", "Cid"}) Join(id);
    }

    // Each player gets a device name of their own and keeps the token of it for later calls.
    void Join(const String& id) {
        _tokens[id] = GameServerTest::Join(id + " phone", id);
        Server.Change(id, [&](Account& account) { account.Player->NickName = id; });
    }

    // Returns just the code of the reply. The caller has to be one of those who joined, as at()
    // throws otherwise, but the other need not exist.
    ReturnCode Change(const char* who, const char* other, FriendStatus state) {
        Token = _tokens.at(who);
        return Code(ApiList::UpdateFriendState, ToJson(UpdateFriendStateRequestData{other, state}));
    }

    // Reads the data of the reply without looking at its code, so it suits calls that are expected
    // to succeed. The body "null" is for routes that take none.
    template <class Data>
    Data Answer(const char* who, std::string_view route, const std::string& body = "null") {
        Token = _tokens.at(who);
        return FromJsonValue<Data>(HttpResponse<>::Parse(Post(route, body).Body)->data);
    }

    /// As the first sees the second, and as that one sees the first.
    std::pair<FriendStatus, FriendStatus> Between(const char* one, const char* other) {
        auto& store = Server->Store();
        return {Relations::Between(store, one, other), Relations::Between(store, other, one)};
    }

    std::map<String, std::string> _tokens;
};

TEST_F(FriendsTest, ARelationIsTheSameForBothSides) {
    using enum FriendStatus;
    // The steps run in order on one store, each from where the last one ended, and AnnAndBob is
    // the pair afterwards even if the step was refused. Blocks belong to whoever set them: Bob's
    // None leaves Ann's block in place, his own Block makes it {Block, Block}, and when Ann lifts
    // hers, {Blocked, Block} remains.
    const struct {
        const char* Who;
        const char* Other;
        FriendStatus Wanted;
        ReturnCode Code;
        std::pair<FriendStatus, FriendStatus> AnnAndBob;
    } steps[] = {
        {"Ann", "Bob", Pending, OK, {Pending, Request}},
        {"Ann", "Bob", Accept, NotAllowed, {Pending, Request}},  // Only Bob can.
        {"Bob", "Ann", None, OK, {None, None}},
        {"Ann", "Bob", Pending, OK, {Pending, None}},   // Bob has just declined.
        {"Bob", "Ann", Pending, OK, {Accept, Accept}},  // Requests that cross.
        {"Ann", "Bob", Block, OK, {Block, Blocked}},
        {"Bob", "Ann", Pending, AlreadyBlockFriend, {Block, Blocked}},
        {"Bob", "Ann", None, OK, {Block, Blocked}},
        {"Bob", "Ann", Block, OK, {Block, Block}},
        {"Ann", "Bob", None, OK, {Blocked, Block}},
        {"Bob", "Ann", None, OK, {None, None}},
        {"Ann", "Ann", Pending, InvalidArguments, {None, None}},
        {"Ann", "nobody", Pending, NotFound, {None, None}},
    };
    for (const auto& step : steps) {
        // Names the index of the step, as a failure would otherwise not tell which row it came
        // from.
        SCOPED_TRACE(&step - steps);
        EXPECT_EQ(Change(step.Who, step.Other, step.Wanted), step.Code);
        EXPECT_EQ(Between("Ann", "Bob"), step.AnnAndBob);
    }
}

TEST_F(FriendsTest, WhoeverIsDeclinedAsksUnseenForADay) {
    using enum FriendStatus;
    Change("Ann", "Bob", Pending);
    Change("Bob", "Ann", None);
    // Withdrawing and asking again does not help: in both rounds Ann sees her request while Bob
    // sees none.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Change("Ann", "Bob", Pending);
        EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, None));
        Change("Ann", "Bob", None);
    }
    // Still within the day. The unseen request at 23 hours does not begin a new day either, or the
    // one an hour later would stay hidden too.
    LetPass(23 * 3600);
    Change("Ann", "Bob", Pending);
    EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, None));
    Change("Ann", "Bob", None);
    // 23 hours and this one make the full 24 since Bob declined.
    LetPass(3600);
    Relations::Ask(Server->Store(), "Ann", "Bob");
    EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, Request));
}

TEST_F(FriendsTest, WhoeverWithdrawsARequestIsDeclinedAllTheSame) {
    using enum FriendStatus;
    Change("Ann", "Bob", Pending);
    Change("Ann", "Bob", None);
    Change("Bob", "Ann", None);  // Still sees the question.
    Change("Ann", "Bob", Pending);
    // Bob's answer counts although the question had been withdrawn by then, so the new request
    // stays hidden from him.
    EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, None));
}

TEST_F(FriendsTest, FriendsWhoPartInTheSameMomentCanAskAgain) {
    using enum FriendStatus;
    Change("Ann", "Bob", Pending);
    Change("Bob", "Ann", Accept);
    Change("Ann", "Bob", None);
    // The same None as in the test before, but it follows a friendship and not a request. It is no
    // refusal, so Ann's next request is seen.
    Change("Bob", "Ann", None);  // Still sees the friend.
    Change("Ann", "Bob", Pending);
    EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, Request));
    // This time there is an open request, so None declines it and hides the next one.
    Change("Bob", "Ann", None);
    Change("Ann", "Bob", Pending);
    EXPECT_EQ(Between("Ann", "Bob"), std::pair(Pending, None));
}

TEST_F(FriendsTest, ABlockOutlastsTheOtherOnesDeclining) {
    Change("Ann", "Bob", FriendStatus::Pending);
    Change("Ann", "Bob", FriendStatus::Block);
    // State 0 declines. The reply has to give the relation as it stands, Blocked, and not the None
    // that Bob asked for.
    const auto reply =
        Answer<UpdateFriendStateResponseData>("Bob", ApiList::UpdateFriendState, R"({"FriendID": "Ann", "State": 0})");
    ASSERT_TRUE(reply.friend_);
    EXPECT_EQ(reply.friend_->State, FriendStatus::Blocked);
}

TEST_F(FriendsTest, AThousandWhoAskHideNobodyWhomThePlayerBlocks) {
    Change("Ann", "Bob", FriendStatus::Block);
    auto& store = Server->Store();
    store.InTransaction([&] {
        for (int number = 0; number < 1000; ++number) {
            const auto id = std::to_string(number);
            store.Save(Account::Create(id, nullptr));
            Relations::Ask(store, id, "Ann");
        }
    });
    const auto listed = Answer<GetFriendResponseData>("Ann", ApiList::GetFriend).friends;
    EXPECT_TRUE(listed.Any([](const auto& player) { return player->State == FriendStatus::Block; }));
    // The requests are cut to 200, and Bob, whom Ann blocks, is listed on top of them.
    EXPECT_EQ(listed.Count(), 1 + 200);
}

TEST_F(FriendsTest, AFullListTakesNoFurtherFriendsAndADeletedAccountLeavesIt) {
    auto& store = Server->Store();
    const auto befriend = [&](int from, int to) {
        for (int number = from; number < to; ++number) {
            Relations::Ask(store, Residents::IdOf(number), "Ann");
            Relations::Accept(store, "Ann", Residents::IdOf(number));
        }
    };
    // Clears the residents' requests, so that AcceptAll and DeclineAll meet nobody but Bob and
    // Cid.
    for (const auto& [id, state] : Relations::Of(store, "Ann")) Relations::End(store, id, "Ann");
    // Leaves exactly one place free.
    befriend(0, MostFriends - 1);
    // Bob asks before Cid, and it is he who gets the last place.
    Change("Bob", "Ann", FriendStatus::Pending);
    Change("Cid", "Ann", FriendStatus::Pending);

    // AcceptAll stands in place of an id and takes the open requests as far as there is room. The
    // reply lists those accepted.
    const auto accepted = Answer<UpdateFriendStateResponseData>("Ann", ApiList::UpdateFriendState,
                                                                R"({"FriendID": "AcceptAll", "State": 3})");
    ASSERT_EQ(accepted.friends.Count(), 1);
    EXPECT_EQ(accepted.friends.First()->AccountID, "Bob");
    // Accepting Cid by name is refused as well, as the list is full by now.
    EXPECT_EQ(Change("Ann", "Cid", FriendStatus::Accept), AlreadyAceptFriend);

    const auto declined = Answer<UpdateFriendStateResponseData>("Ann", ApiList::UpdateFriendState,
                                                                R"({"FriendID": "DeclineAll", "State": 0})");
    // Cid's request outlived both refusals, so there is still one to decline.
    EXPECT_THAT(declined.friendIds, testing::ElementsAre("Cid"));

    Answer<Json>("Bob", ApiList::DeleteAccount);
    // Bob took the last place, and deleting his account frees it again.
    EXPECT_EQ(Answer<GetFriendResponseData>("Ann", ApiList::GetFriend).friends.Count(), MostFriends - 1);
}

TEST_F(FriendsTest, ResidentsAskANewPlayerAndAnswerRequestsAfterAWhile) {
    // Fetches the list anew at each call, so it shows what the residents have done by then.
    const auto states = [&] {
        return Answer<GetFriendResponseData>("Ann", ApiList::GetFriend).friends.Select(&PlayerInfoLeaderboard::State);
    };
    EXPECT_EQ(states().Count(), 4);
    EXPECT_THAT(states(), testing::Each(FriendStatus::Request));

    for (const auto& [id, state] : Relations::Of(Server->Store(), "Ann")) Change("Ann", id.c_str(), FriendStatus::None);
    // Asks the residents numbered 0 to 7, once their own requests are out of the way.
    for (int number = 0; number < 8; ++number)
        Change("Ann", Residents::IdOf(number).Str().c_str(), FriendStatus::Pending);
    EXPECT_THAT(states(), testing::Each(FriendStatus::Pending));
    LetPass(30);
    // Seven of the eight accept within 30 seconds; not every request is granted.
    EXPECT_EQ(states().Where([](auto state) { return state == FriendStatus::Accept; }).Count(), 7);
}

TEST_F(FriendsTest, AResidentWithoutRoomDeclines) {
    const auto resident = Residents::IdOf(0);
    // Starts at 1 because 0 is the resident itself, and includes MostFriends, so the list is
    // exactly full.
    for (int number = 1; number <= MostFriends; ++number) {
        Relations::Ask(Server->Store(), resident, Residents::IdOf(number));
        Relations::Accept(Server->Store(), Residents::IdOf(number), resident);
    }
    Change("Bob", resident.Str().c_str(), FriendStatus::Pending);
    LetPass(30);
    // The result is not needed; the call lets the server bring the resident's answer before the
    // store is read directly.
    Answer<GetFriendResponseData>("Bob", ApiList::GetFriend);
    EXPECT_EQ(Relations::Between(Server->Store(), "Bob", resident), FriendStatus::None);
}

TEST_F(FriendsTest, SearchFindsPartsOfNamesOrAWholeIdButNeverTheCaller) {
    const auto names = [&](std::string text) {
        Token = "";
        return Answer<List<Shared<PlayerInfoLeaderboard>>>("Ann", "api/account/SearchAccount?inputSearch=" + text)
            .Select(&PlayerInfoLeaderboard::NickName);
    };
    // Case does not matter in a search.
    EXPECT_THAT(names("BOB"), testing::ElementsAre("Bob"));
    EXPECT_THAT(names("ann"), testing::Each(testing::Ne("Ann")));
    EXPECT_THAT(names("queen"), testing::ElementsAre("driftqueen"));
    // Here the text is a whole id and not a part of the name that is found.
    EXPECT_THAT(names("resident-001"), testing::ElementsAre("Marisol"));
    // %25 is an encoded percent sign. It has to be searched for as it is; as a wildcard it would
    // match everybody.
    EXPECT_THAT(names("%25"), testing::IsEmpty());
    // A search returns at most 50 players.
    EXPECT_EQ(names("a").Count(), 50);
}

TEST_F(FriendsTest, ANameIsWellFormedAndOnlyOnePlayersUnlessItIsTheOneThatAllBeginWith) {
    const auto rename = [&](const char* who, const std::string& name) {
        // Gives gold before each attempt, so that a lack of it cannot be what refuses a name.
        Server.Change(who, [](Account& account) { account.Player->Gold = 1000; });
        Token = _tokens.at(who);
        return Code(ApiList::ChangeNickName, ToJson(ChangeNickNameRequestData{name}));
    };
    // The names are tried in order on one account. "bob" is taken because case is ignored, whereas
    // "VERA" passes since Ann herself holds "Vera" by then. The line break at the end of "Vera\n"
    // has to count as part of the name.
    const std::pair<const char*, ReturnCode> names[] = {{"Vera", OK},
                                                        {"bob", AlreadyExisted},
                                                        {"VERA", OK},
                                                        {"ab", InvalidNickname},
                                                        {"<b>Ann</b>", InvalidNickname},
                                                        {"Vera\n", InvalidNickname},
                                                        {".dot", InvalidNickname},
                                                        {"fifteen-letters", InvalidNickname},
                                                        {"RacerNo1", OK}};
    for (const auto& [name, expected] : names) EXPECT_EQ(rename("Ann", name), expected) << name;
    // Ann has just taken this very name, and Bob may have it too.
    EXPECT_EQ(rename("Bob", "RacerNo1"), OK);
}

TEST_F(FriendsTest, AnotherPlayersProfileHoldsNothingPrivate) {
    Server.Change("Bob", [](Account& account) {
        auto& player = *account.Player;
        player.GoogleId = "secret sign-in";
        player.Gold = 987654;
        // The stored id has a private part in front of the part that others may see, so the server
        // has to cut it and not merely pass it on.
        player.CarDatas.First()->InstanceID = "secret phone0a1b2c3d-0a1b-4c2d-8e3f-0a1b2c3d4e5f";
        // The favorites use the same id as their key, which has to be cut in the same way.
        account.Profile->FavoriteCars.GetOrAdd(player.CarDatas.First()->InstanceID) = 3;
    });
    // Asks with the short id, which the server has to match to the longer one it has stored.
    const auto car =
        R"({"DataRequests": [{"AccountId": "Bob", "CarInstanceId": "0a1b2c3d-0a1b-4c2d-8e3f-0a1b2c3d4e5f"}]})";
    const std::pair<std::string_view, std::string> calls[] = {
        {ApiList::GetOtherProfile, R"({"AccountId": "Bob"})"},
        {ApiList::GetPlayerDataByAccountId, R"({"AccountID": "Bob"})"},
        {ApiList::GetCarDataOtherPlayer, car}};
    for (const auto& [route, body] : calls) {
        const auto bytes = Answer<Shared<Bytes>>("Ann", route, body);
        const auto text = TextOf(*bytes);
        // Shows that the car is in the reply at all; without this, an empty reply would pass the
        // check for "secret".
        EXPECT_THAT(text, testing::HasSubstr("0a1b2c3d-0a1b"));
        EXPECT_THAT(text, testing::Not(testing::HasSubstr("secret")));
    }
    const auto profile = ProtobufSerializer::Deserialize<Shared<GetProfileResponseData>>(
        *Answer<Shared<Bytes>>("Ann", ApiList::GetOtherProfile, R"({"AccountId": "Bob"})"));
    // The key equals the short id exactly, so a reader can match favorites to the cars.
    EXPECT_EQ(profile->FavoriteCars.Keys().First(), "0a1b2c3d-0a1b-4c2d-8e3f-0a1b2c3d4e5f");
}

}  // namespace
}  // namespace standin
