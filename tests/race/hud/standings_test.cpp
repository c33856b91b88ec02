#include <array>

#include <gtest/gtest.h>

#include "race/hud/minimap/map_projection.h"
#include "race/hud/standings/leader_board_ui.h"

namespace race {
namespace {

TEST(LeaderBoardWindow, KeepsThePlayerInTheMiddleButAtTheEnds) {
    const std::array slots{0, 1, 2, 2, 2, 2, 3, 4};
    for (int place = 0; place < 8; ++place) EXPECT_EQ(LeaderBoardUI::PlayerSlot(place, 8), slots[place]) << place;
    EXPECT_EQ(LeaderBoardUI::PlayerSlot(2, 3), 4);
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
