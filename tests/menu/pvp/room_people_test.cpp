/*
 * Tests what players in and around a room can do with each other: mute, block, remove, invite,
 * chat and talk. The fixture answers for the server, with a fixed set of friends, a fixed list of
 * who is online and a note in Sent of each invitation that goes out. Most tests enter a room, as
 * its owner with Enter(true) or as a guest with Enter(false), then tap or send a notice and look
 * at the popups, the texts and the notes.
 */
#include "data/config/pvp_queries.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/lobby/lobby_room_setting.h"
#include "data/records/social/chat.h"
#include "engine/gui/controls/toggle.h"
#include "menu/pvp/rooms/chat/lobby_chat_preview.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/social/friends.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/voice/local_voice_chat_service.h"
#include "services/voice/voice_chat_manager.h"
#include "tests/menu/pvp/room_test.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// With friends whose names are their accounts' ids.
class RoomPeople : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        SetRelations({{"ada", FriendStatus::Accept}, {"ben", FriendStatus::Accept}, {"eve", FriendStatus::Accept}});
        EventManager::CheckAccountsOnline.Set([](List<String>) -> Task<Shared<CheckAccountsOnlineResponseData>> {
            const auto reply = New<CheckAccountsOnlineResponseData>();
            // Ada comes first among the friends but is offline, so a list that puts online players
            // first has to move her.
            reply->OnlineAccounts = {{"ada", false}, {"ben", true}, {"eve", true}};
            co_return reply;
        });
        // Writes one line for each sending, with the accounts in the order given, such as "invite
        // into 1001: eve ada". The order can therefore be checked as well as the names.
        EventManager::SendInviteToLobbyRoomToServer.Set([this](int room, List<String> accounts, String) {
            Sent.push_back(fmt::format("invite into {}:", room));
            for (const auto& account : accounts) Sent.back() += " " + account;
        });
    }

    // Replaces all relations: after a call with Ben alone, the friends from the set-up are gone.
    static void SetRelations(const std::vector<std::pair<std::string, FriendStatus>>& relations) {
        auto players = List<Shared<PlayerInfoLeaderboard>>::New();
        for (const auto& [name, state] : relations)
            players.Add(New<PlayerInfoLeaderboard>({.AccountID = name, .NickName = name, .State = state}));
        DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>({players}));
    }

    void Receive(const char* account, const char* text, MessageType type = MessageType::Text) {
        MultiplayEventManager::OnReceivedLobbyMessage(
            "Room",
            New<ChatItemData>(
                {.AccountId = account, .hubName = "Room", .NickName = account, .Message = text, .messageType = type}));
        // Gives the chat a few frames to build the new line before a test looks for it.
        RunFrames(3);
    }
};

TEST_F(RoomPeople, AMemberIsMutedUntilThatIsTakenBack) {
    const auto room = Enter(false);
    TapText("Ben");
    EXPECT_TRUE(IsShown("MuteButton"));
    EXPECT_FALSE(IsShown("UnMuteButton"));
    EXPECT_FALSE(IsShown("KickClientButton")) << "only for the owner";
    TapAndWait("MuteButton");
    // The mute is kept with the room's data, and the icon on the member's row has to follow it.
    EXPECT_THAT(room->MutedParticipants, ElementsAre("ben"));
    EXPECT_TRUE(ScreenReader::Find("ClientInRoom/MutedIcon"));

    // The popup is opened anew and now offers the opposite, as only one of the two buttons is
    // shown at a time.
    TapText("Ben");
    TapAndWait("UnMuteButton");
    EXPECT_THAT(room->MutedParticipants, IsEmpty());
}

TEST_F(RoomPeople, WhatCanBeDoneAboutAMemberFollowsFromWhoTheyAre) {
    // Ben is now blocked and no longer a friend, which changes the popup's choices: unblocking is
    // offered and his profile is not.
    SetRelations({{"ben", FriendStatus::Block}});
    const auto room = Enter(true);
    TapText("Ben");
    EXPECT_TRUE(IsShown("UnBlockButton"));
    EXPECT_FALSE(IsShown("ProfileUserButton"));

    // No server answers, so Ben stays blocked, and the player is told.
    TapAndWait("UnBlockButton");
    TapAndWait("OkButton");
    // The failure does not come at once, so the test waits for the notice and not for a set time.
    EXPECT_TRUE(RunUntil([] { return Screen() == LayerType::PopupNoInternetLayer; }));
    TapAndWait("RetryBtn");

    TapText("Gasket");
    EXPECT_TRUE(IsShown("KickClientButton"));
    // The owner can remove Gasket, but muting, unblocking and a profile are not offered for this
    // member.
    EXPECT_FALSE(IsShown("MuteButton") || IsShown("UnBlockButton") || IsShown("ProfileUserButton"));
    TapAndWait("CloseArea");

    TapText("Ben");
    // Ben is the second member, and the popup about him is open when he leaves.
    MultiplayEventManager::OnClientLeaveLobbyRoom(room->Members()[1].As<Client>());
    Settle();
    EXPECT_EQ(Screen(), LayerType::LobbyRoomLayer) << "the popup goes with its member";
    TapText("Tess");
    EXPECT_EQ(Screen(), LayerType::LobbyRoomLayer) << "there is nothing to do about oneself";
}

