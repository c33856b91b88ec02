#include <fmt/core.h>

#include "common/components/game_layers.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/race_level.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "race/track/park_points.h"
#include "race/track/race_boundary.h"
#include "race/track/race_gate.h"
#include "race/track/race_track.h"
#include "race/track/respawn_point.h"
#include "tests/support/content/render_test.h"
#include "tests/support/game/sample_design.h"

namespace race {
namespace {

constexpr float TightestRadius = 70;  ///< Cars brake for one below 100.

struct MapCase {
    std::string Name;
    std::string Scene;
    std::vector<std::string> Layouts;
};

/// Those that the campaign leads to.
std::vector<MapCase> MapsOfTheDesign() {
    const auto design =
        ProtobufSerializer::Deserialize<Shared<BattleConfig>>(test::SampleDesignFile("battle_data.bytes"));
    std::vector<MapCase> maps;
    for (const auto& map : design->PVEConfig->CampaignConfig) {
        const std::string name = map->RaceConfig->MapName;  // "map_coast"
        auto& added = maps.emplace_back(name.substr(name.find('_') + 1), map->RaceConfig->RaceLevels.First()->Scene);
        for (const auto& stage : map->RaceConfig->RaceLevels) added.Layouts.push_back(stage->Layout);
    }
    return maps;
}

class MapTest : public test::RenderTest, public testing::WithParamInterface<MapCase> {
protected:
    void SetUp() override {
        LoadObjects(
            "[{GameLoopUpdater: {}, DiscreteUpdater: {}}, {tag: MainCamera, Camera: {FieldOfView: 68, Far: 1500}}]");
        Await(Scenes::LoadAsync(GetParam().Scene, LoadMode::Additive));
        RunFrames(2);
    }

    static const RacePath& Path() { return *RaceTrack::Instance()->Path(); }

    void ChaseAt(float distance) {
        const DirectionalPoint car = Path().GetDirectionalPointAtDistance(distance);
        const auto camera = Camera::Main()->GetTransform();
        camera->SetPosition(car.Position - car.Tangent * 9.0f + car.Normal * 4.0f);
        camera->LookAt(car.Position + car.Tangent * 12.0f + car.Normal * 1.5f);
        RunFrames(3);
    }
};

TEST_P(MapTest, HasNoBendTighterThanItShouldBetweenItsWalls) {
    EXPECT_THAT(Path().Length() / 50, testing::AllOf(testing::Gt(30), testing::Lt(50)));
    for (float distance = 1; distance < Path().Length(); distance += 13) {
        SCOPED_TRACE(distance);
        const DirectionalPoint point = Path().GetDirectionalPointAtDistance(distance);
        const float turn = Angle(point.Tangent, Path().GetDirectionAtDistance(distance + 10)) * Math::Deg2Rad;
        ASSERT_LT(turn, 10 / TightestRadius);

        const Vector2 range =
            RaceBoundary::Instance()->GetRange(RacePathExtension::CalculatePercentOnPathData(Path(), distance));
        const Vector3 above = point.Position + point.Normal;
        for (const float limit : {range.x, range.y}) {
            const Vector3 outwards = point.Right() * Math::Sign(limit);
            const auto road = Physics::Raycast({above + outwards * 12.0f, -point.Normal}, 5, {GameLayers::RoadMask});
            const auto wall = Physics::Raycast({above, outwards}, 30, {LayerMask::Of({GameLayers::Wall})});
            ASSERT_TRUE(road && wall);
            ASSERT_NEAR(road->Distance, 1, 0.02f);
            ASSERT_NEAR(wall->Distance, std::abs(limit), 0.1f);
        }
    }
}

TEST_P(MapTest, StartsBehindTheGateAndParksBeyondIt) {
    const auto gate = RaceGate::Instance();
    EXPECT_NEAR(gate->Coordinate.Distance, 0, 0.01f);
    ASSERT_GE(gate->StartPoints().size(), 6u);
    for (const auto& slot : gate->StartPoints()) EXPECT_GT(Path().GetClosestPercentOnPath(slot.Position), 0.95f);

    const auto& parks = Scenes::FindByTag(ParkPoints::Tag)->Find<ParkPoints>()->ParkPointList;
    EXPECT_GE(parks.size(), gate->StartPoints().size());
    for (const auto& park : parks) {
        const RaceCoordinate place(park->GetTransform()->Position(), Path());
        EXPECT_FALSE(park->GetObject()->IsActiveSelf());
        EXPECT_TRUE(place.Distance > 60 && place.Distance < 300 && std::abs(place.Offset) < 10) << park->Name();
        EXPECT_NEAR(place.Height, 0, 0.3f);
    }

    ASSERT_FALSE(RespawnPoint::All().empty());
    for (const auto& respawn : RespawnPoint::All()) {
        EXPECT_NEAR(Path().GetClosestDistanceAlongPath(respawn->GetPoint().Position), respawn->Range.x, 0.1f);
    }

    for (const auto& layout : GetParam().Layouts) Await(Scenes::LoadAsync(layout, LoadMode::Additive));
}

TEST_P(MapTest, StaysWithinItsDrawingBudgetAllRound) {
    constexpr int Views = 12;
    for (int view = 0; view < Views; ++view) {
        ChaseAt(Path().Length() * view / Views - 40);
        Draw(fmt::format("track_{}_{:02}", GetParam().Name, view));
        EXPECT_LE(Graphics::Statistics().DrawCalls, 55) << view;
        EXPECT_LE(Graphics::Statistics().Triangles, 100'000) << view;
    }
}

INSTANTIATE_TEST_SUITE_P(Tracks, MapTest, testing::ValuesIn(MapsOfTheDesign()),
                         [](const auto& info) { return info.param.Name; });

}  // namespace
}  // namespace race
