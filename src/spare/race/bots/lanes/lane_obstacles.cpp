/*
 * Gives objects on a map their rectangles in track terms. A LaneObstacle holds a local shape,
 * either border points or a sphere, which Init projects onto the path; MatchWithCollider fills in
 * that shape, and EachFrame has it projected again after the transform changes. MapObstacles works
 * in two steps: GetObstacles gathers the list that SetupObstacleBounds then goes through.
 */
#include "spare/race/bots/lanes/lane_obstacles.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "race/bots/lanes/obstacle_bounds.h"
#include "race/hazards/collision_reactor.h"
#include "race/track/race_path_extension.h"
#include "spare/race/bots/lanes/lane_authoring.h"

namespace race {

DESCRIBE_ENUM(LaneObstacle::Type, BorderPoint, Sphere);
DESCRIBE(LaneObstacle, FIELD(_type), FIELD(_borderPoints), FIELD(_center), FIELD(_radius), METHOD(MatchWithCollider),
         METHOD(Preview));
DESCRIBE(ObstacleInfoPreview, FIELD(Path), FIELD(Box).Optional(), FIELD(Bounds));
DESCRIBE(MapObstacles, FIELD(Obstacles), METHOD(GetObstacles), METHOD(SetupObstacleBounds));

// The radius grows with the largest scale, so an unevenly scaled object is measured by its longest
// axis. With no border points, Bounds keeps its earlier value.
void LaneObstacle::Init(const RacePath& path) {
    if (_type == Type::Sphere) {
        const Vector3 center = GetTransform()->TransformPoint(_center);
        Bounds = RacePathExtension::CalculateBounds(path, center, _radius * LargestScale());
    } else if (!_borderPoints.empty()) {
        std::vector<LanePoint> points;
        AddLanePoints(points, path, *this, _borderPoints);
        Bounds = RacePathExtension::CalculateBounds(path, points);
    }
}

// Replaces only the shape; Bounds follows at the next Init. A mesh is treated as a sphere as wide
// as its largest half extent, so extents of (1, 0.5, 3) give a radius of 3.
void LaneObstacle::MatchWithCollider() {
    const auto collider = Find<Collider>();
    if (const auto box = collider.As<BoxCollider>()) {
        _type = Type::BorderPoint;
        _borderPoints = CornersOf(*box);
    } else if (collider.Is<SphereCollider>() || collider.Is<MeshCollider>()) {
        const auto shape = collider->LocalBounds();
        _type = Type::Sphere;
        _center = shape.Center;
        _radius = std::max({shape.Extents().x, shape.Extents().y, shape.Extents().z});
    } else {
        Log::Error("Can't setup lane obstacle, collider is not sphere or box");
    }
}

void LaneObstacle::Preview() {
    if (const auto path = TrackPath()) Init(*path);
}

void LaneObstacle::EachFrame() {
    const auto version = GetTransform()->Version();
    // The exchange stores the new version and returns the old one, so a pose is projected once and
    // a resting object costs only this comparison.
    if (std::exchange(_poseVersion, version) != version) Preview();
}

void MapObstacles::GetObstacles() {
    // Emptied first so that a second run doesn't list objects twice.
    Obstacles.Clear();
    for (const auto& hazard : Scenes::FindAll<CollisionReactor>()) {
        const auto object = hazard->GetObject();
        if (object->Find<Collider>() && object->Layer() == GameLayers::Obstacle) Obstacles.Add(object);
    }
    Log::Error("Found {} objects", Obstacles.Count());
}

void MapObstacles::SetupObstacleBounds() {
    for (const auto& object : Obstacles) {
        // Objects that already have bounds are passed over, which lets this be run again after
        // hazards are added.
        if (object->Find<ObstacleBoxBounds>()) continue;

        // Beside another collider, the box only describes the rectangle.
        const auto box = object->Find<BoxCollider>();
        // A box with none of these beside it stays enabled, as it is the object's collider and not
        // just a description.
        if (box &&
            (object->Find<MeshCollider>() || object->Find<SphereCollider>() || object->Find<CapsuleCollider>())) {
            box->SetEnabled(false);
        }
        object->Add<ObstacleBoxBounds>();
    }
    Log::Error("Setup completed!!!");
}

}  // namespace race
