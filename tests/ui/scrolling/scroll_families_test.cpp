/*
 * Drives three kinds of long list through one set of checks, then looks at single traits of the
 * dynamic list and of a carousel. The shared fixture builds the list named by the test parameter,
 * and its helpers hide which kind it is: they look up each possible component and use the one they
 * find. Rows are read back from where they lie on the screen, not from the list's own records, so
 * a wrongly placed or wrongly filled row shows up. Movements and jumps need simulated time to pass
 * before the rows are read.
 */
#include <algorithm>
#include <map>

#include "engine/gui/layout/layout_group.h"
#include "tests/gallery/widgets/numbered_rows.h"
#include "tests/support/content/gui_test.h"

namespace ui {
namespace {

using namespace gallery;
using testing::ElementsAre;

/// Lists of 1,000 rows, 110 apart, in a view that is 600 high.
class ScrollFamilyTest : public test::GuiTest, public testing::WithParamInterface<std::string> {
protected:
    // The parameter is the name of the gallery template, and three frames pass so that the rows
    // are laid out before a test reads them.
    ScrollFamilyTest() {
        ShowScreen("{use: gallery/" + GetParam() + ", name: List, anchor: center}");
        RunFrames(3);
    }

    /// From the top down.
    static std::vector<int> RowsInSight() {
        // Screen y grows upwards, so the descending order puts the top row first. Two rows at
        // exactly the same height would share a key and count as one.
        std::map<float, int, std::greater<>> rows;
        for (const auto& row : Named("List")->FindAllInChildren<NumberedRow>()) {
            const Rect area = RectTransform::Of(row)->ScreenRect();
            // A row that shows only in part counts as well: at rest the sixth row starts at 550 of
            // 600 and is still in the result.
            if (area.Overlaps(AreaOf("List"))) rows[area.Min().y] = row->Data();
        }
        std::vector<int> numbers;
        for (const auto& row : rows) numbers.push_back(row.second);
        return numbers;
    }

    static void ExpectAFullViewInOrder() {
        const auto rows = RowsInSight();
        // A failed assertion leaves only this helper; the calling test goes on.
        ASSERT_GE(rows.size(), 5U);
        // Looks for the first neighbours that do not differ by one, such as 4 and 6. Reaching the
        // end means that there is no gap, repeat or swap.
        EXPECT_EQ(std::ranges::adjacent_find(rows, [](int above, int below) { return below != above + 1; }),
                  rows.end());
        // Inactive rows are counted too, so a list that made a row for each of its 1,000 entries,
        // or kept hiding old ones, would fail here.
        EXPECT_LE(Named("List")->FindAllInChildren<NumberedRow>(Inactive::Include).size(), 10U);
    }

    // The dynamic list finds its target by a hash made from the row number, where the other two
    // take the number itself.
    static void JumpTo(int row) {
        const auto list = Named("List");
        if (const auto cells = list->Find<CellWindow>()) cells->JumpToIndex(row);
        if (const auto window = list->Find<SlidingWindow>()) window->JumpToIndex(row);
        if (const auto dynamic = list->Find<DynamicScrollViewData>())
            dynamic->JumpToElementTop(DynamicScrollViewPlaceHolder::HashOf(row));
    }

