/*
 * Plays the game's chat link as Ann against a local server, while LinkedPlayer connections stand
 * for the others. SetUp leaves Ann and Ben connected; a test then edits the server's store or
 * sends through EventManager, lets time run, and compares the events raised in the game with the
 * packets the others received. Blackouts, unanswered requests, lost reachability and restarts of
 * the server show how the link recovers. Sending is not delivery, so time has to run before a
 * result is read.
 */
#include "data/config/progression_queries.h"
#include "data/packets/social_packets.h"
#include "data/records/cars/car_data.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/market/market_listing.h"
#include "data/records/market/market_messages.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "engine/net/bad_network.h"
#include "engine/platform/device.h"
#include "net/api/session.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/loading_events.h"
#include "services/events/market_events.h"
#include "services/events/player_events.h"
#include "services/time/server_clock.h"
#include "social/chat_lite_net_lib_manager.h"
#include "standin/market/books.h"
#include "standin/relations.h"
#include "tests/standin/matchmaking/open_room.h"
#include "tests/support/game/linked_player.h"
#include "tests/support/game/root_test.h"

namespace social {
namespace {

using test::LinkedPlayer;
using testing::ElementsAre;
using testing::IsEmpty;
using Client = LiteNetClientInOutType;
using Notice = LiteNetServerInOutType;

/// The game, as Ann, and other players without one. All are from region 1 unless told otherwise.
class SocialLinkTest : public test::WithRoot<test::ContentTest, RootLayer::Net> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        // The account is fetched before Me() asks for its id, and Ann has her name before the link
        // starts, because messages carry the name that the server has stored.
        Await(DataManagerStatic::GetAccount());
        Change(Me(), [](auto& player) { player.NickName = "Ann"; });
        LoadObjects("{use: social/Link}");
        Link()->InitializeChatServer();
        RunUntil(&ChatLiteNetLibManager::IsConnectedServer, 10);
        Ben.emplace(Join("ben"));
    }

    // Stores name and region before the connection opens. Joining again under the same id makes a
    // new connection and resets both, so a changed name is lost.
    LinkedPlayer Join(const std::string& id, int regionId = 1) {
        const auto token = LinkedPlayer::Token(Server, id);
        Change(id, [&](auto& player) {
            player.NickName = id;
            player.RegionID = regionId;
        });
        LinkedPlayer player(Server, id, token);
        RunUntil([&] { return player.IsConnected(); }, 5);
        return player;
    }

    static Weak<ChatLiteNetLibManager> Link() { return ChatLiteNetLibManager::Instance(); }
    static std::string Me() { return DataManagerStatic::AccountID(); }

    // Edits the server's copy alone. The game's own PlayerData stays as it was, and a test that
    // needs both to agree has to set both.
    template <class Edit>
    void Change(const std::string& id, Edit edit) {
        Server.Change(id, [&](auto& account) { edit(*account.Player); });
    }

    // Opens a room owned by the given account and returns its number. Time runs through the
    // callback meanwhile, so notices can arrive during the call.
    int RoomOf(const std::string& accountId, const std::string& token) {
        return standin::OpenRoom(_roomOwner, Server, accountId, token, [this](double seconds) { RunSeconds(seconds); });
    }

    // Makes the friendship in the store and then reloads the game's list, so that both the server
    // and the game know of it.
    void Befriend() {
        standin::Relations::Ask(Server->Store(), "ben", Me());
        standin::Relations::Accept(Server->Store(), Me(), "ben");
        Await(DataManagerStatic::ReloadGetFriendResponseData());
    }

    // Declared ahead of the players, so that it is destroyed after their connections.
    test::LocalServer Server;
    // Optional, since Ben can connect only once SetUp has run, and because resetting it is how he
    // goes offline.
    std::optional<LinkedPlayer> Ben;

private:
    standin::LinkedPlayer _roomOwner;
};

