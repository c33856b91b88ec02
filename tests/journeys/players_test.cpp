// Friends, mails, emotes and profiles when the server refuses, is gone, or holds more than usual.

#include <set>

#include <gtest/gtest.h>

#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/player/player_data.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/text/strings.h"
#include "menu/friends/chat/friend_chat_panel.h"
#include "menu/friends/emotes/popup_emote_configure.h"
#include "menu/friends/mail/mail_item.h"
#include "menu/friends/open.h"
#include "menu/profile/open.h"
#include "menu/shared/emotes/emote_cells.h"
#include "net/store/player.h"
#include "services/events/chat_events.h"
#include "standin/game_server.h"
#include "standin/mailbox.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "standin/social/chat_log.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class PlayersJourney : public testing::Test {
protected:
    PlayersJourney() {
        Log::SetLevel(LogLevel::Silent);
        // The account has to exist before the launch, which brings the game into the menu with it.
        BeginWithAccount(Game, {.Level = 12, .Gold = 500, .IsWelcome = true});
        LaunchIntoMenu(Game);
    }
    // Runs before the members are destroyed, also when an ASSERT has ended the test early, so the
    // game finishes while its data folder is still there.
    void TearDown() override { Game.Finish(); }

    // Gives the menu a second after each tap, the last one included, so that the next target has
    // time to appear. Where a short notice must be caught, the tests use Game.Tap and look at
    // once.
    void Go(std::initializer_list<std::string_view> targets) {
        for (const auto target : targets) {
            Game.Tap(target);
            Game.RunSeconds(1);
        }
    }
    /// The routes of what a player can do here.
    const std::set<std::string_view> Changes{ApiList::ChangeNickName,     ApiList::ChangeProfileDescription,
                                             ApiList::BuyNewDecorateItem, ApiList::UnlockEmote,
                                             ApiList::EquipEmote,         ApiList::EquipListEmotes,
                                             ApiList::UpdateFriendState,  ApiList::ClaimMail,
                                             ApiList::ClaimMails,         ApiList::ReadMail,
                                             ApiList::RemoveMails};
    /// From the call with that number on, counted from 0.
    void Refuse(std::string_view route, int from = 0) {
        // The route is copied into a string because the lambda outlives the view passed in. The
        // lambda also keeps its own count, so it's mutable, and calling Refuse again starts from
        // 0.
        Game.Server().Proxy = [this, route = std::string(route), from,
                               calls = 0](const standin::HttpCall& call) mutable {
            // The count goes up only for the refused route, as the first condition cuts the second
            // short for the others. With from = 1, call 0 finds 0 < 1 and is answered; call 1
            // finds 1 < 1 false and is refused.
            if (call.Route != route || calls++ < from) return Game.Server().Answer(call);
            // A refusal is a proper answer with a return code in its JSON, unlike the bare 502
            // that other tests use for a dead server.
            return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
        };
    }
    // Loads the record anew on each call, by default that of the current player, so an expectation
    // sees what the server holds at that moment. A changed record has to go back through Save.
    Shared<standin::Account> Account(const String& id = DataManagerStatic::AccountID()) {
        return Game.Server().Store().Load(id);
    }

    // Must stay above Game: members are built in this order and destroyed in reverse, so the
    // folder is there before the game and outlives it.
    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
};

TEST_F(PlayersJourney, ARefusedClaimKeepsTheMailAndItsReward) {
    Refuse(ApiList::ClaimMail);
    Go({"Mail", "Claim"});
    EXPECT_FALSE(Driver::Visible("OkBtn"));
    ExpectAgreement(Game);

    // An empty Proxy gives the calls back to the server. The second tap on Claim already shows
    // that the mail is still there to be claimed.
    Game.Server().Proxy = {};
    Go({"Claim", "OkBtn"});
    EXPECT_EQ(Account()->Player->AccessoryDatas.Count(), 1);
    ExpectAgreement(Game);
}

