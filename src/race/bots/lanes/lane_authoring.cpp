/*
 * Measures shapes in the track's own coordinates, distance along the path and offset from it, for
 * use while a map is laid out. Shape points go from local space through the owner's transform to
 * lane points, and bounds are then taken around them. `LaneObstacle` repeats this whenever its
 * transform changes, while `ObstacleInfo` does it once at construction. `MapObstacles` works in
 * two steps: the hazards must be collected before bounds can be added to them.
 */
#include "race/bots/lanes/lane_authoring.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "race/bots/lanes/obstacle_bounds.h"
#include "race/hazards/collision_reactor.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE_ENUM(LaneObstacle::Type, BorderPoint, Sphere);
DESCRIBE(LaneObstacle, FIELD(_type), FIELD(_borderPoints), FIELD(_center), FIELD(_radius), METHOD(MatchWithCollider),
         METHOD(Preview));
DESCRIBE(ObstacleInfoPreview, FIELD(Path), FIELD(Box).Optional(), FIELD(Bounds));
DESCRIBE(MapObstacles, FIELD(Obstacles), METHOD(GetObstacles), METHOD(SetupObstacleBounds));

namespace {

std::vector<Vector3> CornersOf(const BoxCollider& box) {
    std::vector<Vector3> corners;
    for (const float y : {1.0f, -1.0f}) {
        for (const Vector2& side : {Vector2(1, 1), Vector2(1, -1), Vector2(-1, -1), Vector2(-1, 1)}) {
            // The second component of `side` goes to z. A box of size (2, 1, 4) centred on the
            // origin starts with the corner (1, 0.5, 2).
            corners.push_back(box.Center() + box.Size() / 2.0f * Vector3(side.x, y, side.y));
        }
    }
    return corners;
}

void AddLanePoints(std::vector<LanePoint>& points, const RacePath& path, const Component& owner,
                   const std::vector<Vector3>& localPoints) {
    for (const Vector3& local : localPoints) {
        points.push_back(RacePathExtension::CalculatePoint(path, owner.GetTransform()->TransformPoint(local)));
    }
}

}  // namespace

void LaneObstacle::Init(const RacePath& path) {
    if (_type == Type::Sphere) {
        const Vector3 center = GetTransform()->TransformPoint(_center);
        // Scaling by the largest axis keeps an unevenly scaled shape inside the bounds.
        Bounds = RacePathExtension::CalculateBounds(path, center, _radius * LargestScale());
    } else if (!_borderPoints.empty()) {
        std::vector<LanePoint> points;
        AddLanePoints(points, path, *this, _borderPoints);
        Bounds = RacePathExtension::CalculateBounds(path, points);
    }
}

void LaneObstacle::MatchWithCollider() {
    const auto collider = Find<Collider>();
    if (const auto box = collider.As<BoxCollider>()) {
        _type = Type::BorderPoint;
        _borderPoints = CornersOf(*box);
    } else if (collider.Is<SphereCollider>() || collider.Is<MeshCollider>()) {
        const auto shape = collider->LocalBounds();
        _type = Type::Sphere;
        _center = shape.Center;
        // The largest extent becomes the radius, so extents of (1, 3, 2) give 3.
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
    // The stored version is replaced and compared in one step, so the bounds are measured again
    // only after the transform has changed.
    if (std::exchange(_poseVersion, version) != version) Preview();
}

ObstacleInfo::ObstacleInfo(Weak<SceneObject> obstacle) {
    const auto track = RaceTrack::FindInScene();
    if (!track || !RacePathExtension::IsValid(track->Path())) {
        Log::Write(LogLevel::Error, track ? "Path is invalid" : "Can't find race track");
        return;
    }

    const auto& path = *track->Path();
    std::vector<LanePoint> points;
    for (const auto& box : obstacle->FindAllInChildren<BoxCollider>())
        AddLanePoints(points, path, *box, CornersOf(*box));
    for (const auto& sphere : obstacle->FindAllInChildren<SphereCollider>()) {
        const auto pose = sphere->GetTransform();
        const auto center = RacePathExtension::CalculatePoint(path, pose->TransformPoint(sphere->Center()));
        const float radius = sphere->Radius() * pose->Scale().x;
        // Two opposite corners are enough to span the sphere's rectangle: distance 50, offset 2
        // and radius 1.5 give (48.5, 0.5) and (51.5, 3.5).
        points.push_back({center.Distance - radius, center.Offset - radius});
        points.push_back({center.Distance + radius, center.Offset + radius});
    }
    // Meshes and capsules are not measured, so an object with only those ends here with all values
    // at 0.
    if (points.empty()) {
        Log::Error("{} doesn't have collider to create obstacle info", obstacle->Name());
        return;
    }
    Cover(path, points);
}

ObstacleInfo::ObstacleInfo(const RacePath& path, const BoxCollider& box) {
    std::vector<LanePoint> points;
    AddLanePoints(points, path, box, CornersOf(box));
    Cover(path, points);
}

void ObstacleInfo::Cover(const RacePath& path, const std::vector<LanePoint>& points) {
    const auto bounds = RacePathExtension::CalculateBounds(path, points);
    // A shape near the start or end of the path can get a distance outside the lap. On a path of
    // length 1000, 1004 becomes 4 and -3 becomes 997.
    Distance = Math::Repeat(bounds.Distance(), path.Length());
    Offset = bounds.Offset();
    Extents = bounds.Extents;
}

void MapObstacles::GetObstacles() {
    // Cleared first, so that repeated runs do not pile up entries.
    Obstacles.Clear();
    for (const auto& hazard : Scenes::FindAll<CollisionReactor>()) {
        const auto object = hazard->GetObject();
        if (object->Find<Collider>() && object->Layer() == GameLayers::Obstacle) Obstacles.Add(object);
    }
    Log::Error("Found {} objects", Obstacles.Count());
}

void MapObstacles::SetupObstacleBounds() {
    for (const auto& object : Obstacles) {
        // Objects that have bounds are passed over, so this can be run again without adding a
        // second component.
        if (object->Find<ObstacleBoxBounds>()) continue;

        // Beside another collider, the box only describes the rectangle.
        const auto box = object->Find<BoxCollider>();
        if (box &&
            (object->Find<MeshCollider>() || object->Find<SphereCollider>() || object->Find<CapsuleCollider>())) {
            // Disabled rather than removed, so that it stops colliding while its shape stays on
            // the object. A box that is the only collider remains enabled.
            box->SetEnabled(false);
        }
        object->Add<ObstacleBoxBounds>();
    }
    Log::Error("Setup completed!!!");
}

}  // namespace race
