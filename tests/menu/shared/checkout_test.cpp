#include "menu/shared/prices/checkout.h"

#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/currency_shortfall.h"

namespace menu {
namespace {

class CheckoutTest : public MenuTest {};

TEST_F(CheckoutTest, WhoeverCannotPayIsOfferedTheFirstCurrencyThatIsShort) {
    DataManagerStatic::SetPlayerData(New<PlayerData>({.Gold = 40, .Cash = 1200}));
    std::vector<NotEnoughCurrencyData> offers;
    ShopSlots::ShowPopupMoreCurrencyLayer.Set([&](NotEnoughCurrencyData data, Action<>) { offers.push_back(data); });

    const Price price{.Cash = 1200, .Gold = 41};
    EXPECT_TRUE(CanPay({Rules::CostsOf(price, PriceType::Cash)}));
    EXPECT_TRUE(CanPay({Rules::CostsOf(price, PriceType::Ads)}));
    EXPECT_TRUE(offers.empty());

    EXPECT_FALSE(CanPay({Rules::CostsOf(price), "103_{0}_14_7"}));
    EXPECT_FALSE(CanPay({Rules::CostsOf({.Cash = 1201, .Gold = 41}), "103_{0}_14_7"}));
    ASSERT_EQ(offers.size(), 2);
    EXPECT_EQ(offers[0].PopupID, "103_1_14_7");
    EXPECT_EQ(offers[0].CurrentValue, 40);
    EXPECT_EQ(offers[0].RequiredValue, 41);
    EXPECT_EQ(offers[1].PopupID, "103_2_14_7");
    EXPECT_EQ(offers[1].CurrencyId, CurrencyId::Cash);
}

}  // namespace
}  // namespace menu