TEST_F(RoomPeople, AnInvitationCanBeRepeatedOnlyAfterAWhile) {
    const auto room = Enter(true);
    TapAndWait("Slot/AddClientButton");
    // Two of the three friends are online, Ben and Eve, and Ben is marked as being in the room.
    EXPECT_THAT(ScreenReader::VisibleTexts(), testing::IsSupersetOf({"2/3", "In the room"}));
    TapAndWait("InviteAllButton");
    EXPECT_THAT(Sent, ElementsAre("invite into 1001: eve ada"))
        << "those who are online first, and Ben is here already";

    // The other popup knows of it too.
    ShowPopupMultiPlayChatAction({.Id = "eve", .IsBlock = false, .PlayerName = "eve"});
    Settle();
    TapAndWait("Options/InviteButton");
    // Eve was invited a moment ago by way of the other popup, so this tap sends nothing and the
    // count stays at 1.
    EXPECT_EQ(Sent.size(), 1);

    // Runs exactly as long as the config makes an invitation wait, after which the same tap goes
    // through.
    RunSeconds(ConfigData::GetLobbyInviteTimeOut());
    ShowPopupMultiPlayChatAction({.Id = "eve", .IsBlock = false, .PlayerName = "eve"});
    Settle();
    TapAndWait("Options/InviteButton");
    EXPECT_EQ(Sent.back(), "invite into 1001: eve");

    // Eve was invited just now, but into room 1001. The wait is kept for each room, so no time has
    // to pass before she is invited into 1002.
    room->Id = 1002;  // Another room begins anew.
    ShowPopupMultiPlayChatAction({.Id = "eve", .IsBlock = false, .PlayerName = "eve"});
    Settle();
    TapAndWait("Options/InviteButton");
    EXPECT_EQ(Sent.back(), "invite into 1002: eve");
}

TEST_F(RoomPeople, WhoeverCancelsAnInvitationHearsNoMoreFromItsSenderForAWhile) {
    // The component that listens for invitations is not part of the menu's layers here, so it is
    // loaded on its own.
    LoadObjects("- {name: Invitations, PvPInvitedPopupEventListener: {}}");
    Settle(QuickShowStack({LayerType::MainPvPLayer}, ShowLayerType::Root));
    // Sends an invitation and tells whether a question is now in front. The former one must have
    // been cancelled first, or it would be taken for the new one.
    const auto isAskedAfter = [this](const char* inviter) {
        EventManager::OnReceivedInviteToLobbyRoom.CallIfSet(
            inviter, New<ChatAccountData>({.AccountId = inviter, .NickName = inviter, .RoomId = 7}));
        Settle();
        return Screen() == LayerType::PopupOkLayer;
    };
    EXPECT_TRUE(isAskedAfter("eve"));
    TapAndWait("CancelButton");
    EXPECT_FALSE(isAskedAfter("eve"));
    // Cancelling silences only the one who sent it, so Ben gets through while Eve does not.
    EXPECT_TRUE(isAskedAfter("ben"));
    TapAndWait("CancelButton");
    // After two minutes the silence is over, and Eve's next invitation is shown again.
    RunSeconds(120);
    EXPECT_TRUE(isAskedAfter("eve"));
}