TEST_F(SocialLinkTest, AMessageReachesItsHubAloneUnderTheStoredNameAndMasked) {
    // Region 12 shares the Global hub with Ann but not Country1.
    auto far = Join("far", 12);
    std::vector<std::string> seen;
    EventManager::OnReceivedMessage +=
        [&](String hubName, Shared<ChatItemData> message) { seen.push_back(hubName + ": " + message->Message.Str()); };
    EventManager::SendGlobalMessage("so dumb", MessageType::Text);
    EventManager::SendCountryMessage("hello", MessageType::Text);
    RunSeconds(0.5);
    EXPECT_THAT(Ben->Heard(), ElementsAre("Global, Ann: so ****", "Country1, Ann: hello"));
    EXPECT_THAT(far.Heard(), ElementsAre("Global, Ann: so ****"));
    // The sender sees the masked text too, not the words as typed.
    EXPECT_THAT(seen, ElementsAre("Global: so ****", "Country1: hello"));
    EXPECT_EQ(EventManager::GetChatItemDatas("Country1").Count(), 1);
}

TEST_F(SocialLinkTest, APrivateMessageNeedsAFriendAndWaitsForAnAbsentOne) {
    // They are not friends yet, so Ben hears nothing.
    EventManager::SendPrivateMessage("ben", "Do I know you?", MessageType::Text);
    RunSeconds(0.5);
    EXPECT_THAT(Ben->Heard(), IsEmpty());

    Befriend();
    // Ben drops his connection, so the message has to wait in the server's store until he asks for
    // his list.
    Ben.reset();
    EventManager::SendPrivateMessage("ben", "See you at nine", MessageType::Text);
    RunSeconds(0.5);
    Ben.emplace(Join("ben"));
    Ben->Send(Client::SendRequestListPrivateChatFromServer, SocialPackets::Sized(GetAllPrivateChatDataRequestData()));
    // Time runs during this wait, which also brings the answer to Ben's request for the Take
    // below.
    const auto chats = Await(EventManager::GetListPrivateChat(Me()))->PrivateChatDatas;
    const auto waiting = Ben->Take(Notice::SendListPrivateChatToClient);
    ASSERT_EQ(waiting.size(), 1);
    ASSERT_EQ(chats.Count(), 1);
    EXPECT_EQ(chats.EntryAt(0).second.First()->Message, "See you at nine");
    NetDataReader reader(waiting.front());
    EXPECT_EQ(SocialPackets::ReadSized<Shared<GetAllPrivateChatDataResponseData>>(reader)->PrivateChatDatas.Count(), 1);
}

TEST_F(SocialLinkTest, RequestsUnderWayTogetherEachGetTheirOwnAnswer) {
    // Both questions are out before either is awaited. If the answers were swapped, "ben" would
    // not be found online.
    const auto aboutBen = EventManager::CheckAccountsOnline({"ben"});
    const auto aboutNobody = EventManager::CheckAccountsOnline({"nobody"});
    EXPECT_TRUE(Await(aboutBen)->OnlineAccounts["ben"]);
    EXPECT_FALSE(Await(aboutNobody)->OnlineAccounts["nobody"]);

    // A reply that has gone lost leaves the next question to its own.
    Device::SetRequestsAnswered(false);
    const auto lost = EventManager::CheckAccountsOnline({"nobody"});
    RunSeconds(1);
    Device::SetRequestsAnswered(true);
    EXPECT_TRUE(Await(EventManager::CheckAccountsOnline({"ben"}))->OnlineAccounts["ben"]);
    // The lost question ends with an empty result instead of staying open.
    EXPECT_FALSE(Await(lost));

    // The server holds back what is asked too often, but answers in the end.
    for (int question = 0; question < 15; ++question) EventManager::GetListPrivateChat(Me());
    // The sixteenth such question in a row, and it still has to get an answer.
    EXPECT_TRUE(Await(EventManager::GetListPrivateChat(Me())));

    // Asked before the server stops, so this question is open when the link dies and has to end
    // empty.
    const auto unanswered = EventManager::CheckAccountsOnline({"ben"});
    Server.Stop();
    EXPECT_FALSE(Await(unanswered));
}

