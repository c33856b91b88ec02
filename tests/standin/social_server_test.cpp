/*
 * Checks the server for chat, invitations and notices with real connections: one player sends,
 * time runs, and what the others received is compared. Sending does nothing visible until
 * RunSeconds has let the server work, and taking what was heard empties it, so each check covers
 * the time since the last one. Many tests send what an honest client would not, and expect
 * silence. Friendships, names and sales are changed in the store directly, and the server has to
 * notice.
 */
#include <list>

#include "data/records/cars/car_data.h"
#include "data/records/lobby/lobby_requests.h"
#include "engine/math/random.h"
#include "standin/market/books.h"
#include "standin/relations.h"
#include "tests/standin/matchmaking/open_room.h"
#include "tests/support/content/content_test.h"
#include "tests/support/game/linked_player.h"

namespace standin {
namespace {

using test::LinkedPlayer;
using testing::ElementsAre;
using testing::IsEmpty;
using Client = LiteNetClientInOutType;
using Notice = LiteNetServerInOutType;

/// Ann and Ben are from region 1, and connected.
class SocialServerTest : public test::ContentTest {
protected:
    // The design is installed before anyone connects, which is why Ann and Ben are optional and
    // only filled here. The half second lets both connections come about.
    SocialServerTest() {
        test::InstallSampleDesign();
        Ann.emplace(Server, "ann");
        Ben.emplace(Server, "ben");
        RunSeconds(0.5);
    }

    // Ann sends under Ben's id and name. The tests expect "Ann" all the same, so the sender must
    // come from the connection and not from the message.
    void Say(const std::string& text, MessageType type = MessageType::Text, const std::string& hubName = "Global") {
        Ann->Say(hubName, {.AccountId = "ben", .NickName = "Ben", .Message = text, .messageType = type});
        RunSeconds(0.2);
    }

    // The room's owner is a second client for the same account, connected to the matchmaker. It is
    // kept in _owners, so it outlives this call.
    int RoomOf(const std::string& accountId) {
        return OpenRoom(_owners.emplace_back(), Server, accountId, LinkedPlayer::Token(Server, accountId),
                        [this](double seconds) { RunSeconds(seconds); });
    }

