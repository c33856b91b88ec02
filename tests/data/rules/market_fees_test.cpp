#include "data/rules/economy/market_fees.h"

#include "tests/support/game/sample_design.h"

namespace data {
namespace {

using MarketFeesTest = test::GameTest;

TEST_F(MarketFeesTest, RoundUp) {
    using Fees = QuorUtils::ListingFees;
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(0, true), (Fees{1, 10, 0}));
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(10, true), (Fees{1, 10, 9}));
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResultUpdate(95, false), (Fees{10, 20, 85}));
    EXPECT_EQ(QuorUtils::GetMarketListingFinalResult(100, false), (Fees{20, 2, 80}));
}

}  // namespace
}  // namespace data