TEST_F(SocialLinkTest, NoticesReachThePlayerThatTheyConcern) {
    Befriend();
    std::vector<std::string> events;
    EventManager::OnGetNotificaton += [&](NotificatonType type, String id) { events.push_back(EnumName(type) + id); };
    EventManager::OnOtherNickNameChange += [&](String id, String name) { events.push_back(id + " is " + name); };
    EventManager::OnOtherAvatarChange +=
        [&](String id, int avatar) { events.push_back(fmt::format("{}{}", id, avatar)); };
    EventManager::OnReceivedInviteToLobbyRoom.Set([&](String inviter, Shared<ChatAccountData> card) {
        events.push_back(fmt::format("{} invites to {}", inviter, card->RoomId));
    });
    EventManager::OnReceivedListPlayerOnline.Set(
        [&](List<Shared<ChatAccountData>> players) { events.push_back(fmt::format("{} online", players.Count())); });
    ShowRoomEventManager::UpdateVisitorHistory.Set([&] { events.push_back("visit"); });

    Change("ben", [](auto& player) {
        player.NickName = "Benny";
        player.AvatarId = 3;
    });
    // Both packets claim something other than the store holds. The events below show "Benny" and
    // avatar 3, so the server passes on its own record and not the sender's words.
    Ben->Send(Client::SendChangeNickNameToServer, "Somebody", "else", "", "");
    Ben->Send(Client::SendChangeAvatarToServer, 77, "else", "", "");
    // Ending the friendship in the store is enough for a notice; Ben sends no packet for it.
    standin::Relations::End(Server->Store(), "ben", Me());
    Ben->Send(Client::SendNotificatonToServer, NotificatonType::FriendRequest, Me());  // There is none.
    Ben->Send(Client::SendShowRoomVisitorToServer, Me());
    EventManager::SendRequestListPlayerOnlineFromServer(20);
    EventManager::SendRequestSpecificPlayersOnlineFromServer("nobody");
    RunSeconds(1);
    // The first list holds Ben and leaves out Ann, who asked; the second holds nobody. The order
    // is left open because the notices answer separate packets.
    EXPECT_THAT(events, testing::UnorderedElementsAre("ben is Benny", "ben3", "RemoveFriendben", "visit", "1 online",
                                                      "0 online"));

    events.clear();
    const int room = RoomOf("ben", LinkedPlayer::Token(Server, "ben"));
    // The invitation calls its sender "Not Ben", yet the event further down names Benny, as
    // stored.
    const auto invitation = MM_Utilities::ToByteArray(New<LobbyInvitation>({room, {Me()}, "Not Ben"}));
    Ben->Send(Client::InviteClientToLobby, invitation);
    RunSeconds(0.5);
    EXPECT_THAT(events, IsEmpty());
    EXPECT_EQ(Ben->Take(Notice::ResponseOtherPlayerNotUnlockPVP).size(), 1) << "Ann has not unlocked online races";
    // Raised in the game's data and not in the server's. That this suffices shows that the game
    // itself decides whether to let an invitation in.
    DataManagerStatic::PlayerData()->Level = 30;
    Ben->Send(Client::InviteClientToLobby, invitation);
    RunSeconds(0.5);
    EXPECT_THAT(events, ElementsAre(fmt::format("Benny invites to {}", room)));
}