// Choosing an emote that sits in another slot takes two calls, one for each slot. The first goes
// through and the second is refused, which leaves the swap half done on the server.
TEST_F(PlayersJourney, AHalfRefusedSwapOfEmotesShowsWhatTheServerHolds) {
    menu::ShowPopupEmoteConfigure();
    Game.RunSeconds(1);
    Refuse(ApiList::EquipEmote, 1);
    Go({"Slot1"});
    const auto choice = Driver::Visible("Cells")->FindAllInChildren<menu::EmoteSelectorItem>();
    const auto third = std::ranges::find(choice, 3, [](const auto& cell) { return cell->EmoteId(); });
    // PressPoint may come back empty when the cell can't be pressed, and value() then throws
    // instead of tapping somewhere else. Held for 0 seconds, the press is a plain tap.
    Game.Hold(ScreenReader::PressPoint((*third)->GetObject()).value(), 0);
    Game.RunSeconds(1);
    const auto onServer = Account()->Player->EquipedEmoteIDs;
    // Emote 1 has reached the third place, but the refused call never put 3 into the first, so 1
    // stands there twice. A full swap would give 3, 2, 1, 4.
    EXPECT_EQ(onServer, (List<int>{1, 2, 1, 4}));
    List<int> shown;
    // Read from the cells on the screen, not from the game's data, because the player must see the
    // half-done state as well.
    for (const auto& slot : Driver::Visible("PopupEmoteConfigure")->FindAllInChildren<menu::ProfileEmoteCell>())
        shown.Add(slot->EmoteId());
    EXPECT_EQ(shown, onServer);
}

TEST_F(PlayersJourney, ANameNeverActsAsMarkupAndWithoutAServerNothingIsPromised) {
    auto& store = Game.Server().Store();
    // The resident's record is changed on the server, so the name reaches the game like any other
    // player's, through the search.
    const auto resident = store.Load(standin::Residents::IdOf(0));
    resident->Player->NickName = "<size=300>BIG";
    store.Save(resident);

    Go({"MoreButton", "Friends", "SearchTab", "Search"});
    Game.Type("big");
    Go({"SearchButton"});
    // The tag has to be legible as text. If it acted as markup, it would vanish from the words
    // shown.
    EXPECT_TRUE(Driver::Shows("<size=300>BIG"));

    Refuse(ApiList::UpdateFriendState);
    Game.Tap("AddFriend");
    // Waits for the notice itself, since a fixed pause might miss it. The button must still be
    // there afterwards for another try.
    Game.WaitUntil("the notice", [] { return Driver::Shows("Something went wrong"); });
    EXPECT_FALSE(Driver::Shows("Friend request sent"));
    EXPECT_TRUE(Driver::Visible("AddFriend"));
}

TEST_F(PlayersJourney, AMailBoxShowsWhatHasComeSinceTheStartWithAScreenfulOfEntries) {
    // The game is already in the menu when these arrive, so what it fetched at its start can't
    // contain them.
    for (int number = 0; number < 500; ++number)
        standin::Mailbox::Send(Game.Server().Store(), DataManagerStatic::AccountID(), {.title = "Mail/NewsTitle"});
    Go({"Mail"});
    const auto entries = Driver::Visible("MailBoxLayer")->FindAllInChildren<menu::MailItem>().size();
    // From 6 to 19 entries may exist for the 500 mails: enough to fill the screen, yet far from
    // one object for each mail.
    EXPECT_GT(entries, 5u);
    EXPECT_LT(entries, 20u);
}

TEST_F(PlayersJourney, AProfileComesBackToADeviceThatHasLostItsFiles) {
    Go({"ProfileBlock", "Edit", "ChangeName", "NameField"});
    // Typed behind the name that is already in the field, which makes RacerNo177 out of RacerNo1.
    Game.Type("77");
    Go({"FreeButton"});
    Game.RunSeconds(2);
    Go({"Likeness", "Flags", "Region_4", "Equip"});

    // Once the .dat files are gone, the name and the flag seen after the restart have to come from
    // the server.
    for (const auto& file : Files::InFolder(Data.Path())) {
        if (file.extension() == ".dat") Files::Delete(file);
    }
    Game.Restart();
    LaunchIntoMenu(Game);
    Go({"ProfileBlock"});
    EXPECT_TRUE(Driver::Shows("RacerNo177"));
    EXPECT_EQ(DataManagerStatic::PlayerRegionId(), 4);
    ExpectAgreement(Game);
}

