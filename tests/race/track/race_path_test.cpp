#include <gmock/gmock.h>

#include "race/track/race_path_extension.h"
#include "spare/race/track/quad_tree.h"

namespace race {
namespace {

namespace Extension = RacePathExtension;

/// 100 round when closed, with samples at the distances 0, 10, 50 and 60.
RacePath OblongPath(bool isClosed = true) {
    return {{{0, 0, 0}, {0, 0, 10}, {40, 0, 10}, {40, 0, 0}},
            std::vector(4, Vectors::Up),
            {Vectors::Forward, Vectors::Right, Vectors::Back, Vectors::Left},
            isClosed};
}

TEST(RacePath, FractionsWrapOnACircuitAndStopAtTheEndsOfALine) {
    const struct {
        bool IsClosed;
        float Fraction;
        const char* Place;
        float Distance;
    } cases[] = {{true, 0, "[0, 0] - 0.000", 0},      {true, 1, "[0, 0] - 0.000", 0},
                 {true, 1.25f, "[1, 2] - 0.375", 25}, {true, -0.25f, "[3, 0] - 0.375", 75},
                 {true, 0.55f, "[2, 3] - 0.500", 55}, {false, -1, "[0, 0] - 0.000", 0},
                 {false, 2, "[2, 3] - 1.000", 60}};
    for (const auto& row : cases) {
        const RacePath path = OblongPath(row.IsClosed);
        const TimeOnPathData place = path.CalculatePercentOnPathData(row.Fraction);
        EXPECT_EQ(place.ToString(), row.Place) << row.Fraction;
        EXPECT_NEAR(path.GetDistance(place), row.Distance, 1e-3f) << row.Fraction;
    }
}

TEST(RacePath, ASearchSeesOnlyItsWindowAndTheSegmentsThatExist) {
    const Vector3 nearClosingSegment(20, 0, 1);
    EXPECT_FLOAT_EQ(OblongPath().GetClosestDistanceAlongPath(nearClosingSegment), 80);
    EXPECT_FLOAT_EQ(OblongPath(false).GetClosestDistanceAlongPath(nearClosingSegment), 30);
    EXPECT_FLOAT_EQ(Extension::GetClosestDistanceAlongPath(OblongPath(), nearClosingSegment, 20, 40), 30);
    EXPECT_FLOAT_EQ(Extension::GetClosestDistanceAlongPath(OblongPath(), {20, 0, 9}, 95, 105), 80);
    EXPECT_FLOAT_EQ(Extension::GetClosestDistanceAlongPath(OblongPath(), {1, 0, 4}, -5, 5), 4);
}

TEST(RacePath, CoordinatesAreToTheRightAndUpAndFlipWithThePath) {
    RacePath path({{0, 0, 0}, {0, 0, 0}, {0, 0, 10}}, std::vector(3, Vectors::Up), std::vector(3, Vectors::Forward),
                  false);
    EXPECT_EQ(RaceCoordinate({3, 2, 4}, path), RaceCoordinate(4, 3, 2));
    path.Revert();
    EXPECT_EQ(RaceCoordinate({3, 2, 4}, path), RaceCoordinate(6, -3, 2));
    EXPECT_EQ(RaceCoordinate({3, 2, 4}, Shared<RacePath>()), RaceCoordinate(1, 1, 1));
}

TEST(RacePath, RangesAndBoundsReachAcrossTheStart) {
    const RacePath path = OblongPath();
    for (const auto [distance, isInside] : {std::pair(95.0f, true), {105, true}, {50, false}, {90, false}}) {
        EXPECT_EQ(Extension::CheckDistanceInRange(path, distance, 90, 10), isInside) << distance;
    }
    EXPECT_EQ(Extension::Distance(path, 90, 5), 15);
    EXPECT_EQ(Extension::Distance(path, 7, 7), 100);

    const auto boundsOf = [&](LanePoint a, LanePoint b) {
        const LaneBounds bounds = Extension::CalculateBounds(path, std::array{a, b});
        return Vector4(bounds.Position, bounds.Extents);
    };
    EXPECT_EQ(boundsOf({98, -1}, {2, 3}), Vector4(0, 1, 2, 2));
    EXPECT_EQ(boundsOf({90, 0}, {2, 0}), Vector4(96, 0, 6, 0));
    EXPECT_EQ(boundsOf({30, 0}, {20, 0}), Vector4(25, 0, 5, 0));
}

TEST(QuadTree, ASplitSendsEachThingToItsOwnQuarter) {
    QuadTree<char> tree(0, {0, 0, 100, 100}, 2, 4);
    tree.Insert('a', {10, 10, 5, 5});
    tree.Insert('m', {48, 10, 5, 5});
    tree.Insert('b', {80, 80, 5, 5});

    std::vector<char> found;
    EXPECT_THAT(tree.Retrieve(found, {20, 20, 1, 1}), testing::ElementsAre('a', 'm'));
    found.clear();
    EXPECT_THAT(tree.Retrieve(found, {60, 60, 1, 1}), testing::ElementsAre('b', 'm'));
}

}  // namespace
}  // namespace race