TEST_F(RoomPeople, AnInvitationTakesNoOtherQuestionsPlace) {
    LoadObjects("- {name: Invitations, PvPInvitedPopupEventListener: {}}");
    Settle(QuickShowStack({LayerType::MainPvPLayer}, ShowLayerType::Root));
    // This question is open before the two invitations arrive. They must neither replace it nor
    // get lost, but wait behind it in the order they came.
    ShowPopupOk({.Content = "Delete it?", .OkAction = [] {}, .CancelAction = [] {}});
    for (const char* const inviter : {"eve", "ben"}) {
        EventManager::OnReceivedInviteToLobbyRoom.CallIfSet(
            inviter, New<ChatAccountData>({.AccountId = inviter, .NickName = inviter, .RoomId = 7}));
    }
    Settle();
    EXPECT_TRUE(ShowsText("Delete it?"));
    const auto isAskedBy = [](const char* inviter) {
        return std::ranges::any_of(ScreenReader::VisibleTexts(), [&](const std::string& text) {
            // The name is searched with a space after it, because it stands inside a sentence.
            return text.find(fmt::format("{} ", inviter)) != std::string::npos;
        });
    };
    TapAndWait("CancelButton");
    // Each cancel answers one question and brings up the next: first Eve's, then Ben's.
    EXPECT_TRUE(isAskedBy("eve"));
    TapAndWait("CancelButton");
    EXPECT_TRUE(isAskedBy("ben"));
}

TEST_F(RoomPeople, StrangersAreInvitedFromWhoIsOnline) {
    // Answers the request at once with two friends, the player and one stranger.
    EventManager::SendRequestListPlayerOnlineFromServer.Set([](int) {
        auto online = List<Shared<ChatAccountData>>::New();
        for (const char* const id : {"ben", "eve", "me", "zoe"})
            online.Add(New<ChatAccountData>({.AccountId = id, .NickName = id}));
        EventManager::OnReceivedListPlayerOnline(online);
    });
    Enter(true);
    TapAndWait("Slot/AddClientButton");
    TapAndWait("WorldTabToggle");
    EXPECT_TRUE(ShowsText("zoe"));
    // Eve is a friend and has a place in another tab, and "me" is the player, so both are left out
    // of this one.
    EXPECT_FALSE(ShowsText("eve") || ShowsText("me"));
    TapAndWait("ClanTabToggle");
    // Changing the tab must clear away the strangers that were listed before.
    EXPECT_FALSE(ShowsText("zoe"));
}

TEST_F(RoomPeople, TheChatShowsWhatOthersWriteAsTheyWroteIt) {
    SetRelations({{"troll", FriendStatus::Block}});
    Enter(false);
    // The tag has to appear as plain letters. If it were read as markup, anyone in the room could
    // blow up the text on the others' screens.
    Receive("ben", "<size=200>hi");
    Receive("troll", "hey");
    // An emote's text is not shown as words; the line has the sender's name before it.
    Receive("eve", "1", MessageType::Emote);
    EXPECT_TRUE(ShowsText("ben: <size=200>hi"));
    EXPECT_TRUE(ShowsText("eve: "));
    // The sender is blocked, so the message is dropped even though it did arrive.
    EXPECT_FALSE(ShowsText("troll: hey"));

    // Counts inactive lines too, so a cleared line kept for later use is part of the number.
    const auto lines = [] { return Scenes::FindAll<LobbyChatPreviewItem>(Inactive::Include).size(); };
    const auto before = lines();
    // Entering a room empties the chat, so lines from the last one do not show in the next.
    MultiplayEventManager::OnEnterLobbyRoom();
    RunFrames(2);
    EXPECT_FALSE(ShowsText("eve: "));
    Receive("ben", "again");
    EXPECT_EQ(lines(), before) << "a line of the same kind is used again";
}

TEST_F(RoomPeople, TheVoiceSwitchesWaitForTheRoomsChannel) {
    const auto voice = VoiceChatManager::Instance();
    // A local service takes the place of a real voice server, and it is ready before the room
    // opens.
    Await(voice->Initialize(New<LocalVoiceChatService>(VoiceChatParticipantInfo{.UserId = "me"})));
    Enter(false);
    const auto mic = Named<Toggle>("MicToggle");
    // No channel has been joined yet, so the switch can be seen but not used.
    EXPECT_FALSE(mic->IsInteractable());
    Await(voice->JoinChannel("1001"));
    EXPECT_TRUE(mic->IsInteractable());
    // The channel is joined already and no further notice of that will come, so the room has to
    // ask for the present state when it is shown.
    MultiplayEventManager::OnEnterLobbyRoom();
    EXPECT_TRUE(mic->IsInteractable()) << "the channel was joined before the room was shown";

    const bool wasOn = mic->IsOn();
    TapAndWait("MicToggle");
    // The tap turns the switch over, and muted is the opposite of on: if the microphone was on, it
    // must be muted now.
    EXPECT_EQ(voice->JoinChannelSetting.IsMuted, wasOn);
}

}  // namespace
}  // namespace menu
