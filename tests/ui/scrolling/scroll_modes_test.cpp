// The two recycling lists as grids, on their side, and looping.

#include <algorithm>
#include <map>

#include "tests/gallery/widgets/numbered_rows.h"
#include "tests/support/content/gui_test.h"

namespace ui {
namespace {

// One list set-up: Components go on the list itself and Content on its child. The remaining fields
// tell the shared test what to expect of it.
struct ScrollMode {
    std::string Name;
    std::string Components;
    std::string Content;
    Vector2 Forward;  ///< Where the finger goes to reach later items.
    // Scales the expected counts, so it must match the number of squares that the content places
    // side by side.
    int PerLine = 1;
    bool Loops = false;
    // When false, the test skips its jumps and goes straight on to the new data.
    bool CanJump = true;
};

constexpr int ModeItemCount = 1000;
constexpr Vector2 FingerUp{0, 1};
constexpr Vector2 FingerLeft{-1, 0};
constexpr Vector2 FingerRight{1, 0};

// Doubled braces come out as single ones, so only the last pair is a placeholder and takes the
// extra fields.
std::string CellsWith(std::string_view fields) {
    return fmt::format(
        "TorvicScroll: {{contentPanel: Content}}, NumberedCellWindow: {{scrollTrans: ., layoutGroup: Content, "
        "cellSource: 'template:gallery/NumberedSquare', {}}}",
        fields);
}

std::string SlidingAlong(std::string_view axis) {
    return fmt::format("TorvicInfinitiScroll: {{scrollType: {}}}, NumberedSlidingWindow: {{layoutGroup: Content}}",
                       axis);
}

// The rows are reversed, so their later items lie to the left and the finger goes right. The
// flexible grid names no column count but still gets three: 3 * 190 + 2 * 10 = 590 fits into its
// width of 600.
std::vector<ScrollMode> ScrollModes() {
    const std::string top = "pivot: [0.5, 1], ";
    const std::string grid = "grid: {cellSize: [190, 190], spacing: 10";
    const std::string row = "row: {spacing: 10, reversed: true}";
    const std::string source =
        "anchor: center, size: [600, 600], children: {use: gallery/NumberedSquare, name: ItemSource}, ";
    return {
        {"CellGrid", top + CellsWith("minCellSize: 18"), "anchor: top, " + grid + ", columns: 3}", FingerUp, 3},
        {"CellFlexibleGrid", top + CellsWith("minCellSize: 18"), "anchor: top, width: 600, " + grid + "}", FingerUp, 3},
        {"CellRow", CellsWith("minCellSize: 6"), "anchor: center, " + row, FingerRight},
        {"CellSidewaysGrid", CellsWith("minCellSize: 18"), "anchor: center, " + grid + ", rows: 3}", FingerLeft, 3},
        {"CellLoop", top + CellsWith("minCellSize: 6, canLoop: true"), "anchor: top, column: 10", FingerUp, 1, true},
        {"SlidingGrid", SlidingAlong("Vertical"), source + grid + ", columns: 3}", FingerUp, 3},
        {"SlidingRow", SlidingAlong("Horizontal"), source + row, FingerRight, 1, false, false},
        {"SlidingSidewaysGrid", SlidingAlong("Horizontal"), source + grid + ", rows: 3}", FingerLeft, 3, false, false},
    };
}

/// Squares that are 200 apart, in a view that holds three lines of them.
class ScrollModeTest : public test::GuiTest, public testing::WithParamInterface<ScrollMode> {
protected:
    ScrollModeTest() {
        const auto& mode = GetParam();
        // Only the single rows have FingerRight, and they get a view 200 high, enough for one line
        // of squares.
        ShowScreen(
            fmt::format("{{name: List, anchor: center, size: [600, {}], style: well, RectClip: {{}}, {}, "
                        "children: {{name: Content, {}}}}}",
                        mode.Forward == FingerRight ? 200 : 600, mode.Components, mode.Content));
        RunSeconds(2);
    }

