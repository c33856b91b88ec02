/*
 * Checks the two notices shown when the player can't afford something. The fixture sets a known
 * balance and replaces the shop openers by recorders, so a test can read which section was asked
 * for without opening a real shop. Each notice is shown first and filled afterwards, because its
 * layer can be fetched once it exists.
 */
#include "ui/popups/currency_shortfall.h"

#include "data/records/player/player_data.h"
#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/screen_chores.h"

namespace ui {
namespace {

class ShortfallTest : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        DataManagerStatic::SetPlayerData(New<PlayerData>({.Gold = 40, .Cash = 1200}));
        // Both openers write to one list; the flag tells them apart.
        ShopSlots::ShowShopCashLayer.Set(
            [this](ShopCashTabType section, Action<>) { Shops.emplace_back(section, false); });
        ShopSlots::ShowShopCashWithBackLayer.Set(
            [this](ShopCashTabType section, List<LayerType>) { Shops.emplace_back(section, true); });
    }

    using Visits = std::vector<std::pair<ShopCashTabType, bool>>;
    Visits Shops;  ///< The section, and whether there was a way back.
};

TEST_F(ShortfallTest, TheNoticeLeadsToItsCurrencyAndStaysUntilClosed) {
    int cancels = 0;
    Show({LayerType::PopupNotEnoughCurrency});
    const auto notice =
        QuorUtils::GetIndividualLayer<PopupNotEnoughCurrencyLayer>(LayerType::PopupNotEnoughCurrency).value();
    notice->SetupData(
        {.CurrencyId = CurrencyId::Cash, .CurrentValue = 5, .RequiredValue = 9000, .OnCancel = [&] { ++cancels; }});
    EXPECT_EQ(Named<Text>("RequiredValueTxt")->GetText(), "9,000");

    Tap("BuyButton");
    EXPECT_EQ(Shops, (Visits{{ShopCashTabType::CASH, true}}));
    // The notice is still on the stack after its buy button, ready for the player's return.
    EXPECT_EQ(Stack().size(), 2);
    Tap("CloseButton");
    Settle();
    EXPECT_EQ(Stack().size(), 1);
    // One call comes from the buy button and one from closing.
    EXPECT_EQ(cancels, 2);
}

TEST_F(ShortfallTest, TheShortNoticeReadsTheBalance) {
    Show({LayerType::PopupMoreCurrency});
    QuorUtils::GetIndividualLayer<PopupMoreCurrency>(LayerType::PopupMoreCurrency)
        .value()
        ->SetupData({MoreCurrency::Gold, 1500});
    // The 40 is the player's gold; the caller passes just the price.
    EXPECT_EQ(Named<Text>("PriceText")->PlainText(), "40 / 1,500");
    Tap("BuyButton");
    EXPECT_EQ(Shops, (Visits{{ShopCashTabType::GOLD, false}}));
}

}  // namespace
}  // namespace ui
