#include <gtest/gtest.h>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/shop/ad_rewards.h"
#include "data/rules/player/new_account.h"
#include "engine/platform/screen.h"
#include "menu/shop/open.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "spare/menu/shop/contents/chest_info_cells.h"
#include "spare/menu/shop/tabbed/shop_cash_horizontal.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

class ShopTest : public MenuTest {
protected:
    void SetUp() override {
        Screen::Resize(540, 960);
        MenuTest::SetUp();
        DataManagerStatic::SetPlayerData(Rules::MakeNewAccount("me", DateTime::UtcNow()));
    }
    void PassFirstMap() {
        const auto map = New<MapProcessData>();
        for (int stage = 0; stage < ConfigData::GetMaxMatchOnMap(0); ++stage)
            map->MatchProcessData.Add(New<MatchProcessData>({.RaceResultValue = 1}));
        DataManagerStatic::PlayerData()->CampaignProcess = {map};
    }
    static bool IsOn(std::string_view tab) { return Named<Toggle>(tab)->IsOn(); }
    static bool IsSeen(std::string_view name) {
        const auto object = ScreenReader::Find(name);
        return object && ScreenReader::VisibleArea(object);
    }
};

TEST_F(ShopTest, TheTabsLeadToTheirSectionsAndFollowAPlayerWhoScrolls) {
    PassFirstMap();
    Settle(ShowShopCashLayer());
    EXPECT_TRUE(IsOn("ChestTab"));
    Tap("CashTab");
    Settle();
    EXPECT_TRUE(IsSeen("BigCashCell"));
    EXPECT_FALSE(IsSeen("NormalChestCell"));

    Drag({270, 600}, {270, 100});
    Drag({270, 600}, {270, 100});
    RunSeconds(2);
    EXPECT_TRUE(IsOn("ChestTab"));
    for (int drag = 0; drag < 12 && !IsOn("CashTab"); ++drag) {
        Drag({270, 200}, {270, 400});
        RunSeconds(2);
    }
    EXPECT_TRUE(IsOn("CashTab"));

    // A reload keeps the player's place.
    EventManager::UpdateLocalDataDone.Raise();
    RunFrames(2);
    EXPECT_TRUE(IsOn("CashTab"));
    EXPECT_TRUE(IsSeen("SmallCashCell"));
}

TEST_F(ShopTest, WithoutChestsItOpensOnTheFreeGold) {
    Settle(ShowShopCashLayer({ShopCashTabType::CHEST}));
    EXPECT_TRUE(IsOn("GoldTab"));
    EXPECT_TRUE(IsSeen("FreeGoldCell"));
    EXPECT_FALSE(IsSeen("NormalChestCell"));
    Settle(ShowShopCashLayer({ShopCashTabType::NONE}));
    for (const auto* const tab : {"ChestTab", "GoldTab", "CashTab"}) EXPECT_FALSE(IsOn(tab)) << tab;
}

TEST_F(ShopTest, TheContentsFoldAndTellOnlyOfThisChest) {
    const auto open = [&](const String& id) {
        Settle(ShowPopupChestInfoLayer({.ChestItem = ConfigData::GetChestItemById(id)}));
    };
    open("7");
    EXPECT_TRUE(ScreenReader::FindText("2%"));
    Tap("CarHeadCell");
    Settle();
    EXPECT_FALSE(IsSeen("CarChanceCell"));
    EXPECT_TRUE(IsSeen("AccessoryChanceCell"));

    open("1001");
    EXPECT_TRUE(IsSeen("CarChanceCell"));
    EXPECT_TRUE(ScreenReader::FindText("-")) << "it has nothing legendary";
    EXPECT_FALSE(ScreenReader::FindText("2%"));
    EXPECT_FALSE(IsSeen("UpperCars"));
}

TEST_F(ShopTest, AnOfferOfMoreGoldClosesItselfAndNothingElse) {
    Settle(ShowPopupMoreCurrencyLayer({.CurrentValue = 5, .RequiredValue = 5 + 20}));
    EXPECT_TRUE(IsSeen("Offer"));
    Settle(ShowPopupChestInfoLayer({.ChestItem = ConfigData::GetChestItemById("6")}));
    EventManager::UpdateLocalDataDone.Raise();
    Settle();
    EXPECT_EQ(Stack(), (std::vector{LayerType::CampaignHorizontalLayer, LayerType::PopupChestInfoLayer}));

    Settle(ShowPopupMoreCurrencyLayer({.CurrentValue = 5, .RequiredValue = 5 + 21}));
    EXPECT_FALSE(IsSeen("Offer"));
    EXPECT_TRUE(IsSeen("NoAdsNote"));
}

TEST_F(ShopTest, ASwipeTurnsThePagesOfTheTabbedShopPastALockedOne) {
    ShowScene("gallery/tabbed_shop");
    const auto shop = Named<ShopCashHorizontal>("Shop");
    shop->SetupData({ShopCashTabType::CHEST});
    RunSeconds(0.5);
    EXPECT_TRUE(IsOn("GoldTab"));
    const auto swipe = [&](float from, float to) {
        Drag({from, 300}, {to, 300});
        RunSeconds(0.5);
    };
    swipe(400, 250);
    EXPECT_TRUE(IsOn("GoldTab")) << "too short";
    swipe(400, 200);
    EXPECT_TRUE(IsOn("CashTab"));
    EXPECT_TRUE(IsSeen("CashBigPack"));
    swipe(400, 200);
    EXPECT_TRUE(IsOn("GoldTab"));

    PassFirstMap();
    shop->SetupData({ShopCashTabType::CHEST});
    RunSeconds(0.5);
    EXPECT_TRUE(IsSeen("NormalChest"));
    EXPECT_TRUE(IsSeen("Chests"));
    Draw("tabbed_shop");
}

TEST_F(ShopTest, APlainListShowsTheAccessoriesThatItIsGiven) {
    ShowScene("gallery/chest_accessories");
    const auto list = Named<PopupChestInfoCellsData>("Accessories");
    const auto accessories = ConfigData::GetCarAllAccessories(102);
    list->SetupData(accessories);
    list->SetupData({accessories[2], accessories[0]});
    RunSeconds(0.5);
    List<Shared<Accessory>> shown;
    for (const auto& cell : list->FindAllInChildren<AccessoryItemOrigin>()) shown.Add(cell->GetCellData());
    EXPECT_EQ(shown, (List<Shared<Accessory>>{accessories[2], accessories[0]}));
    Draw("chest_accessories");
}

}  // namespace
}  // namespace menu