TEST_F(SocialLinkTest, AGameThatWasAsleepHearsWhatHasHappenedMeanwhile) {
    Befriend();
    // The returned players are dropped at once, which closes their connections; the accounts
    // remain for the relations below.
    Join("cy");
    Join("dot");
    // Asked before the handler is attached, so this request is not among the events. The game has
    // to know of it, though, to notice later that it is gone.
    standin::Relations::Ask(Server->Store(), "dot", Me());
    RunSeconds(5);  // The game also takes over the name that the server has given it.
    std::vector<std::string> events;
    EventManager::OnNotificatonFriendQuestMainMenu +=
        [&](NotificatonType type, String id) { events.push_back(EnumName(type) + id); };
    // Returns the conditions from before, which are put back after the blackout.
    const auto usual = engine::Link::SetConditionsOfAll({.IsBlackout = true});
    // Three changes that the game cannot be told of while the link is dark: a request, a block and
    // an end to a relation.
    standin::Relations::Ask(Server->Store(), "cy", Me());
    standin::Relations::Block(Server->Store(), "ben", Me());
    standin::Relations::EndAll(Server->Store(), "dot");
    RunSeconds(30);
    engine::Link::SetConditionsOfAll(usual);
    // No time has run since the link came back, so this covers the blackout alone.
    EXPECT_THAT(events, IsEmpty());
    RunUntil(&ChatLiteNetLibManager::IsConnectedServer, 60);
    RunSeconds(1);
    // Each change is reported once after reconnecting, though its own notice could not arrive at
    // the time.
    EXPECT_THAT(events, testing::UnorderedElementsAre("FriendRequestcy", "BlockFriendben", "RemoveFrienddot"));
    EXPECT_EQ(Await(DataManagerStatic::GetFriendStatus("ben")), FriendStatus::Blocked);
}

TEST_F(SocialLinkTest, AGameHearsOfARequestThatCameWhileItTookItselfForOffline) {
    Join("cy");
    // Gives the game a list without cy, against which the later request is new.
    Await(DataManagerStatic::ReloadGetFriendResponseData());
    String asking;
    EventManager::OnNotificatonFriendQuestMainMenu += [&](NotificatonType, String id) { asking = id; };
    // Requests go unanswered while the link itself has no blackout, so the two fail independently
    // here.
    Device::SetRequestsAnswered(false);
    standin::Relations::Ask(Server->Store(), "cy", Me());
    RunSeconds(1);
    EXPECT_TRUE(asking.IsNullOrEmpty());
    // The test asks for nothing again: within a second of answers coming back, the game has to
    // find the request by itself.
    Device::SetRequestsAnswered(true);
    RunSeconds(1);
    EXPECT_EQ(asking, "cy");
}

TEST_F(SocialLinkTest, ALineThatIsWrittenAsTheLinkDiesArrivesLaterAndOnce) {
    Befriend();
    EventManager::SendGlobalMessage("before", MessageType::Text);
    RunSeconds(0.5);
    const auto usual = engine::Link::SetConditionsOfAll({.IsBlackout = true});
    // Sending still reports success, because the line is kept and goes out after the link has
    // recovered.
    EXPECT_TRUE(EventManager::SendGlobalMessage("lost", MessageType::Text));
    EXPECT_TRUE(EventManager::SendPrivateMessage("ben", "for you", MessageType::Text));
    RunSeconds(20);
    // The link comes back slow, so that resending and new messages are under way together.
    engine::Link::SetConditionsOfAll({.DelaySeconds = 0.1});
    // Replaces Ben's old connection, and with it the "before" that he heard there. He is back
    // ahead of Ann, so he hears what she sends after reconnecting.
    Ben.emplace(Join("ben"));
    RunUntil(&ChatLiteNetLibManager::IsConnectedServer, 30);
    EXPECT_TRUE(EventManager::SendGlobalMessage("new", MessageType::Text));
    RunSeconds(1);
    Await(EventManager::GetListPrivateChat(Me()));
    RunSeconds(1);
    engine::Link::SetConditionsOfAll(usual);
    // The match is exact, so a line sent twice would fail it. "new" arrives ahead of "lost", since
    // the link resends what was lost only after it is connected again.
    EXPECT_THAT(Ben->Heard(),
                ElementsAre("Global, Ann: new", "Global, Ann: lost", testing::EndsWith(", Ann: for you")));
}