    // Declared before the players, so it is destroyed after them.
    test::LocalServer Server;
    std::optional<LinkedPlayer> Ann, Ben;

private:
    // A list does not move its elements when it grows, so players connected earlier stay where
    // they are.
    std::list<standin::LinkedPlayer> _owners;
};

TEST_F(SocialServerTest, OnlyAValidTokenConnectsAndItsAccountJustOnce) {
    LinkedPlayer stranger(Server, "ann", std::string("guess"));
    // The newer connection with a valid token takes the account over, and the older one is
    // dropped. The guessed token has no such effect.
    LinkedPlayer again(Server, "ann");
    RunSeconds(1);
    EXPECT_FALSE(stranger.IsConnected());
    EXPECT_FALSE(Ann->IsConnected());
    EXPECT_TRUE(again.IsConnected());
}

TEST_F(SocialServerTest, WhatNobodyMaySendReachesNobody) {
    Server.Change("ann", [](auto& account) {
        account.Player->NickName = "Ann";
        account.Player->OwnedEmoteIDs = {4};
    });
    // In turn: a country that is not hers, a private chat without friendship, 201 characters, an
    // emote she does not own, one that is no number, and an unknown type.
    Say("hello", MessageType::Text, "Country12");
    Say("hello", MessageType::Text, "ann_ben");
    Say(std::string(201, 'x'));
    Say("5", MessageType::Emote);
    Say("four", MessageType::Emote);
    Say("hello", MessageType(9));
    EXPECT_THAT(Ben->Heard(), IsEmpty());

    RunSeconds(5);
    Say(" 4", MessageType::Emote);
    // With the emote these are eight messages in under two seconds, and five get through. The
    // space before the emote's number does no harm.
    for (int message = 1; message < 8; ++message) Say(std::to_string(message));
    EXPECT_THAT(Ben->Heard(),
                ElementsAre("Global, Ann: 4", "Global, Ann: 1", "Global, Ann: 2", "Global, Ann: 3", "Global, Ann: 4"));

    RunSeconds(6);
    Say("one\r\n\ntwo");
    std::string pile;
    // Of 99 accents on one letter four remain, and the line breaks above become a single space.
    for (int mark = 0; mark < 99; ++mark) pile += "\u0301";
    Say("e" + pile + "!");
    EXPECT_THAT(Ben->Heard(), ElementsAre("Global, Ann: one two", "Global, Ann: e\u0301\u0301\u0301\u0301!"));
}

TEST_F(SocialServerTest, HistoryKeepsTheLastHundredUnderTheSendersPresentName) {
    for (int message = 0; message < 103; ++message) {
        Say(std::to_string(message));
        // More than a second between messages keeps all 103 of them below the limit that the test
        // before runs into.
        RunSeconds(1);
    }
    Server.Change("ann", [](auto& account) { account.Player->NickName = "Anna"; });
    Ann->Send(Client::SendChangeNickNameToServer, "", "", "", "");
    // Three hubs are asked for but only Global is answered, as the other two are not open to Ben.
    Ben->Send(Client::SendRequestListChatFromServer, "Global;Country12;ann_ben");
    RunSeconds(0.5);
    const auto histories = Ben->Take(Notice::SendListChatToClient);
    ASSERT_EQ(histories.size(), 1);
    NetDataReader reader(histories.front());
    EXPECT_EQ(reader.Get<std::string>(), "Global");
    const auto messages = SocialPackets::ReadSized<List<Shared<ChatItemData>>>(reader);
    ASSERT_EQ(messages.Count(), 100);
    // Messages 0 to 102 were sent, so the last hundred begin with 3.
    EXPECT_EQ(messages.First()->Message, "3");
    // The message was sent before the change of name, so the name is looked up when the history is
    // given out.
    EXPECT_EQ(messages.Last()->NickName, "Anna");
}

TEST_F(SocialServerTest, ARefusedInvitationGoesBackToItsInviterAlone) {
    LinkedPlayer cy(Server, "cy");
    RunSeconds(0.3);
    const int room = RoomOf("ann");
    // The first number is not Ann's room, so only the second invitation arrives. The unknown
    // account among the invited does not hold up Ben's.
    for (const int each : {room + 1, room}) {
        Ann->Send(Client::InviteClientToLobby,
                  MM_Utilities::ToByteArray(New<LobbyInvitation>({each, {"ben", "nobody"}})));
    }
    RunSeconds(0.2);
    const auto invitations = Ben->Take(Notice::SendClientLobbyInvitation);
    ASSERT_EQ(invitations.size(), 1);
    const auto reference = NetDataReader(invitations.front()).Get<std::string>();
    // Cy was not invited, so even the right reference gets nothing through to Ann.
    cy.Send(Client::ResponseOtherPlayerNotUnlockPVP, reference);
    RunSeconds(0.2);
    EXPECT_THAT(Ann->TakeAll(), IsEmpty());
    // The refusal is sent twice and must be passed on once, so the reference is used up by the
    // first.
    for (int attempt = 0; attempt < 2; ++attempt) Ben->Send(Client::ResponseOtherPlayerNotUnlockPVP, reference);
    RunSeconds(0.2);
    EXPECT_THAT(Ann->TakeAll(), ElementsAre(Notice::ResponseOtherPlayerNotUnlockPVP));
}

TEST_F(SocialServerTest, OldMessagesComeOnceHoweverOftenTheyAreAskedFor) {
    std::string hubs;
    // Each request names the same hub 9000 times, and fifty of them follow at once. Ten answers at
    // most may come of all this.
    for (int hub = 0; hub < 9000; ++hub) hubs += "Global;";
    for (int request = 0; request < 50; ++request) Ann->Send(Client::SendRequestListChatFromServer, hubs);
    RunSeconds(1);
    EXPECT_LE(Ann->Take(Notice::SendListChatToClient).size(), 10U);
}

TEST_F(SocialServerTest, ManyAccountsOfOneAddressCannotDrownTheOthers) {
    std::list<LinkedPlayer> crowd;
    for (int number = 0; number < 8; ++number) crowd.emplace_back(Server, "loud " + std::to_string(number));
    RunSeconds(0.5);
    for (auto& each : crowd) {
        for (int line = 0; line < 5; ++line) each.Say("Global", {.Message = "Hey", .messageType = MessageType::Text});
    }
    RunSeconds(0.5);
    // Each account stays at five lines, which one player may send at once, but only 20 of the 40
    // arrive: the accounts share a limit, too.
    EXPECT_EQ(Ben->Heard().size(), 20U);

    // Meanwhile she moves to another country.
    Server.Change("ann", [](auto& account) { account.Player->RegionID = 4; });
    Ann->Send(Client::SendChangeRegionToServer);
    RunSeconds(5);
    // Throws away what Ann has heard so far, so that the count at the end covers the two new
    // lines.
    Ann->Heard();
    Say("Is it quiet again?");
    Say("Hello, neighbours", MessageType::Text, SocialPackets::CountryHub(4));
    EXPECT_EQ(Ben->Heard().size(), 1U);
    // Ann hears her own lines in both hubs. Ben is still in region 1 and gets just the global one.
    EXPECT_EQ(Ann->Heard().size(), 2U);
}

TEST_F(SocialServerTest, InvitationsLeaveAPlayerInPeace) {
    std::map<std::string, int> rooms;
    // Invites Ben to the inviter's own room. The room must be entered in the map first, as at()
    // throws otherwise.
    const auto invite = [&](LinkedPlayer& inviter) {
        inviter.Send(Client::InviteClientToLobby,
                     MM_Utilities::ToByteArray(New<LobbyInvitation>({rooms.at(inviter.Id), {"ben"}})));
    };
    std::vector<std::unique_ptr<LinkedPlayer>> strangers;
    for (int number = 0; number < 8; ++number)
        strangers.push_back(std::make_unique<LinkedPlayer>(Server, "stranger " + std::to_string(number)));
    Relations::Ask(Server->Store(), "ann", "ben");
    Relations::Accept(Server->Store(), "ben", "ann");
    rooms["ann"] = RoomOf("ann");
    for (const auto& stranger : strangers) rooms[stranger->Id] = RoomOf(stranger->Id);
    for (int round = 0; round < 4; ++round) {
        for (const auto& stranger : strangers) invite(*stranger);
        RunSeconds(0.2);
    }
    // Eight strangers with four invitations each make 32, of which three arrive.
    EXPECT_EQ(Ben->Take(Notice::SendClientLobbyInvitation).size(), 3U);
    for (int round = 0; round < 4; ++round) invite(*Ann);
    RunSeconds(0.2);
    EXPECT_EQ(Ben->Take(Notice::SendClientLobbyInvitation).size(), 1U) << "A friend gets through, once";
    RunSeconds(6);
    invite(*Ann);
    RunSeconds(0.2);
    EXPECT_EQ(Ben->Take(Notice::SendClientLobbyInvitation).size(), 1U);
    RunSeconds(60);
    // After a minute the first stranger is heard again but the last is not. If everyone had a turn
    // after a while, a large enough crowd could keep Ben busy for good.
    invite(*strangers.back());
    RunSeconds(0.2);
    EXPECT_THAT(Ben->Take(Notice::SendClientLobbyInvitation), IsEmpty()) << "A crowd could go on without end";
    invite(*strangers.front());
    RunSeconds(0.2);
    EXPECT_EQ(Ben->Take(Notice::SendClientLobbyInvitation).size(), 1U);

    // Set back an hour, the clock is behind the time of the last invitation. A wait measured by it
    // alone would now last that hour longer.
    Engine::MoveUtcClock(TimeSpan::FromHours(-1));
    invite(*Ann);
    RunSeconds(0.2);
    EXPECT_EQ(Ben->Take(Notice::SendClientLobbyInvitation).size(), 1U) << "The server's clock has been put right";
}

TEST_F(SocialServerTest, TellsWhoeverAChangeOfFriendshipConcerns) {
    auto& store = Server->Store();
    // Carries out a change from Ann towards Ben and returns the kinds of notice Ben got from it.
    // Each notice holds its kind and then the account it is about, and they must be read in that
    // order.
    const auto heardAfter = [&](auto change) {
        change(store, "ann", "ben");
        RunSeconds(0.1);
        List<NotificatonType> heard;
        for (const auto& notice : Ben->Take(Notice::SendNotificatonToClient)) {
            NetDataReader reader(notice);
            heard.Add(reader.Get<NotificatonType>());
            EXPECT_EQ(reader.Get<std::string>(), "ann");
        }
        return heard;
    };
    using enum NotificatonType;
    EXPECT_THAT(heardAfter(Relations::Ask), ElementsAre(FriendRequest));
    // Asking again while the first request is open tells Ben nothing new.
    EXPECT_THAT(heardAfter(Relations::Ask), IsEmpty());
    EXPECT_THAT(heardAfter(Relations::End), ElementsAre(RemoveFriend));
    // Done outside the helper because it goes the other way: Ann is the one who is told, and the
    // last check counts that notice.
    Relations::Ask(store, "ben", "ann");
    EXPECT_THAT(heardAfter(Relations::Accept), ElementsAre(AcceptFriendRequest));
    EXPECT_THAT(heardAfter(Relations::Block), ElementsAre(BlockFriend));
    EXPECT_THAT(heardAfter(Relations::End), ElementsAre(RemoveFriend));
    heardAfter(Relations::Ask);
    // EndAll takes one account and not a pair, so the wrapper drops the second id. Ben still
    // learns of it, because Ann's request to him was open.
    EXPECT_THAT(heardAfter([](auto& database, auto id, auto) { Relations::EndAll(database, id); }),
                ElementsAre(RemoveFriend));
    EXPECT_THAT(Ann->Take(Notice::SendNotificatonToClient), testing::SizeIs(1)) << "For the request of Ben's own";
}

TEST_F(SocialServerTest, AResidentAcceptsWhileThePlayerLooksOn) {
    Residents::MoveIn(Server->Store());
    Relations::Ask(Server->Store(), "ann", Residents::IdOf(0));
    RunSeconds(15);
    EXPECT_THAT(Ann->Take(Notice::SendNotificatonToClient), IsEmpty()) << "It takes some thought";
    // The answer comes between 15 and 25 seconds after the request, and Ann is told without
    // asking.
    RunSeconds(10);
    EXPECT_THAT(Ann->Take(Notice::SendNotificatonToClient), testing::SizeIs(1));
}

TEST_F(SocialServerTest, NobodyIsAskedForFriendshipWithoutEnd) {
    for (int question = 0; question < 30; ++question) {
        // Sixty changes in about six seconds, each of which would be worth a notice alone, may
        // bring Ben ten at most.
        for (const auto change : {Relations::Ask, Relations::End}) {
            change(Server->Store(), "ann", "ben");
            RunSeconds(0.1);
        }
    }
    EXPECT_LE(Ben->Take(Notice::SendNotificatonToClient).size(), 10U);
}

TEST_F(SocialServerTest, APrivateChatIsForItsTwoPlayersAlone) {
    LinkedPlayer cy(Server, "cy");
    Relations::Ask(Server->Store(), "ann", "ben");
    Relations::Accept(Server->Store(), "ben", "ann");
    RunSeconds(0.3);
    // The hub's name joins the two ids. The same name got nothing through in an earlier test,
    // where the two were not friends.
    Ann->Say("ann_ben", {.receiveAccountId = "ben", .Message = "a secret", .messageType = MessageType::Text});
    RunSeconds(0.2);
    EXPECT_EQ(Ben->Heard().size(), 1);

    // Asks for Ann's chats whoever is asking. An answer is expected in any case, as at(0) throws
    // without one, so cy gets an empty list and not silence.
    const auto chatsOfAnn = [this](LinkedPlayer& asking) {
        asking.Send(Client::SendRequestListPrivateChatFromServer,
                    SocialPackets::Sized(GetAllPrivateChatDataRequestData{"ann"}));
        RunSeconds(0.2);
        const auto reply = asking.Take(Notice::SendListPrivateChatToClient).at(0);
        NetDataReader reader(reply);
        return SocialPackets::ReadSized<Shared<GetAllPrivateChatDataResponseData>>(reader)->PrivateChatDatas.Count();
    };
    EXPECT_EQ(chatsOfAnn(*Ann), 1);
    EXPECT_EQ(chatsOfAnn(cy), 0);
    EXPECT_THAT(cy.TakeAll(), IsEmpty());
}

TEST_F(SocialServerTest, NothingPrivateCrossesABlock) {
    Relations::Ask(Server->Store(), "ann", "ben");
    Relations::Accept(Server->Store(), "ben", "ann");
    // No time runs between the three changes, so Ben is not even told of the request that came
    // before the block.
    Relations::Block(Server->Store(), "ben", "ann");
    Ann->Say("ann_ben", {.receiveAccountId = "ben", .Message = "hi", .messageType = MessageType::Text});
    Ann->Send(Client::InviteClientToLobby, MM_Utilities::ToByteArray(New<LobbyInvitation>({7, {"ben"}})));
    Ann->Send(Client::SendNotificatonToServer, NotificatonType::FriendRequest, "ben");
    Ann->Send(Client::SendNotiFriendRequestToServer, "ben");
    Ann->Send(Client::SendShowRoomVisitorToServer, "ben");
    RunSeconds(0.5);
    EXPECT_THAT(Ben->TakeAll(), IsEmpty());
}

TEST_F(SocialServerTest, ASaleIsAnnouncedToItsSellerOnlyIfTheBooksHaveIt) {
    MarketBooks books(Server->Store());
    const auto offer = New<MarketSellData>({.SellerId = "ben", .CarData = New<CarData>(), .SlotIndex = 2});
    // Sends both claims a buyer's client can make, a sale to Ben and a line of news, and returns
    // what Ben receives. The texts and numbers of the news are made up.
    const auto announce = [&](LinkedPlayer& buyer, int slot) {
        buyer.Send(Client::SendBuyMarketItemSuccess, "ben", "ann", static_cast<std::int16_t>(MarketItemType::Car),
                   static_cast<std::int16_t>(slot));
        buyer.Send(Client::SendMarketLiveHistoryToServer, "Ann", 2, "Everything", 1, 1);
        RunSeconds(0.2);
        return Ben->TakeAll();
    };
    EXPECT_THAT(announce(*Ann, 2), IsEmpty());
    books.AddBill({.MarketSellData = offer, .BuyerId = "ann"});
    books.AddNews({.NickName = "Ann", .ItemName = "A car"});
    // The bill is for slot 2, so the sale of slot 1 is not announced, but the news is in the books
    // and goes out.
    EXPECT_THAT(announce(*Ann, 1), ElementsAre(Notice::SendMarketLiveHistoryToClient));
    // Ben is not the buyer on the bill, and the news has already been told, so nothing is left to
    // pass on.
    EXPECT_THAT(announce(*Ben, 2), IsEmpty());
    EXPECT_THAT(announce(*Ann, 2), ElementsAre(Notice::SendBuyMarketItemSuccessToClient));

    // A sale announced through the books reaches the seller without a message from any client. The
    // buyer is not connected here.
    books.Announce({"ben", "resident-001", MarketItemType::Car, 3});
    RunSeconds(1.1);
    EXPECT_THAT(Ben->TakeAll(), ElementsAre(Notice::SendBuyMarketItemSuccessToClient));
}

TEST_F(SocialServerTest, RandomPacketsGetAndChangeNothing) {
    const auto before = ToJson(Server.Account("ann")) + ToJson(Server.Account("ben"));
    for (int packet = 0; packet < 3000; ++packet) {
        Bytes noise(Random::Range(0, 60));
        for (auto& byte : noise) byte = static_cast<std::uint8_t>(Random::Range(0, 256));
        Ann->Send(static_cast<Client>(Random::Range(0, 24)), noise);
        // Frames run after every hundredth packet, so the server works through the noise in
        // portions while more is sent.
        if (packet % 100 == 0) RunFrames();
    }
    RunSeconds(1);
    EXPECT_THAT(Ben->TakeAll(), IsEmpty());
    // Neither account may differ from the copy taken before, and the server must not have dropped
    // Ann for the noise either.
    EXPECT_EQ(ToJson(Server.Account("ann")) + ToJson(Server.Account("ben")), before);
    EXPECT_TRUE(Ann->IsConnected());
}

}  // namespace
}  // namespace standin
