/*
 * Places objects on the track and checks the rectangles that the bots' lane logic derives from
 * them. A rectangle is given in track terms: distance along the path first, offset across it
 * second, with half sizes in the same order. The tests place or move an object, let frames run
 * where the bounds need them, and compare. AICenter's ObstacleInfos shows which obstacles are
 * registered at that moment.
 */
#include "race/blackboard/blackboard_keys.h"
#include "race/bots/lanes/ai_center.h"
#include "race/bots/lanes/obstacle_bounds.h"
#include "spare/race/bots/lanes/extend_lane_object.h"
#include "spare/race/bots/lanes/lane_authoring.h"
#include "spare/race/bots/lanes/lane_obstacles.h"
#include "tests/race/bots/bot_test.h"

namespace race {

namespace {

using LanesTest = BotTest;

void ExpectRectangle(const LaneBounds& bounds, Vector2 position, Vector2 extents) {
    EXPECT_LT(Distance(bounds.Position, position), 0.2f) << bounds.Distance() << ", " << bounds.Offset();
    EXPECT_LT(Distance(bounds.Extents, extents), 0.2f) << bounds.DistanceExtent() << ", " << bounds.OffsetExtent();
}

class Traveller : public Component, public ITravellingObstacle {
public:
    float TravelDistance() const override { return Travelled; }

    float Travelled = 600;
};

TEST_F(LanesTest, EachKindMeasuresItsColliderAndFollowsItIfItMoves) {
    // Collider x lies across the track and z along it, so a box of size [4, 1, 2] has the extents
    // {1, 2}, and a centre of 1 in x shifts the offset from 3 to 4. The sphere of radius 0.5 takes
    // the largest scale, 3, which gives 1.5 both ways.
    const struct {
        std::string Keys;
        Vector2 Centre, Extents;
        bool Follows;
    } kinds[] = {
        {"BoxCollider: {size: [4, 1, 2], center: [1, 0, 0]}, ObstacleBoxBounds: {}", {600, 4}, {1, 2}, false},
        {"scale: [1, 3, 1], SphereCollider: {}, ObstacleSphereBounds: {}", {600, 3}, {1.5f, 1.5f}, true},
        {"BoxCollider: {size: [4, 1, 2]}, DynamicObstacleBounds: {}", {600, 3}, {1, 2}, true},
        {"BoxCollider: {size: [2, 1, 6]}, CarObstacleBounds: {}", {600, 3}, {3, 1}, false},
        {"SphereCollider: {radius: 2}, ItemBounds: {AbilityIdentity: Spike}", {600, 3}, {2, 2}, true},
    };
    GameWorld::Data().SetValue(BlackboardKeys::SpikeDistanceOnPath, 600);
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.Keys);
        const auto lane = Place(600, 3, kind.Keys)->Find<LaneObject>();
        RunSeconds(1.1);
        ExpectRectangle(lane->Bounds, kind.Centre, kind.Extents);
        MoveTo(lane, 600, -2);
        RunFrames(5);
        // A kind that follows ends at -2; the others keep the offset first measured, such as 4 for
        // the first row.
        EXPECT_NEAR(lane->Bounds.Offset(), kind.Follows ? -2 : kind.Centre.y, 0.2f);

        EXPECT_EQ(AICenter::Current().ObstacleInfos.Count(), 1);
        // Switching the object off takes its entry out, which is why each row finds exactly one.
        lane->GetObject()->SetActive(false);
    }
    // The Static tag keeps this box out of the list, although it has the same bounds component as
    // the first row.
    Place(600, 3, "tag: Static, BoxCollider: {}, ObstacleBoxBounds: {}");
    EXPECT_TRUE(AICenter::Current().ObstacleInfos.IsEmpty());
}

TEST_F(LanesTest, AVehicleIsWhereItsControllerSaysOnAnyLap) {
    const auto vehicle = Place(600, 3, "BoxCollider: {size: [2, 1, 6]}");
    const auto controller = vehicle->Add<Traveller>();
    const auto lane = vehicle->Add<CarObstacleBounds>();
    // The controller reports a full lap too much, and the bounds must still come out within one
    // lap, at 701.
    controller->Travelled = 700 + RaceTrack::Instance()->Path()->Length();
    MoveTo(vehicle, 701, -4);
    RunFrames(6);
    ExpectRectangle(lane->Bounds, {701, -4}, {3, 1});
}

TEST_F(LanesTest, TheAuthoringAidsMeasureShapesAlsoAcrossTheStart) {
    Scenes::Load("BotLaneGallery", LoadMode::Additive);
    ExpectRectangle(Named<ExtendLaneObject>("Marked")->Bounds, {40, 4}, {2, 1});

    const auto marked = Named<ExtendLaneObject>("Marked");
    MoveTo(marked, 60, -7);
    marked->Snap();
    marked->UpdateBound();
    // With the object's own Offset.y taken off, 4 remains, not the -7 it was moved to: Snap has
    // changed its place across the track.
    EXPECT_NEAR(marked->Bounds.Offset() - marked->Offset.y, 4, 0.2f);

    const auto outlined = Named<LaneObstacle>("Outlined");
    outlined->MatchWithCollider();
    MoveTo(outlined, 80, 2);
    RunFrames();
    ExpectRectangle(outlined->Bounds, {80, 2}, {1, 2});
    EXPECT_EQ(AICenter::Current().ObstacleInfos.Count(), 1);

    // With an extent of 1 around 0.5, the shape reaches from -0.5 to 1.5 and so lies across the
    // start line. Its extents must not grow to a lap's length.
    MoveTo(outlined, 0.5f, 2);
    const ObstacleInfo info(outlined->GetObject());
    ExpectRectangle({{info.Distance, info.Offset}, info.Extents}, {0.5f, 2}, {1, 2});

    const auto survey = Named<MapObstacles>("Survey");
    Place(120, 0, "use: RoadBlock");
    survey->GetObstacles();
    Errors.Expect("Found 1 objects");
    survey->Obstacles.Add(outlined->GetObject());
    survey->SetupObstacleBounds();
    Errors.Expect("Setup completed!!!");
    EXPECT_EQ(AICenter::Current().ObstacleInfos.Count(), 3);
    // Without a collider the info has zero extents and an error is logged.
    EXPECT_EQ(ObstacleInfo(survey->GetObject()).Extents, Vector2());
    Errors.Expect("Survey doesn't have collider to create obstacle info");
}

}  // namespace

}  // namespace race
