#include "spare/data/rules/economy/record_conversions.h"

#include <gtest/gtest.h>

namespace data {
namespace {

TEST(RecordConversions, RewardsOfOneKindAndItemMergeIntoANewLine) {
    const List<Shared<RewardItem>> lines{New<RewardItem>({.ItemId = 1, .Quantity = 2}),
                                         New<RewardItem>({.ItemId = 2, .Quantity = 9}),
                                         New<RewardItem>({.ItemId = 1, .QuantityMin = 4})};
    const auto merged = Helper::MergeRewardItems(lines);
    EXPECT_EQ(merged.Select([](const auto& line) { return line->Quantity; }), List<int>({6, 9}));
    EXPECT_EQ(merged[0]->QuantityMax, 4);
    EXPECT_EQ(lines[0]->Quantity, 2);
}

}  // namespace
}  // namespace data
