/*
 * Tests the steps of a purchase: whether the player can pay, whether the server is asked, and what
 * its reply means for a kept ad or a refusal. Buys runs a whole checkout with a made-up reply and
 * joins both questions in one result. A false from it can therefore mean that the request was
 * never made or that it did not succeed.
 */
#include "menu/shared/prices/checkout.h"

#include "menu/shared/ads/rewarded_ad.h"
#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/currency_shortfall.h"

namespace menu {
namespace {

class CheckoutTest : public MenuTest {
protected:
    /// Whether the server was asked and the reply then counts as a purchase. Without an answer nobody replies.
    bool Buys(Bill bill, std::optional<ReturnCode> answer = ReturnCode::OK) {
        bool isAsked = false;
        // The lambda stands for the request and runs only if the checkout gets that far. An empty
        // answer gives a null reply, as if the server had stayed silent.
        const auto reply = Await(CheckOut(std::move(bill), [&]() -> ApiCall<> {
            isAsked = true;
            return FinishedTask(answer ? New<HttpResponse<>>(*answer, nullptr, Json()) : nullptr);
        }));
        return isAsked && reply;
    }
};

TEST_F(CheckoutTest, WhoeverCannotPayIsOfferedTheFirstCurrencyThatIsShort) {
    DataManagerStatic::SetPlayerData(New<PlayerData>({.Gold = 40, .Cash = 1200}));
    std::vector<NotEnoughCurrencyData> offers;
    ShopSlots::ShowPopupMoreCurrencyLayer.Set([&](NotEnoughCurrencyData data, Action<>) { offers.push_back(data); });

    // The player has 40 gold and 1200 cash, so the gold is short by one and the cash just
    // suffices. Paying by cash or by an ad therefore passes without an offer.
    const Price price{.Cash = 1200, .Gold = 41};
    EXPECT_TRUE(Buys({.Costs = Rules::CostsOf(price, PriceType::Cash)}));
    EXPECT_TRUE(Buys({.Costs = Rules::CostsOf(price, PriceType::Ads)}));
    EXPECT_TRUE(offers.empty());

    EXPECT_FALSE(Buys({.Costs = Rules::CostsOf(price), .ShortfallId = "103_{0}_14_7"}));
    // Both are short now, and only the cash is offered, as it comes first. The {0} of the id is
    // filled with the currency: 2 for cash, where the gold above gave 1.
    EXPECT_FALSE(Buys({.Costs = Rules::CostsOf({.Cash = 1201, .Gold = 41}), .ShortfallId = "103_{0}_14_7"}));
    ASSERT_EQ(offers.size(), 2);
    EXPECT_EQ(offers[0].PopupID, "103_1_14_7");
    EXPECT_EQ(offers[0].CurrentValue, 40);
    EXPECT_EQ(offers[0].RequiredValue, 41);
    EXPECT_EQ(offers[1].PopupID, "103_2_14_7");
    EXPECT_EQ(offers[1].CurrencyId, CurrencyId::Cash);
}

TEST_F(CheckoutTest, AnAdCountsUntilSomebodyAnswersForIt) {
    constexpr auto ad = RewardedVideoType::FreeAvatar;
    KeepRewardedAd(ad);  // As if it had just been watched.
    // Two silent tries must leave the ad valid, since the player has watched it and got nothing.
    // The answered third one spends it.
    for (int silence = 0; silence < 2; ++silence) EXPECT_FALSE(Buys({.Ad = ad}, std::nullopt));
    EXPECT_TRUE(Buys({.Ad = ad}));
    EXPECT_FALSE(Await(WatchRewardedAd(ad))) << "It has been spent.";
}

TEST_F(CheckoutTest, AScreenMayTellOfARefusalInItsOwnWords) {
    std::vector<ReturnCode> told;
    const Bill bill{.Explain = [&](ReturnCode code) { told.push_back(code); }};
    EXPECT_TRUE(Buys(bill));
    // The same bill can be used again because Buys takes a copy. Explain is called for the refusal
    // alone, so told ends with one code.
    EXPECT_FALSE(Buys(bill, ReturnCode::AlreadyExisted));
    EXPECT_EQ(told, std::vector{ReturnCode::AlreadyExisted});
}

}  // namespace
}  // namespace menu