    /// Line by line, in the order of reading.
    static std::vector<int> ItemsInSight() {
        // The first key grows towards later items, against the finger. With the finger going up,
        // squares at y 400 and 200 get -400 and -200, so the upper one comes first. The second key
        // orders a line from left to right, or from top to bottom in a sideways list.
        const Vector2 forward = GetParam().Forward;
        std::map<std::pair<float, float>, int> items;
        for (const auto& item : Named("List")->FindAllInChildren<gallery::NumberedRow>()) {
            const Rect area = RectTransform::Of(item)->ScreenRect();
            const float across = forward == FingerUp ? area.Min().x : -area.Min().y;
            // Squares of one line must agree exactly in the first key, or the second would not
            // decide their order.
            if (area.Overlaps(AreaOf("List"))) items[{-glm::dot(area.Min(), forward), across}] = item->Data();
        }
        std::vector<int> numbers;
        for (const auto& item : items) numbers.push_back(item.second);
        return numbers;
    }

    static void ExpectAFullViewInOrder() {
        const auto items = ItemsInSight();
        EXPECT_GE(std::ssize(items), 3 * GetParam().PerLine);
        // The remainder lets 0 follow 999, as it does where a looping list passes its end. It fits
        // only a list of ModeItemCount items.
        const auto isGap = [](int item, int next) { return next != (item + 1) % ModeItemCount; };
        EXPECT_EQ(std::ranges::adjacent_find(items, isGap), items.end()) << testing::PrintToString(items);
    }

    void Fling(float direction) {
        // The flick runs from 250 on one side of the centre to 250 on the other, 500 in all; a
        // direction of -1 swaps the ends and leads to earlier items.
        const Vector2 reach = GetParam().Forward * direction * 250.0f;
        Flick(PointOf("List") - reach, PointOf("List") + reach);
        RunSeconds(4);
        ExpectAFullViewInOrder();
    }
};

INSTANTIATE_TEST_SUITE_P(, ScrollModeTest, testing::ValuesIn(ScrollModes()),
                         [](const auto& mode) { return mode.param.Name; });

TEST_P(ScrollModeTest, ShowsTheRightItemsAfterFlingsJumpsAndNewData) {
    const auto& mode = GetParam();
    const auto cells = Named("List")->Find<gallery::NumberedCellWindow>();
    const auto window = Named("List")->Find<gallery::NumberedSlidingWindow>();
    ExpectAFullViewInOrder();
    EXPECT_THAT(ItemsInSight(), testing::Contains(0));

    Fling(1);
    Fling(1);
    // Two flings must pass at least six lines, which is item 6 in a single line and item 18 in a
    // grid of three.
    EXPECT_GE(ItemsInSight().at(0), 6 * mode.PerLine);
    for (int fling = 0; fling < 4; ++fling) Fling(-1);
    // Four flings back outweigh the two forward. A looping list runs past 0 into the high numbers,
    // and the others stop at 0.
    EXPECT_EQ(ItemsInSight().at(0) > ModeItemCount / 2, mode.Loops);
    EXPECT_EQ(ItemsInSight().at(0) == 0, !mode.Loops);

    // The targets include the last item, short hops near the start and a place close to the end,
    // where the view must still be full.
    for (const int item : mode.CanJump ? std::vector{500, 999, 2, 1, 4, 992} : std::vector<int>{}) {
        SCOPED_TRACE(item);
        // The list has one of the two components, so a null cells means that window is set.
        cells ? cells->JumpToIndex(item) : window->JumpToIndex(item);
        RunSeconds(2);
        EXPECT_THAT(ItemsInSight(), testing::Contains(item));
        ExpectAFullViewInOrder();
    }

    // A last line that is not full can be reached too.
    cells ? cells->ShowRows(20) : window->ShowRows(20);
    RunSeconds(2);
    EXPECT_THAT(ItemsInSight(), testing::Contains(0));
    // A loop has no last item to stop at, and with 20 items its step from 19 to 0 would count as a
    // gap in the order check.
    if (mode.Loops) return;
    // In a grid, 20 items make six full lines and a seventh with only 18 and 19.
    for (int fling = 0; fling < 7; ++fling) Fling(1);
    EXPECT_EQ(ItemsInSight().back(), 19);
}

}  // namespace
}  // namespace ui
