/*
 * Builds small scenes and checks what marks out a track: the start gate with its slots, the
 * boundary's ranges and the list of respawn points. The gate takes its slots from the path of the
 * track, so the first test spawns a track before it loads the gate. The two tests that load a gate
 * without one expect an error.
 */
#include "engine/render/renderer.h"
#include "race/track/race_boundary.h"
#include "race/track/race_gate.h"
#include "race/track/race_track.h"
#include "race/track/respawn_point.h"
#include "tests/support/content/content_test.h"

namespace race {
namespace {

class TrackMarkersTest : public test::ContentTest {};

TEST_F(TrackMarkersTest, TheGateSortsItsSlotsAndWrapsThemBehindTheStart) {
    // The path is a closed loop 100 long, and the gate stands 2 along its first side. The slot 5
    // behind it lies at 2 - 5 = -3, which wraps to 97: on the last side, 3 short of the origin, so
    // at (3, 0, 0).
    Spawn<RaceTrack>()->SetPath(New<RacePath>(std::vector<Vector3>{{0, 0, 0}, {0, 0, 10}, {40, 0, 10}, {40, 0, 0}},
                                              std::vector(4, Vectors::Up), std::vector(4, Vectors::Forward), true));
    LoadObjects(R"(
        position: [0, 0, 2]
        RaceGate: {startLine: 'template:track/StartLine', startPointOffsets: [[0, -5], [2, 0], [-2, 0]]})");

    const auto gate = RaceGate::Instance();
    const std::vector<Vector3> expected{{2, 0, 2}, {-2, 0, 2}, {3, 0, 0}};
    ASSERT_EQ(gate->StartPoints().size(), expected.size());
    for (std::size_t slot = 0; slot < expected.size(); ++slot) {
        EXPECT_LT(Distance(gate->StartPoints()[slot].Position, expected[slot]), 1e-3f) << slot;
    }
    EXPECT_NEAR(gate->DistanceToGate(gate->StartPoints()[0]), 2, 1e-3f);

    gate->CreateRoadMarking(Spawn<MapManager>()->GetTransform());
    const auto mark = gate->GetObject()->Child(0);
    EXPECT_EQ(mark->GetTransform()->Position(), Vectors::Zero);
    gate->ClearRoadMarking();
    EXPECT_FALSE(mark->IsActiveSelf());
}

TEST_F(TrackMarkersTest, TheGateHidesAndShowsItsMeshesAndSigns) {
    LoadObjects("{RaceGate: {}, children: [{name: Arch, mesh: cube}, {name: Sign, WorldText: {text: Go}}]}");
    Errors.Expect("Can't find race track");
    // Hiding comes first, so that the second pass proves that hidden objects come back.
    for (const bool isShown : {false, true}) {
        RaceGate::Instance()->ShowVisual(isShown);
        for (const auto* name : {"Arch", "Sign"}) EXPECT_EQ(Named<Renderer>(name)->IsEnabled(), isShown) << name;
    }
}

TEST_F(TrackMarkersTest, AGateWithoutATrackSaysSoAndHasNoSlots) {
    LoadObjects("{RaceGate: {startPointOffsets: [[0, -5]]}}");
    Errors.Expect("Can't find race track");
    EXPECT_TRUE(RaceGate::Instance()->StartPoints().empty());
}

TEST_F(TrackMarkersTest, TheBoundaryInterpolatesAndRepeats) {
    const auto boundary = Spawn<RaceBoundary>();
    boundary->SetRanges({{-4, 4}, {-8, 12}});
    // With two ranges, points 10 and 11 use ranges 0 and 1. A quarter of the way from (-4, 4) to
    // (-8, 12) is (-5, 6). The next range blends from (-8, 12) back to (-4, 4).
    EXPECT_EQ(boundary->GetRange(TimeOnPathData{10, 11, 0.25f}), Vector2(-5, 6));
    EXPECT_EQ(boundary->GetNextRange({10, 11, 0.25f}), Vector2(-7, 10));
}

TEST_F(TrackMarkersTest, RespawnPointsAreListedInTheOrderOfSwitchingOn) {
    const auto first = Spawn<RespawnPoint>();
    const auto second = Spawn<RespawnPoint>();
    // Switching off removes a point from the list, and switching on appends it at the end.
    first->SetEnabled(false);
    first->SetEnabled(true);
    EXPECT_EQ(RespawnPoint::All(), (std::vector{second, first}));
}

}  // namespace
}  // namespace race
