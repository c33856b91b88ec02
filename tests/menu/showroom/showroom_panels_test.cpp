#include "engine/platform/screen.h"
#include "menu/showroom/hud/screen_orientation.h"
#include "menu/showroom/money/currency.h"
#include "menu/showroom/panels/layer_stack.h"
#include "menu/showroom/players/player_list.h"
#include "net/store/player.h"
#include "services/events/friend_events.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/fitters/screen_fitters.h"

namespace menu {
namespace {

using ShowRoomScreens = test::WithRoot<test::GuiTest>;

struct OpenPanel : Tracked, IShowRoomLayer {
    void Show() override { ShowRoomLayerManager::Instance()->Add(this); }
    void Hide() override { ShowRoomLayerManager::Instance()->RemoveLastLayer(this); }
};

TEST_F(ShowRoomScreens, APanelThatClosesBelowAnotherLeavesThatOpen) {
    LoadObjects("{ShowRoomLayerManager: {}}");
    const auto layers = ShowRoomLayerManager::Instance();
    OpenPanel lower;
    OpenPanel upper;
    lower.Show();
    upper.Show();
    lower.Hide();
    EXPECT_EQ(layers->GetCurrentLayer(), &upper);
    layers->HideCurrentLayer();
    EXPECT_FALSE(layers->IsAnyLayerActive());
}

constexpr auto ScreenThatTurns =
    R"([{name: Menu, canvas: 0, LayerManager: {}}, {name: ShowRoom, canvas: 1, CanvasScalerCustom: {canvas: .},
    ShowRoom_ScreenOrientation: {canvasScaler: ., ChangeScreenOrientationButton: Turn},
    children: {name: Turn, size: 100, box: white, button: true}}])";

TEST_F(ShowRoomScreens, ReloadsKeepTheLyingScreenAsItIs) {
    LoadObjects(ScreenThatTurns);
    RunFrames(2);
    const auto scaler = Scenes::Find<CanvasScalerCustom>();
    const auto screen = Scenes::Find<ShowRoom_ScreenOrientation>();
    const auto upright = scaler->ReferenceResolution;
    Tap("Turn");
    for (int reload = 0; reload < 3; ++reload) {
        screen->SetAdaptiveScreenOrientationLayout();
        RunFrames(2);
        EXPECT_EQ(scaler->ReferenceResolution, Vector2(upright.y, upright.x));
        EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeLeft);
    }
    screen->GetObject()->SetActive(false);
    RunFrames(2);
    EXPECT_EQ(scaler->ReferenceResolution, upright);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
}

TEST_F(ShowRoomScreens, AWideWindowShowsTheLyingScreenAndStaysWide) {
    Screen::Resize(1600, 900);
    LoadObjects(ScreenThatTurns);
    const auto scaler = Scenes::Find<CanvasScalerCustom>();
    const auto screen = Scenes::Find<ShowRoom_ScreenOrientation>();
    RunFrames(2);
    screen->SetAdaptiveScreenOrientationLayout();
    RunFrames(2);
    EXPECT_GT(scaler->ReferenceResolution.x, scaler->ReferenceResolution.y);
    screen->GetObject()->SetActive(false);
    RunFrames(2);
    EXPECT_EQ(Screen::Size(), Vector2(1600, 900));
}

TEST_F(ShowRoomScreens, TheMoneyFollowsAlsoAfterItWasHidden) {
    DataManagerStatic::SetPlayerData(New<PlayerData>({.Gold = 5, .ShowRoomMoney = 1000}));
    ShowScreen(
        "{ShowRoom_Currency: {goldTxt: Gold, showroomMoneyTxt: Money}, children: [{name: Gold, text: ''},"
        " {name: Money, text: ''}]}");
    const auto counters = Scenes::Find<ShowRoom_Currency>()->GetObject();
    counters->SetActive(false);
    counters->SetActive(true);
    ShowRoomEventManager::UpdateCurrency(500, 2, true);
    RunSeconds(1.5);
    EXPECT_EQ(Named<Text>("Gold")->GetText(), "7");
    EXPECT_EQ(Named<Text>("Money")->GetText(), "1,000") << "until the first icon lands";
    ShowRoomEventManager::UpdateCurrencyText.Raise();
    RunSeconds(1.5);
    EXPECT_EQ(Named<Text>("Money")->GetText(), "1,500");
}

TEST_F(ShowRoomScreens, AListThatClosesWhileItAsksWhoIsOnlineIsDoneWithThat) {
    EventManager::CheckAccountsOnline.Set([](List<String>) -> Task<Shared<CheckAccountsOnlineResponseData>> {
        co_await NextFrame();
        co_return nullptr;
    });
    const auto players = SceneObject::Create("Players")->Add<ShowRoomPlayerList>();
    players->LoadCheckOnlineAccountData({"ada"});
    DestroyNow(players->GetObject());
    RunFrames(3);  // An error in the log would fail the test.
}

}  // namespace
}  // namespace menu