TEST_F(SocialLinkTest, ThePlayersOwnNoticesReachTheOther) {
    const int room = RoomOf(Me(), ApiManager::GetAccessTokenLocal());
    // The request has to exist in the store, because a notice of a request that does not exist is
    // dropped, as Ben's was in the test of notices above.
    standin::Relations::Ask(Server->Store(), Me(), "ben");
    EventManager::SendFriendRequest("ben");
    EventManager::SendNotificaton(NotificatonType::FriendRequest, "ben");
    EventManager::SendShowRoomVisitorRequest("ben");
    EventManager::SendInviteToLobbyRoomToServer(room, {"ben"}, "Ann");
    standin::MarketBooks books(Server->Store());
    // The bill agrees with the purchase raised below in its buyer, its seller and slot 2, so the
    // server can find the sale that Ben is to be told of.
    const auto offer = New<MarketSellData>({.SellerId = "ben", .CarData = New<CarData>(), .SlotIndex = 2});
    books.AddBill({.MarketSellData = offer, .BuyerId = Me()});
    books.AddNews({.NickName = "Ann", .ItemName = "A car"});
    EventManager::OnBuyItemFromMarketSuccessLocal.Raise(
        New<MarketBuyRequestData>({.MarketItemType = MarketItemType::Car, .SellerId = "ben", .SlotIndex = 2}));
    // The name sent here does not appear in the news below; the server answers with the line from
    // its own books.
    EventManager::SendMarketLiveHistory(New<LiveHistoryData>({.NickName = "Somebody else"}));
    std::vector<std::string> news;
    EventManager::OnReceivedMarketLiveHistory += [&](List<Shared<LiveHistoryData>> lines) {
        for (const auto& line : lines) news.push_back(line->NickName + " " + line->ItemName);
    };
    EventManager::RequestMarketLiveHistory();
    RunSeconds(0.5);
    EXPECT_THAT(Ben->TakeAll(), testing::UnorderedElementsAre(
                                    Notice::SendNotiFriendRequestToClient, Notice::SendNotificatonToClient,
                                    Notice::SendShowRoomVisitorToClient, Notice::SendClientLobbyInvitation,
                                    Notice::SendBuyMarketItemSuccessToClient, Notice::SendMarketLiveHistoryToClient));
    // The same line comes twice, once for the news that Ann sent and once for her request of the
    // history.
    EXPECT_THAT(news, ElementsAre("Ann A car", "Ann A car"));
}

TEST_F(SocialLinkTest, ANewRegionBringsItsChatAtOnce) {
    auto far = Join("far", 12);
    // Said before Ann belongs to the region, so she can get it only as history when she enters the
    // hub.
    far.Say("Country12", {.Message = "Bom dia", .messageType = MessageType::Text});
    RunSeconds(0.2);
    // The region changes on the server and in the game before the event is raised, so both agree
    // when the link changes hubs.
    Change(Me(), [](auto& player) { player.RegionID = 12; });
    DataManagerStatic::PlayerData()->RegionID = 12;
    EventManager::OnRegionChange.Raise(12);
    RunSeconds(0.5);
    EXPECT_EQ(EventManager::GetChatItemDatas("Country12").Count(), 1);
    // A second line, said after the change, shows that Ann also hears the hub live: one from
    // history and one new make 2.
    far.Say("Country12", {.Message = "Tudo bem?", .messageType = MessageType::Text});
    RunSeconds(0.2);
    EXPECT_EQ(EventManager::GetChatItemDatas("Country12").Count(), 2);
}

TEST_F(SocialLinkTest, ANewNameThatNobodyToldOfShowsWithTheNextMessage) {
    Ben->Say("Global", {.Message = "one", .messageType = MessageType::Text});
    RunSeconds(0.2);
    // Ben sends no notice of the change, so his next message is what brings the new name.
    Change("ben", [](auto& player) { player.NickName = "Benny"; });
    Ben->Say("Global", {.Message = "two", .messageType = MessageType::Text});
    RunSeconds(0.2);
    EXPECT_EQ(EventManager::GetChatItemDatas("Global").First()->NickName, "Benny");
}