    static void ShowRows(int count) {
        const auto list = Named("List");
        if (const auto cells = list->Find<NumberedCellWindow>()) cells->ShowRows(count);
        if (const auto window = list->Find<NumberedSlidingWindow>()) window->ShowRows(count);
        if (const auto dynamic = list->Find<NumberedDynamicList>()) dynamic->ShowRows(count);
    }
};

TEST_P(ScrollFamilyTest, FollowsTheFingerAndGlidesOnAfterAFling) {
    EXPECT_THAT(RowsInSight(), ElementsAre(0, 1, 2, 3, 4, 5));

    const Vector2 low = AreaOf("List").Min() + Vector2(200, 50);
    const Vector2 high = low + Vector2(0, 500);
    // The finger moves 500 up, which is about 4.5 rows of 110, so row 4 should lead at release,
    // give or take one.
    Flick(low, high);
    const int atRelease = RowsInSight().front();
    EXPECT_NEAR(atRelease, 4, 1);
    RunSeconds(5);
    // The finger is gone by now, so these further rows can come only from the glide.
    EXPECT_GT(RowsInSight().front(), atRelease + 2);
    ExpectAFullViewInOrder();

    // Three flings back are more than the way out, so the list must stop at its start with row 0
    // at the very top.
    for (int fling = 0; fling < 3; ++fling) {
        Flick(high, low);
        RunSeconds(5);
    }
    EXPECT_THAT(RowsInSight(), ElementsAre(0, 1, 2, 3, 4, 5));
}

TEST_P(ScrollFamilyTest, ShowsTheRightRowsAfterJumpsAndNewData) {
    // Row 999 is the last and cannot be at the top of a full view, hence the test asks only that
    // the row is in sight.
    for (const int row : {500, 999, 2}) {
        JumpTo(row);
        RunSeconds(2);
        EXPECT_THAT(RowsInSight(), testing::Contains(row));
        ExpectAFullViewInOrder();
    }
    // The list stands far beyond the new end when it shrinks to three rows, so it has to come back
    // by itself.
    JumpTo(700);
    ShowRows(3);
    RunSeconds(2);
    EXPECT_THAT(RowsInSight(), ElementsAre(0, 1, 2));
}

INSTANTIATE_TEST_SUITE_P(, ScrollFamilyTest, testing::Values("CellWindow", "SlidingWindow", "DynamicList"),
                         [](const auto& family) { return family.param; });

using ScrollListTest = test::GuiTest;

TEST_F(ScrollListTest, TwoDynamicListsWithOneTemplateKeepTheirOwnCells) {
    ShowScreen(
        "[{use: gallery/DynamicList, name: A, anchor: left}, {use: gallery/DynamicList, name: B, anchor: right}]");
    // Both lists are emptied before B is filled, so cells given up by A would turn up under B if
    // the two shared them.
    Named<NumberedDynamicList>("A")->ShowRows(0);
    Named<NumberedDynamicList>("B")->ShowRows(0);
    Named<NumberedDynamicList>("B")->ShowRows(4);

    for (const auto& item : Named<DynamicScrollViewData>("B")->ElementPlaceHolders) {
        EXPECT_TRUE(item->Element->GetObject()->IsWithin(Named("B")));
    }
}

// A view that gets another record has to load its pictures, and is bare for a frame.
TEST_F(ScrollListTest, ADynamicListThatIsFilledAgainKeepsItsViewsInPlace) {
    ShowScreen("{use: gallery/DynamicList, name: List}");
    const auto views = [] {
        return Named<DynamicScrollViewData>("List")->ElementPlaceHolders.Select(&DynamicScrollViewPlaceHolder::Element);
    };
    Named<NumberedDynamicList>("List")->ShowRows(5);
    Named<NumberedDynamicList>("List")->ShowRows(4);
    // Going from five rows to four comes first, so that the compared refill has the same count.
    // The comparison goes by position: the same views in another order would fail.
    const auto before = views();
    Named<NumberedDynamicList>("List")->ShowRows(4);
    EXPECT_EQ(views(), before);
}

TEST_F(ScrollListTest, CursorsPlaceItemsInLines) {
    // Neighbours are 430 apart across and 120 down: a cell of 400 by 100 plus the spacing of 30
    // and 20. With columns the second item goes below the first, as two cells need 220 of the 250,
    // and the third opens the next column.
    const std::tuple<std::string, Vector2, Vector2, Vector2> cases[] = {
        {"~", {285, -50}, {715, -50}, {285, -170}},  // Two fit in 1000, which leaves 85 at each side.
        {"gallery/rows", {200, -50}, {630, -50}, {200, -170}},
        {"gallery/middle_rows", {257, -50}, {687, -50}, {257, -170}},
        {"gallery/columns", {200, -50}, {200, -170}, {630, -50}},
    };
    for (const auto& [cursor, first, second, third] : cases) {
        const auto screen = ShowScreen(
            "{use: gallery/DynamicList, size: [1000, 250], DynamicScrollViewData: {Spacing: [30, 20], cursorAsset: " +
            cursor + "}}");
        const auto items = screen->FindInChildren<DynamicScrollViewData>()->ElementPlaceHolders;
        EXPECT_THAT(items.Slice(0, 3).Select(&DynamicScrollViewPlaceHolder::Position),
                    ElementsAre(first, second, third))
            << cursor;
    }
}

TEST_F(ScrollListTest, CarouselsWrapByOneSet) {
    ShowScene("gallery/widgets_lists");
    const auto content = Named<ScrollView>("InfiniteScrollRect")->Content();
    EXPECT_EQ(content->ChildCount(), 9);
    EXPECT_EQ(content->AnchoredPosition().x, -1230);
    // One set is 1230 wide. Past the right limit it is taken off, 5 - 1230 = -1225; past the left
    // one it is added, -1240 + 1230 = -10. The overshoot is kept, so the wrap causes no jump.
    for (const auto& [from, to] : {std::pair(5.0f, -1225.0f), {-1240.0f, -10.0f}}) {
        content->SetAnchoredX(from);
        RunFrames();
        EXPECT_EQ(content->AnchoredPosition().x, to);
    }
}

}  // namespace
}  // namespace ui