TEST_F(PlayersJourney, ANameThatIsTakenOrNeverArrivesCostsNothing) {
    Go({"ProfileBlock", "Edit", "ChangeName", "NameField"});
    // Sends one Backspace for each byte of the name, which is at least one for each letter. The
    // count comes from the stored name, not from the field, so it doesn't shrink while the field
    // empties.
    for (std::size_t letter = 0; letter < DataManagerStatic::NickName().Str().size(); ++letter)
        Input::PostKeyDown(Key::Backspace);
    Game.Type(std::string(Account(standin::Residents::IdOf(0))->Player->NickName));
    Go({"FreeButton"});
    EXPECT_TRUE(Driver::Visible("DuplicateNameText"));

    // Now every route fails, not just the change of the name. The 77 goes behind the taken name
    // and makes it a free one, so only the missing answer stands in the way.
    Game.Server().Proxy = [](const standin::HttpCall&) { return standin::HttpAnswer{502}; };
    Go({"NameField"});
    Game.Type("77");
    Game.Tap("FreeButton");
    Game.WaitUntil("the notice", [] { return Driver::Shows("THE SERVER HAS NOT ANSWERED"); }, 60);
    Game.Server().Proxy = {};
    Game.RunSeconds(6);
    ExpectAgreement(Game);
    // The same text is sent again now that the server answers. The free change must still be on
    // offer, and the count of 1 below shows that neither the taken name nor the lost attempt used
    // it up.
    Go({"FreeButton"});
    EXPECT_EQ(DataManagerStatic::NickName(), Account()->Player->NickName);
    EXPECT_EQ(Account()->Player->ChangeNameTimes, 1);
}

TEST_F(PlayersJourney, ProfilesWithTheirCarsLeaveNothingBehind) {
    // Opens four profiles, each with a car on top, and closes both layers again before the next
    // one, so that the census is taken from the same place each time.
    const auto visitFour = [&] {
        for (int resident = 0; resident < 4; ++resident) {
            QuorUtils::GoToOtherPlayerProfile(standin::Residents::IdOf(resident));
            Game.RunSeconds(1.5);
            Go({"Car1", "SwapTransform"});
            for (int layer = 0; layer < 2; ++layer) {
                Game.PressBack();
                Game.RunSeconds(1);
            }
        }
        return Census::Take();
    };
    // The first round isn't measured, as it may load things that rightly stay. After that the
    // number of objects must not change at all, while the heap has 0.2 megabytes of play.
    visitFour();
    const auto second = visitFour(), third = visitFour();
    EXPECT_EQ(third.Objects, second.Objects);
    EXPECT_LT(third.HeapMegabytes, second.HeapMegabytes + 0.2);
}

