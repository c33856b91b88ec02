/*
 * Drives the chat layer as a player would and reads the result off the screen. The fixture answers
 * requests for chat history from its own World list, while later messages arrive as raised events,
 * so a test fills World before it calls Open and uses Receive afterwards. The tests cover
 * scrolling with a few reused cells, reactions to changes of name and friendship, and sending over
 * handlers that the test supplies itself.
 */
#include "data/records/social/chat.h"
#include "engine/gui/text/text.h"
#include "engine/math/scalar.h"
#include "engine/scene/scene.h"
#include "menu/chat/open.h"
#include "menu/shared/chat/chat_item_instance.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/events/player_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/time/server_clock.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

class ChatLayerTest : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        DataManagerStatic::SetPlayerData(New<PlayerData>({.NickName = "Me", .RegionID = 1, .AccountId = "me"}));
        DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>());
        // Only the "Global" hub has a history here; another hub gets null. The lambda reads World
        // when it is called, so messages added after SetUp still show up on opening.
        EventManager::GetChatItemDatas.Set([this](const String& hub) { return hub == "Global" ? World : nullptr; });
    }

    static Shared<ChatItemData> Message(std::string sender, std::string text, MessageType type = MessageType::Text) {
        return New<ChatItemData>({.TimeSend = RequestResponeHandler::UtcNow(),
                                  .AccountId = sender,
                                  .NickName = sender + "!",
                                  .RegionId = 1,
                                  .AvatarId = 1,
                                  .Message = text,
                                  .messageType = type});
    }
    /// As from the social server.
    void Receive(const Shared<ChatItemData>& message) {
        EventManager::OnReceivedMessage.Raise("Global", message);
        RunFrames(3);
    }

    void Open() { Settle(ShowChatLayer()); }

    static bool Sees(std::string_view text) { return !!ScreenReader::FindText(text); }

    /// Where each visible message stands, by its text.
    static std::map<std::string, float> Places() {
        std::map<std::string, float> places;
        for (const auto& words : Scenes::FindAll<Text>()) {
            // Text objects count only if they are message bodies and at least partly in view. The
            // key is the text itself, so two visible messages with equal text would share one
            // entry; the tests that use this give their messages different texts.
            if (words->Name() == "Words" && ScreenReader::VisibleArea(words->GetObject()))
                places[words->PlainText()] = words->GetRectTransform()->ScreenRect().Max().y;
        }
        return places;
    }

    List<Shared<ChatItemData>> World = List<Shared<ChatItemData>>::New();
};

TEST_F(ChatLayerTest, ALongChatScrollsToItsFirstMessageAndBackWithoutAJumpOnFourteenCells) {
    for (int index = 0; index < 100; ++index) {
        std::string text = std::to_string(index);
        // Varies the height of the messages: index 10 gets 70 % 40 = 30 extra words, index 40 gets
        // none. Cells of equal height would not reveal jumps when they are reused.
        for (int word = 0; word < index * 7 % 40; ++word) text += " word";
        World.Add(Message(index % 5 < 3 ? "ann" : "me", text));
    }
    Open();
    const auto list = AreaOf("MessageList");
    const auto drag = [&](float direction, const std::string& last) {
        for (int finger = 0; finger < 200 && !Places().contains(last); ++finger) {
            // A stroke starts 300 to one side of the list's centre and ends 300 beyond it, as 12
            // steps of 50 make 600. Strokes repeat until the wanted message is visible, with a cap
            // of 200 so that a stuck list fails instead of looping forever.
            auto point = list.Center() - Vector2(0, direction * 300);
            Press(point);
            auto before = Places();
            for (int step = 0; step < 12; ++step) {
                point.y += direction * 50;
                MoveTo(point);
                const auto after = Places();
                // Collects the distinct shifts of the messages visible both before and after a
                // step. A single value means that the list moved as one piece; a second one means
                // that some message jumped against the others. The set may be empty when the two
                // views share no message.
                std::set<int> movements;
                for (const auto& [text, place] : after) {
                    if (before.contains(text)) movements.insert(Math::RoundToInt(place - before[text]));
                }
                ASSERT_LE(movements.size(), 1) << "All messages move alike";
                // The finger moves 50 per step; the extra 1 leaves room for rounding.
                ASSERT_LE(movements.empty() ? 0 : std::abs(*movements.begin()), 51) << "No further than the finger";
                before = after;
            }
            Release(point);
            RunFrames(2);
        }
        EXPECT_TRUE(Places().contains(last));
        EXPECT_LE(Named("MessageList/Content")->ChildCount(), 14);
    };
    drag(-1, World.First()->Message);
    drag(1, World.Last()->Message);
}

