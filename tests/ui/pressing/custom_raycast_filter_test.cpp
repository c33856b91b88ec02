/*
 * Taps buttons under a dimming filter and counts what the filter catches, while its allowed
 * rectangles are added to and cleared.
 */
#include "ui/pressing/custom_raycast_filter.h"

#include "tests/support/content/gui_test.h"

namespace ui {
namespace {

using DimMaskTest = test::GuiTest;

TEST_F(DimMaskTest, LetsTouchesThroughOnlyInsideTheAllowedRectangles) {
    ShowScreen("{use: gallery/DimMask}");
    const auto filter = Named<CustomRaycastFilter>("Dim");
    const auto second = Named<RectTransform>("Second");
    int caught = 0;
    filter->OnInteract += [&] { ++caught; };
    const auto reaches = [&](const char* button) {
        // An unchanged count means only that the filter let the tap by, not that the button
        // reacted.
        const int before = caught;
        Tap(AreaOf(button).Center());
        return caught == before;
    };

    EXPECT_TRUE(reaches("First"));
    EXPECT_FALSE(reaches("Second"));

    filter->AddRectAllow(second);
    EXPECT_TRUE(reaches("Second"));
    filter->RemoveAllRectAllow();
    EXPECT_TRUE(reaches("First"));
    EXPECT_FALSE(reaches("Second"));

    // First passed a moment ago, so this flag alone now closes its opening.
    filter->OffRectAllow = true;
    EXPECT_FALSE(reaches("First"));
}

}  // namespace
}  // namespace ui