// Whatever the player asks for, while the server refuses it and while it is dead.
TEST_F(PlayersJourney, NothingIsPromisedOrLostWhenTheServerDoesNotDoIt) {
    auto& store = Game.Server().Store();
    const std::string me = DataManagerStatic::AccountID();
    // Gives the player a friend to remove and a blocked player to release. The restart lets the
    // game begin with these relations.
    standin::Relations::Ask(store, standin::Residents::IdOf(10), me);
    standin::Relations::Accept(store, me, standin::Residents::IdOf(10));
    standin::Relations::Block(store, me, standin::Residents::IdOf(11));
    Game.Restart();
    LaunchIntoMenu(Game);

    // One thing that a player tries. The last entry of Way is the one that asks the server, and it
    // must not occur earlier in the same Way, because the Proxy is set on the first match.
    struct Deed {
        std::vector<std::string> Way;  ///< What is tapped. "=" begins a text that is typed.
        const char* Promise;           ///< Must not show.
        bool HasTwin = false;          ///< A dead server gets to know of it later, so the promise is kept.
    };
    const std::vector<Deed> deeds{
        {{"ProfileBlock", "Edit", "ChangeName", "NameField", "=77", "FreeButton"}, "changed"},
        {{"ProfileBlock", "Edit", "ChangeDescription", "Words", "=Hello", "ApplyBtn"}, "motto has been changed", true},
        {{"ProfileBlock", "Likeness", "Avatar_8", "GoldButton"}, "In use", true},
        {{"ProfileBlock", "Likeness", "Frames", "Frame_4", "AdsButton", "WatchAd"}, "01/02", true},
        {{"ProfileBlock", "Likeness", "Flags", "Region_4", "Equip"}, "In use", true},
        {{"ProfileBlock", "Change", "Emotes/Cells/Emote_5", "GoldButton"}, "Owned"},
        {{"MoreButton", "Friends", "Portrait", "Profile", "UnfriendButton", "OkButton"}, "removed"},
        {{"MoreButton", "Friends", "Portrait", "Profile", "BlockButton", "OkButton"}, "Player blocked"},
        {{"MoreButton", "Friends", "Blocked", "UnBlock", "OkButton"}, "Player unblocked"},
        {{"MoreButton", "Friends", "RequestsTab", "Accept"}, "Friend added"},
        {{"MoreButton", "Friends", "RequestsTab", "Decline"}, "declined"},
        {{"MoreButton", "Friends", "RequestsTab", "AcceptAll"}, "Friend added"},
        {{"MoreButton", "Friends", "RequestsTab", "DeclineAll"}, "declined"},
        {{"Mail", "Claim"}, "CLAIMED"},
        {{"Mail", "ClaimAll"}, "CLAIMED"},
    };
    // Taken once before all deeds. Since nothing may change it, every later deed finds the same
    // friend, request and block to work on.
    const auto relations = standin::Relations::Of(store, me);
    for (const bool isDead : {false, true}) {
        for (const auto& deed : deeds) {
            SCOPED_TRACE(fmt::format("{} {}", isDead ? "dead" : "refusing", Strings::Join(" ", deed.Way)));
            for (const auto& target : deed.Way) {
                if (target == deed.Way.back()) {
                    // Set just before the last tap, so the way there still works. It holds isDead
                    // by reference, which is fine only because the Proxy is emptied before the
                    // round ends.
                    Game.Server().Proxy = [&](const standin::HttpCall& call) {
                        const bool isStatistic = call.Route == ApiList::LogAdC;
                        if (isDead && !isStatistic) return standin::HttpAnswer{502};
                        const auto refusal = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText();
                        // A refusing server turns down only the routes in Changes and answers the
                        // rest, so the game can go on loading what it shows.
                        return Changes.contains(call.Route) ? standin::HttpAnswer{.JsonText = refusal}
                                                            : Game.Server().Answer(call);
                    };
                }
                target.starts_with('=') ? Game.Type(target.substr(1)) : Game.Tap(target);
                // No pause after the last target, so that the watch below begins at once and sees
                // even a short notice.
                if (target != deed.Way.back()) Game.RunSeconds(1);
            }
            bool isPromised = false;
            // At 0.2 seconds a moment, 120 make 24 seconds and 30 make 6. The long watch is for a
            // dead server and a deed without a twin, where a repeated tap could still bring a late
            // promise.
            const int moments = isDead && !deed.HasTwin ? 120 : 30;  // A tap is sent again for a while.
            for (int moment = 0; moment < moments; ++moment) {
                isPromised |= Driver::Shows(deed.Promise);
                Game.RunSeconds(0.2);
            }
            // The promise may show in one case of the four: the server is dead and the deed has a
            // twin. A refusal rules it out even for a deed with a twin.
            EXPECT_EQ(isPromised, isDead && deed.HasTwin);
            Game.Server().Proxy = {};
            // Goes back layer by layer until the button of the main menu can be pressed. The deeds
            // open different numbers of layers, and six steps are the limit.
            for (int step = 0; step < 6 && !ScreenReader::PressPoint(Driver::Visible("PvpButton")); ++step) {
                Game.PressBack();
                Game.RunSeconds(1);
            }
            Game.RunSeconds(15);  // By then the game has found the server again.
            EXPECT_EQ(standin::Relations::Of(store, me), relations);
            ExpectAgreement(Game);
        }
    }
}

