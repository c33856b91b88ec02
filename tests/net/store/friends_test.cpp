#include "net/store/social/friends.h"

#include "net/store/state.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "tests/net/support/store_test.h"

namespace test {
namespace {

using namespace net;

/// Ann is a friend, and Ben has asked to be one.
class StoreFriendsTest : public StoreTest {
protected:
    using enum FriendStatus;

    void SetUp() override {
        StoreTest::SetUp();
        Server.Script(ApiList::GetFriend, {Listing({{"ann", Accept}, {"ben", Request}})});
        Await(Store::GetFriends(Accept));
    }

    static Shared<PlayerInfoLeaderboard> Entry(String id, FriendStatus state) {
        return New<PlayerInfoLeaderboard>({.AccountID = std::move(id), .State = state});
    }
    static Answer Listing(std::initializer_list<std::pair<const char*, FriendStatus>> players) {
        const auto reply = New<GetFriendResponseData>();
        for (const auto& [id, state] : players) reply->friends.Add(Entry(id, state));
        return Answer::Code(ReturnCode::OK, reply);
    }
    static Answer Change(const char* id, FriendStatus state) {
        return Answer::Code(ReturnCode::OK, New<UpdateFriendStateResponseData>({.friend_ = Entry(id, state)}));
    }

    ReturnCode Ask(const char* id, FriendStatus state) {
        return Await(Store::UpdateFriendState(New<UpdateFriendStateRequestData>({id, state})));
    }
    FriendStatus StatusOf(const char* id) { return Await(Store::GetFriendStatus(id)); }
};

// The first request for the list fails, so that its answer comes after that to the player's own change.
TEST_F(StoreFriendsTest, AListThatIsOlderThanAChangeDoesNotReplaceIt) {
    Server.Script(ApiList::GetFriend, {Answer::Http(500), Listing({{"ann", Accept}, {"ben", Accept}}),
                                       Listing({{"ann", Block}, {"ben", Accept}})});
    Server.Script(ApiList::UpdateFriendState, {Change("ann", Block)});
    const auto fetch = Store::OnGetNotification(NotificatonType::AcceptFriendRequest, "ben");
    EXPECT_EQ(Ask("ann", Block), ReturnCode::OK);
    Await(fetch);
    EXPECT_EQ(StatusOf("ann"), Block);
    EXPECT_EQ(StatusOf("ben"), Accept);
}

TEST_F(StoreFriendsTest, AFetchThatFailsLeavesTheListAsItWas) {
    Server.Script(ApiList::GetFriend, {Answer::Code(ReturnCode::NotFound)});
    Await(Store::OnGetNotification(NotificatonType::AcceptFriendRequest, "ben"));
    EXPECT_EQ(StatusOf("ann"), Accept);

    Server.Script(ApiList::GetFriend, {Answer::Http(500)});  // What the device has saved is older.
    Server.Script(ApiList::UpdateFriendState, {Change("ben", Accept)});
    Ask("ben", Accept);
    Await(Store::OnGetNotification(NotificatonType::AcceptFriendRequest, "ben"));
    EXPECT_EQ(StatusOf("ben"), Accept);
}

TEST_F(StoreFriendsTest, ARequestWhoseListCannotBeFetchedIsFetchedAgain) {
    Server.Script(ApiList::GetFriend, {Answer::Http(500), Answer::Http(500), Listing({{"cy", Request}})});
    Await(Store::OnGetNotification(NotificatonType::FriendRequest, "cy"));
    EXPECT_EQ(StatusOf("cy"), None);
    RunSeconds(3);
    EXPECT_EQ(StatusOf("cy"), Request);

    // However long nobody has answered, it does not take as long again. Many notices ask no more often than one.
    Server.Script(ApiList::GetFriend, {Answer::Http(500)});
    for (int notice = 0; notice < 20; ++notice)
        Await(Store::OnGetNotification(NotificatonType::AcceptFriendRequest, "cy"));
    RunSeconds(240);
    Server.TakeTargets();
    RunSeconds(60);
    EXPECT_LT(Server.TakeTargets().size(), 50);
    Server.Script(ApiList::GetFriend, {Listing({{"cy", Accept}})});
    RunSeconds(21);
    EXPECT_EQ(StatusOf("cy"), Accept);
}

// At such a start the device has only its own list, which it also gives while the server does not answer.
TEST_F(StoreFriendsTest, WhoHasStartedOfflineHearsOfARequestOnceTheServerAnswers) {
    Store::Account() = {};
    Server.Script(ApiList::GetFriend, {Answer::Http(500), Answer::Http(500), Answer::Http(500), Answer::Http(500),
                                       Listing({{"cy", Request}})});
    Await(Store::GetFriends(Accept));
    Store::Account().GetFriendResponseData->data->friends = nullptr;  // So an empty list comes from the disk.

    std::vector<String> told;
    EventManager::OnNotificatonFriendQuestMainMenu += [&](NotificatonType, String id) { told.push_back(id); };
    Store::CatchUpWithFriends();
    RunSeconds(3);
    EXPECT_THAT(told, testing::ElementsAre("cy"));
}

TEST_F(StoreFriendsTest, TheServersWordCountsAndNotWhatWasAskedFor) {
    std::vector<FriendStatus> told;
    EventManager::UpdateSingleFriendStatus += [&](String, FriendStatus status) { told.push_back(status); };
    Server.Script(ApiList::UpdateFriendState, {Change("ben", Accept)});
    Ask("ben", Pending);  // His own request has crossed it.
    EXPECT_EQ(StatusOf("ben"), Accept);
    EXPECT_THAT(told, testing::ElementsAre(Accept));
}

TEST_F(StoreFriendsTest, AnotherAccountIsNotAskedAboutTheRequestsToTheLastOne) {
    Await(Store::GetFriendRequestMainMenu());  // The run's first has none.
    Await(Store::SetFriendRequestMainMenuWhenDestroy());
    Store::ResetPlayerData();
    Server.Script(ApiList::GetFriend, {Listing({{"cy", Request}})});
    const auto requests = Await(Store::GetFriendRequestMainMenu());
    EXPECT_THAT(requests.Select(&PlayerInfoLeaderboard::AccountID), testing::ElementsAre("cy"));
}

}  // namespace
}  // namespace test