TEST_F(ChatLayerTest, ShowsWhatComesAndFollowsTheSendersChanges) {
    World.Add(Message("ann", "<b>first"));
    World.Add(Message("ann", "x", MessageType::Emote));  // No such emote.
    Open();
    EXPECT_TRUE(Sees("<b>first"));
    EXPECT_EQ(Named("MessageList/Content")->ChildCount(), 1);

    // Message would name this sender "me!", but the screen is expected to show "Me", the nickname
    // in the player data.
    Receive(Message("me", "second"));
    Receive(Message("ann", "third"));
    EXPECT_TRUE(Sees("second") && Sees("third") && Sees("ann!") && Sees("Me"));
    EventManager::OnReceivedMessage.Raise("Country1", Message("ann", "elsewhere"));
    EXPECT_FALSE(Sees("elsewhere"));

    EventManager::OnOtherNickNameChange.Raise("ann", "Anna");
    EXPECT_TRUE(Sees("Anna"));
    EXPECT_FALSE(Sees("ann!"));

    // The stored status changes before the event is raised, so a listener that looks it up already
    // finds the block.
    DataManagerStatic::UpdateSingleFriendStatus("ann", FriendStatus::Block);
    EventManager::UpdateSingleFriendStatus.Raise("ann", FriendStatus::Block);
    RunFrames(3);
    EXPECT_FALSE(Sees("Anna"));
    EXPECT_FALSE(Sees("third"));
}

TEST_F(ChatLayerTest, AMessageDoesNotMoveThePlayerWhoReadsFurtherUp) {
    for (int index = 0; index < 30; ++index) World.Add(Message("ann", std::to_string(index)));
    Open();
    Receive(Message("ann", "at the end"));
    EXPECT_TRUE(Sees("at the end"));

    // Leaves the end of the list first, since a new message is followed only from there. Comparing
    // exact places afterwards also catches a small shift.
    Drag("MessageList", {0, -400});
    const auto before = Places();
    Receive(Message("ann", "out of view"));
    EXPECT_EQ(Places(), before);
    EXPECT_FALSE(Sees("out of view"));
}

TEST_F(ChatLayerTest, TheEmotesCloseWhenThePlayerLeavesTheChatThatTheyWereOpenedFor) {
    DataManagerStatic::PlayerData()->OwnedEmoteIDs = {1, 2, 3, 4};
    const auto areEmotesOpen = [] { return Named("Conversation/Emotes")->IsActiveSelf(); };
    Open();
    Tap("EmotesButton");
    EXPECT_TRUE(areEmotesOpen());
    Tap("Country");
    EXPECT_FALSE(areEmotesOpen());

    Tap("EmotesButton");
    PressBack();
    Open();
    EXPECT_FALSE(areEmotesOpen());
}

TEST_F(ChatLayerTest, ClosesWhenTheRoomsRaceIsAboutToStart) {
    Open();
    EXPECT_EQ(Stack().back(), LayerType::ChatLayer);
    MultiplayEventManager::OnForceReadyCountDown(true, {}, 3);
    Settle();
    EXPECT_EQ(Stack().back(), LayerType::CampaignHorizontalLayer);
}

TEST_F(ChatLayerTest, WhatCannotGoOutStaysInItsLine) {
    bool isLinked = false;
    EventManager::SendGlobalMessage.Set([&](String, MessageType) { return isLinked; });
    Open();
    Tap("InputField");
    Type("hello");
    Tap("SendButton");
    RunSeconds(0.5);
    EXPECT_TRUE(Sees("hello"));
    EXPECT_TRUE(Sees("Check your connection and try again"));
    RunSeconds(5);
    isLinked = true;
    Tap("SendButton");
    EXPECT_FALSE(Sees("hello"));
}

TEST_F(ChatLayerTest, ALineCanBeSentFromAScreenWithoutAChat) {
    std::vector<std::string> sent;
    const auto hear = [&](std::string hub) {
        // The hub is captured by value because the handler outlives this call's parameter; the
        // shared list of sent lines is captured by reference.
        return [&sent, hub](String text, MessageType) {
            sent.push_back(hub + text);
            return true;
        };
    };
    EventManager::SendGlobalMessage.Set(hear("world "));
    EventManager::SendCountryMessage.Set(hear("country "));
    ShowScene("gallery/chat_line");
    const auto say = [this](std::string text) {
        Tap("Line/Line");
        Type(std::move(text));
        Tap("Send");
    };
    say("hello");
    // Tapping the channel button switches away from the world chat, so the next line goes to the
    // country handler.
    Tap("World");
    say("hi");
    EXPECT_THAT(sent, testing::ElementsAre("world hello", "country hi"));
}

TEST_F(ChatLayerTest, TheAgeOfAMessageHasNoSeconds) {
    const auto ago = [](double minutes) {
        return ChatItemInstance::GetStringTime(RequestResponeHandler::UtcNow().AddMinutes(-minutes));
    };
    EXPECT_EQ(ago(0.5), "now");
    EXPECT_EQ(ago(-5), "now");
    // 26 hours split into 1 day and 2 hours. The extra 0.1 minute is 6 seconds, which the text
    // must leave out.
    EXPECT_EQ(ago(26 * 60 + 0.1), "1 d 2 h ago");
}

}  // namespace
}  // namespace menu