TEST_F(SocialLinkTest, AMessageCountsForItsQuestOnBothSides) {
    // Finds the quest for chat messages in the config, then the player's quest with the same id. A
    // player who does not hold it counts as 0; the config itself has to have one.
    const auto progress = [](const Shared<GetQuestsResponseData>& quests) {
        const auto design = ConfigData::GetQuestConfigItems(QuestType::DailyQuest).Find([](const auto& quest) {
            return quest->KeyID == static_cast<int>(QuestKeyType::SendMessageChat);
        });
        const auto quest = quests->DailyQuestDatas.Find([&](const auto& held) { return held->ID == design->QuestId; });
        return quest ? quest->CurrentProgress : 0;
    };
    Await(DataManagerStatic::GetQuestData());
    EventManager::SendGlobalMessage("hello", MessageType::Text);
    RunSeconds(1);
    // The game and the server each count the message, and both have to arrive at 1.
    EXPECT_EQ(progress(Await(DataManagerStatic::GetQuestData())), 1);
    EXPECT_EQ(progress(Server.Account(Me())->Quests), 1);

    // Replaces the link by one that is not initialized. It refuses to send, and a refused message
    // must not count for the quest, which stays at 1.
    Destroy(Link()->GetObject());
    RunFrames();
    LoadObjects("{use: social/Link}");
    EXPECT_FALSE(EventManager::SendGlobalMessage("unheard", MessageType::Text));
    EXPECT_FALSE(EventManager::SendPrivateMessage("ben", "unheard", MessageType::Text));
    EXPECT_EQ(progress(Await(DataManagerStatic::GetQuestData())), 1);
}

TEST_F(SocialLinkTest, ARestartOfTheServerKeepsTheChatAndTheClockIsItsOwn) {
    EventManager::SendGlobalMessage("before", MessageType::Text);
    RunSeconds(0.5);
    // Puts the clock an hour back, so that it can be right at the end only if the new connection
    // brings the time.
    RequestResponeHandler::SetServerTime(DateTime::UtcNow().AddHours(-1));
    Server.Start();
    // Waits for the old connection to fall first; otherwise the next wait could end at once on a
    // link that is about to die.
    RunUntil([] { return !ChatLiteNetLibManager::IsConnectedServer(); }, 10);
    EXPECT_TRUE(RunUntil(&ChatLiteNetLibManager::IsConnectedServer, 10)) << "The new server knows no old token";
    RunSeconds(0.5);
    EXPECT_EQ(EventManager::GetChatItemDatas("Global").Last()->Message, "before");
    EXPECT_LT(std::abs((RequestResponeHandler::UtcNow() - DateTime::UtcNow()).TotalSeconds()), 1);
}

TEST_F(SocialLinkTest, ASleepWhileTheTimeIsUnderWayDoesNotPutTheClockWrong) {
    const auto usual = engine::Link::SetConditionsOfAll({.DelaySeconds = 0.05});
    // Moves the sleep by one frame each round, from 0 to 7 frames after the question, so that it
    // falls at different points of the answer's way. An hour counted as travel time would put the
    // clock off by far more than the second allowed.
    for (int frames = 0; frames < 8; ++frames) {
        EventManager::RequestCurrentTimeFromChatServer();
        RunFrames(frames);
        Engine::Sleep(TimeSpan::FromHours(1));
        RunSeconds(1);
        EXPECT_LT(std::abs((RequestResponeHandler::UtcNow() - DateTime::UtcNow()).TotalSeconds()), 1) << frames;
    }
    engine::Link::SetConditionsOfAll(usual);
}

TEST_F(SocialLinkTest, AGameThatStartsOfflineConnectsOnceThereIsANetwork) {
    Destroy(Link()->GetObject());
    // Set before the new link is loaded, so that its very first attempt finds no network.
    Device::SetNetworkReachability(Reachability::None);
    RunFrames();
    LoadObjects("{use: social/Link}");
    Link()->InitializeChatServer();
    RunSeconds(10);
    EXPECT_FALSE(ChatLiteNetLibManager::IsConnectedServer());
    // InitializeChatServer is not called again; the link has to notice the network and connect by
    // itself.
    Device::SetNetworkReachability(Reachability::Lan);
    EXPECT_TRUE(RunUntil(&ChatLiteNetLibManager::IsConnectedServer, 20));
}

}  // namespace
}  // namespace social
