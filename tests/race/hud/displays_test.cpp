#include <array>

#include <gtest/gtest.h>

#include "race/hud/elements/element_animations.h"
#include "race/hud/minimap/map_projection.h"
#include "race/hud/standings/leader_board_ui.h"
#include "tests/support/allocation_counter.h"

namespace race {
namespace {

TEST(LeaderBoardWindow, KeepsThePlayerInTheMiddleButAtTheEnds) {
    const std::array slots{0, 1, 2, 2, 2, 2, 3, 4};
    for (int place = 0; place < 8; ++place) EXPECT_EQ(LeaderBoardUI::PlayerSlot(place, 8), slots[place]) << place;
    EXPECT_EQ(LeaderBoardUI::PlayerSlot(2, 3), 4);
}

TEST(ClockTexts, HaveTwoDigitsAPartAndAllocateNothing) {
    using namespace GameModeUIElementSharedProperties;
    EXPECT_EQ(GetClockMSFormat(3725), "02:05");
    EXPECT_EQ(GetClockHMSFormat(3725), "01:02:05");
    EXPECT_EQ(GetClockMSFormat(-1), "-01:-01");

    const test::AllocationCounter counter;
    const auto text = GetClockFormatText(75.456f);
    EXPECT_EQ(counter.Allocations(), 0);
    EXPECT_EQ(text, "01:15:45");
}

TEST(MapProjection, LaysTheLongestSpanBetweenTheAnchors) {
    const std::array<Vector3, 3> track{{{0, 5, 400}, {-100, 0, 200}, {0, 0, 0}}};
    const MapProjection map(track, {-100, 0}, {100, 0});

    EXPECT_LT(Distance(map.Point(track[2]), Vector2(-100, 0)), 0.01f);
    EXPECT_LT(Distance(map.Point(track[0]), Vector2(100, 0)), 0.01f);
    EXPECT_LT(Distance(map.Point(track[1]), Vector2(0, 50)), 0.01f);
    EXPECT_LT(Distance(map.Heading(Vectors::Forward) * Vectors::Up, Vectors::Right), 0.01f);
}

}  // namespace
}  // namespace race
