#include "menu/shell/home/friend_request_popups.h"
#include "net/store/social/friends.h"
#include "services/cache/menu_entry.h"
#include "services/events/chat_events.h"
#include "services/events/friend_events.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

/// At home, with requests of four players.
class FriendRequests : public ShellTest {
protected:
    void Begin() {
        auto players = List<Shared<PlayerInfoLeaderboard>>::New();
        for (const char* const name : {"Ada", "Ben", "Cy", "Dot"})
            players.Add(
                New<PlayerInfoLeaderboard>({.AccountID = name, .NickName = name, .State = FriendStatus::Request}));
        DataManagerStatic::SetFriendResponseDataOverride(New<GetFriendResponseData>({players}));
        Settle(QuickShowStack({LayerType::MainPvPLayer}, ShowLayerType::Root));
        LoadObjects("{FriendRequestPopups: {}}");
        Settle();
    }
    void Hear(const char* friendId) {
        EventManager::OnNotificatonFriendQuestMainMenu.Raise(NotificatonType::FriendRequest, friendId);
        Settle();
    }
    static bool AsksAbout(std::string_view name) {
        return static_cast<bool>(ScreenReader::FindText(fmt::format("{} wants to be your friend.", name)));
    }
};

TEST_F(FriendRequests, ComeOneAtATimeAndOnlyAtHome) {
    Begin();
    Hear("Ada");
    EXPECT_TRUE(AsksAbout("Ada"));
    Hear("Ben");
    Hear("Cy");
    EXPECT_TRUE(AsksAbout("Ada"));

    EventManager::UpdateSingleFriendStatus.Raise("Ben", FriendStatus::Accept);  // On another screen.
    TapAndWait("CloseButton");
    EXPECT_TRUE(AsksAbout("Cy"));
    TapAndWait("CloseButton");

    Settle(QuickShowStack({LayerType::GarageLayer}, ShowLayerType::PopupFullScreen));
    Hear("Dot");
    EXPECT_FALSE(AsksAbout("Dot"));
    Settle(CloseTopLayer());
    EXPECT_TRUE(AsksAbout("Dot"));
}

TEST_F(FriendRequests, ThatComeTogetherAreAskedAboutInTurn) {
    Begin();
    for (const char* const name : {"Ada", "Ben"})
        EventManager::OnNotificatonFriendQuestMainMenu.Raise(NotificatonType::FriendRequest, name);
    Settle();
    EXPECT_TRUE(AsksAbout("Ada"));
    Hear("Ada");  // The device has caught up, and tells of her again.
    TapAndWait("CloseButton");
    EXPECT_TRUE(AsksAbout("Ben"));
    TapAndWait("CloseButton");
    EXPECT_FALSE(AsksAbout("Ada"));
}

TEST_F(FriendRequests, ThatAreSentAgainUnderTheQuestionAreAnsweredWithIt) {
    Begin();
    Hear("Ada");
    EventManager::OnNotificatonFriendQuestMainMenu.Raise(NotificatonType::RemoveFriend, "Ada");
    Hear("Ada");
    TapAndWait("OkButton");
    EXPECT_FALSE(AsksAbout("Ada"));
}

TEST_F(FriendRequests, LeaveTheHomeInPeaceHoweverManyCome) {
    Begin();
    int asked = 0;
    for (Hear("Ada"); AsksAbout("Ada"); Hear("Ada")) {
        ASSERT_LE(++asked, 5);
        TapAndWait("CloseButton");
        EventManager::OnNotificatonFriendQuestMainMenu.Raise(NotificatonType::RemoveFriend, "Ada");
    }
    EXPECT_EQ(asked, 5);
}

TEST_F(FriendRequests, WaitWhileARaceLeadsPastTheHome) {
    MenuEntry::Current().LayerToShowOnExit = OutGameLayer::PVPRankLayer;
    Begin();
    Hear("Ada");
    EXPECT_FALSE(AsksAbout("Ada"));
    Settle(QuickShowStack({LayerType::GarageLayer}, ShowLayerType::PopupFullScreen));
    Settle(CloseTopLayer());
    EXPECT_TRUE(AsksAbout("Ada"));
}

}  // namespace
}  // namespace menu
