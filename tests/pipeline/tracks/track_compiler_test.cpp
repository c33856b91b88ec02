/*
 * Compiles small tracks from YAML and checks where things end up in the world. A CentreLine is
 * built first, and road width, land, placement and scenery are then worked out against it.
 * Positions along the track are distances or percentages of the lap, and positions across it are
 * positive to the right. The layout tests instead send whole files through the content build and
 * load the resulting scene.
 */
#include "engine/math/scalar.h"
#include "pipeline/core/yaml.h"
#include "pipeline/tracks/land.h"
#include "pipeline/tracks/placement.h"
#include "pipeline/tracks/recipe_values.h"
#include "pipeline/tracks/road.h"
#include "pipeline/tracks/scenery.h"
#include "tests/support/content/content_test.h"

namespace pipeline {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

Node TrackYaml(std::string_view text) {
    return ParseYaml(text, "test.tracks.yaml");
}

/// A square of 400 with rounded corners, to the right of the start.
CentreLine SquareLine() {
    return CentreLine(TrackYaml("corners: [[0, 200, 100], [400, 200, 100], [400, -200, 100], [0, -200, 100]]"));
}

TEST(TrackCompiler, CornersBecomeStraightsAndArcs) {
    const CentreLine line = SquareLine();
    // The sides add up to 1600. Each of the four corners of radius 100 replaces 200 of straight by
    // a quarter circle of 50π, which leaves 800 + 200π.
    EXPECT_NEAR(line.Length(), 800 + 200 * Math::Pi, 5);
    EXPECT_NEAR(line.CurvatureAt(20), 0, 1e-4f);
    // The first arc begins 100 before the corner at z = 200 and is about 157 long, so 180 lies on
    // it and 20 on the straight.
    EXPECT_NEAR(1 / line.CurvatureAt(180), 100, 2);
    EXPECT_TRUE(line.TurnsRight());
    // A right-angled turn of radius 100 begins 100 before its corner, but this corner is only 50
    // from the start.
    EXPECT_THAT([] { CentreLine(TrackYaml("corners: [[0, 50, 100], [400, 50, 10], [0, -200, 10]]")); },
                ThrowsMessage<ContentError>(HasSubstr("does not fit")));
}

TEST(TrackCompiler, PlacesRowsAndRepeats) {
    const CentreLine line = SquareLine();
    const RoadWidth width(TrackYaml("boundary: 14"), line);
    const struct {
        // Negative distances count back from the start. Half way round, the track runs towards -z,
        // so right is -x and an offset of -4 lands at x = 404. `until` includes its own value,
        // hence three places from -20 to 20.
        const char* Keys;
        std::vector<Vector3> Positions;
    } cases[] = {{"along: [10, -10], above: 1", {{0, 1, 10}, {0, 1, -10}}},
                 {"along: 50%, across: [-4, 4]", {{404, 0, 0}, {396, 0, 0}}},
                 {"along: 0, every: 50%", {{0, 0, 0}, {400, 0, 0}}},
                 {"along: 5, every: 20, times: 2", {{0, 0, 5}, {0, 0, 25}}},
                 {"along: -20, every: 20, until: 20", {{0, 0, -20}, {0, 0, 0}, {0, 0, 20}}}};
    for (const auto& row : cases) {
        Node placed;
        PlaceAlongTrack(TrackYaml(std::string("[{use: Box, ") + row.Keys + "}]"), line, width, placed);
        ASSERT_EQ(placed.Items().size(), row.Positions.size()) << row.Keys;
        for (std::size_t index = 0; const Node& object : placed.Items()) {
            EXPECT_LT(Distance(ValueOf<Vector3>(object.At("position")), row.Positions[index++]), 0.1f) << row.Keys;
            EXPECT_EQ(object.Members().size(), 3u) << "a key of the placement was left in";
        }
    }
}

TEST(TrackCompiler, ANarrowStretchDrawsInItsWallsAndWhatStandsAcrossIt) {
    const CentreLine line = SquareLine();
    // The stretch runs over the start line, from 90% of one lap to 10% of the next, so both 0 and
    // 5 before the end are narrow: 14 - 5.35 = 8.65.
    const RoadWidth width(TrackYaml("{boundary: 14, narrows: [{from: 90%, to: 110%, by: 5.35}]}"), line);
    EXPECT_FLOAT_EQ(width.BoundaryAt(line.Length() / 2), 14);
    EXPECT_FLOAT_EQ(width.BoundaryAt(0), 8.65f);
    EXPECT_FLOAT_EQ(width.BoundaryAt(line.Length() - 5), 8.65f);
    EXPECT_FLOAT_EQ(width.OffsetAt(0, -8), -4) << "in half the lanes";
    // Beyond the wall an offset shifts by the full narrowing, 20 - 5.35, instead of being scaled.
    EXPECT_FLOAT_EQ(width.OffsetAt(0, 20), 14.65f) << "beyond the wall";
}

TEST(TrackCompiler, PropsStandOnDryLandOffTheRoadAndOffEachOther) {
    const CentreLine line = SquareLine();
    const Land land(TrackYaml(R"({inside: {height: 20}, outside: {height: -9}, colors: green, steep: white,
                                  water: {level: -2, colors: blue}})"),
                    line);
    Node props;
    ScatterScenery(TrackYaml(R"([{model: house, along: 0, across: [-120, 5, 120], clear: 10},
                                 {model: tree, along: 4, across: 120},
                                 {model: boat, along: 40, across: [-120, 120], afloat: true}])"),
                   line, land, 14, props);

    // The land to the right, inside the track, is 20 high, and the land to the left lies at -9,
    // below the water at -2. Of the houses, the left one would be flooded and the one at 5 would
    // stand on the road. The tree is 4 from the remaining house, which keeps 10 clear. The boat
    // stays where there is water, at its level.
    ASSERT_EQ(props.Items().size(), 2u);
    EXPECT_LT(Distance(ValueOf<Vector3>(props.Items()[0].At("position")), {120, 20, 0}), 0.3f);
    EXPECT_LT(Distance(ValueOf<Vector3>(props.Items()[1].At("position")), {-120, -2, 40}), 0.3f);
}

