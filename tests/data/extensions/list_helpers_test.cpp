/*
 * Checks in-place list edits, random enum draws and the logged null check.
 */
#include "data/extensions/list_helpers.h"

#include "data/records/enums/progression_enums.h"
#include "data/records/values/price.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

using ListHelpers = test::EngineTest;

TEST_F(ListHelpers, RotateAndReplaceInPlace) {
    List<int> list{1, 2, 3};
    EXPECT_EQ(TUtilitis::ListMoveLastItemToFirst(list), 3);
    EXPECT_THAT(list, testing::ElementsAre(3, 1, 2));
    EXPECT_EQ(TUtilitis::ListMoveFirstItemToLast(list), 3);
    // With a single item nothing moves, and the result is 0 rather than the item.
    EXPECT_EQ(TUtilitis::ListMoveFirstItemToLast(List<int>{1}), 0);

    // Replaces the first match alone: 2 becomes 7 while 3 stays. Nothing exceeds 7 afterwards, so
    // 8 is appended.
    ListExtensions::ReplaceOrAdd(list, [](int item) { return item > 1; }, 7);
    ListExtensions::ReplaceOrAdd(list, [](int item) { return item > 7; }, 8);
    EXPECT_THAT(list, testing::ElementsAre(1, 7, 3, 8));
}

TEST_F(ListHelpers, ADrawSparesTheGreatestMemberAndAnAbsentRecordIsLogged) {
    // Repeated because a single draw could miss the greatest member by luck.
    for (int draw = 0; draw < 50; ++draw)
        EXPECT_NE(TUtilitis::GetRandomEnumValue<DifficultType>(), DifficultType::Hard);
    EXPECT_FALSE(DataManagerHelper::CheckNull(Shared<Price>()));
    Errors.Expect("Price!!!");
}

}  // namespace
}  // namespace data
