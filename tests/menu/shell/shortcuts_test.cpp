#include "common/events/static_event_broker.h"
#include "data/config/unlock_queries.h"
#include "data/records/chests/chest_config.h"
#include "engine/gui/text/text.h"
#include "engine/platform/device.h"
#include "menu/shell/open.h"
#include "menu/shell/shortcuts/event_banner.h"
#include "net/store/progress/live_events.h"
#include "services/time/server_clock.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

class Shortcuts : public ShellTest {
protected:
    void Open(int level = 30) {
        DataManagerStatic::PlayerData()->Level = level;
        Settle(ShowMainPvpLayer());
    }
    static bool IsVisible(std::string_view name) { return !!ScreenReader::Find(name); }
    bool SeesText(std::string_view text) {
        return RunUntil([text] { return !!ScreenReader::FindText(text); });
    }
};

TEST_F(Shortcuts, OpenTheirFeatureOrSayWhatIsMissing) {
    AddTemplates(
        "Prefabs/Layers/DailyGiftLayer: {use: ui/PopupLayer, type: DailyGiftLayer, title: Gifts, LayerBase: {}}");
    Open(2);
    TapAndWait("Gift");
    EXPECT_EQ(Screen(), LayerType::DailyGiftLayer);
    PressKey(Key::Escape);
    Settle();
    Device::SetNetworkReachability(Reachability::Lan);
    Tap("Missions");
    EXPECT_TRUE(SeesText("Reach level 3 to unlock Missions"));
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    Device::SetNetworkReachability(Reachability::None);
    TapAndWait("Missions");
    EXPECT_EQ(Screen(), LayerType::PopupNoInternetLayer);
}

TEST_F(Shortcuts, ThePanelUnrollsAndATapBesideItClosesItOnTheMap) {
    Open();
    EXPECT_FALSE(IsVisible("Friends"));
    TapAndWait("MoreButton");
    EXPECT_TRUE(IsVisible("Friends") && IsVisible("Settings"));
    TapAndWait("MoreButton");
    EXPECT_FALSE(IsVisible("Friends"));

    TapAndWait("Campaign");
    TapAndWait("MoreButton");
    Tap(Vector2(300, 900));
    Settle();
    EXPECT_FALSE(IsVisible("Friends"));
}

TEST_F(Shortcuts, FreeGoldCountsDownAndThenCallsThePlayer) {
    const auto player = DataManagerStatic::PlayerData();
    player->LastTimeGetFreeGold = RequestResponeHandler::UtcNow();
    Open();
    EXPECT_TRUE(IsVisible("CountDownGO"));
    EXPECT_FALSE(IsVisible("FreeGO") || IsVisible("EventBanner/Dot"));

    player->LastTimeGetFreeGold = player->LastTimeGetFreeGold.AddDays(-2);
    TapAndWait("EventBanner");
    EXPECT_EQ(Screen(), LayerType::ShopCashLayer);
    Settle(CloseTopLayer());
    EXPECT_TRUE(IsVisible("FreeGO") && IsVisible("EventBanner/Dot"));
}

TEST_F(Shortcuts, AnEventThatIsOverShowsOnceMoreAtTheHomeAndNotBesideTheMap) {
    Open();
    TapAndWait("Campaign");
    const auto begun = RequestResponeHandler::UtcNow().AddDays(-3);
    DataManagerStatic::SetEvents(
        New<GetEventsResponseData>({.GoldEvent = {New<EventDetail>({.ID = 1, .SubID = 1, .TimeStart = begun})}}));
    for (const auto& [tab, isSeen] : {std::pair("Home", true), {"Campaign", false}, {"Home", false}}) {
        TapAndWait(tab);
        EXPECT_EQ(SeesText("Last chance"), isSeen) << tab;
    }
}

TEST_F(Shortcuts, TheFreeChestComesBackAtFiveInTheMorning) {
    const struct {
        DateTime Claimed;
        DateTime Next;
    } claims[] = {{DateTime(2026, 5, 3, 4, 59, 0), DateTime(2026, 5, 3, 5, 0, 0)},
                  {DateTime(2026, 5, 3, 5, 0, 0), DateTime(2026, 5, 4, 5, 0, 0)},
                  {DateTime(2026, 5, 31, 23, 0, 0), DateTime(2026, 6, 1, 5, 0, 0)}};
    for (const auto& claim : claims) EXPECT_EQ(MM_EventElement::CalculateNextResetTime(claim.Claimed), claim.Next);
}

}  // namespace
}  // namespace menu