class LayoutCompilerTest : public test::ContentTest {
protected:
    // Adds the layouts together with the track `ring` that they refer to. Faults in them surface
    // as exceptions from this call.
    static void AddLayouts(std::string layouts) {
        AddContent({{"test.layouts.yaml", std::move(layouts)}, {"test.tracks.yaml", R"(
            ring:
              scene: Ring
              corners: [[0, 60, 30], [90, 60, 30], [90, -60, 30], [0, -60, 30]]
              boundary: 5
              section: [{to: [5, 0], color: white}]
              land: {inside: {height: 0}, outside: {height: 0}, colors: green, steep: white})"}});
    }
};

TEST_F(LayoutCompilerTest, ALayoutPutsItsGroupsOnItsOwnTrack) {
    AddLayouts("{cones: {objects: [{name: Cone, along: 50%}]}, Stage: {track: ring, include: cones}}");
    Await(Scenes::LoadAsync("Stage", LoadMode::Additive));
    // Half of the symmetrical ring is the middle of its far side, x = 90. The cone is listed in
    // `cones`, so it gets there through the include.
    EXPECT_LT(Distance(Named<Transform>("Cone")->Position(), {90, 0, 0}), 0.2f);

    EXPECT_THAT([] { AddLayouts("Stage: {track: ring, include: Stage}"); },
                ThrowsMessage<ContentError>(HasSubstr("includes itself")));
    EXPECT_THAT([] { AddLayouts("Stage: {track: rung}"); }, ThrowsMessage<ContentError>(HasSubstr("rung")));
}

}  // namespace
}  // namespace pipeline
