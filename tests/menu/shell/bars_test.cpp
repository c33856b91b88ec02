#include "common/events/static_event_broker.h"
#include "engine/content/content.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/open.h"
#include "menu/garage/open.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shell/bars/bottom_bar.h"
#include "menu/shell/open.h"
#include "services/cache/menu_entry.h"
#include "services/events/player_events.h"
#include "services/events/screen_events.h"
#include "services/race/game_static.h"
#include "services/time/server_clock.h"
#include "services/user/user_data.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

class Bars : public ShellTest {
protected:
    void SetUp() override {
        StandIns.push_back("LobbyRoomLayer");
        ShellTest::SetUp();
        Settle(ShowMainPvpLayer());
        Broker().OnCompleteLoadingMainMenu.Raise();
        RunSeconds(1);
    }

    static BottomBarTabType Tab() { return Scenes::Find<BottomBarUIControll>()->GetBottomBarTabOn(); }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }
};

TEST_F(Bars, EachTabOpensItsScreenAndChoosesTheKindOfRace) {
    EXPECT_EQ(Tab(), BottomBarTabType::Pvp);
    const struct {
        const char* Name;
        LayerType Screen;
        GameMode Mode;
    } tabs[] = {{"Campaign", LayerType::CampaignHorizontalLayer, GameMode::PvE},
                {"Home", LayerType::MainPvPLayer, GameMode::PvP},
                {"BottomBarLayer/Shop", LayerType::ShopCashLayer, GameMode::PvE},
                {"BottomBarLayer/Garage", LayerType::GarageLayer, GameMode::PvE}};
    for (const auto& tab : tabs) {
        TapAndWait(tab.Name);
        EXPECT_EQ(Screen(), tab.Screen);
        EXPECT_EQ(GameStatic::Network(), tab.Mode) << tab.Name;
    }
}

TEST_F(Bars, TheCampaignIsNeverRacedOnline) {
    TapAndWait("GoldChip");
    EXPECT_EQ(Screen(), LayerType::ShopCashLayer);
    EXPECT_EQ(Tab(), BottomBarTabType::Shop);
    TapAndWait("Campaign");
    EXPECT_EQ(GameStatic::Network(), GameMode::PvE);
}

TEST_F(Bars, QuickTapsEndOnTheLastScreenAndItsTab) {
    for (const char* const tab : {"Campaign", "BottomBarLayer/Garage", "BottomBarLayer/Shop", "Campaign", "Home"})
        Tap(RectTransform::Of(ScreenReader::Find(tab))->ScreenRect().Center());
    Settle();
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EXPECT_EQ(Tab(), BottomBarTabType::Pvp);
}

TEST_F(Bars, ATabWhoseScreenDoesNotComeLeavesTheOldOneOn) {
    AddTemplates("Prefabs/Layers/GarageLayer: {use: ui/Layer}");
    TapAndWait("BottomBarLayer/Garage");
    Errors.Expect("GarageLayer");
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EXPECT_EQ(Tab(), BottomBarTabType::Pvp);
}

TEST_F(Bars, TheTabAndTheKindOfRaceFollowTheScreensWhicheverWayTheyCame) {
    Settle(ShowCampaignHorizontalLayer());
    EXPECT_EQ(Tab(), BottomBarTabType::Pve);
    EXPECT_EQ(GameStatic::Network(), GameMode::PvE);

    Settle(QuickShowStack({LayerType::LobbyRoomLayer}, ShowLayerType::PopupFullScreen));
    EXPECT_EQ(GameStatic::Network(), GameMode::PvP);
    Settle(CloseTopLayer());
    EXPECT_EQ(GameStatic::Network(), GameMode::PvE);
    EXPECT_EQ(Tab(), BottomBarTabType::Pve);
}

TEST_F(Bars, TheMainScreensTellTheRulesOfTheNextCampaignRace) {
    const auto tells = [](const char* rules) {
        return ScreenReader::Find("NextRace") &&
               Named<Image>("NextRace/Icon")->GetSprite() == Content::Load<Sprite>(rules);
    };
    EXPECT_TRUE(tells("campaign[mode_standard]"));
    UserData::SelectStage({0, 3});
    EXPECT_TRUE(tells("campaign[mode_rocket]"));
    TapAndWait("BottomBarLayer/Shop");
    EXPECT_FALSE(ScreenReader::Find("NextRace"));
    MenuEntry::Current().Raced = MenuEntry::RacedStage{{0, 3}};
    TapAndWait("BottomBarLayer/Home");
    EXPECT_TRUE(tells("campaign[mode_standard]")) << "After a race, the map moves on only when it opens.";
}

TEST_F(Bars, OtherScreensCanOpenOrOnlyMarkATab) {
    EventManager::SetBottomTglOn.Raise(BottomBarTabType::Garage, false);
    EXPECT_EQ(Tab(), BottomBarTabType::Garage);
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EventManager::SetBottomTglOn.Raise(BottomBarTabType::Pve, true);
    Settle();
    EXPECT_EQ(Screen(), LayerType::CampaignHorizontalLayer);
    EventManager::SetBottomTglOn.Raise(BottomBarTabType::ShowRoom, false);
    EXPECT_FALSE(Named<Toggle>("Campaign")->IsOn());
}

TEST_F(Bars, TheProfileMakesRoomUnderOtherScreens) {
    const auto widthOfGold = [] { return AreaOf("GoldChip").Size().x; };
    const float narrow = widthOfGold();
    EXPECT_TRUE(ScreenReader::Find("ProfileBlock"));
    Settle(ShowGarageLayerWithBack({}, {}));
    EXPECT_FALSE(ScreenReader::Find("ProfileBlock"));
    EXPECT_GT(widthOfGold(), narrow + 20);
}

TEST_F(Bars, AChangeOfMoneyCountsAndWaitsForTheFlight) {
    EventManager::OnCashChange.Raise(250, 20'250, false);
    RunSeconds(0.5);
    EXPECT_NE(TextOf("CashChip/Amount"), "20,250");
    RunSeconds(0.6);
    EXPECT_EQ(TextOf("CashChip/Amount"), "20,250");

    EventManager::OnGoldChange.Raise(50, 1'050, true);
    RunSeconds(1.2);
    EXPECT_EQ(TextOf("GoldChip/Amount"), "1,000");
    EventManager::OnChangeTextGold.Raise();
    RunSeconds(1.2);
    EXPECT_EQ(TextOf("GoldChip/Amount"), "1,050");

    EventManager::OnGoldChange.Raise(30, 1'080, true);
    RunSeconds(3.2);
    EXPECT_EQ(TextOf("GoldChip/Amount"), "1,080") << "without a flight";
}

TEST_F(Bars, EnergyComesBackWithTheTimeThatHasPassed) {
    const auto energy = DataManagerStatic::PlayerData()->EnergyData;
    energy->Amount = 20;
    energy->LastTimeGetEnergy = RequestResponeHandler::UtcNow().AddMinutes(-11);
    RunFrames(2);
    EXPECT_EQ(TextOf("EnergyChip/Amount"), "22/30");
    EXPECT_NEAR((RequestResponeHandler::UtcNow() - energy->LastTimeGetEnergy).TotalSeconds(), 60, 1);

    energy->Amount = energy->MaxEnergy;
    TapAndWait("EnergyChip");
    EXPECT_TRUE(ShowsText("Your energy is full."));
}

}  // namespace
}  // namespace menu