TEST_F(PlayersJourney, TheOpenPrivateChatStaysWhileOthersWrite) {
    auto& store = Game.Server().Store();
    const auto me = DataManagerStatic::AccountID();
    // Makes a message from a resident to the player. The hub name is worked out once both ids are
    // set. The resident's number is added in minutes, so resident 6 has the latest words and
    // resident 0 the earliest.
    const auto write = [&](int resident, const char* words) {
        const auto id = standin::Residents::IdOf(resident);
        ChatItemData message{.AccountId = id, .receiveAccountId = me, .Message = words};
        message.CalculateHubnamePrivateChat();
        message.TimeSend = DateTime::UtcNow().AddMinutes(resident);
        return message;
    };
    constexpr int friends = 7;
    for (int resident = 0; resident < friends; ++resident) {
        const auto id = standin::Residents::IdOf(resident);
        standin::Relations::Ask(store, id, me);
        standin::Relations::Accept(store, me, id);
        standin::ChatLog::Add(store, write(resident, "Hello"));
    }
    Game.Restart();
    LaunchIntoMenu(Game);
    Game.RunSeconds(1);

    // The four latest come first, then the one that the player has opened.
    menu::ShowPopupFriendChat({standin::Residents::IdOf(0)});
    Game.RunSeconds(2);
    // Lists the tabs from first to last by resident, with -1 for the open one, so a single
    // comparison covers the order and the choice.
    const auto shown = [] {
        List<int> residents;
        for (const auto& tab : Driver::Visible("FriendChatPopup")->FindAllInChildren<menu::FriendChatPanel>()) {
            for (int resident = 0; resident < friends; ++resident) {
                if (tab->FriendId() == standin::Residents::IdOf(resident)) residents.Add(tab->IsOn() ? -1 : resident);
            }
        }
        return residents;
    };
    // A tab has a dot for as long as its friend's words are unread, wherever it moves.
    const auto dots = [] {
        std::string dots;
        for (const auto& tab : Driver::Visible("FriendChatPopup")->FindAllInChildren<menu::FriendChatPanel>())
            dots += tab->FindDescendant("ChatDot")->IsActiveInHierarchy() ? '*' : '-';
        return dots;
    };
    EXPECT_EQ(shown(), (List<int>{6, 5, 4, 3, -1}));
    EXPECT_EQ(dots(), "****-");

    // One minute from write and the added hour make 61 minutes, later than the 6 of resident 6.
    // The message is raised as an event, as if it came in while the chat is open.
    auto news = write(1, "Are you there?");
    news.TimeSend = news.TimeSend.AddHours(1);
    EventManager::OnReceivedMessage.Raise(news.hubName, New<ChatItemData>(news));
    Game.RunSeconds(1);
    // Resident 1 moves to the front and 3 drops out, as only five tabs are shown. The open chat
    // with 0 keeps its place although its words are the oldest.
    EXPECT_EQ(shown(), (List<int>{1, 6, 5, 4, -1}));
    EXPECT_EQ(dots(), "****-");
    EXPECT_FALSE(Driver::Shows("Are you there?"));
    Go({"Friend1"});
    EXPECT_TRUE(Driver::Shows("Are you there?"));
    // Opening a chat clears its dot but moves no tab, so 0 stays last until the next message sorts
    // them anew.
    EXPECT_EQ(shown(), (List<int>{-1, 6, 5, 4, 0}));
    EXPECT_EQ(dots(), "-***-");
    news = write(5, "And you?");
    news.TimeSend = news.TimeSend.AddHours(2);
    EventManager::OnReceivedMessage.Raise(news.hubName, New<ChatItemData>(news));
    Game.RunSeconds(1);
    // The open chat is now itself among the four latest, 5, 1, 6 and 4. The fifth place therefore
    // goes to 3, next in time, and 0 has to leave.
    EXPECT_EQ(shown(), (List<int>{5, -1, 6, 4, 3}));
    EXPECT_EQ(dots(), "*-***");

    // The player's own words, written on another device, are no news, neither here nor at home.
    auto own = write(0, "Later");
    // Turns the message round so that the player is its sender. The hub name was worked out before
    // and stays, so it still belongs to the chat with resident 0.
    std::swap(own.AccountId, own.receiveAccountId);
    own.TimeSend = own.TimeSend.AddHours(3);
    EventManager::OnReceivedMessage.Raise(own.hubName, New<ChatItemData>(own));
    Game.RunSeconds(1);
    // The player's own words bring the chat with 0 to the front like any others, but without a
    // dot.
    EXPECT_EQ(shown(), (List<int>{0, 5, -1, 6, 4}));
    EXPECT_EQ(dots(), "-*-**");
    Game.PressBack();
    Game.RunSeconds(1);
    // The same message once more, now with the chat closed, where it must not be announced as news
    // either.
    EventManager::OnReceivedMessage.Raise(own.hubName, New<ChatItemData>(own));
    Game.RunSeconds(2);  // The onlooker knows whose words they are.
}

}  // namespace
}  // namespace driver
